#pragma once

#include "backend/common/Callback.h"
#include "backend/common/MonoSingleton.h"
#include "engine/core/Routine.h"
#include "reactive/cells/Cell.h"
#include "services/ads/AdsPlacement.h"

#include <memory>

namespace Sdk {
enum class AdFormat;
}

namespace GameCore {

/// The gate for all ads. It plays one at a time, with the game muted behind a standby screen:
///
///     AdsController::ShowRewarded(AdsPlacement::ItemBoost, {connections, [this] { Boost(); }});
///
/// Without a `fail` action a failed ad is repeated. The fifth failure in a row runs `finish`. A request made
/// while another is in progress is dropped, and runs no action.
class AdsController final : public MonoSingleton<AdsController> {
public:
    static void
    ShowRewarded(AdsPlacement placement, Callback<> finish, Callback<> skip = {}, Callback<> fail = {});
    static void
    ShowInterstitial(AdsPlacement placement, Callback<> finish, Callback<> skip = {}, Callback<> fail = {});

    /// Whether a request is in progress.
    static bool isBusy() { return Instance()->running != nullptr; }

    /// Shows or hides a button that speeds something up for an ad.
    static void UpdateAds(const Engine::Handle<Engine::SceneObject>& button);

    static void LoadAndShowCmpFlow();
    static void ShowDebugger();

private:
    struct Request;

    void Show(const Request& request);
    void Play(const Request& request);
    void OnShow(const std::shared_ptr<const Request>& request, AdsResult result);
    Engine::Routine InvokeAdsResult(std::shared_ptr<const Request> request, AdsResult result);
    void Release(AdsResult result);
    void HandleShowResult(const Request& request, AdsResult result);
    void HandleFailure(const Request& request);

    int currentCountAttempt = 0; ///< since the last ad that was displayed, of whichever request
    std::shared_ptr<const Request> running;
    Cell<bool> closeStandbyScreen{true};
};

} // namespace GameCore
