#pragma once

#include <cstddef>

namespace Quillmoss {

/// Base of the small objects that every subscription allocates. Their memory comes from per-thread pools.
class Pooled {
public:
    static void* operator new(std::size_t size);
    static void operator delete(void* memory, std::size_t size) noexcept;
};

} // namespace Quillmoss
