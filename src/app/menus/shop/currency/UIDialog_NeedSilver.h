#pragma once

#include "app/menus/shop/currency/CurrencyDialog.h"
#include "reactive/ConnectionCollector.h"

namespace GameCore::UI {

/// Sells exactly the missing silver for gold, and then continues the purchase. Its argument is a
/// `NeedSilverDTO`.
class UIDialog_NeedSilver final : public CurrencyDialog {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void Confirm() override;

    int goldPrice = 0;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
