/*
 * Keeps the player's language and ad consent in the preferences and passes each change on to the
 * part that acts on it: the localisation or the ads SDK. Storing and passing on happen in the same
 * setter, so changes must go through it rather than straight to the preferences.
 */
#include "app/common/flow/ActionManager.h"

#include "app/common/flow/StoredSwitch.h"
#include "app/common/text/LocalizationManager.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/net/Device.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/localisation/Localisation.h"
#include "services/sdk/IAppLovin.h"

namespace GameCore {
namespace {

constexpr std::string_view LanguageKey = "language";
constexpr StoredSwitch PersonalAdsSwitch{"PersonalAds", true};

} // namespace

const Engine::FieldTable ActionManager::fields = Engine::Describe<ActionManager>("ActionManager");

std::string ActionManager::Language() {
    const auto& preferences = Engine::Preferences::Current();
    if (!preferences.Has(LanguageKey)) {
        // Goes through the setter, so the first read also switches the localisation to the
        // device's language.
        Language(std::string(
            UI::LocalizationManager::GetLanguageCode(Engine::Device::Current().systemLanguage())));
    }
    return preferences.GetText(LanguageKey).value_or("English");
}

void ActionManager::Language(const std::string& v) {
    Engine::Preferences::Current().SetText(LanguageKey, v);
    Engine::Localisation::language(UI::LocalizationManager::GetLanguageDataByCode(v).Name);
}

bool ActionManager::PersonalAds() { return PersonalAdsSwitch.value(); }

void ActionManager::PersonalAds(bool v) {
    PersonalAdsSwitch.value(v);
    Sdk::IAppLovin::Current().SetHasUserConsent(v);
    // The two flags are opposites: consent `true` means "do not sell" `false`.
    Sdk::IAppLovin::Current().SetDoNotSell(!v);
}

bool ActionManager::isReleaseVersion() {
    // Until a profile is loaded, the settings alone decide, so the answer can change to false when
    // an administrator's profile arrives.
    const auto profile = Data::Profile::Inst().value();
    if (profile && profile->IsAdmin().value()) return false;
    return Net::Rest::RestClient::Inst().settings().isRelease();
}

} // namespace GameCore
