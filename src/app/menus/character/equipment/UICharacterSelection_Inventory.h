#pragma once

#include "app/menus/character/CharacterFollower.h"

#include <vector>

namespace Engine {
class Button;
}

namespace GameCore::UI {

class ItemView;

/// The tab with the role's stock and the selected character's equipment. Every drop of a dragged item becomes
/// one request to the profile, which the tiles follow.
class UICharacterSelection_Inventory final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    void WireStockCell(ItemView& cell);
    void SelectElement(const ItemView* selected);
    void DropFromStock(const ItemView& dragged);
    void DropFromEquipment(const ItemView& dragged);

    std::vector<Engine::Handle<ItemView>> stock, equipment; // by slot id, from 1
    Engine::Handle<Engine::SceneObject> equipmentArea, lockedHint, workshopBadge;
    Engine::Handle<Engine::Button> WorkshopButton;
};

} // namespace GameCore::UI
