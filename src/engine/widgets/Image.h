#pragma once

#include "engine/scene/SceneObject.h"

#include <memory>
#include <string>

namespace Engine {

/// A picture to be drawn. Everybody who shows it shares it.
struct Sprite {
    std::string name;
};

class Image final : public Component {
public:
    std::shared_ptr<const Sprite> sprite;
    /// The share of the picture that is shown, from 0 to 1.
    float fillAmount = 1;
};

} // namespace Engine
