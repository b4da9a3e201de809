/*
 * Deletes an object once Release has dropped its last reference.
 */
#include "reactive/IDisposable.h"

namespace Quillmoss {

void IDisposable::Free() { delete this; }

} // namespace Quillmoss
