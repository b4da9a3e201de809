#pragma once

#include "standin/backend/Player.h"

#include <functional>

namespace Standin {

class AccountStore;

/// A request of a signed-in player.
struct Call {
    Player& player;
    AccountStore& store;
    const std::string& data; ///< the encoded inner message
    Rest::StateMain& answer;
};

using Route = std::function<void(Call&)>;

/// Returns null for a path that doesn't act on an account.
const Route* FindRoute(std::string_view path);

/// Refuses the request if the bytes aren't such a message.
void ParseRequest(google::protobuf::Message& message, std::string_view bytes);

/// The platforms' ids that a sign-in message carries.
std::vector<std::string> SignInIdsOf(const auto& request) {
    std::vector<std::string> ids;
    if (!request.googleid().empty()) ids.push_back("google:" + request.googleid());
    if (!request.appleid().empty()) ids.push_back("apple:" + request.appleid());
    return ids;
}

} // namespace Standin
