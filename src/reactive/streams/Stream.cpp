#include "reactive/streams/Stream.h"

namespace Quillmoss {

// Out of line, because every cell has such a stream.
EmptyStream::~EmptyStream() = default;

} // namespace Quillmoss
