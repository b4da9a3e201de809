#pragma once

#include "config/AbilityData.h"
#include "config/CharacterData.h"
#include "config/CommonProp.h"
#include "config/ItemData.h"
#include "config/League.h"
#include "config/LevelExperienceData.h"
#include "config/Offers.h"
#include "config/Prices.h"
#include "config/Quests.h"
#include "config/StatExp.h"
#include "config/Table.h"
#include "config/Upgrades.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace GameCore::Net::Rest {
class GameConfig;
namespace Server {
class GameConfig;
}
} // namespace GameCore::Net::Rest

namespace GameCore::Data {

/// The game's balance, as the backend sends it: filled once per process, and only read from then on.
///
///     const ItemData* item = Config::Inst().GetItemById(id);
///
/// The tables keep the order of the message. They have no lock: a host that fills them on another thread
/// does so before anybody reads them.
class Config {
public:
    /// Bots stand still.
    static inline bool BotsOff = false;
    /// The player of this device in a match that it hosts.
    static inline std::int64_t OfflineUserId = 0;

    static const Config& Inst();

    /// Fills the tables, unless they are filled already or there is no message.
    static void OnSync(const Net::Rest::GameConfig* message);
    /// Fills them from the server's message, which lacks the shop's tables.
    static void OnSync(const Net::Rest::Server::GameConfig* message);
    /// Lists the characters by role.
    static void PrepareLinksAfterLoading();

    bool loaded() const { return filled; }

    Table<std::int32_t> CommonProps; ///< by CommonProp
    Table<LevelExperienceData> LevelExperience;
    Table<Common::Game::Items::ItemData> Items;
    Table<CharacterData> Characters;
    Table<Common::Game::Abilities::AbilityData> Abilities;
    Table<StatExp> StatsExp; ///< by PlayerStat
    Table<CharacterLevelUpgrade> CharacterLevels;
    Table<CharacterSkillLevelUpgrade> CharacterSkillLevels;
    Table<ItemLevelUpgrade> ItemUpgradeLevels;
    Table<CharacterAttribute> CharacterAttributes;
    Table<CharacterProperty> CharacterProperties;
    Table<SlotPrice> SlotPrices;
    Table<WorkbenchSlot> WorkbenchSlots;
    Table<WorkbenchLevel> WorkbenchWeightLevels;
    Table<League> Leagues;
    Table<SpecialOffer> SpecialOffers;
    Table<PremiumOffer> PremiumOffers;
    Table<NewBuyerOffer> NewBuyerOffers;
    Table<NewPremium> newPremium;
    Table<DailyQuest> DailyQuests;
    Table<StoryQuest> StoryQuests;
    Table<StoryQuestReward> StoryQuestRewards;
    Table<AdsOffer> AdsOffers;
    std::vector<std::int32_t> CharactersManiacs;
    std::vector<std::int32_t> CharactersSurvivals;

    /// Returns 0 for a property that isn't configured, but 100 for ItemLevelsFloatPrecision.
    std::int32_t GetCommonProp(CommonProp prop) const;

    /// These return the first matching record, or null.
    const Common::Game::Items::ItemData* GetItemById(std::int32_t id) const;
    const Common::Game::Items::ItemData* GetItemByName(std::string_view name) const;
    const CharacterSkillData* GetSkillById(std::int32_t id) const;

    /// 0 and an empty name stand for all attributes.
    CharacterAttributeEnum GetAttributeById(std::int32_t id) const;
    CharacterAttributeEnum GetAttributeByName(std::string_view name) const;
    CharacterPropertyEnum GetPropertyById(std::int32_t id) const;
    CharacterPropertyEnum GetPropertyByName(std::string_view name) const;
    /// Includes the entries that are common to both roles.
    std::vector<const CharacterAttribute*> GetCharacterAttributesByRole(Role role) const;

    ProfileLevelUpReward GetRewardForProfileLevelUp(std::int32_t level) const;

private:
    friend class FreshConfig; // resets it between tests

    Config() = default;
    static Config& Instance();
    template <class Message>
    static void Fill(const Message* message);
    template <class Message>
    void ReadMatchTables(const Message& message);
    void ReadFurtherTables(const Net::Rest::GameConfig& message);
    void ReadFurtherTables(const Net::Rest::Server::GameConfig&) {}

    bool filled = false;
};

} // namespace GameCore::Data
