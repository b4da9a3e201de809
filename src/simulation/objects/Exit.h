#pragma once

#include "simulation/objects/FixedObject.h"

namespace GameCore::Data {
inline namespace MapObjects {

/// Where the survivors escape, behind a gate.
class Exit final : public MapObject {
public:
    bool active = false; ///< its gate has opened

    Events::GameInstanceType GetInstanceType() const override;
};

} // namespace MapObjects
} // namespace GameCore::Data
