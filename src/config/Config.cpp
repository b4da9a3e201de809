#include "config/Config.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

#include <type_traits>
#include <utility>

namespace GameCore::Data {
namespace {

using Common::Game::Abilities::AbilityData;
using Common::Game::Items::ItemData;
using Common::Game::Items::ItemLevel;

/// Builds a table by applying `convert` to each entry's key and value.
template <class Entry, class Convert>
auto Read(const Messages::Entries<Entry>& entries, const Convert& convert) {
    Table<std::invoke_result_t<Convert, std::int32_t, const Messages::ValueOf<Entry>&>> table;
    for (const Entry& entry : entries) table.Add(entry.key(), convert(entry.key(), entry.value()));
    return table;
}

template <class Entry>
auto Copy(const Messages::Entries<Entry>& entries) {
    return Read(entries, [](std::int32_t, const auto& value) { return value; });
}

template <class Number>
std::vector<Number> ToList(const google::protobuf::RepeatedField<Number>& numbers) {
    return {numbers.begin(), numbers.end()};
}

/// Returns the first record with this name, or null. An empty name never matches.
template <class Record>
const Record* FindByName(const Table<Record>& table, std::string_view name) {
    for (const auto& [id, record] : table)
        if (!name.empty() && record.name == name) return &record;
    return nullptr;
}

template <class Message>
ItemLevel ReadItemLevel(std::int32_t level, const Message& message, float precision) {
    ItemLevel read{
        .level = level,
        .duration = message.duration() / precision,
        .cooldown = message.cooldown() / precision,
        .param1 = message.param1() / precision,
        .param2 = message.param2() / precision,
        .UnlockSkills = {},
    };
    if constexpr (requires { message.unlockskills(); }) read.UnlockSkills = ToList(message.unlockskills());
    return read;
}

template <class Message>
ItemData ReadItem(std::int32_t id, const Message& message, float precision) {
    ItemData item{
        .id = id,
        .name = message.name(),
        .levels = Read(
            message.levels(),
            [&](std::int32_t level, const auto& from) { return ReadItemLevel(level, from, precision); }),
        .creationTime = message.creationtime(),
        .weight = message.weight(),
        .role = static_cast<Role>(message.role()),
    };
    if constexpr (requires { message.ready(); }) item.ready = message.ready();
    return item;
}

template <class Message>
CharacterSkillData ReadSkill(std::int32_t charId, std::int32_t level, const Message& message) {
    CharacterSkillData skill{
        .id = message.id(),
        .charId = charId,
        .type = static_cast<SkillType>(message.type()),
        .subType = message.subtype(),
        .value = static_cast<float>(message.value()),
        .level = level,
    };
    if constexpr (requires { message.charlevel(); }) skill.charLevel = message.charlevel();
    return skill;
}

template <class Message>
CharacterData ReadCharacter(std::int32_t id, const Message& message) {
    CharacterData character{
        .id = id,
        .role = static_cast<Role>(message.role()),
        .basicProperties = Copy(message.basicproperties()),
        .levels = Read(
            message.levels(),
            [](std::int32_t level, const auto& from) {
                return CharacterLevel{.id = level, .attributes = Copy(from.attributes())};
            }),
        .skills = Read(
            message.skills(),
            [id](std::int32_t level, const auto& from) { return ReadSkill(id, level, from); }),
    };
    if constexpr (requires { message.ready(); }) character.ready = message.ready();
    return character;
}

template <class Upgrade, class Message>
Upgrade ReadUpgrade(std::int32_t level, const Message& message) {
    Upgrade upgrade;
    upgrade.level = level;
    upgrade.silver = message.silverprice();
    upgrade.upgradeTime = message.upgradetime();
    return upgrade;
}

} // namespace

Config& Config::Instance() {
    static Config config;
    return config;
}

const Config& Config::Inst() { return Instance(); }

void Config::OnSync(const Net::Rest::GameConfig* message) { Fill(message); }

void Config::OnSync(const Net::Rest::Server::GameConfig* message) { Fill(message); }

template <class Message>
void Config::Fill(const Message* message) {
    if (!message || Instance().filled) return;
    Config config;
    config.ReadMatchTables(*message);
    config.ReadFurtherTables(*message);
    config.filled = true;
    Instance() = std::move(config);
}

template <class Message>
void Config::ReadMatchTables(const Message& message) {
    CommonProps = Copy(message.commonprops());
    Items = Read(
        message.items(),
        [precision = static_cast<float>(GetCommonProp(CommonProp::ItemLevelsFloatPrecision))](
            std::int32_t id, const auto& from) { return ReadItem(id, from, precision); });
    Abilities = Read(message.abilities(), [](std::int32_t id, const auto& from) {
        return AbilityData{
            .id = static_cast<std::int16_t>(id), .role = static_cast<Role>(from.role()), .name = from.name()};
    });
    Characters =
        Read(message.characters(), [](std::int32_t id, const auto& from) { return ReadCharacter(id, from); });
    StatsExp = Read(message.statsexp(), [](std::int32_t id, const auto& from) {
        return StatExp{
            .id = id, .experience = from.exp(), .gold = ToList(from.gold()), .limit = from.limit()};
    });
    Leagues = Read(message.leagues(), [](std::int32_t id, const auto& from) {
        return League{
            .id = id,
            .rating = from.rating(),
            .incExp = from.incexp(),
            .inc2Exp = from.inc2exp(),
            .decExp = from.decexp(),
            .bonus = from.bonus()};
    });
    CharacterAttributes = Read(message.characterattributes(), [](std::int32_t id, const auto& from) {
        return CharacterAttribute{.id = id, .name = from.name()};
    });
    CharacterProperties = Read(message.characterproperties(), [](std::int32_t id, const auto& from) {
        return CharacterProperty{
            .id = id,
            .name = from.name(),
            .attr = static_cast<CharacterAttributeEnum>(from.attr()),
            .coef = from.coef(),
            .cost = from.cost(),
            .min = from.min(),
            .max = from.max()};
    });
}

void Config::ReadFurtherTables(const Net::Rest::GameConfig& message) {
    LevelExperience = Read(message.levels(), [](std::int32_t id, const auto& from) {
        return LevelExperienceData{
            .id = id,
            .experience = from.exp(),
            .rewards = {
                .gold = from.reward().gold(),
                .silver = from.reward().silver(),
                .exp = from.reward().exp(),
                .fragments = from.reward().fragments()}};
    });
    CharacterLevels = Read(message.characterlevels(), [](std::int32_t level, const auto& from) {
        auto upgrade = ReadUpgrade<CharacterLevelUpgrade>(level, from);
        upgrade.gold = from.goldprice();
        return upgrade;
    });
    CharacterSkillLevels = Read(message.characterskilllevels(), [](std::int32_t level, const auto& from) {
        return ReadUpgrade<CharacterSkillLevelUpgrade>(level, from);
    });
    ItemUpgradeLevels = Read(message.itemupgradelevels(), [](std::int32_t level, const auto& from) {
        return ReadUpgrade<ItemLevelUpgrade>(level, from);
    });
    SlotPrices = Read(message.slotprices(), [](std::int32_t id, const auto& from) {
        return SlotPrice{.id = id, .unlockLevel = from.unlocklevel(), .goldPrice = from.goldprice()};
    });
    WorkbenchSlots = Read(message.workbenches(), [](std::int32_t id, const auto& from) {
        return WorkbenchSlot{.id = id, .goldPrice = from.goldprice()};
    });
    WorkbenchWeightLevels = Read(message.weightlevels(), [](std::int32_t level, const auto& from) {
        WorkbenchLevel read;
        read.level = level;
        read.value = from.value();
        read.silverPrice = from.silverprice();
        read.upgradeTime = from.upgradetime();
        return read;
    });
    SpecialOffers = Read(message.specialoffers(), [](std::int32_t id, const auto& from) {
        return SpecialOffer{
            .id = id,
            .gold = from.gold(),
            .silver = from.silver(),
            .fragments = from.fragments(),
            .exp = from.exp(),
            .group = from.group(),
            .googleId = from.googleid(),
            .condition = from.condition(),
            .items = Copy(from.items()),
            .characters = ToList(from.characters()),
            .noAds = from.noads()};
    });
    AdsOffers = Read(message.adsoffer(), [](std::int32_t id, const auto& from) {
        return AdsOffer{
            .id = id,
            .googleId = from.googleid(),
            .appleId = from.appleid(),
            .gold = from.gold(),
            .disableAds = from.disableads()};
    });
    PremiumOffers = Read(message.premiumoffers(), [](std::int32_t id, const auto& from) {
        return PremiumOffer{
            .id = id,
            .group = from.group(),
            .duration = from.duration(),
            .rewardBonus = from.rewardbonus(),
            .goldPrice = from.goldprice(),
            .googleId = from.googleid()};
    });
    NewBuyerOffers = Read(message.newbuyeroffers(), [](std::int32_t id, const auto& from) {
        return NewBuyerOffer{.id = id, .bonus = from.bonus()};
    });
    newPremium = Read(message.newpremium(), [](std::int32_t id, const auto& from) {
        return NewPremium{
            .id = id,
            .duration = from.duration(),
            .goldInstant = from.goldinstant(),
            .goldDaily = from.golddaily(),
            .dailyItemsBonus = from.dailyitemsbonus(),
            .matchRewardsBonus = from.matchrewardsbonus(),
            .expBonus = from.expbonus(),
            .craftSpeedBonus = from.craftspeedbonus(),
            .product = from.product()};
    });
    DailyQuests = Read(message.dailyquests(), [](std::int32_t id, const auto& from) {
        return DailyQuest{
            .id = id,
            .type = from.type(),
            .value = from.value(),
            .reward = from.reward(),
            .condition = from.condition(),
            .watchAds = from.watchads(),
            .jumpTo = from.jumpto(),
            .isEvent = from.isevent()};
    });
    StoryQuests = Read(message.storyquests(), [](std::int32_t id, const auto& from) {
        return StoryQuest{
            .id = id,
            .chapter = from.chapter(),
            .type = from.type(),
            .subType = from.subtype(),
            .value = from.value(),
            .rewardGold = from.rewardgold(),
            .rewardSilver = from.rewardsilver(),
            .rewardExp = from.rewardexp(),
            .isEvent = from.isevent(),
            .inMinutes = from.inminutes(),
            .icon = from.icon()};
    });
    StoryQuestRewards = Read(message.storyquestrewards(), [](std::int32_t id, const auto& from) {
        return StoryQuestReward{
            .id = id,
            .icon = from.icon(),
            .chapter = from.chapter(),
            .type = from.type(),
            .value = ToList(from.value()),
            .goldEq = from.goldeq()};
    });
}

void Config::PrepareLinksAfterLoading() {
    Config& config = Instance();
    config.CharactersManiacs.clear();
    config.CharactersSurvivals.clear();
    for (const auto& [id, character] : config.Characters)
        (character.role == Role::Maniac ? config.CharactersManiacs : config.CharactersSurvivals)
            .push_back(id);
}

std::int32_t Config::GetCommonProp(CommonProp prop) const {
    return CommonProps.Get(prop, prop == CommonProp::ItemLevelsFloatPrecision ? 100 : 0);
}

const ItemData* Config::GetItemById(std::int32_t id) const { return Items.Find(id); }

const ItemData* Config::GetItemByName(std::string_view name) const { return FindByName(Items, name); }

const CharacterSkillData* Config::GetSkillById(std::int32_t id) const {
    for (const auto& [charId, character] : Characters)
        for (const auto& [level, skill] : character.skills)
            if (skill.id == id) return &skill;
    return nullptr;
}

CharacterAttributeEnum Config::GetAttributeById(std::int32_t id) const {
    return id == 0 ? CharacterAttributeEnum::AllAttributes : static_cast<CharacterAttributeEnum>(id);
}

CharacterAttributeEnum Config::GetAttributeByName(std::string_view name) const {
    if (name.empty()) return CharacterAttributeEnum::AllAttributes;
    const CharacterAttribute* found = FindByName(CharacterAttributes, name);
    return found ? static_cast<CharacterAttributeEnum>(found->id) : CharacterAttributeEnum::NoAttribute;
}

CharacterPropertyEnum Config::GetPropertyById(std::int32_t id) const {
    return static_cast<CharacterPropertyEnum>(id);
}

CharacterPropertyEnum Config::GetPropertyByName(std::string_view name) const {
    const CharacterProperty* found = FindByName(CharacterProperties, name);
    return found ? static_cast<CharacterPropertyEnum>(found->id) : CharacterPropertyEnum::NoProperty;
}

std::vector<const CharacterAttribute*> Config::GetCharacterAttributesByRole(Role role) const {
    std::vector<const CharacterAttribute*> attributes;
    for (const auto& [id, attribute] : CharacterAttributes)
        if (id < 100 || (id < 200 ? Role::Survivor : Role::Maniac) == role) attributes.push_back(&attribute);
    return attributes;
}

ProfileLevelUpReward Config::GetRewardForProfileLevelUp(std::int32_t level) const {
    return ProfileLevelUpReward::GetRewardForProfileLevelUp(*this, level);
}

ProfileLevelUpReward
ProfileLevelUpReward::GetRewardForProfileLevelUp(const Config& config, std::int32_t level) {
    return {.Level = level, .currencyReward = config.LevelExperience.Get(level, {}).rewards};
}

} // namespace GameCore::Data
