#pragma once

#include "engine/core/Ambient.h"

#include <string>

namespace GameCore {

/// What the backend client asks the application's flow.
class IAppState : public Engine::Ambient<IAppState> {
public:
    virtual bool GameIsLoaded() const = 0;
    /// The top-level state is `Game`, and the local player is missing or still in the match.
    virtual bool MatchIsRunning() const = 0;
    virtual std::string Language() const = 0;
};

} // namespace GameCore
