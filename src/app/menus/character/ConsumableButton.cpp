/*
 * Shows a button with the consumable for the selected character's role and plays an effect when
 * the player gains it. For each new character the icon, the visibility and the gain listener are
 * set up again, and the base class disposes the previous ones. A click opens the same popup for
 * either role.
 */
#include "app/menus/character/ConsumableButton.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/UIWorkshopAnimation.h"
#include "app/menus/main/FreeGifts.h"
#include "app/menus/shop/offers/UIGoldenLockpickPopup.h"
#include "backend/profile/Profile.h"
#include "config/AdItems.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable ConsumableButton::fields = Engine::Describe<ConsumableButton>("ConsumableButton")
    .Field("button", &ConsumableButton::button)
    .Field("icon", &ConsumableButton::icon);
// clang-format on

void ConsumableButton::onCreate() {
    CharacterFollower::onCreate();
    OnMenuClick(button, [] {
        PopupManager::Instance()->InitializeDialog<UIGoldenLockpickPopup>(PriorityOfPopupDialog::High);
    });
}

void ConsumableButton::OnCharacterChanged(Character& character, IConnectionCollector& bindings) {
    const Data::Profile& profile = Data::Profile::Current();
    const bool isManiac = character.Role() == Data::Role::Maniac;
    const int itemId = Data::AdItems::Of(character.Role());
    // A reference to the profile's cell, not a copy of its value, so the bindings below follow
    // later changes.
    const ICell<bool>& held = isManiac ? profile.MassacrePotion() : profile.GoldenLockpick();
    // An unlocked character with the item not held gives true if there are free gifts.
    // HasFreeGifts is no source of the merge: it is read when this function runs, so a change in
    // it alone doesn't update the button.
    const auto isOffered = [](bool isUnlocked, bool isHeld) {
        return HasFreeGifts() && isUnlocked && !isHeld;
    };

    icon->sprite(MainResourcesCollection::GetItem_Icon(itemId));
    SetActive(button->object(), Merge(character.Unlocked(), held, isOffered)).AddTo(bindings);
    // An update to false plays nothing. The item id is captured by value, as the listener outlives
    // this call.
    held.ListenUpdates([this, itemId](bool isHeld) {
            if (isHeld) ShowGain(itemId);
        })
        .AddTo(bindings);
}

void ConsumableButton::ShowGain(int itemId) {
    // A gain that arrives while the component isn't working is dropped and isn't replayed later.
    if (!works()) return;
    AudioManager::Play(AudioList::MenuSuccess);
    UIWorkshopAnimation::Instance()->Init(transform(), Data::Config::Inst().Items[itemId], 1);
}

} // namespace GameCore::UI
