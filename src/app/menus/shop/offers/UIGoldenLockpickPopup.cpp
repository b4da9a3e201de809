/*
 * Offers a special item for watching an ad, chosen by the selected character's role. onStart
 * stores the role and shows the item's texts and icon. WatchAd looks up the same entry by that
 * role and passes its placement to the ad controller, with a callback that sends the entry's
 * request and closes the popup.
 */
#include "app/menus/shop/offers/UIGoldenLockpickPopup.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {
namespace {

using Net::Rest::RestClient;

// Ties an item to its texts, its ad placement and its request. The request is a pointer to a
// member function, so a call used here must have the signature of CallGetGoldenLockpick.
struct AdItem {
    int id;
    const char* title;
    const char* description;
    AdsPlacement placement;
    decltype(&RestClient::CallGetGoldenLockpick) request;
};

// The entries are static, so the returned reference outlives the call and a callback may keep it.
// A role other than Maniac gets the lockpick.
const AdItem& AdItemOf(Data::Role role) {
    static constexpr AdItem lockpick{
        14,
        "Item_goldenLockpick_title",
        "Item_goldenLockpick_description",
        AdsPlacement::GoldenLockpick,
        &RestClient::CallGetGoldenLockpick};
    static constexpr AdItem potion{
        114,
        "Item_massacrePotion_title",
        "Item_massacrePotion_description",
        AdsPlacement::MassacrePotion,
        &RestClient::CallGetMassacrePotion};
    return role == Data::Role::Maniac ? potion : lockpick;
}

} // namespace

// clang-format off
const Engine::FieldTable UIGoldenLockpickPopup::fields = Engine::Describe<UIGoldenLockpickPopup>("UIGoldenLockpickPopup")
    .Field("header", &UIGoldenLockpickPopup::header)
    .Field("description", &UIGoldenLockpickPopup::description)
    .Field("icon", &UIGoldenLockpickPopup::icon)
    .Field("AdsIcon", &UIGoldenLockpickPopup::AdsIcon)
    .Field("btnWatchAds", &UIGoldenLockpickPopup::btnWatchAds)
    .Field("btnClouse", &UIGoldenLockpickPopup::btnClouse);
// clang-format on

void UIGoldenLockpickPopup::onStart() {
    Data::Profile& profile = Data::Profile::Current();
    // The value is dereferenced at once, so a character has to be selected before the popup
    // starts.
    _role = profile.Characters().SelectedCharacter().value()->Role();

    const AdItem& item = AdItemOf(_role);
    icon->sprite(MainResourcesCollection::GetItem_Icon(item.id));
    header->term(item.title);
    description->term(item.description);
    // NoAds affects just the icon here; the button goes through ShowRewarded either way.
    AdsIcon->object()->active(!profile.NoAds().value());

    OnMenuClick(btnWatchAds, [this] { WatchAd(); });
    OnMenuClick(btnClouse, [this] { Close(); });
}

void UIGoldenLockpickPopup::WatchAd() {
    const AdItem& item = AdItemOf(_role);
    // The popup may be gone when the ad ends, so the callback holds a handle and tests it before
    // closing, instead of capturing this.
    const auto grant = [&item, dialog = Engine::Handle<PopupDialogInfo>(this)] {
        (RestClient::Inst().*item.request)();
        if (dialog) dialog->Close();
    };
    // Tied to the profile's lifetime and not to the popup's, so the item is still requested if the
    // popup was closed in the meantime.
    AdsController::ShowRewarded(item.placement, {Data::Profile::Current().lifetime(), grant});
}

} // namespace GameCore::UI
