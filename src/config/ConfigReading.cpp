/*
 * Converts the backend's protobuf configuration into the tables of Config. Both OnSync overloads
 * lead to Fill, which reads a whole new Config and then moves it into the shared instance.
 * ReadMatchTables handles what the client's and the server's messages have in common, and
 * ReadFurtherTables adds the progress, shop and quest tables for the client's message only. Nearly
 * everything passes through Read, which turns keyed entries into a Table with a conversion per
 * record. Fields that only some message types have are detected at compile time.
 */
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
    // The record type is whatever the conversion returns, so a table's type follows from the
    // lambda passed in.
    Table<std::invoke_result_t<Convert, std::int32_t, const Messages::ValueOf<Entry>&>> table;
    for (const Entry& entry : entries) table.Add(entry.key(), convert(entry.key(), entry.value()));
    return table;
}

template <class Entry>
auto Copy(const Messages::Entries<Entry>& entries) {
    // For entries whose value needs no conversion, such as the plain numbers of basic properties
    // and attributes.
    return Read(entries, [](std::int32_t, const auto& value) { return value; });
}

template <class Number>
std::vector<Number> ToList(const google::protobuf::RepeatedField<Number>& numbers) {
    // Copies the numbers, so the list doesn't depend on the message's lifetime.
    return {numbers.begin(), numbers.end()};
}

template <class Message>
ItemLevel ReadItemLevel(std::int32_t level, const Message& message, float precision) {
    // The wire carries these numbers multiplied by the precision. With 100, a duration of 250
    // becomes 2.5; since precision is a float, integers are not cut to 2 by the division.
    ItemLevel read{
        .level = level,
        .duration = message.duration() / precision,
        .cooldown = message.cooldown() / precision,
        .param1 = message.param1() / precision,
        .param2 = message.param2() / precision,
        .UnlockSkills = {},
    };
    // Compiled only for message types that have this field; for others the list stays empty.
    if constexpr (requires { message.unlockskills(); }) read.UnlockSkills = ToList(message.unlockskills());
    return read;
}

template <class Message>
ItemData ReadItem(std::int32_t id, const Message& message, float precision) {
    // The levels form a nested table, and each of them is divided by the same precision. Creation
    // time and weight are taken over unscaled.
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
    // A message type without this field leaves the default of ItemData in place.
    if constexpr (requires { message.ready(); }) item.ready = message.ready();
    return item;
}

template <class Message>
CharacterSkillData ReadSkill(std::int32_t charId, std::int32_t level, const Message& message) {
    // The owner's id and the skill level come from the keys of the surrounding entries, while the
    // id is the skill's own, by which GetSkillById searches.
    CharacterSkillData skill{
        .id = message.id(),
        .charId = charId,
        .type = static_cast<SkillType>(message.type()),
        .subType = message.subtype(),
        .value = static_cast<float>(message.value()),
        .level = level,
    };
    // Without this field in the message type, charLevel stays 0.
    if constexpr (requires { message.charlevel(); }) skill.charLevel = message.charlevel();
    return skill;
}

template <class Message>
CharacterData ReadCharacter(std::int32_t id, const Message& message) {
    // The character's id is handed down to the skills, because CharacterSkillData builds its text
    // keys from it. The role is cast from its number without a check.
    CharacterData character{
        .id = id,
        .role = static_cast<Role>(message.role()),
        .basicProperties = Copy(message.basicproperties()),
        .levels = Read(
            message.levels(),
            [](std::int32_t level, const auto& from) {
                // The level number is stored as the record's id as well as being its key in the
                // table.
                return CharacterLevel{.id = level, .attributes = Copy(from.attributes())};
            }),
        .skills = Read(
            message.skills(),
            [id](std::int32_t level, const auto& from) { return ReadSkill(id, level, from); }),
    };
    // Where the message type lacks this field, the character stays not ready.
    if constexpr (requires { message.ready(); }) character.ready = message.ready();
    return character;
}

template <class Upgrade, class Message>
Upgrade ReadUpgrade(std::int32_t level, const Message& message) {
    // Upgrade may be any type with these three fields. The caller adds what is particular to its
    // own type, as the gold price of character levels shows.
    Upgrade upgrade;
    upgrade.level = level;
    upgrade.silver = message.silverprice();
    upgrade.upgradeTime = message.upgradetime();
    return upgrade;
}

void ReadProgressTables(Config& config, const Net::Rest::GameConfig& message) {
    // Protobuf returns a default message for an unset reward, so an entry without one needs no
    // check and simply reads as that message's default amounts.
    config.LevelExperience = Read(message.levels(), [](std::int32_t id, const auto& from) {
        return LevelExperienceData{
            .id = id,
            .experience = from.exp(),
            .rewards = {
                .gold = from.reward().gold(),
                .silver = from.reward().silver(),
                .exp = from.reward().exp(),
                .fragments = from.reward().fragments()}};
    });
    config.CharacterLevels = Read(message.characterlevels(), [](std::int32_t level, const auto& from) {
        // ReadUpgrade covers silver and time; only character levels add a gold price to them.
        auto upgrade = ReadUpgrade<CharacterLevelUpgrade>(level, from);
        upgrade.gold = from.goldprice();
        return upgrade;
    });
    config.CharacterSkillLevels =
        Read(message.characterskilllevels(), [](std::int32_t level, const auto& from) {
            return ReadUpgrade<CharacterSkillLevelUpgrade>(level, from);
        });
    config.ItemUpgradeLevels = Read(message.itemupgradelevels(), [](std::int32_t level, const auto& from) {
        return ReadUpgrade<ItemLevelUpgrade>(level, from);
    });
    config.SlotPrices = Read(message.slotprices(), [](std::int32_t id, const auto& from) {
        return SlotPrice{.id = id, .unlockLevel = from.unlocklevel(), .goldPrice = from.goldprice()};
    });
    config.WorkbenchSlots = Read(message.workbenches(), [](std::int32_t id, const auto& from) {
        return WorkbenchSlot{.id = id, .goldPrice = from.goldprice()};
    });
    // Filled by hand, since the price goes into silverPrice here, whereas ReadUpgrade writes to
    // silver.
    config.WorkbenchWeightLevels = Read(message.weightlevels(), [](std::int32_t level, const auto& from) {
        WorkbenchLevel read;
        read.level = level;
        read.value = from.value();
        read.silverPrice = from.silverprice();
        read.upgradeTime = from.upgradetime();
        return read;
    });
}

void ReadShopTables(Config& config, const Net::Rest::GameConfig& message) {
    // An offer's items remain keyed entries and become a table, whereas its characters are a bare
    // list of numbers.
    config.SpecialOffers = Read(message.specialoffers(), [](std::int32_t id, const auto& from) {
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
    config.AdsOffers = Read(message.adsoffer(), [](std::int32_t id, const auto& from) {
        return AdsOffer{
            .id = id,
            .googleId = from.googleid(),
            .appleId = from.appleid(),
            .gold = from.gold(),
            .disableAds = from.disableads()};
    });
    config.PremiumOffers = Read(message.premiumoffers(), [](std::int32_t id, const auto& from) {
        return PremiumOffer{
            .id = id,
            .group = from.group(),
            .duration = from.duration(),
            .rewardBonus = from.rewardbonus(),
            .goldPrice = from.goldprice(),
            .googleId = from.googleid()};
    });
    config.NewBuyerOffers = Read(message.newbuyeroffers(), [](std::int32_t id, const auto& from) {
        return NewBuyerOffer{.id = id, .bonus = from.bonus()};
    });
    config.newPremium = Read(message.newpremium(), [](std::int32_t id, const auto& from) {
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
}

void ReadQuestTables(Config& config, const Net::Rest::GameConfig& message) {
    config.DailyQuests = Read(message.dailyquests(), [](std::int32_t id, const auto& from) {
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
    config.StoryQuests = Read(message.storyquests(), [](std::int32_t id, const auto& from) {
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
    // A story reward's value is a repeated field, so it becomes a list, unlike the single value of
    // the quests above.
    config.StoryQuestRewards = Read(message.storyquestrewards(), [](std::int32_t id, const auto& from) {
        return StoryQuestReward{
            .id = id,
            .icon = from.icon(),
            .chapter = from.chapter(),
            .type = from.type(),
            .value = ToList(from.value()),
            .goldEq = from.goldeq()};
    });
}

} // namespace

// Fill is a template defined in this source file alone, so an overload for a further message type
// belongs here too.
void Config::OnSync(const Net::Rest::GameConfig* message) { Fill(message); }

void Config::OnSync(const Net::Rest::Server::GameConfig* message) { Fill(message); }

template <class Message>
void Config::Fill(const Message* message) {
    // The first message wins: once filled, the tables ignore later messages, and pointers handed
    // out by the lookups stay valid. A null message leaves the configuration unfilled, so a later
    // call can still succeed.
    if (!message || Instance().filled) return;
    // Reading goes into a local object. If a conversion throws, the shared instance keeps its
    // state and still counts as not loaded.
    Config config;
    config.ReadMatchTables(*message);
    config.ReadFurtherTables(*message);
    config.filled = true;
    // This replaces the role lists as well, with the empty ones of the local object, so
    // PrepareLinksAfterLoading has to run after it. The filled flag arrives together with the
    // tables.
    Instance() = std::move(config);
}

template <class Message>
void Config::ReadMatchTables(const Message& message) {
    // Must be read before the items: GetCommonProp looks up their precision in this table, and
    // would otherwise return its fallback of 100 whatever the message says.
    CommonProps = Copy(message.commonprops());
    // The precision is fetched once, when the lambda is created, and then applies to every item.
    Items = Read(
        message.items(),
        [precision = static_cast<float>(GetCommonProp(CommonProp::ItemLevelsFloatPrecision))](
            std::int32_t id, const auto& from) { return ReadItem(id, from, precision); });
    // The id is narrowed to the 16 bits of AbilityData, so it keeps its value only up to 32767;
    // the table's key stays as sent.
    Abilities = Read(message.abilities(), [](std::int32_t id, const auto& from) {
        return AbilityData{
            .id = static_cast<std::int16_t>(id), .role = static_cast<Role>(from.role()), .name = from.name()};
    });
    // The lambda is needed because ReadCharacter is a template, which can't be passed on without
    // choosing its message type.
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
    // Min and max are stored as sent; their special cases, such as 0 for no limit, are left to
    // whoever computes the property.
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

// Chosen by overload on the message type. The server's counterpart is empty, so after a server
// message these tables hold nothing and lookups in them find no record.
void Config::ReadFurtherTables(const Net::Rest::GameConfig& message) {
    ReadProgressTables(*this, message);
    ReadShopTables(*this, message);
    ReadQuestTables(*this, message);
}

} // namespace GameCore::Data
