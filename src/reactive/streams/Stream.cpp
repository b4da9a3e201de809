#include "reactive/streams/Stream.h"

namespace Quillmoss {

// Every cell has such a stream, so this isn't left to each source file that makes cells.
EmptyStream::~EmptyStream() = default;

} // namespace Quillmoss
