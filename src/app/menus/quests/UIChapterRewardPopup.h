#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Hands out the rewards of a finished chapter. Its argument is a `ChapterRewardDTO`.
class UIChapterRewardPopup final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

    static bool Exists() { return exists; }
    /// The number of the picture for an amount of gold.
    static int GetGoldIcon(int gold);

private:
    void onCreate() override { exists = true; }
    void onStart() override;
    void onDestroy() override { exists = false; }

    void Collect();

    static inline bool exists = false;

    Engine::Handle<Engine::TextLabel> Title;
    /// Each has a "Picture", a "Figure" and a label.
    std::vector<Engine::Handle<Engine::SceneObject>> Rewards;
    Engine::Handle<Engine::Button> CollectButton;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
