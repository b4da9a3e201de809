/*
 * Runs the part that the speed-up dialogs share. At the start it checks that the slot still holds
 * this dialog's type, lets the subclass show the subject, connects the buttons and binds to the
 * slot. Each update of the remaining time also refreshes the gold price and the ad label. The
 * upgrade is fetched from the profile at each use instead of being stored.
 */
#include "app/menus/upgrades/speedup/SpeedUpDialog.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/kit/UIUniversalButtonHelper.h"
#include "app/common/text/StringTools.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/profile/Profile.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable SpeedUpDialog::fields = Engine::Describe<SpeedUpDialog>("SpeedUpDialog")
    .Field("timer", &SpeedUpDialog::timer)
    .Field("btnSkipTime", &SpeedUpDialog::btnSkipTime)
    .Field("btnWatchADS", &SpeedUpDialog::btnWatchADS);
// clang-format on

void SpeedUpDialog::OnGoldTap() {
    AudioManager::Play(AudioList::MenuClick);
    PayGold();
}

void SpeedUpDialog::PayGold() {
    if (!upgrade().IsActive().value()) return; // it may end while the dialog closes
    const auto speedUp = [this] { Data::UpgradesController::Inst().SpeedUp(upgrade()); };
    // Passing _tails ties the purchase to the dialog. The callback uses this, so it must not run
    // once the dialog is gone.
    Data::PurchaseController::PurchaseSpeedUpUpgrade(upgrade(), {_tails, speedUp});
}

// Compares the type and not just the active flag, because the slot serves a whole group and may
// hold an upgrade of another type by now.
void SpeedUpDialog::onStart() {
    // The upgrade may have ended while the dialog was waiting for its turn.
    if (upgrade().Type().value() != type) return Close();

    ShowSubject(upgrade().Data().value());
    // The call through the member pointer is virtual, so a subclass's override of OnGoldTap is
    // reached. The handler plays its own click sound, which an override therefore has to do as
    // well.
    btnSkipTime->button()->onClick.Add(this, &SpeedUpDialog::OnGoldTap);
    OnMenuClick(btnWatchADS->button(), [this] { WatchAd(); });

    Data::Profile::Current()
        .AdsAvailable()
        .Bind([this](bool) { AdsController::UpdateAds(btnWatchADS->object()); })
        .AddTo(_tails);
    upgrade().TimeLeft().Bind([this](int seconds) { ShowTimeLeft(seconds); }).AddTo(_tails);
    upgrade()
        .IsActive()
        .Bind([this](bool isActive) {
            if (!isActive) OnUpgradeEnd();
        })
        .AddTo(_tails);
}

const Data::ProfileModel::Upgrade& SpeedUpDialog::upgrade() const { return UpgradeRequests::SlotOf(type); }

void SpeedUpDialog::ShowTimeLeft(int seconds) {
    timer->text(Engine::Format(
        "[6A6A6AFF]{0} [FFFFFFFF]{1}",
        UII2Localize::GetLocalization("UISpeedLevelUp_Title"),
        StringTools::SecondsToCooldownLocalize(seconds)));
    btnSkipTime->SetPrice(
        "Workshop_SpeedWith", upgrade().SkipPrice().value(), Data::Profile::Current().Gold());
    UIUniversalButtonHelper::SetWatchADSLabel(*btnWatchADS, upgrade(), false);
}

void SpeedUpDialog::WatchAd() {
    // The ad may outlast the dialog.
    const auto shorten = [target = Data::UpgradeTarget(upgrade())] {
        // The target was copied when the ad was requested, so this names the upgrade the ad was
        // watched for, even if the slot has since moved on to another.
        Data::UpgradesController::Inst().SpeedUpAds(target);
    };
    // Tied to the profile's lifetime and not to _tails, and the callback holds no pointer to the
    // dialog, so the time is still cut after the dialog has closed.
    AdsController::ShowRewarded(placement, {Data::Profile::Current().lifetime(), shorten});
    // Holds until the next update of the remaining time, when ShowTimeLeft passes false again.
    UIUniversalButtonHelper::SetWatchADSLabel(*btnWatchADS, upgrade(), true);
}

} // namespace GameCore::UI
