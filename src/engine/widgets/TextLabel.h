#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {

class TextLabel final : public Component {
public:
    std::string text;
};

} // namespace Engine
