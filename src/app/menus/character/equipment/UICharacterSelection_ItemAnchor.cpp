/*
 * Shows one equipment slot in one of three states and reacts to clicks on it. Each change of the
 * followed character's level or number of open slots is turned into a state, which then decides
 * the visible icon and whether the `ItemView` on the same object follows the inventory cell. A
 * click reads the stored state instead of working it out again, so the reaction matches what was
 * last shown.
 */
#include "app/menus/character/equipment/UICharacterSelection_ItemAnchor.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UIUnlockPopup.h"
#include "app/menus/character/equipment/ItemView.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UICharacterSelection_ItemAnchor::fields = Engine::Describe<UICharacterSelection_ItemAnchor>("UICharacterSelection_ItemAnchor")
    .Field("PlusIcon", &UICharacterSelection_ItemAnchor::PlusIcon)
    .Field("LockIcon", &UICharacterSelection_ItemAnchor::LockIcon)
    .Field("requirement", &UICharacterSelection_ItemAnchor::requirement)
    .Field("LabelLevel", &UICharacterSelection_ItemAnchor::LabelLevel)
    .Field("slotId", &UICharacterSelection_ItemAnchor::slotId);
// clang-format on

void UICharacterSelection_ItemAnchor::onCreate() {
    object()->Get<Engine::Button>()->onClick.Add(this, &UICharacterSelection_ItemAnchor::OnClickItem);
    // Set once, outside the bindings, because the unlock level depends on the slot and the
    // configuration but not on the character.
    SetContent(LabelLevel, unlockLevel());
    CharacterFollower::onCreate();
}

void UICharacterSelection_ItemAnchor::OnCharacterChanged(
    Character& character, IConnectionCollector& bindings) {
    // Both values feed one state, so a change of either refreshes the whole slot. The handler
    // holds the character by reference, so the subscription goes to `bindings` and must not
    // outlast that character.
    Merge(character.Level(), character.Slots(), [this](int level, int open) {
        return StateAt(level, open);
    })->Bind([this, &character](ItemAnchorFrame next) {
          ShowState(next, character);
      }).AddTo(bindings);
}

UICharacterSelection_ItemAnchor::ItemAnchorFrame
UICharacterSelection_ItemAnchor::StateAt(int level, int openSlots) const {
    // Being open is tested before the level, so an open slot stays usable even below its unlock
    // level. With 3 open slots, slot 3 is `Enabled`. Slot 4 with an unlock level of 10 is
    // `Disabled` at level 9 and `Locked` at level 10.
    if (slotId <= openSlots) return ItemAnchorFrame::Enabled;
    return level < unlockLevel() ? ItemAnchorFrame::Disabled : ItemAnchorFrame::Locked;
}

int UICharacterSelection_ItemAnchor::unlockLevel() const {
    return Data::Config::Inst().SlotPrices.Get(slotId, {}).unlockLevel;
}

void UICharacterSelection_ItemAnchor::ShowState(ItemAnchorFrame next, Character& character) {
    state = next;
    const bool isOpen = state == ItemAnchorFrame::Enabled;
    PlusIcon->active(isOpen);
    LockIcon->active(state == ItemAnchorFrame::Locked);
    requirement->active(state == ItemAnchorFrame::Disabled);
    // The inventory cell is looked up only for an open slot; otherwise the view is given null and
    // follows no cell.
    object()->Get<ItemView>()->Follow(isOpen ? &character.Inventory().Get(slotId) : nullptr);
}

// An open slot that holds an item matches none of the branches, so this handler leaves such a
// click alone.
void UICharacterSelection_ItemAnchor::OnClickItem() {
    if (state == ItemAnchorFrame::Locked) {
        AudioManager::Play(AudioList::MenuClick);
        PopupManager::Instance()->InitializeDialog<UIUnlockPopup>(
            PriorityOfPopupDialog::Normal, UnlockPopupDTO{.CharId = shownCharacter().Id()});
    } else if (state == ItemAnchorFrame::Disabled) {
        RefuseMenuClick(object(), FormatTerm("CharactreSelection_Slot_Tooltip_LevelRequired", unlockLevel()));
    } else if (!object()->Get<ItemView>()->HasItem()) {
        RefuseMenuClick(object(), UII2Localize::GetLocalization("CharacterSelection_ItemAnchor_isEmpty"));
    }
}

} // namespace GameCore::UI
