#pragma once

#include "simulation/replication/GameInstanceState.h"

#include <utility>

namespace GameCore::Data {

/// A replicated value that its owner finds by a key, which doesn't travel.
template <class TKey, class TValue>
class GameInstanceStateWithKey : public GameInstanceState<TValue> {
public:
    explicit GameInstanceStateWithKey(TKey key = TKey(), TValue initial = TValue())
        : GameInstanceState<TValue>(std::move(initial)), Key(std::move(key)) {}

    TKey Key;
};

} // namespace GameCore::Data
