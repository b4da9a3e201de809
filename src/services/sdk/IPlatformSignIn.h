#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <string>

namespace Sdk {

enum class SignInStatus { Success, InternalError, Canceled };

struct SignInResult {
    SignInStatus status = SignInStatus::Canceled;
    std::string playerId{}; ///< these two only with `Success`
    std::string playerName{};
};

class IPlatformSignIn : public Engine::Ambient<IPlatformSignIn> {
public:
    /// Every request gets one answer.
    virtual void Authenticate(GameCore::Callback<const SignInResult&> onAnswer) = 0;
};

} // namespace Sdk
