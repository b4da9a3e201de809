/*
 * Runs the level training of the character on screen: attributes, training time, price and the
 * buttons to start or speed it up. Whenever the character changes, `OnCharacterChanged` ties the
 * tab to that character's state, and the changes it listens to lead to `Refresh`, which redraws
 * everything from the current data. `training` names the upgrade and `trainingCost` tells whether
 * there is one to offer; a null cost hides the buttons and the time.
 */
#include "app/menus/upgrades/UICharacterSelection_Parametrs.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/upgrades/AttributeList.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "app/menus/upgrades/speedup/UISpeedLevelUp.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

namespace {

using ParametersTab = UICharacterSelection_Parametrs;

} // namespace

// clang-format off
const Engine::FieldTable ParametersTab::fields = Engine::Describe<ParametersTab>("UICharacterSelection_Parametrs")
    .Field("listLabelItems", &ParametersTab::listLabelItems)
    .Field("labelTime", &ParametersTab::labelTime)
    .Field("levelUpBtn_buy", &ParametersTab::levelUpBtn_buy)
    .Field("levelUpBtn_timer", &ParametersTab::levelUpBtn_timer)
    .Field("Plus", &ParametersTab::plus);
// clang-format on

void ParametersTab::DisableBtn() {
    levelUpBtn_buy->object()->active(false);
    levelUpBtn_timer->object()->active(false);
}

void ParametersTab::onCreate() {
    // Target and cost are read at the click, so they fit the character shown then. The cost may be
    // dereferenced because `Refresh` hides this button when it is null.
    levelUpBtn_buy->button()->onClick.Add([this] { UpgradeRequests::Request(training(), *trainingCost()); });
    OnMenuClick(levelUpBtn_timer->button(), [] {
        PopupManager::Instance()->InitializeDialog<UISpeedLevelUp>(PriorityOfPopupDialog::Normal);
    });
    // This override replaces the base version, so the base's own setup runs only through this
    // call.
    CharacterFollower::onCreate();
}

void ParametersTab::OnCharacterChanged(Character& character, IConnectionCollector& bindings) {
    const auto refresh = [this](auto) { Refresh(); };
    // `Bind` also delivers the current value, which draws the tab the first time. The other
    // sources only report later changes, which avoids a redraw for each of them at the start.
    character.Level().Bind(refresh).AddTo(bindings);
    character.Unlocked().ListenUpdates(refresh).AddTo(bindings);
    Data::Profile::Current().PremiumActive().ListenUpdates(refresh).AddTo(bindings);
    // Asked for the character shown at this moment, so it has to be bound again for the next one.
    UpgradeRequests::IsRunning(training())->ListenUpdates(refresh).AddTo(bindings);
    LocalizationManager::OnLanguageChange([this] { Refresh(); }).AddTo(bindings);
    UpgradeRequests::ShowTimeLeft(levelUpBtn_timer, training().type).AddTo(bindings);
    SetActive(plus, character.LevelCanBeUpgraded()).AddTo(bindings);
}

void ParametersTab::Refresh() {
    listLabelItems->Show(shownCharacter());

    const Data::CharacterLevelUpgrade* const cost = trainingCost();
    const bool isTraining = UpgradeRequests::IsRunning(training())->value();
    // The time is hidden while premium is active, even if there is a level to train.
    labelTime->object()->active(cost && !Data::Profile::Current().PremiumActive().value());
    // Everything below dereferences the cost, so a locked or fully grown character has to leave
    // here.
    if (!cost) return DisableBtn();
    // Exactly one of the two buttons is visible from here on.
    levelUpBtn_buy->object()->active(!isTraining);
    levelUpBtn_timer->object()->active(isTraining);
    labelTime->text(UpgradeTexts::TrainingTime(*cost, isTraining));
    ShowPrice(*cost);
}

void ParametersTab::ShowPrice(const Data::CharacterLevelUpgrade& cost) {
    // One decision picks the amount, the balance and the icon, so that all three are in the same
    // currency.
    const bool inGold = Data::PurchaseController::IsPaidInGold(cost);
    const Data::Profile& profile = Data::Profile::Current();
    levelUpBtn_buy->SetPrice(
        "CharacterSelection_buy",
        inGold ? cost.gold : cost.silver,
        inGold ? profile.Gold() : profile.Silver(),
        inGold ? MainResourcesCollection::Gold() : MainResourcesCollection::Silver());
}

Data::UpgradeTarget ParametersTab::training() {
    return {Data::UpgradeType::CharacterLevelUpgradeType, shownCharacter().Id()};
}

// The next level must exist, but the cost is stored under the level being left: going from 5 to 6
// requires level 6 in the character's config and reads entry 5.
const Data::CharacterLevelUpgrade* ParametersTab::trainingCost() {
    const int level = shownCharacter().Level().value();
    const bool canGrow =
        shownCharacter().Unlocked().value() && shownCharacter().Config()->GetCharacterLevel(level + 1);
    return canGrow ? Data::Config::Inst().CharacterLevels.Find(level) : nullptr;
}

} // namespace GameCore::UI
