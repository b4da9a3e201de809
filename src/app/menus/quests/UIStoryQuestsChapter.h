#pragma once

#include "engine/scene/templates/Template.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

class CollectedQuestsBar;

enum class ChapterState {
    Active,
    Locked,  ///< the next chapter
    Locked2, ///< those after it
};

/// The panel of one chapter: its rewards and, while it is active, its quests.
class UIStoryQuestsChapter final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Call it once.
    void Init(int id, ChapterState state);

private:
    bool needsFrames() const override { return false; }

    void ShowRewards(int id, bool isLocked);
    void ShowQuests(int id);

    Engine::Handle<Engine::TextLabel> ChapterLabel;
    std::vector<Engine::Handle<Engine::SceneObject>> Rewards; ///< each has an image and a label
    Engine::Handle<Engine::SceneObject> Lock, LockedLabel, Grid;
    Engine::Handle<CollectedQuestsBar> Collected;
    Engine::Template tile;
    ConnectionCollector _collector;
};

} // namespace GameCore::UI
