#include "reactive/detail/StreamCore.h"

#include "reactive/ConnectionCollector.h"
#include "reactive/streams/IStream.h"

#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillmoss {

/// State that few streams need, allocated on demand.
struct StreamCore::Extras final : ITransactionable {
    explicit Extras(StreamCore& owner) : stream(owner) {}
    ~Extras() {
        if (!held.empty()) Transaction::Forget(*this);
    }

    void Unpack(int priority) override {
        for (const HeldValue& event : held) stream.TransactionUnpackReact(event, priority);
    }
    HeldValue TransactionIterationFinished() override {
        return std::make_shared<std::vector<HeldValue>>(std::exchange(held, {}));
    }
    HeldValue Discard() override { return TransactionIterationFinished(); }

    StreamCore& stream;
    ConnectionCollector input;
    std::vector<HeldValue> held; ///< events that a transaction has deferred
    std::shared_ptr<void> life;
};

StreamCore::~StreamCore() { delete extras; }

void StreamCore::Send(const void* event, HeldValue (*hold)(const void* event)) {
    EndInput();
    if (disposed) throw std::logic_error("a disposed stream can't send");
    if (Transaction::isChanging()) return SendInTransaction(hold(event));
    if (React(event) && autoDisconnectAfterEvent) Clear();
}

void StreamCore::SendInTransaction(HeldValue event) {
    if (Transaction::hold()) {
        GetExtras().held.push_back(std::move(event));
        Transaction::RegisterPackedReaction(*extras);
    } else {
        for (int priority = 0; priority < PriorityCount; ++priority) TransactionUnpackReact(event, priority);
    }
}

Subscription StreamCore::Listen(const ReactionBase& reaction, Priority priority) {
    if (disposed) throw std::logic_error("a disposed stream can't be listened to");
    return AddReaction(reaction, priority);
}

void StreamCore::Dispose() {
    disposed = true;
    if (Clear()) delete std::exchange(extras, nullptr);
}

void StreamCore::Follow(const IEmptyStream& input, const ReactionBase& reaction) {
    EndInput();
    const std::weak_ptr<void> alive = Life(); // the input may send at once
    const Subscription subscription = input.NewSubscription(reaction, Priority::Normal);
    alive.expired() ? subscription.Silence() : GetExtras().input.Collect(subscription);
}

void StreamCore::EndInput() {
    if (extras) extras->input.Dispose();
}

std::shared_ptr<void> StreamCore::Life() {
    std::shared_ptr<void>& life = GetExtras().life;
    if (!life) life = {this, [](void*) {}};
    return life;
}

StreamCore::Extras& StreamCore::GetExtras() {
    if (!extras) extras = new Extras(*this);
    return *extras;
}

} // namespace Quillmoss
