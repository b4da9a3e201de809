#pragma once

#include "config/CharacterProperty.h"
#include "simulation/TestMatch.h"
#include "simulation/skills/SkillFactory.h"

#include <functional>
#include <map>
#include <vector>

namespace GameCore::Testing {

using Common::Game::Skills::CustomSkillTypes;

/// A `MatchSetup::configure` that gives every character exactly these property values, apart from what the
/// maniac takes off them. Every survivor also gets these custom skills, from skill level 1 on.
std::function<void(Net::Rest::GameConfig&)> Tuned(
    std::map<Data::CharacterPropertyEnum, float> properties,
    std::vector<CustomSkillTypes> survivorSkills = {});

/// A survivor who has the first so many skills.
Data::PlayerData SkilledSurvivor(int skillLevel);

} // namespace GameCore::Testing
