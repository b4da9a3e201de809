#pragma once

namespace GameCore::Net::Rest {

/// What a request is for. It decides who hears of a failure, what is blocked, and what is repeated.
enum class CallKind {
    SignIn,          ///< the game can't go on without its answer
    Purchase,        ///< for gold or silver
    Reward,          ///< paid for already, as with an advert, so that nobody could ask for it again
    Errand,          ///< the same, but the game sends it by itself
    Payment,         ///< of real money, by a player who waits for the goods
    RestoredPayment, ///< one that the game sends again by itself
    Other,
};

/// What happens to a request that has met a failure.
enum class Remedy {
    None,
    Hold,    ///< it holds the queue until it may be repeated: the backend may have handled it
    Repeat,  ///< it is repeated up to three times, a second apart, and holds the queue meanwhile
    SendNew, ///< the same with new requests, since the backend would repeat its answer; the queue goes on
};

/// The inner code may be `InnerCode::BadResponse`, for which the HTTP status counts.
Remedy RemedyFor(CallKind kind, int innerCode, int status);

/// Whether the player waits for it. Taps are then blocked until it has ended, and a loss is reported.
bool IsAwaited(CallKind kind);

constexpr bool IsPayment(CallKind kind) {
    return kind == CallKind::Payment || kind == CallKind::RestoredPayment;
}

} // namespace GameCore::Net::Rest
