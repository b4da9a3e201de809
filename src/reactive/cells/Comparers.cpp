/*
 * Keeps one comparer per type. Modules wait in a queue until initialisation, which the first
 * registration or lookup triggers if nobody has started it, and modules added later are registered
 * on arrival. The mutex is recursive because Init holds it while RegisterComparer locks it again.
 */
#include "reactive/cells/Comparers.h"

#include "engine/core/Routine.h"
#include "engine/core/text/TypeName.h"
#include "engine/core/time/Stopwatch.h"

#include <cstdint>
#include <functional>
#include <mutex>
#include <unordered_map>
#include <utility>

namespace Quillmoss {
namespace {

/// For numbers and flags. Cells compare those directly.
template <class T>
class ValueComparer final : public IComparer<T> {
public:
    // For floating-point types NaN is unequal even to itself here, unlike in OwnEquality.
    bool Equals(const T& a, const T& b) const override { return a == b; }
    std::size_t GetHashCode(const T& value) const override { return std::hash<T>()(value); }
};

template <class... T>
Comparers::Module BuiltIn() {
    return {ComparerAttribute::Of<ValueComparer<T>>()...};
}

struct Registry {
    std::recursive_mutex sync;
    std::unordered_map<std::type_index, std::shared_ptr<const IAnyComparer>> comparers;
    // The built-in module stands first in the queue, so its comparers win over those that queued
    // modules bring for the same types.
    std::vector<Comparers::Module> modules = {BuiltIn<
        double,
        float,
        std::int32_t,
        bool,
        std::int16_t,
        std::int64_t,
        std::uint32_t,
        std::uint8_t>()};
    bool inited = false;
};

/// Created on first use, which may be during static initialisation.
Registry& TheRegistry() {
    static Registry registry;
    return registry;
}

/// A comparer whose constructor throws aborts only its own module.
void RegisterModule(const Comparers::Module& module) {
    try {
        // Comparers registered before the one that throws stay registered, and those after it are
        // skipped.
        for (const ComparerAttribute& comparer : module) {
            Comparers::RegisterComparer(comparer.type, comparer.create());
        }
    } catch (const std::exception&) {
    }
}

} // namespace

void Comparers::AddModule(Module module) {
    Registry& registry = TheRegistry();
    const std::lock_guard lock(registry.sync);
    // Once the flag is set the queue no longer grows, so a loop over it stays valid even if a
    // module is added meanwhile.
    if (registry.inited) return RegisterModule(module);
    registry.modules.push_back(std::move(module));
}

void Comparers::Init() {
    Registry& registry = TheRegistry();
    const std::lock_guard lock(registry.sync);
    // The flag is set before the loop, so the nested Init call in RegisterComparer returns here
    // instead of recursing without end.
    if (std::exchange(registry.inited, true)) return;
    for (const Module& module : registry.modules) RegisterModule(module);
}

Engine::Routine Comparers::InitAsync() {
    Registry& registry = TheRegistry();
    if (std::exchange(registry.inited, true)) co_return;
    Engine::Stopwatch slice = Engine::Stopwatch::StartNew();
    for (const Module& module : registry.modules) {
        for (const ComparerAttribute& comparer : module) {
            if (slice.elapsedMilliseconds() > 14) {
                co_yield Engine::NextFrame{};
                slice.Restart();
            }
            RegisterComparer(comparer.type, comparer.create());
        }
    }
}

void Comparers::RegisterComparer(std::type_index type, std::shared_ptr<const IAnyComparer> comparer) {
    Registry& registry = TheRegistry();
    const std::lock_guard lock(registry.sync);
    // Queued modules go first: if the program's first call registers its own comparer for bool,
    // the built-in one is already there and try_emplace keeps it.
    Init();
    registry.comparers.try_emplace(type, std::move(comparer));
}

// The pointer stays valid because entries are neither replaced nor removed. EqualityChecker relies
// on that when it keeps the reference in a static.
const IAnyComparer* Comparers::Get(std::type_index type) {
    Registry& registry = TheRegistry();
    const std::lock_guard lock(registry.sync);
    Init();
    const auto found = registry.comparers.find(type);
    return found == registry.comparers.end() ? nullptr : found->second.get();
}

const IAnyComparer& Comparers::Require(std::type_index type) {
    if (const IAnyComparer* comparer = Get(type)) return *comparer;
    throw NoComparerException(type);
}

Comparers::NoComparerException::NoComparerException(std::type_index type)
    : Type(type), message("No comparer is registered. Type: " + Engine::SimpleTypeName(type) + ".") {}

} // namespace Quillmoss
