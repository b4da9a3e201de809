#include "backend/rest/CallKind.h"

#include "backend/rest/ApiCall.h"
#include "backend/rest/InnerCode.h"
#include "engine/core/Contains.h"

#include <array>

namespace GameCore::Net::Rest {
namespace {

using enum Remedy;

struct Rules {
    Remedy badResponse, outage, serverUpdate, internalError;
    bool isAwaited;
};

// clang-format off
constexpr std::array<Rules, 7> AllRules{{
    // status or code:      404      503      502      500
    /* SignIn          */ {Hold,    Hold,    Hold,    None,    false},
    /* Purchase        */ {Repeat,  Hold,    None,    None,    true},
    /* Reward          */ {Repeat,  Hold,    Hold,    SendNew, true},
    /* Errand          */ {Repeat,  Hold,    Hold,    SendNew, false},
    /* Payment         */ {SendNew, SendNew, SendNew, SendNew, true},
    /* RestoredPayment */ {SendNew, SendNew, SendNew, SendNew, false},
    /* Other           */ {None,    Hold,    None,    None,    false},
}};
// clang-format on

const Rules& RulesOf(CallKind kind) { return AllRules.at(static_cast<std::size_t>(kind)); }

} // namespace

Remedy RemedyFor(CallKind kind, int innerCode, int status) {
    const Rules& rules = RulesOf(kind);
    if (innerCode == InnerCode::InternalError) return rules.internalError;
    if (innerCode != InnerCode::BadResponse) return None;
    if (status == ApiCall::FullDiskStatus) return Hold;
    if (status == ApiCall::ServerUpdateStatus) return rules.serverUpdate;
    return Engine::IsOneOf(status, {503, 504}) ? rules.outage : rules.badResponse;
}

bool IsAwaited(CallKind kind) { return RulesOf(kind).isAwaited; }

} // namespace GameCore::Net::Rest
