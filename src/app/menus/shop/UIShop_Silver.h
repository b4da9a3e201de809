#pragma once

#include "engine/scene/templates/Template.h"

#include <string>
#include <vector>

namespace Engine {
class Grid;
}

namespace GameCore::UI {

class UIShop_SilverElement;

/// The shop's page of silver packs, which are sold for gold. Two rows fill it, and more can be scrolled.
class UIShop_Silver final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void onEnable() override;
    bool needsFrames() const override { return false; }

    void AddElement();
    void FitElements();

    Engine::Handle<Engine::Grid> grid;
    Engine::Template element;
    std::vector<std::string> ShopIcon; ///< the packs' pictures; further packs have the last one
    std::vector<Engine::Handle<UIShop_SilverElement>> elements;
    Engine::Handle<Engine::SceneObject> loadingIndicator;
};

} // namespace GameCore::UI
