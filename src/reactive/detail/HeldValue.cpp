#include "reactive/detail/HeldValue.h"

namespace Quillmoss {

HeldValue Held(const void* value, void (*destroy)(const void* value)) { return {value, destroy}; }

} // namespace Quillmoss
