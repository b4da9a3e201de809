#pragma once

#include "app/common/flow/Panels.h"
#include "app/common/testers/DebugKey.h"
#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"

#include <vector>

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace Varnick::Tools {
class VarnickAnimationGlowSparks;
}

namespace GameCore::UI {

class UICharacterSelection_CharacterFrame;

/// Shows the characters of one role, and leads to a match with the selected one. Its tabs and other parts are
/// created when it is first opened, and follow its two cells:
///
///     UICharacterSelection::characterSelected().Bind([this](Character* shown) { ... }).AddTo(connections);
class UICharacterSelection final : public Engine::Component, public IMainScreen {
public:
    using Character = Data::ProfileModel::Character;

    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UICharacterSelection> instance();

    static const ICell<Data::Role>& CurrentRole();
    /// The character in the selected frame, which is also the profile's selected one. Never null once the
    /// screen has been opened.
    static const ICell<Character*>& characterSelected();

    /// Opens the screen on the role's selected character.
    void InitScreen(Data::Role role);
    /// Selects the first frame if none holds the character.
    void SelectCharacter(int id);

    GameState state() const override { return GameState::CharacterSelection; }

private:
    void onCreate() override;
    void onFrame() override;

    void FillFrames(Data::Role role);
    void Show(Character& character);
    void ShowUnlocked(bool isUnlocked);
    void StartGame();
    void ReplayEffects();

    Engine::Handle<Engine::Button> btnBack;
    Engine::Handle<Engine::Button> btnStartGame;
    Engine::Handle<Engine::TextLabel> labelTitleText;
    Engine::Handle<Engine::Image> sprCharacter;
    Engine::Handle<Engine::SceneObject> unlockedDetails, lockedNote;
    std::vector<Engine::Handle<UICharacterSelection_CharacterFrame>> listOfCharFrames;
    std::vector<Engine::Handle<Varnick::Tools::VarnickAnimationGlowSparks>> particleSystems;

    Cell<Data::Role> ChosenRole{Data::Role::Survivor};
    Cell<Character*> _character;
    ConnectionCollector _characterConnections;
    DebugKey debugKey;
};

} // namespace GameCore::UI
