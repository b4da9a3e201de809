#include "services/kit/requests/BaseRequest.h"

namespace QuendryKit::RestAPI {

Engine::HttpRequest RequestHttpContext::GetRequest(const std::string& baseUrl) const {
    if (!postData) return Engine::HttpRequest::Get(baseUrl + url);
    return Engine::HttpRequest::Post(baseUrl + url, *postData, "application/json");
}

void BaseRequest::SetResponse(std::string text) {
    response = std::move(text);
    responseObject = GameCore::JsonRecords::ParseObject(response);
    if (const auto envelope = GameCore::JsonRecords::Decode<BaseResponse>(response)) error = envelope->code;
}

} // namespace QuendryKit::RestAPI
