#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace GameCore::UI {

class UIShop_SilverElement;

/// The shop's page of silver packs, which are sold for gold. It shows as many as it has elements.
class UIShop_Silver final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onEnable() override;

    std::vector<Engine::Handle<UIShop_SilverElement>> elements;
    Engine::Handle<Engine::SceneObject> loadingIndicator;
};

} // namespace GameCore::UI
