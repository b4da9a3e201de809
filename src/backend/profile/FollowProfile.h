#pragma once

#include "reactive/ConnectionCollector.h"

#include <functional>

namespace GameCore::Data {

class Profile;

/// Calls `follow` with the current profile, if there is one, and with each later one. `bindings` is for what
/// `follow` subscribes to: it is disposed whenever the profile changes, and must outlive the subscription.
Subscription FollowProfile(ConnectionCollector& bindings, std::function<void(Profile&)> follow);

} // namespace GameCore::Data
