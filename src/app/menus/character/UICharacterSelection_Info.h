#pragma once

#include "app/menus/character/CharacterFollower.h"

namespace Engine {
class Image;
class TextLabel;
class ScrollView;
} // namespace Engine

namespace GameCore::UI {

/// The tab with the selected character's file: photo, name, profession and story.
class UICharacterSelection_Info final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

private:
    void onEnable() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    Engine::Handle<Engine::Image> photoCard;
    Engine::Handle<Engine::TextLabel> title, fullName, profession, description;
    Engine::Handle<Engine::ScrollView> story;
};

} // namespace GameCore::UI
