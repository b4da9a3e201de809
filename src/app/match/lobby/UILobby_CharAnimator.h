#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Image;
class TextLabel;
class Tweener;
class Widget;
} // namespace Engine

namespace GameCore::Data {
struct PlayerData;
}

namespace GameCore::UI {

/// The card of one place in the lobby.
class UILobby_CharAnimator final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void InitParams(const Data::PlayerData& player);
    /// Plays the player's entry.
    void PlayFormStart();
    /// Shows the player without the entry.
    void SetFinish();
    /// Shows the place as empty.
    void SetNull();
    bool hasPlayer() const { return isTaken; }

private:
    void onLateFrame() override;

    std::vector<Engine::Handle<Engine::Tweener>> tweensAnimation() const;
    void ResetPositionTweeners();

    Engine::Handle<Engine::Image> sprCharacter;
    Engine::Handle<Engine::Widget> sprLoadingChar;
    Engine::Handle<Engine::Image> objAvatar;
    Engine::Handle<Engine::TextLabel> labelPlayerName;
    Engine::Handle<Engine::TextLabel> labelPlayerRank;
    Engine::Handle<Engine::TextLabel> labelCharacterName;
    Engine::Handle<Engine::SceneObject> ownFrame;
    std::vector<Engine::Handle<Engine::SceneObject>> animated; ///< their tweeners make up the entry
    bool isTaken = false;
};

} // namespace GameCore::UI
