#pragma once

#include "app/menus/character/CharacterFollower.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// One of the selected character's equipment slots. An `ItemView` beside it shows the item.
class UICharacterSelection_ItemAnchor final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

private:
    enum class ItemAnchorFrame {
        Enabled,
        Locked,   ///< can be bought
        Disabled, ///< the character's level is too low
    };

    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    ItemAnchorFrame StateAt(int level, int openSlots) const;
    int unlockLevel() const;
    void ShowState(ItemAnchorFrame next, Character& character);
    void OnClickItem();

    Engine::Handle<Engine::SceneObject> PlusIcon, LockIcon, requirement;
    Engine::Handle<Engine::TextLabel> LabelLevel;
    int slotId = 1;
    ItemAnchorFrame state = ItemAnchorFrame::Enabled;
};

} // namespace GameCore::UI
