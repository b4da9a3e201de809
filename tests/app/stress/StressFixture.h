#pragma once

#include "app/MatchFixture.h"
#include "engine/core/Random.h"

#include <cstdint>
#include <memory>

namespace GameCore {

/// The whole application for a stress test. The environment variable STRESS selects the long run, and is its
/// seed.
class StressFixture : public MatchFixture {
protected:
    StressFixture();

    /// A new account for an even seed; for an odd one, an account that can afford everything.
    void StartWithAnyAccount();
    /// Lets a monkey play, and starts the application again whenever the monkey quits it.
    void PlayAtRandom(int frames);

    // These use only what a player can: touches, the back key and patience. They throw at a dead end.
    void ReachMainMenu();
    void ReachMatch(); ///< from the main menu
    /// Closes the dialogs and waits for the toasts that cover the control.
    void TapPatiently(std::string_view path);

    const bool isLong;
    const std::uint64_t seed;
    Engine::Random random{seed};

private:
    std::uint64_t NextSeed();
    void SeedNewMatch();
    /// Takes the step at intervals until the goal is reached.
    void
    Pursue(std::string_view goal, const std::function<void()>& step, const std::function<bool()>& isDone);
    void GoBack();
    bool CanTap(std::string_view path) const;
    bool TryTap(std::string_view path);

    std::weak_ptr<Common::Game::Level> seededLevel;
};

} // namespace GameCore
