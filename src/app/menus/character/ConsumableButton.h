#pragma once

#include "app/menus/character/CharacterFollower.h"

namespace Engine {
class Button;
class Image;
} // namespace Engine

namespace GameCore::UI {

/// Offers a survivor the golden lockpick and a maniac the massacre potion, while the player doesn't hold it.
class ConsumableButton final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    void ShowGain(int itemId);

    Engine::Handle<Engine::Button> button;
    Engine::Handle<Engine::Image> icon;
};

} // namespace GameCore::UI
