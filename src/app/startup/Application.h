#pragma once

#include "backend/rest/RestSettings.h"
#include "engine/core/Preferences.h"
#include "engine/core/UncaughtExceptions.h"
#include "engine/scene/Stage.h"

#include <memory>

namespace GameCore {

struct ServicesSettings;

/// One run of the game, from the first scene on. Its owner steps the stage, and provides the platform for as
/// long as it lives: the persistent folder, an `Engine::Http`, an `Engine::Device` and the SDKs.
class Application {
public:
    Application(const Net::Rest::RestSettings& backend, const ServicesSettings& services);
    /// Quits the stage, if it hasn't quit yet.
    ~Application();

    Engine::Stage& stage() { return ownStage; }
    /// Makes the stage quit, for a player who closes the window. The result of a match that is already
    /// decided is reported first, which may take a second.
    void Close();
    /// Whether an exception that nobody handled has ended the start-up. It makes the stage quit, instead of
    /// leaving the player on the loading screen.
    bool hasFailed() const { return failed; }

private:
    struct Ports;

    void EndFailedStartUp();

    // Components use all of these until they are destroyed.
    Engine::Preferences preferences;
    const std::unique_ptr<Ports> ports;
    bool failed = false;
    const Engine::UncaughtExceptionHandler uncaught;
    Engine::Stage ownStage;
};

} // namespace GameCore
