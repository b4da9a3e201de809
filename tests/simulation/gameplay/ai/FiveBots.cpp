/*
 * Builds the setups for matches in which all five players are bots. One constructor generates an
 * arena and derives the bots' levels from the seed, with fixed roles and items; the other takes a
 * map and draws the survivors' roles and items at random. Either way the seed fixes the setup, so
 * a match can be repeated. The match itself is advanced from outside, tick by tick.
 */
#include "simulation/gameplay/ai/FiveBots.h"

#include "engine/core/Random.h"
#include "engine/core/text/Format.h"
#include "simulation/gameplay/ai/GeneratedArena.h"
#include "simulation/world/Level.h"

#include <array>
#include <string_view>

namespace GameCore::Testing {

namespace {

// Item ids of the development configuration.
constexpr Data::ItemSlot grenades{2, 2, 1}, holyWater{3, 2, 1}, energyDrinks{4, 2, 1},
    invisiblePotions{5, 2, 1}, healItems{7, 2, 1}, lockpicks{8, 2, 1}, stones{103, 3, 1};

Data::PlayerData AsBot(Data::PlayerData record, Data::AIRole role, std::uint64_t level) {
    record.isBot = true;
    record.aiRole = role;
    record.aiLevel = static_cast<std::int32_t>(level);
    return record;
}

MatchSetup FiveBotsSetup(std::uint64_t seed, std::string_view arena) {
    using enum Data::AIRole;
    // Survivors get level 1 to 3 and the maniac 1 to 8. Seed 7 gives 1 + 7 % 3 = 2 and 1 + 7 % 8 =
    // 8.
    const std::uint64_t survivorLevel = 1 + seed % 3;
    return {
        .survivors =
            {AsBot(SurvivorRecord({healItems, holyWater}), Doctor, survivorLevel),
             AsBot(SurvivorRecord({grenades}), Savior, survivorLevel),
             AsBot(SurvivorRecord({energyDrinks, lockpicks}), Engineer, survivorLevel),
             AsBot(SurvivorRecord({invisiblePotions}), Rogue, survivorLevel)},
        .maniac = AsBot(ManiacRecord({stones}), Maniac, 1 + seed % 8),
        .botsOn = true,
        .skipCountdown = false,
        .seed = seed,
        .arena = arena};
}

/// A team-mate as a room makes it: of AI level 5, with a random role and two random items.
Data::PlayerData TeamMate(Engine::Random& random) {
    constexpr std::array pool{grenades, holyWater, energyDrinks, invisiblePotions, healItems, lockpicks};
    const auto drawItem = [&] {
        // Takes just the id from the pool; count and level are set anew. Both draws may give the
        // same item.
        return Data::ItemSlot{.item = pool.at(random.Next(pool.size())).item, .count = 1, .level = 5};
    };
    const auto role = static_cast<Data::AIRole>(random.Next(1, 5));
    return AsBot(SurvivorRecord({drawItem(), drawItem()}), role, 5);
}

MatchSetup NewAccountSetup(Data::Maps::Map map, std::uint64_t seed) {
    Engine::Random random(seed);
    MatchSetup setup{.botsOn = true, .skipCountdown = false, .seed = seed, .map = map};
    // The four share one generator, so each continues the sequence where the one before stopped; a
    // fresh generator from the same seed would make them alike.
    for (Data::PlayerData& survivor : setup.survivors) survivor = TeamMate(random);
    setup.maniac = AsBot(ManiacRecord(), Data::AIRole::Maniac, 1);
    return setup;
}

} // namespace

FiveBots::FiveBots(Data::Maps::Map map, std::uint64_t seed)
    : name(Engine::Format("{0}-{1}", map, seed)), match(NewAccountSetup(map, seed)) {}

// The match reads the arena member, which must therefore stay declared before it: members are
// initialised in order of declaration.
FiveBots::FiveBots(std::uint64_t seed)
    : name(std::to_string(seed)), arena(GenerateArena(seed)), match(FiveBotsSetup(seed, arena)) {}

bool FiveBots::IsOver() const { return match.level().noAlive()->value(); }

float FiveBots::seconds() const { return match.level().timer.time.value(); }

} // namespace GameCore::Testing
