#include "reactive/detail/Pooled.h"

#include <new>
#include <utility>

// The address sanitizer detects a use of freed pool memory only if that memory is poisoned.
#if defined(__SANITIZE_ADDRESS__)
#include <sanitizer/asan_interface.h>
#else
#define ASAN_POISON_MEMORY_REGION(address, size) ((void)(address), (void)(size))
#define ASAN_UNPOISON_MEMORY_REGION(address, size) ((void)(address), (void)(size))
#endif

namespace Quillmoss {
namespace {

constexpr std::size_t Step = 32;
constexpr std::size_t Steps = 8;

struct Free {
    Free* next;
};

thread_local constinit Free* pools[Steps] = {};
/// Static objects may release subscriptions after the thread has drained its pools.
thread_local constinit bool drained = false;

struct Drain {
    ~Drain() {
        drained = true;
        for (Free*& pool : pools) {
            while (pool) {
                ASAN_UNPOISON_MEMORY_REGION(pool, sizeof(Free));
                ::operator delete(std::exchange(pool, pool->next));
            }
        }
    }
};

void DrainWhenThreadEnds() { static thread_local Drain drain; }

} // namespace

void* Pooled::operator new(std::size_t size) {
    const std::size_t step = (size - 1) / Step;
    if (step >= Steps) return ::operator new(size);
    if (Free* memory = pools[step]) {
        ASAN_UNPOISON_MEMORY_REGION(memory, (step + 1) * Step);
        pools[step] = memory->next;
        return memory;
    }
    DrainWhenThreadEnds();
    return ::operator new((step + 1) * Step);
}

void Pooled::operator delete(void* memory, std::size_t size) noexcept {
    const std::size_t step = (size - 1) / Step;
    if (step >= Steps || drained) return ::operator delete(memory);
    pools[step] = new (memory) Free{pools[step]};
    ASAN_POISON_MEMORY_REGION(memory, (step + 1) * Step);
}

} // namespace Quillmoss
