#pragma once

#include "app/menus/shop/currency/CurrencyDialog.h"

#include <string>

namespace GameCore::UI {

/// Sells the first gold pack that covers the missing gold. Its argument is a `NeededGoldDTO`.
class UIDialog_BuyGold final : public CurrencyDialog {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void Confirm() override;

    std::string productId;
};

} // namespace GameCore::UI
