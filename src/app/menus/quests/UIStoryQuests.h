#pragma once

#include "app/menus/quests/QuestScreen.h"
#include "engine/scene/templates/Template.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// The story: the current chapter's page, beside the panels of that chapter and of those to come.
class UIStoryQuests final : public QuestScreen {
public:
    static const Engine::FieldTable fields;

    GameState state() const override { return GameState::StoryQuests; }

private:
    void onEnable() override;
    void Follow(Data::Profile& profile) override;

    // After the last chapter the current one is 0.
    void ShowPage(int current);
    void ReloadQuests(int current);

    Engine::Handle<Engine::Image> PagePicture;
    Engine::Handle<Engine::TextLabel> PageTitle, PageText;
    Engine::Handle<Engine::SceneObject> Chapters, StoryComplete;
    Engine::Template chapter;
};

} // namespace GameCore::UI
