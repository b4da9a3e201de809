#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Loops an ambient sound at its object, such as a bonfire's.
class SoundPlaceholder final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    Engine::Routine LoopOnceAudible();

    std::string_view sound;
};

} // namespace GameCore
