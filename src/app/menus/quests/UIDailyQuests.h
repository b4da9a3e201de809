#pragma once

#include "app/menus/quests/QuestScreen.h"
#include "engine/scene/templates/Template.h"

#include <vector>

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

class CollectedQuestsBar;

/// The day's quests, beside the multiplier that collecting them has earned for tomorrow.
class UIDailyQuests final : public QuestScreen {
public:
    static const Engine::FieldTable fields;

    GameState state() const override { return GameState::DailyQuests; }

private:
    void Follow(Data::Profile& profile) override;
    void ShowMultiplier(int multiplier);

    std::vector<Engine::Handle<Engine::SceneObject>> Multipliers; ///< the badges from x1 on
    Engine::Handle<Engine::TextLabel> DescriptionLabel;
    Engine::Handle<CollectedQuestsBar> Collected;
    Engine::Handle<Engine::SceneObject> Grid;
    Engine::Template tile;
};

} // namespace GameCore::UI
