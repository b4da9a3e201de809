#pragma once

#include "engine/scene/templates/Template.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

class CollectedQuestsBar;

enum class ChapterState {
    Active,
    Locked,  ///< the next chapter
    Locked2, ///< those after it
};

/// The panel of one chapter: its rewards and, while it is active, its quests. It grows with its content at
/// once, and glides when that shrinks.
class UIStoryQuestsChapter final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Call it once.
    void Init(int id, ChapterState state);

private:
    void onCreate() override;
    void onFrame() override;

    void ShowRewards(int id, bool isLocked);
    void ShowQuests(int id);

    Engine::Handle<Engine::Widget> Content;
    Engine::Handle<Engine::TextLabel> ChapterLabel;
    std::vector<Engine::Handle<Engine::SceneObject>> Rewards; ///< each has an image and a label
    Engine::Handle<Engine::SceneObject> Lock, LockedLabel, Grid;
    Engine::Handle<CollectedQuestsBar> Collected;
    Engine::Template tile;
    ConnectionCollector _collector;
};

} // namespace GameCore::UI
