#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <vector>

namespace Engine {
class Image;
class TextLabel;
class TweenColor;
class TweenScale;
} // namespace Engine

namespace GameCore::UI {

class NameBubble;

/// A player's portrait, with its name, its level and an icon of its state.
class UIMapCharacterStatus final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The name tag, which may be missing, changes its colour together with the name.
    void InitSurvivor(Data::PlayerObject& player, const Engine::Handle<NameBubble>& nameTag);
    void InitManiac(Data::PlayerObject& player);
    /// The head of a character, or the default one of its role if the character has no picture.
    static Engine::Sprite GetPlayer(int characterId);

private:
    enum class ManiacState { Normal, Buff, Debuff, Disconnected };

    bool needsFrames() const override { return false; }

    void ShowPlayer(Data::PlayerObject& player);
    void SwitchState(Data::PlayerState state);
    void SwitchManiacState(ManiacState state);
    static ManiacState ManiacStateOf(Data::PlayerState state);
    void UpdateTextColor(bool isBadEvent);
    /// Swaps the icon halfway through the flip. Returns false if it is the same icon.
    bool FlipTo(const Engine::Sprite& icon);
    void RenewIcon();

    Engine::Handle<Engine::Image> iconPlayer, icoState, stateRing, deathProgress;
    Engine::Handle<Engine::TextLabel> playerName, playerLevel, aiAction;
    Engine::Handle<Engine::TweenScale> flip;
    Engine::Handle<Engine::TweenColor> nameTween;
    Engine::Handle<Engine::SceneObject> localFrame;
    std::vector<Engine::Sprite> stateIcons; // by `PlayerState`, or for the maniac by `ManiacState`
    Engine::Color badColor, otherColor;

    Engine::Handle<NameBubble> nameBubble;
    Engine::Color normalColor;
    Engine::Sprite wantedIcon;
    Data::PlayerState currentState{};
    ManiacState currentManiacState = ManiacState::Normal;
    bool IsRed = false;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
