#include "backend/rest/RequestQueue.h"

#include "backend/common/Guarded.h"
#include "tools/RoutineScheduler.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr const char* QueueListener = "A listener of the request queue";

bool HasEnded(const ApiCallProcess& request) { return request.IsDone() || request.Disposed(); }

/// Holds the request for as long as its routine may use it.
Engine::Routine RunOnce(Request request) {
    Engine::Routine run = request->Process();
    while (run.Resume()) co_yield Engine::NextFrame{};
}

} // namespace

RequestQueue::RequestQueue(Tools::RoutineScheduler& routines) : scheduler(routines) {
    scheduler.StartCoroutine(ProcessSeq())->AddTo(connections);
}

void RequestQueue::Send(const Request& request) {
    if (request->call().onQueued) request->call().onQueued();
    if (request->call().sequenced) {
        waiting.insert(request->call().isRenewal ? waiting.begin() : waiting.end(), request);
    } else {
        scheduler.StartCoroutine(ProcessPar(request))->AddTo(connections);
    }
}

void RequestQueue::Restart() {
    if (const Request request = std::exchange(failed, nullptr)) request->Reset();
}

void RequestQueue::Abort() {
    if (const Request request = std::exchange(failed, nullptr)) request->Dispose();
}

void RequestQueue::Repeat() {
    if (!failed) return;
    const Request again = failed->Repetition();
    Abort();
    if (again->call().onQueued) again->call().onQueued();
    waiting.push_front(again);
}

Engine::Routine RequestQueue::ProcessSeq() {
    while (true) {
        const Request request = TakeNext();
        if (!request) co_yield Engine::NextFrame{};
        for (auto type = StartProcTypes::Initial; request && !request->Disposed();) {
            Guarded(QueueListener, [&] { OnSeqProcStart.Send(type); });
            const auto run = scheduler.StartCoroutine(RunOnce(request));
            co_yield run;

            const std::optional<float> period = HasEnded(*request) ? std::nullopt : request->ShouldResend();
            type = period ? StartProcTypes::Resend : StartProcTypes::Restart;
            if (period) {
                co_yield scheduler.WaitSeconds(*period);
            } else {
                Conclude(request);
            }
            while (failed && !request->Disposed()) co_yield Engine::NextFrame{};
            failed = nullptr;
        }
    }
}

Engine::Routine RequestQueue::ProcessPar(Request request) {
    while (true) {
        const auto run = scheduler.StartCoroutine(RunOnce(request));
        co_yield run;
        if (HasEnded(*request)) co_return;
        const std::optional<float> period = request->ShouldResend();
        if (!period) co_return request->Dispose();
        co_yield scheduler.WaitSeconds(*period);
    }
}

Request RequestQueue::TakeNext() {
    if (waiting.empty()) return nullptr;
    Request next = std::move(waiting.front());
    waiting.pop_front();
    return next;
}

void RequestQueue::Conclude(const Request& request) {
    if (HasEnded(*request)) {
        Guarded(QueueListener, [this] { OnSeqProcDone.Send(); });
        request->Dispose();
    } else {
        failed = request;
        Guarded(QueueListener, [&] { OnSeqProcError.Send(request->status()); });
    }
}

} // namespace GameCore::Net::Rest
