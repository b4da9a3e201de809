/*
 * Chooses the goals of general walks: a random spot, a minimap marker, a generator, a cage or a
 * wounded survivor. GetTarget picks the goal, CheckTarget tells whether a walk to it should go on,
 * and the AI_Move base does the walking. A goal without an object of its own is represented by a
 * marker that belongs to the action.
 */
#include "simulation/gameplay/ai/actions/CommonActions.h"

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/gameplay/ai/AITargetPicker.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/items/ManiacItems.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/Extensions.h"

namespace GameCore::Common::Game::AI::Actions {

using Tools::Extensions::FirstMatch;

namespace {

// A walk ends within these distances of its target.
constexpr float survivorGeneratorDistance = 1;
constexpr float maniacGeneratorDistance = 1.8f; // just within the range of `BreakGenerator`
constexpr float cageDistance = 1.35f;

constexpr float generatorSwitchDistance = 5;

bool NeedsRepair(const Generator* generator) { return !generator->repaired.value(); }

} // namespace

bool HoldsPrisoner(const Cage* cage) {
    const PlayerObject* const prisoner = cage->LockedPlayer.value();
    return prisoner && prisoner->CheckState(PlayerState::Locked);
}

// The marker is a member, so the pointer stays usable as long as the action lives. There is only
// one, though: another call moves the spot that an earlier result points to.
GameInstance* AI_MoveToPoint::MarkAt(Point point) {
    marker.position = point;
    return &marker;
}

void AI_Explore::Process() {
    UseItem<Items::AncientMask, Items::BrokenHeart, Items::DraculaCloak>();
    AI_Move::Process();
}

GameInstance* AI_Explore::GetTarget() { return MarkAt(level.GetRandomPoint()); }

GameInstance* AI_CheckNotification::GetTarget() {
    // Entries whose time has run out can still be in the list, so the first one with time left is
    // taken.
    const auto live = FirstMatch(player.notifications, [](const auto& shown) { return shown->time > 0; });
    return live ? MarkAt(live->position->value()) : nullptr;
}

bool AI_MoveGenerator::Check() {
    // Asks only whether some generator needs repair, which leaves level.random untouched. The
    // random pick waits for GetTarget.
    return !IsPowerOn() && AITargetPicker::HasTarget(level.generators(), NeedsRepair);
}

void AI_MoveGenerator::Process() {
    AI_Move::Process();
    if (currentTarget && !player.IsManiac()) SwitchToNearbyGenerator();
}

GameInstance* AI_MoveGenerator::GetTarget() {
    return AITargetPicker::GetRandom(level.generators(), NeedsRepair, level.random);
}

bool AI_MoveGenerator::CheckTarget(const GameInstance& target) const {
    const float endDistance = player.IsManiac() ? maniacGeneratorDistance : survivorGeneratorDistance;
    // Arrival counts as a failed check, which is how the walk ends. At a distance of 1.5 a maniac
    // has arrived, while a survivor walks on until it is within 1.
    return NeedsRepair(static_cast<const Generator*>(&target)) && player.Distance(target) > endDistance;
}

void AI_MoveGenerator::SwitchToNearbyGenerator() {
    const float toCurrent = player.Distance(*currentTarget);
    Generator* const nearer = FirstMatch(level.generators(), [&](const Generator* generator) {
        const float distance = player.Distance(*generator);
        // With the current generator 12 away, one at 4 is taken and one at 6 is too far off the
        // way. One at 0.9 is refused as well, since CheckTarget wants more than 1 for a survivor.
        return distance <= generatorSwitchDistance && distance < toCurrent && CheckTarget(*generator);
    });
    if (!nearer) return;
    currentTarget = nearer;
    // The new path has to be planned here: with a period of 0, Process never plans one, and the
    // bot would go on to the old generator.
    Repath();
}

bool AI_MoveCage::Check() { return !IsPowerOn() && AITargetPicker::HasTarget(level.cages(), HoldsPrisoner); }

GameInstance* AI_MoveCage::GetTarget() {
    return AITargetPicker::GetRandom(level.cages(), HoldsPrisoner, level.random);
}

bool AI_MoveCage::CheckTarget(const GameInstance& target) const {
    return HoldsPrisoner(static_cast<const Cage*>(&target)) && player.Distance(target) > cageDistance;
}

GameInstance* AI_MovePlayer::GetTarget() {
    return FirstMatch(level.survivors(), [this](const PlayerObject* other) { return CheckTarget(*other); });
}

bool AI_MovePlayer::CheckTarget(const GameInstance& target) const {
    if (&target == &player || !static_cast<const PlayerObject&>(target).CheckState(PlayerState::Wounded))
        return false;
    const bool healsItself =
        dynamic_cast<Abilities::HealSelf*>(player.playerAbilities->CurrentAbility.value());
    // These conditions concern the bot, not the target. As GetTarget uses the same check, a bot
    // that must escape or is healing itself finds nobody to walk to, and a walk under way ends.
    return !controller.EscapeLevelForce() && !healsItself;
}

} // namespace GameCore::Common::Game::AI::Actions
