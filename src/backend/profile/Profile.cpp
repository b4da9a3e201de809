#include "backend/profile/Profile.h"

#include "backend/common/Guarded.h"
#include "backend/common/TimerInstance.h"
#include "backend/ports/IPurchaseFlow.h"
#include "backend/ports/IShopScreen.h"
#include "config/Config.h"
#include "engine/core/Files.h"
#include "engine/core/Preferences.h"
#include "messages/clientProtocol.pb.h"

#include <stdexcept>
#include <system_error>

namespace GameCore::Data {
namespace {

constexpr std::string_view PlayedOnceKey = "playedOnce";

Cell<std::shared_ptr<Profile>>& CurrentProfile() {
    static Cell<std::shared_ptr<Profile>> current;
    return current;
}

/// A listener that throws ends its own step, but not the later ones.
template <class... Steps>
void RunSyncSteps(const Steps&... steps) {
    (Guarded("Profile::OnSync", steps), ...);
}

void CompletePurchase(const Net::Rest::PayResult& result) {
    if (result.success() && !result.processed()) IPurchaseFlow::Current().CompleteConsumablePurchase(result);
}

} // namespace

const ICell<std::shared_ptr<Profile>>& Profile::Inst() { return CurrentProfile(); }

Profile& Profile::Current() {
    if (!Inst().value()) throw std::logic_error("There is no profile before the backend's first answer");
    return *Inst().value();
}

void Profile::OnQuit() { CurrentProfile().value(nullptr); }

void Profile::DeleteProfile() {
    std::error_code ignored;
    std::filesystem::remove(Engine::Files::persistentFolder() / "profile.json", ignored);
}

Profile::Profile() : firstMatch(!Engine::Preferences::Current().Has(PlayedOnceKey)) {}

void Profile::OnSync(const Net::Rest::StateMain& state) {
    const auto profile = Inst().value() ? Inst().value() : std::make_shared<Profile>();
    RunSyncSteps(
        [&] { profile->partnerBroken.value(state.partnerbroken()); },
        [&] {
            if (state.has_user()) profile->SyncUser(state.user());
        },
        [&] { profile->products.OnSync(state); },
        [&] { IShopScreen::Current().CollectPrices(profile->products); },
        [&] { TimerInstance::Inst().SetServerTime(state.time()); },
        [&] { Config::PrepareLinksAfterLoading(); },
        [&] { CurrentProfile().value(profile); },
        [&] { profile->ResizeFix(); },
        [&] { CompletePurchase(state.payresult()); },
        [&] { profile->onSyncStream.Send(); });
}

void Profile::SyncUser(const Net::Rest::StateUser& user) {
    ++syncCount;
    RunSyncSteps(
        [&] {
            if (user.id() != UserId().value()) ForgetFormerAccount(user);
        },
        [&] { SyncAccount(user); },
        [&] { SyncItems(user); },
        [&] { characters.OnSync(user); },
        [&] { upgrades.OnSync(user); },
        [&] { dailyBonuses.OnSync(user); },
        [&] { dailySpecialOffers.OnSync(user.dailyspecialoffers()); },
        [&] { limitedSpecialOffers.OnSync(user.limitedspecialoffers()); },
        [&] { dailyQuests.OnSync(user); },
        [&] { storyQuests.OnSync(user); },
        [&] { survivorWorkbenches.OnSync(user); },
        [&] { maniacWorkbenches.OnSync(user); });
}

/// Its elements stay, since screens and controllers point to them.
void Profile::ForgetFormerAccount(const Net::Rest::StateUser& user) {
    characters.ResetOthers(user.characters());
    characters.ResetSelection();
    upgrades.ResetOthers(user.upgrades());
    survivorWorkbenches.ResetOthers(user.survivorworkbenches());
    maniacWorkbenches.ResetOthers(user.maniacworkbenches());
}

void Profile::SyncItems(const Net::Rest::StateUser& user) {
    const auto newItem = [this](const Net::Rest::StateItem& item) {
        return itemsLinks.NewItem(item.id(), item.count(), item.unlimited());
    };
    itemLevels.OnSync(user);
    inventorySurvivor.OnSync(user.itemssurvivor(), newItem);
    inventoryManiac.OnSync(user.itemsmaniac(), newItem);
    itemsLinks.OnSync(user);
}

void Profile::PrepareBeforeSaving() {
    AccountValues::PrepareBeforeSaving();
    inventorySurvivor.PrepareBeforeSaving();
    inventoryManiac.PrepareBeforeSaving();
    characters.PrepareBeforeSaving();
}

void Profile::PrepareAfterLoading() {
    AccountValues::PrepareAfterLoading();
    inventorySurvivor.PrepareAfterLoading();
    inventoryManiac.PrepareAfterLoading();
    characters.PrepareAfterLoading();
}

void Profile::MarkAsPlayedOnce() {
    Engine::Preferences::Current().SetInt(PlayedOnceKey, 1);
    Engine::Preferences::Current().Save();
    firstMatch.value(false);
}

bool Profile::HasSkill(int skillId) const {
    const CharacterSkillData* skill = Config::Inst().GetSkillById(skillId);
    const ProfileModel::Character* character = skill ? characters.Find(skill->charId) : nullptr;
    return character && character->SkillLevel().value() >= skill->level;
}

RequirementsForLevelItem Profile::GetItemLevelCurrentRequirments(int itemId, int itemLevel) const {
    const auto* item = Config::Inst().GetItemById(itemId);
    const auto* configured = item ? item->levels.Find(itemLevel) : nullptr;
    if (!configured) return {};
    RequirementsForLevelItem requirements{configured->UnlockSkills};
    std::erase_if(requirements.MissingSkills, [this](int skillId) { return HasSkill(skillId); });
    return requirements;
}

} // namespace GameCore::Data
