#pragma once

#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"

namespace GameCore::Net::Rest {

/// Blocks taps for as long as one exists, since a second one would buy again, or watch another advert in
/// vain. In a match there is nothing to buy, but a payment may be tried again.
class TapGuard {
public:
    TapGuard() {
        if (isNeeded && count++ == 0) IConnectionDialogs::Current().BlockTaps(true);
    }
    ~TapGuard() {
        if (isNeeded && --count == 0) IConnectionDialogs::Current().BlockTaps(false);
    }
    TapGuard(const TapGuard&) = delete;
    TapGuard& operator=(const TapGuard&) = delete;

private:
    static inline int count = 0;
    const bool isNeeded = !IAppState::Current().MatchIsRunning();
};

} // namespace GameCore::Net::Rest
