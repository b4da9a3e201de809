/*
 * Shows the items of a daily gift and asks for the gift when the ad button is clicked. onStart
 * makes a slot for each item. WatchAd hands Workbenches a callback that plays a sound, runs the
 * caller's callback and closes the popup. Both methods read the popup's argument, so it has to be
 * set before the start and stay until the click.
 */
#include "app/menus/shop/offers/UISecretPackagePopup.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/menus/shop/offers/OfferSlot.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISecretPackagePopup::fields = Engine::Describe<UISecretPackagePopup>("UISecretPackagePopup")
    .Field("IconSurvivor", &UISecretPackagePopup::IconSurvivor)
    .Field("IconManiac", &UISecretPackagePopup::IconManiac)
    .Field("items", &UISecretPackagePopup::items)
    .Field("itemTemplate", &UISecretPackagePopup::itemTemplate)
    .Field("WatchAdsButton", &UISecretPackagePopup::WatchAdsButton)
    .Field("AdsIcon", &UISecretPackagePopup::AdsIcon);
// clang-format on

void UISecretPackagePopup::onStart() {
    const SecretPackageDTO& gift = *DTO<SecretPackageDTO>();
    IconSurvivor->active(gift.Role == Data::Role::Survivor);
    IconManiac->active(gift.Role == Data::Role::Maniac);
    // InitItem gets no count, so a slot's caption is the item's title alone.
    for (const int itemId : gift.Workbenches->DailyItems())
        itemTemplate.Instantiate(items)->Get<OfferSlot>()->InitItem(itemId);

    AdsIcon->object()->active(!Data::Profile::Current().NoAds().value());
    WatchAdsButton->onClick.Add(this, &UISecretPackagePopup::WatchAd);
}

void UISecretPackagePopup::WatchAd() {
    const SecretPackageDTO& gift = *DTO<SecretPackageDTO>();
    // Copies the caller's callback and holds the popup by a handle, since the popup and its
    // argument may be gone when the gift is granted.
    const auto onGranted = [dialog = Engine::Handle<PopupDialogInfo>(this), callback = gift.Callback] {
        AudioManager::Play(AudioList::MenuSuccess);
        callback();
        if (dialog) dialog->Close();
    };
    // Bound to the profile's lifetime, so closing the popup early doesn't cost the caller its
    // callback.
    gift.Workbenches->GetDailyGift({Data::Profile::Current().lifetime(), onGranted});
}

} // namespace GameCore::UI
