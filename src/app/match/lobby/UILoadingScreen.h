#pragma once

#include "app/common/flow/Panels.h"
#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Covers the screen with a map's picture, its name and a hint while the map loads.
class UILoadingScreen final : public Engine::Component, public IUIRootNode {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UILoadingScreen> instance();
    /// The terms of all hints.
    static std::vector<std::string> Hints();

    /// Takes the map's number minus 1. For an unknown map it only changes the hint.
    void Prepare(int mapIndex);
    void Show() { object()->active(true); }
    void Hide() { object()->active(false); }

private:
    struct LoadSceneData {
        std::string sprLocation;
        std::string tagNameLocation;
        Engine::Color colorLoadCircle;
        Engine::Color colorText;
        Engine::Color colorTitle;
    };

    void ShowMap(const LoadSceneData& map);

    std::vector<LoadSceneData> MapDatas;
    Engine::Handle<Engine::Image> sprBackLocation;
    Engine::Handle<Engine::Image> sprLoadingCircle;
    Engine::Handle<Engine::Image> sprTitleBg;
    Engine::Handle<Engine::TextLabel> labelLevelname;
    Engine::Handle<Engine::TextLabel> labelLoading;
    Engine::Handle<Engine::TextLabel> labelDescription;
};

} // namespace GameCore::UI
