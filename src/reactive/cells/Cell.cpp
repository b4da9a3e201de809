/*
 * Holds the one compiled copy of writable cells for these types.
 */
#include "reactive/cells/Cell.h"

namespace Quillmoss {

template class Cell<int>;
template class Cell<float>;
template class Cell<bool>;
template class Cell<Engine::Text>;

} // namespace Quillmoss
