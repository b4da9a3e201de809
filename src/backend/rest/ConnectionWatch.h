#pragma once

#include "backend/rest/RequestQueue.h"
#include "reactive/cells/Cell.h"

namespace GameCore::Net::Rest {

/// Shows the standby screen while a request is slow, and when it has failed, the dialog that repeats it.
class ConnectionWatch {
public:
    /// Both outlive the watch.
    ConnectionWatch(RequestQueue& watched, Tools::RoutineScheduler& routines);

    /// Opens the dialog of a server update, unless it is open. Its button repeats a request that has failed
    /// meanwhile, and then calls the latest `startAgain`, if there is one.
    void ShowServerUpdate(std::function<void()> startAgain = {});

private:
    void OnSeqProcStart();
    void OnSeqProcError(int status);
    bool TryBeginStandby();
    Engine::Routine ShowStandbyLater();
    Engine::Routine RestartLater(int status);
    void Restart();

    RequestQueue& queue;
    Tools::RoutineScheduler& scheduler;
    Cell<bool> closeStandbyScreen{true};
    bool serverUpdateIsShown = false;
    std::function<void()> afterServerUpdate;
    ConnectionCollector standbyDelay;
    ConnectionCollector connections;
};

} // namespace GameCore::Net::Rest
