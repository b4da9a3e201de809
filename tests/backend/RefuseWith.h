#pragma once

#include "engine/net/FaultyHttp.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore {

/// In place of the backend, refuses a request with an inner code.
inline Engine::FaultyHttp::Fault RefuseWith(int innerCode) {
    Net::Rest::StateMain answer;
    answer.set_error(innerCode);
    return Engine::FaultyHttp::Fault::Reply(200, Messages::Encode(answer));
}

} // namespace GameCore
