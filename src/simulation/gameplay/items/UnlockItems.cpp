/*
 * Lets a carried item give its owner a way out of a cage, by answering whether a try is allowed
 * and by starting the FreeSelf ability. A pick answers from the cooldown of its item group and
 * adds a chance; a key always answers yes. Both ask AvailableTry before they act, and the key also
 * listens to the carrier's tries to learn when it has to be spent.
 */
#include "simulation/gameplay/items/UnlockItems.h"

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/items/ItemClass.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"

#include <optional>

namespace GameCore::Common::Game::Items {

using namespace Abilities;
using enum ItemGroupTypes;

namespace {

const ItemClass<Lockpick> lockpick("Lockpick");
const ItemClass<GoldenLockpick> goldenLockpick("GoldenLockpick");
const ItemClass<Key> key("Key");

// Holds borrowed pointers, meant to be used at once and not kept.
struct FreeSelfTry {
    FreeSelf* ability;
    GameInstance* cage;
};

/// Returns nothing unless the player can try to open his cage now.
std::optional<FreeSelfTry> AvailableTry(const PlayerObject& player) {
    FreeSelf* const ability = player.playerAbilities->GetAbility<FreeSelf>();
    // A player without the ability and one without an available target both end up with a null
    // status, so one check covers them.
    const auto* const status = ability ? ability->AvailableTargetStatus()->value() : nullptr;
    if (!status) return std::nullopt;
    return FreeSelfTry{ability, status->Target()};
}

// Asks effects and skills but not items, because the key itself is an allowing item and would make
// the answer true each time.
bool NeedsNoItemToFreeSelf(Properties::PlayerProperties& properties) {
    using Allowance = Properties::IAllowProperty<Properties::IFreeSelfAction>;
    return properties.GetPropertyAnyEffect<Allowance>()->value() ||
        properties.GetPropertyAnySkill<Allowance>()->value();
}

} // namespace

Lockpick::Lockpick(const ItemData& data)
    : BaseItem(data, UsedBy<UseUnlockItemAbility>(Survivor_UnlockItem)) {}

std::shared_ptr<ICell<bool>> Lockpick::Allow() {
    // Built on the first call, since it needs the carrier, which must be set by then; later calls
    // share the cell.
    if (!allow) {
        const auto remaining =
            carrierConstant->playerItems->GroupCooldowns->GetGroupCooldownCell(CooldownGroup());
        allow = Map(remaining, [](float seconds) { return seconds <= 0; });
    }
    return allow;
}

std::shared_ptr<ICell<float>> Lockpick::GetPropertyBonus(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::unlock_chance ? ChanceToUnlock() : nullptr;
}

std::shared_ptr<ICell<float>> Lockpick::ChanceToUnlock() {
    // The chance is read once, when the cell is made; after that only the cooldown switches it
    // between that value and 0.
    return Map(Allow(), [chance = values().param1 * Percent](bool ready) { return ready ? chance : 0; });
}

void Lockpick::ApplyClientInternal(PlayerObject& player) {
    if (const auto attempt = AvailableTry(player)) {
        player.playerAbilities->StartAbilityImmediately(attempt->ability, attempt->cage, nullptr);
    }
}

Key::Key(const ItemData& data) : BaseItem(data, UsedBy<UseKeyAbility>(NoCooldown)) {}

std::shared_ptr<ICell<bool>> Key::Allow() { return StaticCell<bool>::Intern(true); }

void Key::ApplyClientInternal(PlayerObject& player) {
    // Unlike a pick, which starts the ability directly, the key goes through the movement's input,
    // and not while another ability is current.
    if (player.playerAbilities->CurrentAbility.value()) return;
    if (const auto attempt = AvailableTry(player))
        player.playerMovement->Input(*attempt->ability, *attempt->cage);
}

void Key::OnCarrierChangedInternal(PlayerObject& player) {
    FreeSelf* const freeSelf = player.playerAbilities->GetAbility<FreeSelf>();
    if (!freeSelf) return;
    // The allowance is noted when the try is triggered, because it may change before the result
    // comes: if an effect allowed the try and ends meanwhile, the key is still kept.
    const auto noteAllowance = [this, &player] { freeUse = NeedsNoItemToFreeSelf(*player.playerProperties); };
    freeSelf->triggerStream.Listen(noteAllowance).AddTo(carrierTails);
    const auto spendOnSuccess = [this](bool succeeded) {
        if (succeeded && !freeUse) Trigger();
    };
    player.freeSelfResultStream.Listen(spendOnSuccess).AddTo(carrierTails);
}

} // namespace GameCore::Common::Game::Items
