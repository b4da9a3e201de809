/*
 * Runs the main menu: buttons are wired once at creation, while offers, quest badges and progress
 * labels are bound to the profile that `FollowProfile` hands to `Follow`. Those bindings gather in
 * `profileBindings`, apart from `_connections`, which holds the subscription that follows the
 * profile itself. The two character badges aren't bound but polled in `onFrame`. `Init` stands
 * apart from creation and resets the tap count, besides its start-up reports.
 */
#include "app/menus/main/UIMainMenu.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/flow/StoredSwitch.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/common/testers/UILogList.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/main/CooldownLabel.h"
#include "app/menus/main/FreeGifts.h"
#include "app/menus/main/UIHelp.h"
#include "app/menus/main/UIMainMenu_DailyGift.h"
#include "app/menus/settings/UISettings.h"
#include "app/menus/shop/UIShop.h"
#include "app/menus/shop/offers/UISuperOffer.h"
#include "backend/profile/FollowProfile.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"
#include "services/analytics/GameMetrics.h"

namespace GameCore::UI {

namespace {

constexpr int TapsForLog = 6;
constexpr float ReleaseVersionAlpha = 0.6f;
constexpr Engine::Color CaptionColor{0.847f, 0.847f, 0.847f, 1};
constexpr Engine::Color colorDisabled{0.37f, 0.37f, 0.37f, 1};

std::string VersionText(int build) {
    return Engine::Format(
        "v {0}.{1}.{2}.{3}", build / 1'000'000, build / 10'000 % 100, build / 100 % 100, build % 100);
}

/// Returns true only for the first call with this key on the device.
bool IsFirstTime(std::string_view preference) {
    const StoredSwitch hasHappened{preference};
    if (hasHappened.value()) return false;
    // Stored before the caller sends its report, so an interruption in between loses the report
    // instead of repeating it at the next start.
    hasHappened.value(true);
    return true;
}

// Takes no parameters, so that `OpenDialog<UIHelp>` can be passed as a click handler without a
// lambda around it.
template <class Dialog>
void OpenDialog() {
    PopupManager::Instance()->InitializeDialog<Dialog>(PriorityOfPopupDialog::Normal);
}

bool HasCharacterWithNews(Data::Profile& profile, Data::Role role) {
    return profile.Characters().GetFirstMatch([role](const Data::ProfileModel::Character& character) {
        // All three conditions must hold for the same character. One without a configuration never
        // lights a badge, even if it has a notification.
        return character.HasNotification().value() && character.Config() && character.Role() == role;
    });
}

/// A player who hasn't played yet isn't sent to the quests.
auto HasQuestsToCollect(const ICell<int>& completed, const Data::Profile& profile) {
    // Both cells are merged, so the badge also appears when `FirstMatch` turns false while the
    // count stays the same. A count of 2 shows nothing during the first match and lights the badge
    // after it.
    return Merge(
        completed, profile.FirstMatch(), [](int count, bool isFirst) { return count > 0 && !isFirst; });
}

} // namespace

// clang-format off
const Engine::FieldTable UIMainMenu::fields = Engine::Describe<UIMainMenu>("UIMainMenu")
    .Field("labelVersion", &UIMainMenu::labelVersion)
    .Field("exitButton", &UIMainMenu::exitButton)
    .Field("settingsButton", &UIMainMenu::settingsButton)
    .Field("helpButton", &UIMainMenu::helpButton)
    .Field("playManiacButton", &UIMainMenu::playManiacButton)
    .Field("playSurvivorButton", &UIMainMenu::playSurvivorButton)
    .Field("questsButton", &UIMainMenu::questsButton)
    .Field("dailyQuestsButton", &UIMainMenu::dailyQuestsButton)
    .Field("premiumButton", &UIMainMenu::premiumButton)
    .Field("superOffer", &UIMainMenu::superOffer)
    .Field("secretBtn", &UIMainMenu::secretBtn)
    .Field("otherBtn", &UIMainMenu::otherBtn)
    .Field("dailyGift", &UIMainMenu::dailyGift)
    .Field("maniacBadge", &UIMainMenu::maniacBadge)
    .Field("survivorBadge", &UIMainMenu::survivorBadge)
    .Field("storyBadge", &UIMainMenu::storyBadge)
    .Field("dailyBadge", &UIMainMenu::dailyBadge)
    .Field("storyProgress", &UIMainMenu::storyProgress)
    .Field("dailyProgress", &UIMainMenu::dailyProgress)
    .Field("dailyMultiplier", &UIMainMenu::dailyMultiplier)
    .Field("superOfferTimer", &UIMainMenu::superOfferTimer);
// clang-format on

Engine::Handle<UIMainMenu> UIMainMenu::instance() { return StateMachine::panelPool()->Get<UIMainMenu>(); }

void UIMainMenu::Init() {
    UIReferenceResources::Instance()->Init();
    countTap = 0;
    // Each report has its own key, so one can already be spent while the other is still due.
    if (IsFirstTime("PlayerLevelOne")) Statistics::GameMetrics::SendPlayerLevel(1);
    if (IsFirstTime("TutorialMainScreen"))
        Statistics::GameMetrics::SendTutorialStep(Statistics::TutorialStep::MainScreen);
}

void UIMainMenu::ShowQuiteDialog() {
    if (object()->active()) PopupManager::Instance()->InitializeSimpleDialog(PopupType::SimpleDialogOfQuit);
}

void UIMainMenu::SetButtonEnableStatus(const Button& button, bool isActive, const std::string& denyTag) {
    // The label and the lock are found by name under the button's parent, so renaming or moving
    // them in the scene breaks this method. Inactive objects are included in the search because
    // this method itself hides the lock of an enabled button.
    const auto siblings = button->object()->parent();
    const auto label = siblings->FindNamed("Label", Engine::Inactive::Include);
    const auto lock = siblings->FindNamed("Lock", Engine::Inactive::Include);
    button->enabled(isActive);
    button->object()->Get<Engine::Widget>()->color = isActive ? Engine::Color::White : colorDisabled;
    label->Get<Engine::Widget>()->color = isActive ? CaptionColor : colorDisabled;
    lock->active(!isActive);

    auto& onLockClick = lock->Get<Engine::Button>()->onClick;
    // The method can be called repeatedly for one button. Without clearing, the handlers would
    // pile up and a single tap would be refused several times, with earlier terms among them. Any
    // other handler on the lock is dropped as well.
    onLockClick.Clear();
    // The term is captured by value because `denyTag` is a reference that may be gone by the time
    // of the tap. It is translated at the tap, not when the button is locked.
    onLockClick.Add([label, denyTag] {
        RefuseMenuClick(label, UII2Localize::GetLocalization(denyTag), {0, 200, 0});
    });
}

void UIMainMenu::onCreate() {
    ShowVersion();
    WireButtons();
    WireSecretButton();
    // `FollowProfile` receives the collector as well as the handler. The subscription it returns
    // goes to `_connections`, because it has to outlast the bindings of a single profile.
    Data::FollowProfile(profileBindings, [this](Data::Profile& profile) {
        Follow(profile);
    }).AddTo(_connections);
}

void UIMainMenu::onFrame() {
    // Without a profile the badges keep the state they had last.
    const auto profile = Data::Profile::Inst().value();
    if (!profile) return;
    survivorBadge->active(HasCharacterWithNews(*profile, Data::Role::Survivor));
    maniacBadge->active(HasCharacterWithNews(*profile, Data::Role::Maniac));
}

void UIMainMenu::ShowVersion() {
    // A test build stands out twice: by the suffix and by full opacity, where a release shows its
    // version faintly.
    const bool isRelease = ActionManager::isReleaseVersion();
    labelVersion->text(
        VersionText(Net::Rest::RestClient::Inst().settings().build) + (isRelease ? "" : " (TEST)"));
    labelVersion->alpha(isRelease ? ReleaseVersionAlpha : 1);
}

void UIMainMenu::WireButtons() {
    OnMenuClick(premiumButton, [] { UIShop::instance()->OpenPremiumForce(); });
    superOffer->onClick.Add(OpenDialog<UISuperOffer>);
    OnMenuClick(exitButton, [this] { ShowQuiteDialog(); });
    OnMenuClick(settingsButton, [] {
        PopupManager::Instance()->InitializeDialog<UISettings>(
            "SettingsAndroid", PriorityOfPopupDialog::Normal);
    });
    OnMenuClick(helpButton, OpenDialog<UIHelp>);
    OnMenuClick(
        playSurvivorButton, [] { UICharacterSelection::instance()->InitScreen(Data::Role::Survivor); });
    OnMenuClick(playManiacButton, [] { UICharacterSelection::instance()->InitScreen(Data::Role::Maniac); });
    OnMenuClick(dailyQuestsButton, [] { StateMachine::State(GameState::DailyQuests); });
    OnMenuClick(questsButton, [] { StateMachine::State(GameState::StoryQuests); });
}

void UIMainMenu::WireSecretButton() {
    secretBtn->onClick.Add([this] {
        // Taps 1 to 5 end here. The sixth resets the count and opens the log, so opening it again
        // takes six more taps.
        if (++countTap < TapsForLog) return;
        countTap = 0;
        AudioManager::Play(AudioList::MenuClick);
        UILogList::instance()->Init(UILogList::Tag::All);
    });
    // These handlers are added beside those from `WireButtons` and replace nothing. A click on one
    // of the listed buttons starts the count over; time doesn't, so slow taps count too.
    for (const Button& interrupting :
         {exitButton,
          settingsButton,
          helpButton,
          playManiacButton,
          playSurvivorButton,
          dailyQuestsButton,
          otherBtn}) {
        interrupting->onClick.Add([this] { countTap = 0; });
    }
}

// What is bound in these three methods reads from this profile, so it belongs in
// `profileBindings`. In `_connections` it would remain after a change of profile.
void UIMainMenu::Follow(Data::Profile& profile) {
    BindOffers(profile);
    BindStoryQuests(profile);
    BindDailyQuests(profile);
}

void UIMainMenu::BindOffers(Data::Profile& profile) {
    // The conditions are inverted: the premium button shows while premium is inactive, and the
    // offer shows while `NoAds` is false.
    SetActive(premiumButton->object(), Map(profile.NewPremiumActive(), std::logical_not()))
        .AddTo(profileBindings);
    SetActive(superOffer->object(), Map(profile.NoAds(), std::logical_not())).AddTo(profileBindings);
    ShowCooldown(superOfferTimer, profile.LimitedSpecialOffers().Get(UISuperOffer::OfferId).TimeLeft())
        .AddTo(profileBindings);
    // Evaluated once per bound profile, not bound to a cell, so a later change of the
    // configuration doesn't show by itself. `Init` runs even if the gift stays hidden.
    SetActiveSafe(dailyGift, HasFreeGifts());
    dailyGift->Init(Data::Role::Survivor);
}

void UIMainMenu::BindStoryQuests(Data::Profile& profile) {
    const auto& quests = profile.StoryQuests();
    // Ignores the number it is given and counts the quests of the current chapter. It keeps a
    // reference to the profile's quests, so the binding that uses it must not outlive the profile.
    const auto total = [&quests](int) {
        return static_cast<int>(quests.OfChapter(quests.CurrentChapter().value()).size());
    };
    SetActive(storyBadge, HasQuestsToCollect(quests.CompletedQuests(), profile)).AddTo(profileBindings);
    // Progress stays hidden until a chapter has begun, that is, while the chapter is 0 or less.
    SetActive(storyProgress->object(), Map(quests.CurrentChapter(), [](int chapter) { return chapter > 0; }))
        .AddTo(profileBindings);
    // Both placeholders are computed from the rewarded count: the first is the count itself, the
    // second the chapter's total. With 3 rewarded quests in a chapter of 8, the label reads "3/8".
    SetContent(storyProgress, "{0}/{1}", quests.RewardedQuests(), std::identity(), total)
        .AddTo(profileBindings);
}

void UIMainMenu::BindDailyQuests(Data::Profile& profile) {
    auto& quests = profile.DailyQuests();
    // A multiplier below 2 changes nothing for the player, so it gives an empty text; 3 gives
    // "x3".
    const auto factor = [](int multiplier) { return multiplier < 2 ? "" : "x" + std::to_string(multiplier); };
    SetActive(dailyBadge, HasQuestsToCollect(quests.CompletedQuests(), profile)).AddTo(profileBindings);
    // The total of 9 is part of the format and isn't taken from the profile, so it must be kept in
    // step with the number of daily quests.
    SetContent(dailyProgress, "{0}/9", quests.RewardedQuests()).AddTo(profileBindings);
    SetContent(dailyMultiplier, "{0}", quests.TodaysMultiplier(), factor).AddTo(profileBindings);
}

} // namespace GameCore::UI
