#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/core/Json.h"
#include "engine/core/Routine.h"
#include "engine/net/Http.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

namespace GameCore::Net {

struct RequestClass {
    std::string url; ///< below the backend's base URL
    std::string tag; ///< the queue holds one request per tag, and any number without one
    /// Gets the answer, with its secrets masked, if that is a JSON object without an error.
    std::function<void(const std::string&)> action{};
    std::vector<std::function<void()>> onFinish{}; ///< run after `action`
    Engine::HttpForm getParams{};
    Engine::HttpForm postParams{}; ///< without any the request is a GET

    /// Adds the backend client's token, if it has one.
    void AddToken();
    /// A name that is already present keeps its value. The URL is logged, so secrets belong into the form.
    void AddParamsGet(const std::string& name, const std::string& value);
    void AddParamsPost(const std::string& name, const std::string& value);
    void AddParamsPost(const Engine::HttpForm& form);

    /// Escapes nothing.
    std::string GetUrlWithGetParams() const;
};

/// Sends forms to the game's backend: one at a time, and each at most three times before it is dropped.
class NetSystem final : public MonoSingleton<NetSystem> {
public:
    static inline const std::string apiAuth = "/api/v2/auth";

    /// Empty while the player isn't signed in.
    static std::string token();

    void AddRequest(RequestClass request);
    /// Returns whether the answer carries an error, which is logged.
    static bool CheckError(const Engine::Json& answer);

private:
    void onStart() override;
    Engine::Routine ProcessQueue();

    std::deque<RequestClass> listRequests;
};

} // namespace GameCore::Net
