/*
 * Counts calls to the global operator new, so two readings tell how much the code between them
 * allocated.
 */
#include "engine/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {
std::atomic<std::size_t> allocations = 0;
}

std::size_t CountAllocations() { return allocations; }

void* operator new(std::size_t size) {
    ++allocations;
    // malloc(0) may return null, which would pass for a failure here.
    if (void* block = std::malloc(size ? size : 1)) return block;
    throw std::bad_alloc();
}

void operator delete(void* block) noexcept { std::free(block); }
void operator delete(void* block, std::size_t) noexcept { std::free(block); }
