/*
 * Chooses the class and the unit of a skill from its step. CreateSkill handles the generic bonuses
 * and modifiers by type, and leaves active and passive skills to CreateCustomSkill, which goes by
 * sub type. Both end in Create, which returns a skill that knows its step but has no carrier until
 * it is activated.
 */
#include "simulation/skills/SkillFactory.h"

#include "engine/core/Log.h"
#include "engine/core/Make.h"
#include "simulation/skills/GenericSkills.h"
#include "simulation/skills/ManiacSkills.h"
#include "simulation/skills/SurvivorSkills.h"

namespace GameCore::Common::Game::Skills::SkillFactory {
namespace {

using Data::CharacterSkillData;
using Data::SkillType;
using enum SkillValueType;

template <class TSkill>
std::shared_ptr<BaseSkill> Create(const CharacterSkillData& step, SkillValueType valueType) {
    const auto made = Engine::Make<TSkill>();
    // Step and unit are set only after construction, so a skill's constructor can't use them.
    // ActiveSkill therefore loads its uses on activation.
    made->skill = step;
    made->valueType = valueType;
    return made;
}

// The unit depends on the property: a dodge_chance of 5 becomes 0.05, a grenade_duration of 1500
// becomes 1.5, and other amounts stay as configured.
SkillValueType BonusValueTypeOf(CharacterPropertyEnum property) {
    if (property == CharacterPropertyEnum::dodge_chance) return Percents;
    if (property == CharacterPropertyEnum::grenade_duration) return Milliseconds;
    return Integer;
}

std::shared_ptr<BaseSkill> CreateCustomSkill(const CharacterSkillData& step) {
    using Type = CustomSkillTypes;
    // The sub type is a plain number from the step, so it may match no enumerator. Such a number
    // passes the switch and reaches the warning below. Without a default case, compilers can point
    // out an enumerator that has no case.
    switch (static_cast<Type>(step.subType)) {
    case Type::BraveHeart:
        return Create<BraveHeart>(step, Integer);
    case Type::Compassion:
        return Create<Compassion>(step, Integer);
    case Type::Ambulance:
        // With Percents, Value() returns a hundredth of the configured amount: 25 becomes 0.25. A
        // new skill needs the unit that its own code expects from Value().
        return Create<Ambulance>(step, Percents);
    case Type::SelfHealing:
        return Create<SelfHealing>(step, Integer);
    case Type::Bandage:
        return Create<Bandage>(step, Integer);
    case Type::Grounding:
        return Create<Grounding>(step, Integer);
    case Type::Stealth:
        return Create<Stealth>(step, Integer);
    case Type::InvisibleProtection:
        return Create<InvisibleProtection>(step, Integer);
    case Type::PerfectRescuer:
        return Create<PerfectRescuer>(step, Integer);
    case Type::Resistance:
        return Create<Resistance>(step, Integer);
    case Type::Athlete:
        return Create<Athlete>(step, Percents);
    case Type::UsefulBusiness:
        return Create<UsefulBusiness>(step, Percents);
    case Type::AuraOfWisdom:
        return Create<AuraOfWisdom>(step, Integer);
    case Type::LightFace:
        return Create<LightFace>(step, Percents);
    case Type::Destruct:
        return Create<Destruct>(step, Integer);
    case Type::InstantStun:
        return Create<InstantStun>(step, Integer);
    case Type::BloodThirst:
        return Create<BloodThirst>(step, Percents);
    case Type::Immunity:
        return Create<Immunity>(step, Integer);
    case Type::BloodySacrifice:
        return Create<BloodySacrifice>(step, Integer);
    case Type::FacesOfDeath:
        return Create<FacesOfDeath>(step, Integer);
    // Ends like an unknown number: with a warning and null.
    case Type::NoType:
        break;
    }
    Engine::LogWarning("Unknown custom skill " + std::to_string(step.subType));
    return nullptr;
}

} // namespace

// Also tells PlayerSkills which steps to merge: those of custom skills upgrade the skill of the
// same class, others add a skill of their own.
bool IsCustomSkill(const CharacterSkillData& step) {
    return step.type == SkillType::ActiveSkill || step.type == SkillType::PassiveSkill;
}

std::shared_ptr<BaseSkill> CreateSkill(const CharacterSkillData& step) {
    switch (step.type) {
    case SkillType::AttributeBonus:
        return Create<AttributeBonusSkill>(step, Integer);
    case SkillType::AttributeModifier:
        return Create<AttributeModifierSkill>(step, Integer);
    case SkillType::PropertyModifier:
        return Create<PropertyModifierSkill>(step, Percents);
    case SkillType::PropertyBonus:
        return Create<PropertyBonusSkill>(
            step, BonusValueTypeOf(static_cast<CharacterPropertyEnum>(step.subType)));
    // Other types give null without a warning, and PlayerSkills::Learn skips the step.
    default:
        return IsCustomSkill(step) ? CreateCustomSkill(step) : nullptr;
    }
}

} // namespace GameCore::Common::Game::Skills::SkillFactory
