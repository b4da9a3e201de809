#pragma once

#include "simulation/replication/GameInstanceState.h"

namespace GameCore::Data {

/// Follows a replicated value.
template <class T>
class HistoryCell final : public Cell<T> {
public:
    explicit HistoryCell(const GameInstanceState<T>& state) { this->SetInputCell(state); }
};

} // namespace GameCore::Data
