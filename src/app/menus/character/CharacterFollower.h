#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace GameCore::UI {

/// The base of a part of the character screen that shows the selected character.
class CharacterFollower : public Engine::Component {
protected:
    using Character = Data::ProfileModel::Character;

    /// Starts to follow the selection. An override calls it last.
    void onCreate() override;
    bool needsFrames() const override { return false; }

    /// `bindings` is disposed before the next character is shown.
    virtual void OnCharacterChanged(Character& character, IConnectionCollector& bindings) = 0;
    static Character& shownCharacter();

private:
    ConnectionCollector _characterConnections;
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
