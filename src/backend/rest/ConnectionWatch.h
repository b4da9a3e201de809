#pragma once

#include "backend/rest/RequestQueue.h"
#include "reactive/cells/Cell.h"

namespace GameCore::Net::Rest {

/// Shows the standby screen while a request is slow, and when it has failed, the dialog that repeats it. A
/// match runs on the device: only its first lost connection interrupts it, and all else is retried unseen.
class ConnectionWatch {
public:
    /// Both outlive the watch.
    ConnectionWatch(RequestQueue& watched, Tools::RoutineScheduler& routines);

    /// Opens the dialog of a server update, unless it is open. Its button repeats a request that has failed
    /// meanwhile, and then calls the latest `startAgain`, if there is one.
    void ShowServerUpdate(std::function<void()> startAgain = {});
    /// Reports a failure, unless the dialog of a server update is open, which says why.
    void ShowError() const;
    /// Opens the dialog of a lost connection, whose button calls `retry`.
    void OfferRetry(std::function<void()> retry);

private:
    void OnSeqProcStart();
    void OnSeqProcError(int status);
    bool TryBeginStandby();
    void ShowStandby();
    Engine::Routine CallLater(std::function<void()> action);
    void OfferRestart(int status);
    void Restart();

    RequestQueue& queue;
    Tools::RoutineScheduler& scheduler;
    Cell<bool> closeStandbyScreen{true};
    bool serverUpdateIsShown = false;
    bool matchWasInterrupted = false;
    std::function<void()> afterServerUpdate;
    ConnectionCollector standbyDelay;
    ConnectionCollector connections;
};

} // namespace GameCore::Net::Rest
