#pragma once

#include "backend/ports/IConnectionDialogs.h"

namespace GameCore::Net::Rest {

/// Blocks taps for as long as one exists, since a second one would buy again, or watch another advert in
/// vain.
class TapGuard {
public:
    TapGuard() {
        if (count++ == 0) IConnectionDialogs::Current().BlockTaps(true);
    }
    ~TapGuard() {
        if (--count == 0) IConnectionDialogs::Current().BlockTaps(false);
    }
    TapGuard(const TapGuard&) = delete;
    TapGuard& operator=(const TapGuard&) = delete;

private:
    static inline int count = 0;
};

} // namespace GameCore::Net::Rest
