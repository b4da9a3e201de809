#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

namespace GameCore {

struct NeededGoldDTO {
    int NeedGold = 0;
    Callback<> OnSuccess;
};

struct NeedSilverDTO {
    float NotEnoughSilver = 0;
    Callback<> OnSuccess;
};

/// The unique dialogs for a player who can't afford something, each with its priority.
class ICurrencyDialogs : public Engine::Ambient<ICurrencyDialogs> {
public:
    virtual void ShowNeedSilver(NeedSilverDTO need) = 0; ///< `UIDialog_NeedSilver`, `Normal`
    virtual void ShowNeedGold(NeededGoldDTO need) = 0;   ///< `UIDialog_NeedGold`, `Normal`
    virtual void ShowNeedGold() = 0;                     ///< `UIDialog_NeedGold` without a record, `High`
    virtual void ShowBuyGold(NeededGoldDTO need) = 0;    ///< `UIDialog_BuyGold`, `High`
};

} // namespace GameCore
