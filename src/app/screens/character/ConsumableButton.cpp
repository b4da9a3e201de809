/*
 * Offers a role's special item beside the character and celebrates when the player gets it. Each
 * change of character picks the item and the profile cell that tells whether it is held, then
 * binds visibility and gain effect to the collector passed in.
 */
#include "app/screens/character/ConsumableButton.h"

#include "app/client/audio/AudioManager.h"
#include "app/client/resources/MainResourcesCollection.h"
#include "app/screens/character/UIWorkshopAnimation.h"
#include "app/screens/shop/offers/UIGoldenLockpickPopup.h"
#include "app/ui/framework/PopupManager.h"
#include "app/ui/kit/MenuClick.h"
#include "app/ui/menus/FreeGifts.h"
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
    // The icon's item id and this cell must be chosen for the same role, or the button would hide
    // for the wrong item.
    const ICell<bool>& held = isManiac ? profile.MassacrePotion() : profile.GoldenLockpick();
    // All three must hold: free gifts exist, the character is unlocked and the item isn't held
    // yet.
    const auto isOffered = [](bool isUnlocked, bool isHeld) {
        return HasFreeGifts() && isUnlocked && !isHeld;
    };

    icon->sprite(MainResourcesCollection::GetItem_Icon(itemId));
    SetActive(button->object(), Merge(character.Unlocked(), held, isOffered)).AddTo(bindings);
    // Only updates count, so switching to a character whose item is already held plays no effect.
    held.ListenUpdates([this, itemId](bool isHeld) {
            if (isHeld) ShowGain(itemId);
        })
        .AddTo(bindings);
}

void ConsumableButton::ShowGain(int itemId) {
    // The cell can change while the button isn't working; then neither sound nor animation starts.
    if (!works()) return;
    AudioManager::Play(AudioList::MenuSuccess);
    UIWorkshopAnimation::Instance()->Init(transform(), Data::Config::Inst().Items[itemId], 1);
}

} // namespace GameCore::UI
