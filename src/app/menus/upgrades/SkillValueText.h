#pragma once

#include "config/CharacterData.h"

#include <string>

namespace GameCore::UI {

enum class SkillValuePresentation { None, Interger, Percents, Milliseconds };

/// A skill's value as the screens show it, such as "+15%". Nothing is rounded.
namespace SkillValueText {

std::string GetDisplayValue(SkillValuePresentation presentation, float value);
std::string GetDisplayValueWithType(Data::SkillType type, float value);

} // namespace SkillValueText
} // namespace GameCore::UI
