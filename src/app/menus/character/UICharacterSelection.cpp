/*
 * Runs the character screen, from the choice of a role to the start of a game. InitScreen fills
 * the frames with the role's characters, selects the one remembered in the profile and then opens
 * the screen. SelectCharacter writes the choice to the profile, publishes it through a cell that
 * other parts of the screen follow, and updates the picture, the title and the locked state.
 * StartGame goes on to the lobby if the shown character is unlocked.
 */
#include "app/menus/character/UICharacterSelection.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/IScreens.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/kit/decorations/VarnickAnimationGlowSparks.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/character/UICharacterSelection_CharacterFrame.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/Preferences.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"
#include "services/analytics/GameMetrics.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

using Data::ProfileModel::Character;

// A locked character dims the start button but doesn't disable it: StartGame answers the click
// with a tooltip.
constexpr Engine::Color LockedStartTint{0.5f, 0.5f, 0.5f, 1};
constexpr float LockedStartCaptionAlpha = 0.25f;

/// The player's own characters come first, then the locked ones; both by id.
std::vector<Character*> CharactersOf(Data::Role role) {
    auto& held = Data::Profile::Current().Characters();
    // Must run before the query below, so that the characters created here are in its result.
    for (const auto& [id, configured] : Data::Config::Inst().Characters) {
        if (configured.role == role) held.Get(id); // creates a missing one, locked
    }
    // Characters without a config are left out, and that test comes before the role is asked for.
    auto characters =
        held.GetAllSortedById([role](const Character& any) { return any.Config() && any.Role() == role; });
    // The stable variant keeps the order by id within both groups: if 2 and 4 of the ids 1 to 4
    // are unlocked, the result is 2, 4, 1, 3.
    std::ranges::stable_partition(characters, [](const Character* any) { return any->Unlocked().value(); });
    return characters;
}

// Stores the choice twice: as the selection of its role, which InitScreen restores, and as the
// selected character overall.
void SelectInProfile(const Character& character) {
    auto& characters = Data::Profile::Current().Characters();
    if (character.Role() == Data::Role::Maniac)
        characters.SelectManiac(character.Id());
    else
        characters.SelectSurvivor(character.Id());
    characters.SelectCharacter(character.Id());
}

/// Only the first two starts on a device are reported.
void ReportTutorialStart() {
    using Statistics::TutorialStep;
    constexpr std::string_view key = "TutorialStartGame";
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // A missing key counts as 0. The first start reports StartGame1 and stores 1, the second
    // reports StartGame2 and stores 2, and from then on the function returns early and the counter
    // stays at 2.
    const int starts = preferences.GetInt(key).value_or(0);
    if (starts != 0 && starts != 1) return;
    preferences.SetInt(key, starts + 1);
    Statistics::GameMetrics::SendTutorialStep(
        starts == 0 ? TutorialStep::StartGame1 : TutorialStep::StartGame2);
}

} // namespace

// clang-format off
const Engine::FieldTable UICharacterSelection::fields = Engine::Describe<UICharacterSelection>("UICharacterSelection")
    .Field("btnBack", &UICharacterSelection::btnBack)
    .Field("btnStartGame", &UICharacterSelection::btnStartGame)
    .Field("labelTitleText", &UICharacterSelection::labelTitleText)
    .Field("sprCharacter", &UICharacterSelection::sprCharacter)
    .Field("unlockedDetails", &UICharacterSelection::unlockedDetails)
    .Field("lockedNote", &UICharacterSelection::lockedNote)
    .Field("listOfCharFrames", &UICharacterSelection::listOfCharFrames)
    .Field("particleSystems", &UICharacterSelection::particleSystems);
// clang-format on

Engine::Handle<UICharacterSelection> UICharacterSelection::instance() {
    return StateMachine::panelPool()->Get<UICharacterSelection>();
}

const ICell<Data::Role>& UICharacterSelection::CurrentRole() { return instance()->ChosenRole; }

const ICell<UICharacterSelection::Character*>& UICharacterSelection::characterSelected() {
    return instance()->_character;
}

void UICharacterSelection::InitScreen(Data::Role role) {
    ChosenRole.value(role);
    // Must precede SelectCharacter, which looks for the id among the frames filled here.
    FillFrames(role);
    const auto& characters = Data::Profile::Current().Characters();
    const auto& selected =
        role == Data::Role::Maniac ? characters.SelectedManiac() : characters.SelectedSurvivor();
    SelectCharacter(selected.value()->Id());
    StateMachine::State(GameState::CharacterSelection);
    UICharacterSelection_CategorySwitcher::instance()->PrepareButtons();
}

void UICharacterSelection::SelectCharacter(int id) {
    // An id that no frame has falls back to the first frame, so there must be at least one frame
    // and it must hold a character.
    const auto found =
        std::ranges::find(listOfCharFrames, id, [](const auto& frame) { return frame->charId(); });
    Character& character =
        *(found == listOfCharFrames.end() ? listOfCharFrames.front() : *found)->character();
    character.Visit();
    // The profile is updated before the cell, so a follower that reads the profile in its handler
    // already finds the new selection.
    SelectInProfile(character);
    _character.value(&character);
    Show(character);
}

void UICharacterSelection::onCreate() {
    OnMenuClick(btnBack, [this] { BackButtonAction(); });
    btnStartGame->onClick.Add(this, &UICharacterSelection::StartGame);
}

void UICharacterSelection::onFrame() {
    if (debugKey.WasReleased()) ReplayEffects();
}

void UICharacterSelection::FillFrames(Data::Role role) {
    std::vector<Character*> characters = CharactersOf(role);
    // Fits the list to the number of frames. With 6 frames, 4 characters are padded with two
    // nulls, and of 8 characters the last two are dropped; locked ones stand at the end, so they
    // go first.
    characters.resize(listOfCharFrames.size());
    for (std::size_t i = 0; i < characters.size(); ++i) listOfCharFrames[i]->Init(characters[i]);
}

void UICharacterSelection::Show(Character& character) {
    // Without this, the unlock cell of the character shown before would still switch the details
    // of the new one.
    _characterConnections.Dispose();
    CharacterDescription::SetTearmNameById(character.Id(), *labelTitleText);
    sprCharacter->sprite(MainResourcesCollection::GetCharacterImageHd(character.Id()));
    character.Unlocked()
        .Bind([this](bool isUnlocked) { ShowUnlocked(isUnlocked); })
        .AddTo(_characterConnections);
}

void UICharacterSelection::ShowUnlocked(bool isUnlocked) {
    unlockedDetails->active(isUnlocked);
    lockedNote->active(!isUnlocked);
    btnStartGame->object()->Get<Engine::Widget>()->color =
        isUnlocked ? Engine::Color::White : LockedStartTint;
    // The tint above is set on the button's own widget, so the children are dimmed separately
    // through their alpha. Each child must have a widget.
    for (const auto& caption : btnStartGame->object()->children())
        caption->Get<Engine::Widget>()->alpha(isUnlocked ? 1 : LockedStartCaptionAlpha);
}

void UICharacterSelection::StartGame() {
    const Character& character = *_character.value();
    if (!character.Unlocked().value()) {
        return TooltipManager::Instance()->SetSpeachText(
            btnStartGame->object(),
            UII2Localize::GetLocalization("CharacterSelection_Tooltip_characterLock"));
    }
    // Placed after the lock check, so a locked character gets the tooltip without this sound.
    AudioManager::Play(AudioList::MenuAction);
    // Repeats what SelectCharacter stored, so the profile matches the shown character even if its
    // selection has changed since.
    SelectInProfile(character);
    IScreens::Current().OpenLobby();
    // A maniac's start neither reports a tutorial step nor advances the counter.
    if (character.Role() == Data::Role::Survivor) ReportTutorialStart();
}

// Run by the debug key. The sparks' objects are activated before they play, and the character's
// picture needs both a scale and a colour tween on its object.
void UICharacterSelection::ReplayEffects() {
    using Varnick::Tools::VarnickTweensAnimator::PlayFormStart;
    for (const auto& sparks : particleSystems) {
        sparks->object()->active(true);
        sparks->Play();
    }
    PlayFormStart(sprCharacter->object()->Get<Engine::TweenScale>());
    PlayFormStart(sprCharacter->object()->Get<Engine::TweenColor>());
}

} // namespace GameCore::UI
