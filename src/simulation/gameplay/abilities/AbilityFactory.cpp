/*
 * Creates abilities from their configured names. The constants below register each class under a
 * text name when the program starts, and CreateAbility looks that name up and passes the
 * configuration to the class found. Registration and lookup share one prefix, so both sides change
 * together. As the constants live in the same source file as CreateAbility, linking the function
 * brings the registrations along.
 */
#include "simulation/gameplay/abilities/AbilityFactory.h"

#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/BreakGate.h"
#include "simulation/gameplay/abilities/hits/BreakGenerator.h"
#include "simulation/gameplay/abilities/hits/DestroyGenerator.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/abilities/hits/Hit.h"
#include "simulation/gameplay/abilities/hits/Teleport.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Abilities {

namespace {

// Has to stay above the registrations: constants in one source file are initialized from top to
// bottom, and those below read this string.
const std::string abilityNamespace = "GameCore.Common.Game.Abilities.";

template <class Ability>
using AbilityClass = Tools::ReflectionUtil::ClassName<BaseAbility, Ability, AbilityData>;

// The quoted name must equal the name in the configuration, so renaming the C++ class alone
// changes nothing for the data.
const AbilityClass<Hit> hitClass(abilityNamespace + "Hit");
const AbilityClass<Teleport> teleportClass(abilityNamespace + "Teleport");
const AbilityClass<BreakDoor> breakDoorClass(abilityNamespace + "BreakDoor");
const AbilityClass<BreakGenerator> breakGeneratorClass(abilityNamespace + "BreakGenerator");
const AbilityClass<BreakGate> breakGateClass(abilityNamespace + "BreakGate");
const AbilityClass<DestroyGenerator> destroyGeneratorClass(abilityNamespace + "DestroyGenerator");
const AbilityClass<Heal> healClass(abilityNamespace + "Heal");
const AbilityClass<HealSelf> healSelfClass(abilityNamespace + "HealSelf");
const AbilityClass<HealSelfLocked> healSelfLockedClass(abilityNamespace + "HealSelfLocked");
const AbilityClass<Free> freeClass(abilityNamespace + "Free");
const AbilityClass<FreeSelf> freeSelfClass(abilityNamespace + "FreeSelf");
const AbilityClass<Repair> repairClass(abilityNamespace + "Repair");
const AbilityClass<OpenGate> openGateClass(abilityNamespace + "OpenGate");

} // namespace

// A data.name of "Hit" looks up "GameCore.Common.Game.Abilities.Hit". For an unregistered name the
// result is null, which AbilityList::AddAbility skips.
std::shared_ptr<BaseAbility> AbilityFactory::CreateAbility(const AbilityData& data) {
    return Tools::ReflectionUtil::Instantiate<BaseAbility>(abilityNamespace + data.name, data);
}

} // namespace GameCore::Common::Game::Abilities
