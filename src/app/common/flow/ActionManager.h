#pragma once

#include "backend/common/MonoSingleton.h"

#include <string>

namespace GameCore {

/// The language, the switches for ads, and the rule that tells a release build from a development build.
class ActionManager final : public MonoSingleton<ActionManager> {
public:
    static const Engine::FieldTable fields;

    /// The code of the interface language. The first read on a fresh install stores that of the device.
    static std::string Language();
    static void Language(const std::string& v);

    /// Whether the player consents to personalised ads.
    static bool PersonalAds();
    static void PersonalAds(bool v);

    /// True in the environments `Test` and `Production`, unless the player is an administrator.
    static bool isReleaseVersion();

    /// Start-up switches ads on in a release build.
    bool ADSEnabled = false;
};

} // namespace GameCore
