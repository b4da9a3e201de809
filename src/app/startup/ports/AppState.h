/*
 * The application's side of IAppState; it keeps no data, so each answer is current.
 */
#pragma once

#include "backend/ports/IAppState.h"

namespace GameCore {

class AppState final : public IAppState {
public:
    bool GameIsLoaded() const override;
    bool MatchIsRunning() const override;
    std::string Language() const override;
};

} // namespace GameCore
