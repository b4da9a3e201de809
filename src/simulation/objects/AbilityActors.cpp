/*
 * Ranks the players who work on an object by one property and turns their strengths into progress.
 * `AddActor` inserts a player at its rank and subscribes to its property, so that a later change
 * runs `Sort`, which reorders the list and reassigns the weights. `Work` multiplies those weights
 * by the current strengths and credits each player's statistic.
 */
#include "simulation/objects/AbilityActors.h"

#include "config/Config.h"
#include "engine/core/math/Mathf.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"

#include <algorithm>

namespace GameCore::Data {

namespace {

float StrengthOf(const AbilityActors::Actor& actor) { return actor.PropertyPower->value(); }

} // namespace

float AbilityActors::GetPower(std::ptrdiff_t position) {
    // The places weigh 1, 0.75, 0.5 and 0.25; from the fifth on, a player adds nothing.
    return position >= 0 && position < 4 ? 1 - 0.25f * static_cast<float>(position) : 0;
}

std::int32_t AbilityActors::Cost(CharacterPropertyEnum property) {
    return Config::Inst().CharacterProperties[property].cost;
}

int AbilityActors::GetIndex(const PlayerObject& player) const {
    const auto found = std::ranges::find(actors, &player, &Actor::Player);
    return found == actors.end() ? -1 : static_cast<int>(found - actors.begin());
}

void AbilityActors::AddActor(PlayerObject& player) {
    if (Contains(player)) return;
    const auto strength = player.GetProperty(Property);
    const auto isWeaker = [&](const Actor& actor) { return StrengthOf(actor) < strength->value(); };
    // An equal strength isn't weaker, so a newcomer goes behind its equals, or to the end if
    // nobody is weaker.
    const auto place = std::ranges::find_if(actors, isWeaker);
    const Subscription listener = strength->OnChanged([this] { Sort(); });
    connections.Collect(listener);
    actors.insert(place, {&player, GetPower(place - actors.begin()), strength, listener});
}

void AbilityActors::RemoveActor(const PlayerObject& player) {
    const int index = GetIndex(player);
    if (index < 0) return;
    actors[index].PropertyPowerListener.Dispose();
    actors.erase(actors.begin() + index);
}

void AbilityActors::Dispose() {
    connections.Dispose();
    actors.clear();
}

void AbilityActors::Sort() {
    // The sort is stable so that equals keep their places, and with them their weights.
    std::ranges::stable_sort(actors, std::greater(), StrengthOf);
    for (std::ptrdiff_t i = 0; i < std::ssize(actors); ++i) actors[i].Power = GetPower(i);
}

void AbilityActors::Work(
    GameInstanceStateProgress& progress,
    float delta,
    Common::Game::Stats::PlayerStat stat,
    const AbilityActors& credited) {
    if (progress.value() >= 1) return ClearActors();
    if (actors.empty()) return;

    // Copies, since completing the progress ends abilities, which then leave the lists.
    const std::vector<Actor> workers = actors;
    const std::vector<Actor> finishers = credited.actors;
    const auto cost = static_cast<float>(Cost(Property));
    for (const Actor& actor : workers) {
        // With cost 10, strength 2 and 0.5 seconds, the first player adds 0.1 and an equally
        // strong second one 0.075.
        const float amount = actor.Power * StrengthOf(actor) * delta / cost;
        const float done = progress.value();
        progress.value(done + amount);
        // Only what fits below 1 is credited: at 0.95, an amount of 0.1 earns 0.05.
        actor.Player->playerStats->AddStat(stat, Engine::Mathf::Clamp01(done + amount) - done);
    }
    if (progress.value() < 1) return;
    for (const Actor& actor : finishers) actor.Player->playerStats->AddStatCount(stat, 1);
}

} // namespace GameCore::Data
