/*
 * Guards a hash map with a shared mutex: Count and Read can run side by side, while each change
 * takes the lock alone. Values go in and out as copies or moves, never as references, so no caller
 * touches an entry outside the lock.
 */
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <shared_mutex>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>

namespace GameSimulation::Core {

enum class AddOrUpdateStatus { Added, Updated, Unchanged };

/// Values by id, for any number of threads.
template <class TValue, class Equal = std::equal_to<TValue>>
class SynchronizedCache {
public:
    std::size_t Count() const {
        const std::shared_lock reading(cacheLock);
        return innerCache.size();
    }

    // The copy is made before the lock is released, so a later update or Delete doesn't affect it.
    std::optional<TValue> Read(std::int64_t key) const {
        const std::shared_lock reading(cacheLock);
        const auto found = innerCache.find(key);
        return found == innerCache.end() ? std::nullopt : std::optional(found->second);
    }

    /// Throws a std::logic_error when the key is taken.
    void Add(std::int64_t key, TValue value) {
        const std::unique_lock writing(cacheLock);
        Insert(key, std::move(value));
    }

    /// Returns false, and adds nothing, when the cache stays locked for that long.
    bool AddWithTimeout(std::int64_t key, TValue value, std::chrono::milliseconds timeout) {
        // Waits at most the timeout for the lock, which is why the mutex is a timed one. Once
        // locked, a taken key still throws, as in Add.
        const std::unique_lock writing(cacheLock, timeout);
        if (writing) Insert(key, std::move(value));
        return writing.owns_lock();
    }

    AddOrUpdateStatus AddOrUpdate(std::int64_t key, const TValue& value) {
        const std::unique_lock writing(cacheLock);
        // try_emplace leaves an existing entry as it is, so the old value can still be compared
        // with the new one.
        const auto [entry, added] = innerCache.try_emplace(key, value);
        if (added) return AddOrUpdateStatus::Added;
        if (Equal()(entry->second, value)) return AddOrUpdateStatus::Unchanged;
        entry->second = value;
        return AddOrUpdateStatus::Updated;
    }

    void Delete(std::int64_t key) {
        const std::unique_lock writing(cacheLock);
        innerCache.erase(key);
    }

private:
    // The caller must hold the exclusive lock. Locking here again would deadlock, since the mutex
    // isn't recursive.
    void Insert(std::int64_t key, TValue value) {
        if (innerCache.try_emplace(key, std::move(value)).second) return;
        throw std::logic_error("The cache has the key " + std::to_string(key) + " already");
    }

    mutable std::shared_timed_mutex cacheLock;
    std::unordered_map<std::int64_t, TValue> innerCache;
};

} // namespace GameSimulation::Core
