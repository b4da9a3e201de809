#pragma once

#include "simulation/replication/GameInstanceState.h"

namespace GameCore::Data {

/// A replicated progress, clamped to 0 to 1 and sent as one byte.
class GameInstanceStateProgress : public GameInstanceState<float> {
public:
    using GameInstanceState::value;
    void value(float v) override;

    std::string SerializeValue(const float& v) const override;
    float DeserializeValue(std::string_view bytes) const override;
};

} // namespace GameCore::Data
