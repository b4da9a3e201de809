#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data::ProfileModel {
class Item;
class ItemSlot;
} // namespace GameCore::Data::ProfileModel

namespace GameCore::UI {

/// The tile of the item in a stock cell or an equipment slot. It can be dragged, and held for a description.
class ItemView final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Null shows nothing.
    void Follow(Data::ProfileModel::ItemSlot* shown);
    void Highlight(bool isSelected);

    Data::ProfileModel::ItemSlot* Slot() const { return slot; }
    bool HasItem() const { return tile->active(); }
    int ItemId() const;
    /// Infinite while this place is hidden.
    float DistanceTo(const ItemView& dragged) const;

    /// Notified while the tile still lies where it was dropped.
    Engine::Handlers<> onDrop;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void ShowItem(const Data::ProfileModel::Item* item);
    void ShowCount(int pieces);
    void ShowTile(bool isShown);
    void Lift();
    void Drop();

    Engine::Handle<Engine::SceneObject> tile, Frame;
    Engine::Handle<Engine::Image> Tint, Icon;
    Engine::Handle<Engine::TextLabel> Count;
    bool showsUsedUp = false; ///< an item of which no piece is left is faded instead of hidden

    Data::ProfileModel::ItemSlot* slot = nullptr;
    ConnectionCollector _itemConnections;
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
