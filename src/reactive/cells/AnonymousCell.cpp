/*
 * Holds the one compiled copy of computed cells for these types.
 */
#include "reactive/cells/AnonymousCell.h"

namespace Quillmoss {

template class AnonymousCell<int>;
template class AnonymousCell<float>;
template class AnonymousCell<bool>;
template class AnonymousCell<Engine::Text>;

} // namespace Quillmoss
