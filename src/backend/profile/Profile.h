#pragma once

#include "backend/model/Characters.h"
#include "backend/model/Inventory.h"
#include "backend/model/ItemLevels.h"
#include "backend/model/ItemsLinks.h"
#include "backend/model/Upgrades.h"
#include "backend/model/quests/DailyQuests.h"
#include "backend/model/quests/StoryQuests.h"
#include "backend/model/shop/DailyBonuses.h"
#include "backend/model/shop/Products.h"
#include "backend/model/shop/SpecialOffers.h"
#include "backend/model/workshop/Workbenches.h"
#include "backend/profile/AccountValues.h"
#include "backend/profile/Transactions.h"
#include "config/Upgrades.h"

#include <memory>

namespace GameCore::Data {

/// The live copy of the player's state on the backend. Every answer updates the same object, so screens
/// bind to its cells once:
///
///     SetContent(label, "{0}", Profile::Current().Gold()).AddTo(connections);
class Profile final : public AccountValues {
public:
    static constexpr int MinRank = 1;
    static constexpr int MaxLevel = 30;

    /// Null until the first answer has been copied completely, and again after `OnQuit`.
    static const ICell<std::shared_ptr<Profile>>& Inst();
    /// Throws a std::logic_error while there is none.
    static Profile& Current();

    /// Copies an answer into the profile, which the first one creates. What a listener throws is logged.
    static void OnSync(const Net::Rest::StateMain& state);
    static void OnQuit();
    /// Deletes the file in which earlier versions kept the profile.
    static void DeleteProfile();

    Profile();

    /// Sends at the end of every sync.
    const EmptyStream& OnSyncStream() const { return onSyncStream; }
    const ICell<bool>& PartnerBroken() const { return partnerBroken; }
    /// True until a match has been started on this device.
    const ICell<bool>& FirstMatch() const { return firstMatch; }
    void MarkAsPlayedOnce();

    // Items

    ProfileModel::Inventory& InventorySurvivor() { return inventorySurvivor; }
    ProfileModel::Inventory& InventoryManiac() { return inventoryManiac; }
    ProfileModel::Inventory& InventoryOf(Role role) {
        return role == Role::Maniac ? inventoryManiac : inventorySurvivor;
    }
    /// By the backend's number: 0 for the survivors, 100 for the maniac, or else a character's id.
    ProfileModel::Inventory& GetInventory(int number);
    ProfileModel::ItemsLinks& ItemsLinks() { return itemsLinks; }
    const ICell<bool>& HasItems() const { return itemLevels.HasItems(); }
    const ICell<bool>& HasItemsSurvivor() const { return itemLevels.HasItems(Role::Survivor); }
    const ICell<bool>& HasItemsManiac() const { return itemLevels.HasItems(Role::Maniac); }
    const ICell<int>& GetItemLevelCell(int itemId) { return itemLevels.Of(itemId); }
    RequirementsForLevelItem GetItemLevelCurrentRequirments(int itemId, int itemLevel) const;

    /// Merges or swaps the two slots at once, and swaps them back if the backend refuses. Returns false if
    /// a slot is null.
    bool RequestMoveItem(Role role, ProfileModel::ItemSlot* from, ProfileModel::ItemSlot* to);
    /// True while a move awaits the backend's answer.
    const ICell<bool>& UIBlocked() const { return transactions.uiBlocked(); }
    bool HasUnfinishedTransactions() const { return transactions.anyUnfinished(); }
    /// The backend's verdict on a transaction. Its request reports it, so nobody else has to.
    void OnSuccessedTransaction(std::uint32_t id) { transactions.Success(id); }
    void OnFailedTransaction(std::uint32_t id) { transactions.Failed(id); }
    /// Equips the character at once; an item id below 1 empties the slot.
    void RequestSetItem(int characterId, int slotId, int itemId);
    /// The same, and takes the item out of the character's other slots. `fromSlotId` is the one that it was
    /// dragged from, or 0.
    void RequestSetItemInstant(int characterId, int slotId, int itemId, int fromSlotId);

    // Progress

    ProfileModel::Characters& Characters() { return characters; }
    void SelectSurvivor(const ProfileModel::Character& character) { characters.SelectSurvivor(character); }
    void SelectManiac(const ProfileModel::Character& character) { characters.SelectManiac(character); }
    bool HasSkill(int skillId) const;
    ProfileModel::Upgrades& Upgrades() { return upgrades; }
    ProfileModel::Workbenches& SurvivorWorkbenches() { return survivorWorkbenches; }
    ProfileModel::Workbenches& ManiacWorkbenches() { return maniacWorkbenches; }
    ProfileModel::Workbenches& WorkbenchesOf(Role role) {
        return role == Role::Maniac ? maniacWorkbenches : survivorWorkbenches;
    }
    ProfileModel::DailyQuests& DailyQuests() { return dailyQuests; }
    ProfileModel::StoryQuests& StoryQuests() { return storyQuests; }

    // The shop

    ProfileModel::DailyBonuses& DailyBonuses() { return dailyBonuses; }
    ProfileModel::SpecialOffers& DailySpecialOffers() { return dailySpecialOffers; }
    ProfileModel::SpecialOffers& LimitedSpecialOffers() { return limitedSpecialOffers; }
    const Data::GoldProducts& GoldProducts() const { return products.gold; }
    const Data::SilverProducts& SilverProducts() const { return products.silver; }
    const Data::GoldProducts& SpecialOfferProducts() const { return products.specialOffers; }
    const Data::GoldProducts& PremiumOfferProducts() const { return products.premiumOffers; }

    /// The save form covers the user's id, name and gold, the inventories and the characters.
    void PrepareBeforeSaving() override;
    void PrepareAfterLoading() override;

    /// For subscriptions that last as long as the profile.
    IConnectionCollector& lifetime() { return connections; }

    // Local settings of the match set-up

    bool IsDynamicBotLevel = true;
    int OfflineBotLevelSurvivor = 1;
    int OfflineBotLevelManiac = 1;

private:
    void SyncUser(const Net::Rest::StateUser& user);
    void ForgetFormerAccount(const Net::Rest::StateUser& user);
    void SyncItems(const Net::Rest::StateUser& user);
    void ResizeFix();

    int syncCount = 0;
    EmptyStream onSyncStream;
    Cell<bool> partnerBroken;
    Cell<bool> firstMatch;

    // Each stands below what it is derived from.
    Products products;
    ProfileModel::ItemLevels itemLevels;
    ProfileModel::ItemsLinks itemsLinks{itemLevels};
    ProfileModel::Inventory inventorySurvivor;
    ProfileModel::Inventory inventoryManiac;
    ProfileModel::Upgrades upgrades;
    ProfileModel::Workbenches survivorWorkbenches{Role::Survivor, *this};
    ProfileModel::Workbenches maniacWorkbenches{Role::Maniac, *this};
    ProfileModel::Characters characters{*this};
    ProfileModel::DailyBonuses dailyBonuses;
    ProfileModel::SpecialOffers dailySpecialOffers{products.specialOffers};
    ProfileModel::SpecialOffers limitedSpecialOffers{products.specialOffers};
    ProfileModel::DailyQuests dailyQuests;
    ProfileModel::StoryQuests storyQuests;
    Transactions transactions;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
