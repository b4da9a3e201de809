#pragma once

#include <cstddef>

namespace Quillmoss {

/// Base of the small objects that come and go with every subscription. Their memory is kept for the next
/// one, by each thread for itself.
class Pooled {
public:
    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size) noexcept;
};

} // namespace Quillmoss
