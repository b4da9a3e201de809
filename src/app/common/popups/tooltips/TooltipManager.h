#pragma once

#include "backend/common/MonoSingleton.h"

#include <memory>
#include <string>
#include <string_view>

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::UI {

class ItemDescriptionPanel;
class ProgressBubble;
class SpeechBubble;

/// Where a bubble's body lies, seen from its target. The automatic ones choose the side with more room.
enum class BubbleDir { UpRight, UpLeft, DownRight, DownLeft, Up_HorizontalAuto, Down_HorizontalAuto };

/// Where an item's panel lies, seen from the finger: beside it, on the side with more room, or above it.
enum class ItemDescriptionDirection { LeftRight, Top };

/// Shows short explanations beside a control. They stay until the next release anywhere, not for a time.
class TooltipManager final : public MonoSingleton<TooltipManager> {
public:
    static const Engine::FieldTable fields;

    /// Points a bubble at the edge of the target's widget, or at an object without one. In the text "[br]"
    /// breaks the line. A missing target opens nothing.
    void SetSpeachText(
        const Engine::Handle<Engine::SceneObject>& target,
        std::string text,
        BubbleDir dir = BubbleDir::Up_HorizontalAuto,
        Engine::Vector3 offset = {},
        bool isRating = false);
    /// A bubble with a row of experience and, unless that is 0, gold.
    void SetProgressText(
        const Engine::Handle<Engine::SceneObject>& target,
        std::string text,
        int point,
        Engine::Vector3 offset,
        int goldPoint);
    /// Shows or hides the progress bubble's gold.
    void ActiveGold(bool visible);
    void CloseSpecthProgressText();
    /// Whether a speech bubble is open.
    bool isActive() const;
    void CloseBubble();

    /// Opens the item's panel at a position in the units of the UIRoot. Set `objPressDescription` first.
    /// After a click, the first release doesn't close it. Level 0 is the profile's level of the item.
    void ShowItemDescription(
        int itemId, Engine::Vector3 positionOfFinger, bool isClick = false, int itemLevel = 0);
    void ClouseItemDescription();
    /// The item's description with its level's values. The colours are markup for the values and for the
    /// rest.
    static std::string GetItemDescription(
        const GameCore::Common::Game::Items::ItemData& data,
        std::string_view color1 = "",
        std::string_view color2 = "",
        int itemLevel = 0);

    /// The item's panel is shown while this object is active.
    Engine::Handle<Engine::SceneObject> objPressDescription;
    ItemDescriptionDirection itemDescriptionWay = ItemDescriptionDirection::Top;

private:
    void onLateFrame() override;

    /// Closes the open bubble, and starts to wait for a release.
    void Reopen(int releasesToIgnore = 0);
    void OnRelease();

    Engine::Handle<SpeechBubble> normalBubble;
    Engine::Handle<SpeechBubble> ratingBubble;
    Engine::Handle<ProgressBubble> progressBubble;
    Engine::Handle<ItemDescriptionPanel> itemDescription;

    std::shared_ptr<Engine::RunningRoutine> delayedClose;
    int skippedFrames = 0;
    int ignoredReleases = 0;
    bool isInit = false; // a release closes what is open
};

} // namespace GameCore::UI
