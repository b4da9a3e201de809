#pragma once

#include "reactive/fwd.h"

namespace Quillmoss {

/// The order in which the listeners of one source are called: by priority, then by age.
enum class Priority : int { Pre, Normal, Post };

inline constexpr int PriorityCount = 3;

} // namespace Quillmoss
