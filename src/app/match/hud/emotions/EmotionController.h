#pragma once

#include "app/match/hud/HudPart.h"
#include "reactive/ConnectionCollector.h"

#include <memory>
#include <vector>

namespace Engine {
class Button;
}

namespace GameCore {
class MoveController;
}

namespace GameCore::UI {

class Emotion;

/// The wheel from which a survivor sends emotions, and the bubbles that show those of all players.
class EmotionController final : public HudPart<EmotionController> {
public:
    static const Engine::FieldTable fields;

    void AddPlayer(const Engine::Handle<MoveController>& view) { players.push_back(view); }
    /// Subscribes to the emotions of the added players.
    void BindPlayers();
    /// Shows or hides the button that opens the wheel, and unlocks it.
    void SetActive(bool visible);
    /// Locks that button for a time.
    void Block(float seconds);
    /// The same, for as long as after an emotion.
    void BlockBnt();
    void Clear();

private:
    void onCreate() override;
    void onFrame() override;

    /// Opens or closes the wheel.
    void OpenEmotion();
    void Send(int emotionId);
    void ShowBubble(int emotionId, const Engine::Handle<Engine::SceneObject>& target);

    Engine::Handle<Engine::Button> btnOpenEmotions;
    std::vector<Engine::Handle<Emotion>> emotionsData;

    std::vector<Engine::Handle<MoveController>> players;
    std::shared_ptr<Engine::RunningRoutine> unlocking;
    float timer = 0; // until the open wheel closes
    bool isOpen = false;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
