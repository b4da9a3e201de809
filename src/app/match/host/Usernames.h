#pragma once

#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

namespace GameCore {

/// The names that bots are given. `MultiplayerCarrier` has it beside itself.
class Usernames final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    std::vector<std::string> names;

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
