/*
 * Creates the shared random source on first use and returns that same object afterwards.
 */
#include "tools/Extensions.h"

namespace GameCore::Tools::Extensions {

Engine::Random& SharedRandom() {
    static Engine::Random random;
    return random;
}

} // namespace GameCore::Tools::Extensions
