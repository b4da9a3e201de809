/*
 * Checks that an event copes with listeners that add, remove, throw or even destroy it while it is
 * being raised, and with listeners whose captured objects remove others as they are destroyed.
 */
#include "engine/core/Event.h"

#include "engine/core/Log.h"

#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

// The first raise skips the third listener, removed in time, and the fourth, added too late. The
// second raise reaches only the second and the fourth, which destroys the event in mid-raise. The
// second listener throws both times, hence two log entries.
TEST(Event, LetsListenersChangeItWhileItIsRaised) {
    const LogCapture log;
    std::string heard;
    auto event = std::make_unique<Event<int>>();
    Event<int>::Listener first;
    Event<int>::Listener third;
    first = event->Add([&](int number) {
        heard += "first" + std::to_string(number) + " ";
        event->Remove(first);
        event->Remove(third);
        event->Add([&](int) {
            heard += "fourth ";
            event.reset();
        });
    });
    event->Add([&](int) {
        heard += "second ";
        throw std::runtime_error("broken");
    });
    third = event->Add([&](int) { heard += "third "; });

    event->Raise(1);
    EXPECT_EQ(heard, "first1 second ");
    event->Remove(first);
    event->Remove(nullptr);
    event->Raise(2);
    EXPECT_EQ(heard, "first1 second second fourth ");
    EXPECT_FALSE(event);
    EXPECT_EQ(log.entries().size(), 2u);
}

/// Ends a subscription when it goes, as the owner of several does.
struct Unsubscriber {
    Event<>& event;
    Event<>::Listener listener;
    ~Unsubscriber() { event.Remove(listener); }
};

TEST(Event, LetsWhatItsListenersHoldRemoveOthers) {
    int heard = 0;
    const auto holdOneWhoRemoves = [&heard](Event<>& event, const Event<>::Listener& other) {
        // The shared pointer lets copies of the listener share one Unsubscriber, which acts once,
        // when the last copy goes.
        return event.Add([&heard, held = std::make_shared<Unsubscriber>(event, other)] { ++heard; });
    };
    Event<> event;
    // Removing the holder destroys its Unsubscriber, which calls Remove again from within Remove.
    event.Remove(holdOneWhoRemoves(event, event.Add([&heard] { ++heard; })));
    event.Raise();
    EXPECT_EQ(heard, 0);
    holdOneWhoRemoves(event, event.Add([] {})); // until the event dies
}

} // namespace
} // namespace Engine
