#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/fwd.h"
#include "simulation/fwd.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
class Tweener;
class Widget;
} // namespace Engine

namespace GameCore::UI {

/// One item slot: the item's picture, count, cooldown and auto-cast mark. A tap uses the item.
class UIItemButton final : public Engine::Component {
public:
    using BaseItem = Common::Game::Items::BaseItem;

    static const Engine::FieldTable fields;

    /// Shows whatever the slot holds.
    void Init(const ICell<BaseItem*>& slotCell);
    /// Unsubscribes from the slot, and shows it empty.
    void ClearPos();

    /// Null for an empty slot.
    BaseItem* item() const { return shown; }

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void Fill(BaseItem* next);
    void ShowPicture();
    void ShowCooldown(float remaining);
    void OnCooldownChanged(float remaining);
    void ShowCount(int count);
    void OnClick();

    Engine::Handle<Engine::Button> button;
    Engine::Handle<Engine::Widget> backFrame, tint, selection, counter;
    Engine::Handle<Engine::Image> icon, cooldownRing;
    Engine::Handle<Engine::TextLabel> amount;
    Engine::Handle<Engine::Tweener> pulse;

    BaseItem* shown = nullptr;
    ConnectionCollector tails; // to the item
    ConnectionCollector slotTails;
};

} // namespace GameCore::UI
