/*
 * Puts the currency dialogs behind ICurrencyDialogs, so that callers needn't know the dialog
 * classes.
 */
#pragma once

#include "backend/ports/ICurrencyDialogs.h"

namespace GameCore {

class CurrencyDialogs final : public ICurrencyDialogs {
public:
    void ShowNeedSilver(NeedSilverDTO need) override;
    void ShowNeedGold(NeededGoldDTO need) override;
    void ShowNeedGold() override;
    void ShowBuyGold(NeededGoldDTO need) override;
};

} // namespace GameCore
