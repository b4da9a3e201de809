/*
 * Validates the start position of a buffer. It must be below the length, so an empty array fails
 * for any offset.
 */
#include "services/kit/monitoring/Buffer.h"

#include "engine/core/text/Format.h"

#include <stdexcept>

namespace QuendryKit::TcpWrappers {

Buffer::Buffer(SignedBytes array, int start) : bytes(std::move(array)), offset(start) {
    if (offset < 0 || offset >= Length())
        throw std::invalid_argument(Engine::Format("offset={0}, buffer len={1}", offset, Length()));
}

} // namespace QuendryKit::TcpWrappers
