#pragma once

#include <cstdint>
#include <memory>

namespace GameCore::Data {
struct CharacterSkillData;
}

namespace GameCore::Common::Game::Skills {

class BaseSkill;

/// The numbers by which the configuration names the skills that have a class of their own.
enum class CustomSkillTypes : std::int32_t {
    NoType = 0,
    BraveHeart = 1,
    Compassion = 2,
    Ambulance = 3,
    SelfHealing = 4,
    Bandage = 5,
    Grounding = 6,
    Stealth = 7,
    InvisibleProtection = 8,
    PerfectRescuer = 9,
    Resistance = 10,
    Athlete = 11,
    UsefulBusiness = 12,
    AuraOfWisdom = 13,
    LightFace = 14,
    Destruct = 15,
    InstantStun = 16,
    BloodThirst = 17,
    Immunity = 18,
    BloodySacrifice = 19,
    FacesOfDeath = 20,
};

namespace SkillFactory {

bool IsCustomSkill(const Data::CharacterSkillData& step);
/// Returns null for a step that isn't a skill in a match, and logs one whose class this build lacks.
std::shared_ptr<BaseSkill> CreateSkill(const Data::CharacterSkillData& step);

} // namespace SkillFactory
} // namespace GameCore::Common::Game::Skills
