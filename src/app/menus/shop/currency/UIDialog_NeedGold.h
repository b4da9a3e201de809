#pragma once

#include "app/menus/shop/currency/CurrencyDialog.h"

namespace GameCore::UI {

/// Leads to the shop's gold folder. It reads no argument.
class UIDialog_NeedGold final : public CurrencyDialog {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void Confirm() override;
};

} // namespace GameCore::UI
