#pragma once

#include "standin/backend/LocalBackendSettings.h"
#include "standin/backend/Player.h"
#include "standin/backend/store/AccountStore.h"

#include <mutex>

namespace Standin {

/// Answers the game's requests, apart from HTTP. Each request is one transaction. Any thread may call it.
class GameService {
public:
    explicit GameService(LocalBackendSettings options);

    /// `path` follows the API prefix, and `body` is an encoded RequestContainer.
    Rest::StateMain Answer(std::string_view path, std::string_view body);

    /// Runs `action` on a stored account as if it were a request, for tools and tests.
    void WithAccount(std::int64_t id, const std::function<void(Player&)>& action);

private:
    /// Performs the request, unless it repeats an earlier one.
    Outcome PerformOnce(std::string_view path, const Rest::RequestContainer& request);
    Outcome Perform(std::string_view path, const Rest::RequestContainer& request);
    std::int64_t CreateAccount(const Rest::RequestContainer& request);
    std::int64_t LogIn(const Rest::RequestContainer& request);
    /// Loads and refreshes the account, runs `action`, and saves the result.
    void Change(std::int64_t id, const std::function<void(Player&)>& action);
    /// Adds the current state to an outcome.
    Rest::StateMain Complete(const Outcome& outcome);
    void AddConfig(Rest::StateMain& answer, const Rest::RequestContainer& request) const;

    const LocalBackendSettings settings;
    Rest::GameConfig config;
    std::int64_t configVersion = 0;
    std::mutex sync;
    AccountStore store;
};

} // namespace Standin
