#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <deque>
#include <string>

namespace GameCore {

/// Shows the lines that are logged to the screen on its object's label, each for a few seconds.
class UIDebugConsole final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    struct Line {
        std::string text;
        double shownUntil;
    };

    void onCreate() override;
    void onFrame() override;
    void onDestroy() override;
    void Add(std::string_view text);
    void Show();

    std::deque<Line> lines;
    Engine::Event<std::string_view>::Listener adding;
    Engine::Event<>::Listener clearing;
};

} // namespace GameCore
