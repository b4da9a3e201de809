/*
 * Turns changes of the profile into dialogs, analytics events and requests. Watch binds reactions
 * to the cells of the profile it is given; rises in level or skill are put into the action queue,
 * which shows the dialogs in its own time. The premium reward is collected by request, and tried
 * again on later syncs while it stays available. A finished day of quests or the end of premium
 * asks the backend for fresh user info.
 */
#include "app/startup/ProfileReactions.h"

#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/SignIn.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/profile/UILevelUp.h"
#include "app/menus/profile/UIProfileLevelUP.h"
#include "app/menus/shop/UIPremiumRewardTile.h"
#include "app/menus/upgrades/UISkillLevelUp.h"
#include "backend/controllers/QuestsController.h"
#include "backend/profile/FollowProfile.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "reactive/operators/BindHistoric.h"
#include "reactive/operators/Conditions.h"
#include "services/analytics/GameMetrics.h"

namespace GameCore {
namespace {

namespace GameMetrics = Statistics::GameMetrics;

constexpr int PremiumRewardRetrySeconds = 60;

void AnnouncePlayerLevel(int level) {
    // The level is captured by value, so several waiting actions each keep their own number.
    ActionQueueController::Inst().AddAction([level] {
        UI::PopupManager::Instance()->InitializeDialog<UI::UIProfileLevelUP>(
            UI::PriorityOfPopupDialog::Normal, UI::ProfileLevelUpDTO{level});
        GameMetrics::SendPlayerLevel(level);
    });
}

void AnnounceCharacterLevel(int id, int level) {
    ActionQueueController::Inst().AddAction([id, level] {
        GameMetrics::SendCharacterLevel(id, level);
        UI::PopupManager::Instance()->InitializeDialog<UI::UILevelUp>(
            UI::PriorityOfPopupDialog::Normal, UI::LevelUpDTO{id, level});
    });
}

void AnnounceSkill(Data::ProfileModel::Character& character) {
    // Captures a reference, unlike the level announcements: the skill level is read when the
    // action runs, and may be higher by then than when it was queued. The character has to outlive
    // the action.
    ActionQueueController::Inst().AddAction([&character] {
        GameMetrics::SendCharacterSkill(character.Id(), character.SkillLevel().value());
        UI::PopupManager::Instance()->InitializeDialog<UI::UISkillLevelUp>(
            UI::PriorityOfPopupDialog::Normal, UI::SkillLevelUpDTO{&character});
    });
}

} // namespace

void ProfileReactions::onCreate() {
    // What Watch binds goes into profileConnections, while connections holds the following itself
    // and the callbacks of reward requests.
    Data::FollowProfile(profileConnections, [this](Data::Profile& profile) {
        Watch(profile);
    }).AddTo(connections);
}

void ProfileReactions::Watch(Data::Profile& profile) {
    OnRise(profile.Level(), [](int before, int now) {
        const auto& configured = Data::Config::Inst().LevelExperience;
        // Announces each level gained, and stops at the first that isn't configured. A rise from 3
        // to 6 with levels configured up to 5 announces 4 and 5.
        for (int level = before + 1; level <= now && configured.Find(level); ++level)
            AnnouncePlayerLevel(level);
    });
    for (const auto& [id, record] : Data::Config::Inst().Characters)
        WatchCharacter(profile.Characters().Get(id));

    profile.PremiumRewardAvailable().Bind([this](bool) { CollectPremiumReward(); }).AddTo(profileConnections);
    // A reward whose request was lost stays available, and so never notifies again.
    profile.OnSyncStream()
        .Listen([this] {
            // Counts from the last attempt: a sync 59 s after it sends nothing, one after 61 s
            // tries again.
            if (sincePremiumReward.elapsedMilliseconds() > PremiumRewardRetrySeconds * 1000)
                CollectPremiumReward();
        })
        .AddTo(profileConnections);
    Data::Quests::QuestsController::PrepareStoryQuests();
    Data::Quests::QuestsController::PrepareDailyQuests();
    // The backend begins the new day with its next answer.
    const auto isOver = [](int secondsLeft) { return secondsLeft <= 0; };
    WhenSatisfy(profile.DailyQuests().DailyQuestsTimeRemaining(), isOver)
        ->Listen([] { Net::Rest::RestClient::Inst().CallUserInfo(); })
        .AddTo(profileConnections);
    // With its next answer, the backend also fits the workbenches' start times to the slower pace.
    profile.NewPremiumActive()
        .ListenUpdates([](bool isActive) {
            if (!isActive) Net::Rest::RestClient::Inst().CallUserInfo();
        })
        .AddTo(profileConnections);
}

void ProfileReactions::WatchCharacter(Data::ProfileModel::Character& character) {
    const int id = character.Id();
    // Unlike the player's level, a rise over several levels is announced once, with the last: from
    // 3 to 6 gives just 6.
    OnRise(character.Level(), [id](int, int now) { AnnounceCharacterLevel(id, now); });
    OnRise(character.SkillLevel(), [&character](int, int) { AnnounceSkill(character); });
    // Has no dialog, so it is sent at once instead of through the queue.
    OnRise(character.League(), [id](int, int now) { GameMetrics::SendCharacterRank(id, now); });
}

void ProfileReactions::CollectPremiumReward() {
    // Both the cell's notifications and the syncs lead here, also when there is nothing to
    // collect. Returning before the restart keeps such calls from putting off a retry.
    if (!Data::Profile::Current().PremiumRewardAvailable().value()) return;
    sincePremiumReward.Restart();
    const auto request = Net::Rest::RestClient::Inst().CallCollectPremiumReward();
    request->OnSuccessed({connections, UI::UIPremiumRewardTile::Add});
}

void ProfileReactions::OnRise(const ICell<int>& cell, std::function<void(int, int)> reaction) {
    // Falls and unchanged values are passed over. A rise that comes while SignIn ignores updates
    // is dropped, not kept for later.
    BindHistoric(cell, [reaction](int before, int now) {
        if (before < now && !SignIn::Instance()->IgnoreUpdates()) reaction(before, now);
    }).AddTo(profileConnections);
}

} // namespace GameCore
