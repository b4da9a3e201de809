/*
 * Shows one skill of a character and offers to learn it, speed it up or explain why it is still
 * locked. `Init` stores the skill and its owner, starts the fade and calls `Follow`, which binds
 * `Refresh` to what the display depends on. Clicks on the buy and locked buttons both reach
 * `Learn`, which checks the requirements before it sends the request. Closing is a fade played in
 * reverse, and the object is switched off only when that has finished.
 */
#include "app/menus/upgrades/UICharacterSelection_Popup.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/upgrades/UICharacterSelection_SkillsIcon.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "app/menus/upgrades/speedup/UISpeedSkillUp.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweener.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

namespace {

using SkillPopup = UICharacterSelection_Popup;

// Skill levels count from 1 and the table from 0, so level 1 reads entry 0.
const Data::CharacterSkillLevelUpgrade& CostOf(const Data::CharacterSkillData& skill) {
    return Data::Config::Inst().CharacterSkillLevels[skill.level - 1];
}

} // namespace

// clang-format off
const Engine::FieldTable SkillPopup::fields = Engine::Describe<SkillPopup>("UICharacterSelection_Popup")
    .Field("tile", &SkillPopup::tile)
    .Field("labelTitle", &SkillPopup::labelTitle)
    .Field("labelDiscription", &SkillPopup::labelDiscription)
    .Field("timeUpgrade", &SkillPopup::timeUpgrade)
    .Field("skillUpBtn_buy", &SkillPopup::skillUpBtn_buy)
    .Field("skillUpBtn_locked", &SkillPopup::skillUpBtn_locked)
    .Field("skillUpBtn_timer", &SkillPopup::skillUpBtn_timer)
    .Field("Plus", &SkillPopup::plus)
    .Field("fade", &SkillPopup::fade);
// clang-format on

void SkillPopup::Init(
    const Data::CharacterSkillData& shown,
    std::string valueText,
    const Data::ProfileModel::Character& owner) {
    // Skill and owner are kept as pointers, not copies, and must stay alive as long as the popup
    // follows them.
    skill = &shown;
    character = &owner;
    value = std::move(valueText);
    // Only a closed popup starts from the beginning of the fade. An open one keeps its opacity
    // when it turns to another skill, and one that is fading out turns back from where it is.
    if (!object()->active()) fade->ResetToBeginning();
    object()->active(true);
    fade->PlayForward();
    // Comes last, since it reads the skill and the character set above.
    Follow();
}

// Only starts the fade; the handler in `onCreate` switches the object off at its end.
void SkillPopup::Disable() { fade->PlayReverse(); }

void SkillPopup::onCreate() {
    // The locked button shares the handler, so that a click on it gives the reason for the
    // refusal.
    for (const auto& learn : {skillUpBtn_buy, skillUpBtn_locked})
        learn->button()->onClick.Add(this, &SkillPopup::Learn);
    OnMenuClick(skillUpBtn_timer->button(), [] {
        PopupManager::Instance()->InitializeDialog<UISpeedSkillUp>(PriorityOfPopupDialog::Low);
    });
    fade->onFinished.Add([this] {
        // The event comes at the end of either direction. A factor of 0 tells that the fade ran
        // backwards, so a popup that has just opened stays on.
        if (fade->factor == 0) ForceDisable();
    });
}

void SkillPopup::Follow() {
    // Drops the bindings to the previous owner, so they don't pile up when the popup turns to
    // another skill.
    _skillConnections.Dispose();
    const auto refresh = [this](auto) { Refresh(); };
    // The first drawing comes from this `Bind`; the sources below only report later changes.
    character->SkillLevel().Bind(refresh).AddTo(_skillConnections);
    character->Level().ListenUpdates(refresh).AddTo(_skillConnections);
    Data::Profile::Current().PremiumActive().ListenUpdates(refresh).AddTo(_skillConnections);
    UpgradeRequests::IsRunning(training())->ListenUpdates(refresh).AddTo(_skillConnections);
    LocalizationManager::OnLanguageChange([this] { Refresh(); }).AddTo(_skillConnections);
    UpgradeRequests::ShowTimeLeft(skillUpBtn_timer, training().type).AddTo(_skillConnections);
    SetActive(plus, character->SkillCanBeUpgraded()).AddTo(_skillConnections);
}

void SkillPopup::Refresh() {
    const SkillTile::IconState state = UICharacterSelection_SkillsIcon::StateOf(*skill, *character);
    tile->Show(*skill, value, state);
    labelTitle->term(skill->title());
    labelDiscription->term(skill->description());

    const bool isNext = UICharacterSelection_SkillsIcon::IsNext(*skill, *character);
    // The target names the character and not the skill, so this is true for any skill of a
    // character in training. It has to be combined with `isNext` to find the skill being learned.
    const bool isUpgrading = UpgradeRequests::IsRunning(training())->value();
    // Neither learned nor next in line. A learned skill is neither `isNext` nor `isAhead` unless
    // it is next, and so gets no button.
    const bool isAhead = !isNext && state != SkillTile::IconState::Active;
    skillUpBtn_timer->object()->active(isNext && isUpgrading);
    skillUpBtn_buy->object()->active(isNext && !isUpgrading);
    skillUpBtn_buy->SetPrice("BuySlot_BtnText", CostOf(*skill).silver, Data::Profile::Current().Silver());
    // While another skill is being learned, a skill further ahead shows no button at all.
    skillUpBtn_locked->object()->active(isAhead && !isUpgrading);
    skillUpBtn_locked->SetContent(FormatTerm("CharactreSelection_Parametrs_LevelRequired", skill->charLevel));
    timeUpgrade->object()->active(isNext && !Data::Profile::Current().PremiumActive().value());
    timeUpgrade->text(UpgradeTexts::TrainingTime(CostOf(*skill), isUpgrading));
}

void SkillPopup::Learn() {
    // The character's level is checked first, so when both requirements fail the level is the
    // reason given.
    if (character->Level().value() < skill->charLevel) {
        Refuse(FormatTerm("CharactreSelection_SkillLock_level", skill->charLevel));
    } else if (character->SkillLevel().value() < skill->level - 1) {
        Refuse(UII2Localize::GetLocalization("CharactreSelection_SkillLock_skilllevel"));
    } else {
        UpgradeRequests::Request(training(), CostOf(*skill));
    }
}

void SkillPopup::Refuse(const std::string& reason) {
    AudioManager::Play(AudioList::MenuError);
    TooltipManager::Instance()->SetSpeachText(skillUpBtn_locked->object(), reason);
}

Data::UpgradeTarget SkillPopup::training() const {
    return {Data::UpgradeType::CharacterSkillUpgradeType, character->Id()};
}

} // namespace GameCore::UI
