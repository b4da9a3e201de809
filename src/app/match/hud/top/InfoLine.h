#pragma once

#include "engine/scene/SceneObject.h"

#include <deque>
#include <string>

namespace Engine {
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

/// Fades short texts in and out, one after another. A waiting text cuts the shown one short.
class InfoLine final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Add(std::string text, float seconds) { listOfInfo.push_back({std::move(text), seconds}); }
    /// Hides the shown text at once.
    void EndCurrent();
    void Clear();

private:
    struct InfoText {
        std::string text;
        float timer;
    };

    void onFrame() override;

    void ShowFirst();
    void Fade();

    Engine::Handle<Engine::Widget> plate;
    Engine::Handle<Engine::TextLabel> label;
    std::deque<InfoText> listOfInfo; // the shown one is the first
    float timeLeft = 0;              // positive while one is shown
};

} // namespace GameCore::UI
