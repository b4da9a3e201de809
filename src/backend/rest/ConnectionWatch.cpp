#include "backend/rest/ConnectionWatch.h"

#include "backend/common/Log.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "tools/RoutineScheduler.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr float DelaySeconds = 2.5f;

} // namespace

ConnectionWatch::ConnectionWatch(RequestQueue& watched, Tools::RoutineScheduler& routines)
    : queue(watched), scheduler(routines) {
    queue.OnSeqProcStart.Listen([this] { OnSeqProcStart(); }).AddTo(connections);
    queue.OnSeqProcDone.Listen([this] { closeStandbyScreen.value(true); }).AddTo(connections);
    queue.OnSeqProcError.Listen([this](int status) { OnSeqProcError(status); }).AddTo(connections);
}

void ConnectionWatch::ShowServerUpdate(std::function<void()> startAgain) {
    if (IAppState::Current().MatchIsRunning()) return;
    if (startAgain) afterServerUpdate = std::move(startAgain);
    if (std::exchange(serverUpdateIsShown, true)) return;
    const auto goOn = [this] {
        serverUpdateIsShown = false;
        Restart();
        if (const auto start = std::exchange(afterServerUpdate, nullptr)) start();
    };
    IConnectionDialogs::Current().ShowServerUpdate({connections, goOn});
}

void ConnectionWatch::ShowError() const {
    if (!serverUpdateIsShown) IConnectionDialogs::Current().ShowError();
}

void ConnectionWatch::OfferRetry(std::function<void()> retry) {
    if (IAppState::Current().MatchIsRunning() && std::exchange(matchWasInterrupted, true)) {
        scheduler.StartCoroutine(CallLater(std::move(retry)))->AddTo(connections);
    } else {
        IConnectionDialogs::Current().ShowNoConnection({connections, std::move(retry)});
    }
}

void ConnectionWatch::OnSeqProcStart() {
    closeStandbyScreen.value(true); // that of an earlier run
    if (!IAppState::Current().MatchIsRunning()) matchWasInterrupted = false;
    if (TryBeginStandby())
        scheduler.StartCoroutine(CallLater([this] { ShowStandby(); }))->AddTo(standbyDelay);
}

void ConnectionWatch::OnSeqProcError(int status) {
    closeStandbyScreen.value(true);
    const bool isUnseen = status != 0 && IAppState::Current().MatchIsRunning();
    if (status == ApiCall::ServerUpdateStatus && !isUnseen) return ShowServerUpdate();
    const auto goOn = [this, status, isUnseen] { isUnseen ? Restart() : OfferRestart(status); };
    scheduler.StartCoroutine(CallLater(goOn))->AddTo(connections);
    // At once, or the player would tap again, and pay twice.
    if (TryBeginStandby()) ShowStandby();
}

bool ConnectionWatch::TryBeginStandby() {
    const IAppState& app = IAppState::Current();
    if (app.MatchIsRunning() || !app.GameIsLoaded()) return false;
    standbyDelay.Dispose(); // the delay of an earlier request must not count for this one
    closeStandbyScreen.value(false);
    return true;
}

void ConnectionWatch::ShowStandby() {
    if (!closeStandbyScreen.value()) IConnectionDialogs::Current().ShowStandby(closeStandbyScreen);
}

Engine::Routine ConnectionWatch::CallLater(std::function<void()> action) {
    co_yield scheduler.WaitSeconds(DelaySeconds);
    action();
}

void ConnectionWatch::OfferRestart(int status) {
    const auto restart = [this] { Restart(); };
    if (status != ApiCall::FullDiskStatus) return OfferRetry(restart);
    IConnectionDialogs::Current().ShowFullDisk({connections, restart});
}

void ConnectionWatch::Restart() {
    closeStandbyScreen.value(true);
    Log::Write("Restart");
    queue.Repeat();
}

} // namespace GameCore::Net::Rest
