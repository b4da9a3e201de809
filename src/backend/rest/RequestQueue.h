#pragma once

#include "backend/rest/ApiCallProcess.h"
#include "reactive/streams/Stream.h"

#include <deque>

namespace GameCore::Tools {
class RoutineScheduler;
}

namespace GameCore::Net::Rest {

enum class StartProcTypes { Initial, Resend, Restart };

/// Runs sequenced requests one at a time, in the order of their arrival, and parallel ones at once. After a
/// request that got no usable response it holds all later ones until `Restart`, `Abort` or `Repeat`.
class RequestQueue {
public:
    /// The scheduler outlives the queue.
    explicit RequestQueue(Tools::RoutineScheduler& routines);

    void Send(const Request& request);

    // These do nothing unless a request has failed.

    /// Runs the failed request again.
    void Restart();
    /// Disposes the failed request, and moves on.
    void Abort();
    /// Disposes the failed request, and sends its repetition ahead of the queued ones.
    void Repeat();

    Stream<StartProcTypes> OnSeqProcStart;
    EmptyStream OnSeqProcDone;  ///< before the request is disposed
    Stream<int> OnSeqProcError; ///< the queue is held; with the HTTP status, or 0 without a response

private:
    Engine::Routine ProcessSeq();
    Engine::Routine ProcessPar(Request request);
    Request TakeNext();
    void Conclude(const Request& request);

    Tools::RoutineScheduler& scheduler;
    std::deque<Request> waiting;
    Request failed;
    ConnectionCollector connections;
};

} // namespace GameCore::Net::Rest
