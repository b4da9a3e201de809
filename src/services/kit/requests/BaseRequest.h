#pragma once

#include "engine/core/Routine.h"
#include "engine/net/Http.h"
#include "services/common/JsonRecords.h"
#include "services/kit/requests/Responses.h"

#include <concepts>
#include <optional>
#include <string>
#include <string_view>

namespace QuendryKit::RestAPI {

struct RequestHttpContext {
    std::string url; ///< without the base URL
    std::string tag; ///< the queue holds one request per tag, and any number without one
    std::optional<std::string> postData{};

    Engine::HttpRequest GetRequest(const std::string& baseUrl) const;
};

/// Whether three failed sends suspend the queue, or only drop the request.
enum class Importance { Mandatory, Optional };

/// A request to the kit's backend, which a routine can wait for. One that the queue refuses never finishes.
///
///     const auto request = api.GetCountry();
///     co_yield request;
///     Use(request->GetResponse<CountryResponse>().country);
class BaseRequest final : public Engine::Awaitable {
public:
    explicit BaseRequest(RequestHttpContext context, Importance importance = Importance::Mandatory)
        : Request(std::move(context)), IsMandatory(importance == Importance::Mandatory) {}

    bool finished() const override { return isComplete; }

    /// The answer's error code. Without a readable answer its status is above 0, as for a refusal.
    const ErrorCode& Error() const { return error; }
    /// The whole answer, or with keys the member to which they lead. A null node where there is none, and for
    /// an answer that isn't a JSON object.
    const Engine::Json& GetResponseObject(std::convertible_to<std::string_view> auto... keys) const {
        const Engine::Json* node = &responseObject;
        ((node = &Engine::Member(*node, keys)), ...);
        return *node;
    }
    /// Without a readable answer the record has its defaults.
    template <class Response>
    Response GetResponse() const {
        return GameCore::JsonRecords::Decode<Response>(response).value_or(Response());
    }

    /// Replaces the body. Call it before the request is sent.
    void SetJsonData(std::string json) { Request.postData = std::move(json); }

    // For the queue

    void SetResponse(std::string text);
    void Complete() { isComplete = true; }

    RequestHttpContext Request;
    const bool IsMandatory;

private:
    std::string response;
    Engine::Json responseObject;
    ErrorCode error{"No answer", 1};
    bool isComplete = false;
};

} // namespace QuendryKit::RestAPI
