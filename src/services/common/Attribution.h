#pragma once

#include <string>
#include <string_view>

/// Where a player came from, as the kit and the game both report it. What isn't known is empty.
namespace GameCore::Attribution {

/// The campaign parameters of an install referrer.
struct Referrer {
    /// Replaces blanks by "_", and decodes nothing. Of a repeated parameter the last one counts.
    static Referrer Parse(std::string referrer);

    std::string text; ///< without blanks
    std::string googleId, source, medium, content, term, campaign;
};

enum class CallbackState { NoCallback, DataReceived, DataError };

/// The conversion data that one of AppsFlyer's receivers has got.
struct ConversionData {
    std::string json;
    CallbackState state = CallbackState::NoCallback;
    std::string error{}; ///< why there are none

    std::string Member(std::string_view name) const;
    /// Without data, `sub3` and `sub5` return codes that tell the backend why there is none.
    std::string sub3() const;
    std::string sub5(std::string_view withoutData = "-1") const;
    std::string InstalledFrom() const;
};

} // namespace GameCore::Attribution
