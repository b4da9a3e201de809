#include "backend/profile/FollowProfile.h"

#include "backend/profile/Profile.h"

#include <utility>

namespace GameCore::Data {

Subscription FollowProfile(ConnectionCollector& bindings, std::function<void(Profile&)> follow) {
    return Profile::Inst().Bind(
        [&bindings, follow = std::move(follow)](const std::shared_ptr<Profile>& profile) {
            bindings.Dispose();
            if (profile) follow(*profile);
        });
}

} // namespace GameCore::Data
