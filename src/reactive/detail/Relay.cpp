#include "reactive/detail/Relay.h"

namespace Quillmoss {

SubscribeFunctionBase RelayFrom(std::shared_ptr<const IEmptyStream> source, ReactionBase relay) {
    return SubscribeFunction<void>([source, relay](const Action& reaction, Priority p) {
        struct Link {
            ReactionBase relay, reaction;
        };
        const auto pass = [](void* held, const void* value) {
            const Link& link = *static_cast<const Link*>(held);
            const RelayedEvent event{link.reaction, value};
            link.relay.get()->Call(&event); // held by the link
        };
        return source->Listen(Action(HoldCallable(Link{relay, reaction}, pass)), p);
    });
}

} // namespace Quillmoss
