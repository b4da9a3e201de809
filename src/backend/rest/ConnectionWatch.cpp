#include "backend/rest/ConnectionWatch.h"

#include "backend/common/Log.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "tools/RoutineScheduler.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr float DialogDelaySeconds = 2.5f;

} // namespace

ConnectionWatch::ConnectionWatch(RequestQueue& watched, Tools::RoutineScheduler& routines)
    : queue(watched), scheduler(routines) {
    queue.OnSeqProcStart.Listen([this] { OnSeqProcStart(); }).AddTo(connections);
    queue.OnSeqProcDone.Listen([this] { closeStandbyScreen.value(true); }).AddTo(connections);
    queue.OnSeqProcError.Listen([this](int status) { OnSeqProcError(status); }).AddTo(connections);
}

void ConnectionWatch::ShowServerUpdate(std::function<void()> startAgain) {
    if (startAgain) afterServerUpdate = std::move(startAgain);
    if (std::exchange(serverUpdateIsShown, true)) return;
    const auto goOn = [this] {
        serverUpdateIsShown = false;
        Restart();
        if (const auto start = std::exchange(afterServerUpdate, nullptr)) start();
    };
    IConnectionDialogs::Current().ShowServerUpdate({connections, goOn});
}

void ConnectionWatch::OnSeqProcStart() {
    if (TryBeginStandby()) scheduler.StartCoroutine(ShowStandbyLater())->AddTo(standbyDelay);
}

void ConnectionWatch::OnSeqProcError(int status) {
    closeStandbyScreen.value(true);
    if (status == ApiCall::ServerUpdateStatus) return ShowServerUpdate();
    scheduler.StartCoroutine(RestartLater(status))->AddTo(connections);
    // At once, or the player would tap again, and pay twice.
    if (TryBeginStandby()) IConnectionDialogs::Current().ShowStandby(closeStandbyScreen);
}

bool ConnectionWatch::TryBeginStandby() {
    const IAppState& app = IAppState::Current();
    if (app.MatchIsRunning() || !app.GameIsLoaded() || !closeStandbyScreen.value()) return false;
    standbyDelay.Dispose(); // the delay of an earlier request must not count for this one
    closeStandbyScreen.value(false);
    return true;
}

Engine::Routine ConnectionWatch::ShowStandbyLater() {
    co_yield scheduler.WaitSeconds(DialogDelaySeconds);
    if (!closeStandbyScreen.value()) IConnectionDialogs::Current().ShowStandby(closeStandbyScreen);
}

Engine::Routine ConnectionWatch::RestartLater(int status) {
    co_yield scheduler.WaitSeconds(DialogDelaySeconds);
    // An outage of the backend needn't interrupt a match. A lost connection is for the player to mend.
    if (status != 0 && IAppState::Current().MatchIsRunning()) co_return Restart();
    const Callback<> restart(connections, [this] { Restart(); });
    status == ApiCall::FullDiskStatus ? IConnectionDialogs::Current().ShowFullDisk(restart)
                                      : IConnectionDialogs::Current().ShowNoConnection(restart);
}

void ConnectionWatch::Restart() {
    closeStandbyScreen.value(true);
    Log::Write("Restart");
    queue.Repeat();
}

} // namespace GameCore::Net::Rest
