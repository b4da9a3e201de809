#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class DragObject;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::UI {

class DraggedItem;

/// The tile of one recipe. The icon of an owned item is dragged onto a workbench to craft it; every other
/// drag scrolls the list, as does one that starts straight up or down.
class UIWorkShop_Item final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Ends the marker of a new item, on this device.
    static void MarkAsSeen(int itemId);

    void DragWith(const Engine::Handle<DraggedItem>& dragged);
    void InitItem(const GameCore::Common::Game::Items::ItemData& item);

private:
    void onCreate() override;
    void onFrame() override;

    bool isOwned() const;
    bool isUpgrading() const;

    void SetStateItem();
    void OpenInfo();
    void OnDragStart();
    void OnDragEnd();

    Engine::Handle<Engine::SceneObject> levelItem, colorMask, lock, timerObj, plus;
    Engine::Handle<Engine::TextLabel> unlockLevel, title, timer;
    Engine::Handle<Engine::Image> iconItem, tint;
    Engine::Handle<Engine::Button> btnOpenInfo;
    Engine::Handle<Engine::DragObject> dragndropObj;
    Engine::Handle<DraggedItem> dragObj;

    const GameCore::Common::Game::Items::ItemData* _item = nullptr;
    ConnectionCollector _stateConnections;
    ConnectionCollector _connections; ///< until the next `InitItem`
};

} // namespace GameCore::UI
