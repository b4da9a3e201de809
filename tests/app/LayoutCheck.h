#pragma once

#include "engine/core/text/Format.h"
#include "engine/scene/Input.h"
#include "engine/widgets/UiDriver.h"
#include "engine/widgets/localisation/Localisation.h"

#include <cstdlib>
#include <functional>
#include <gmock/gmock.h>

namespace GameCore {

/// Expects no layout faults in the current language at 4:3, 16:9 and 21:9. `arrange` runs after each resize.
/// If the environment variable SHOTS is set, also writes each to build/shots/<name>-<language>-<width>.png.
inline void ExpectGoodLayoutAtEveryAspect(
    Engine::UiDriver& ui, const std::string& name, const std::function<void()>& arrange = {}) {
    const Engine::Vector2 screen = Engine::Input::Current().screenSize;
    for (const Engine::Vector2 pixels : {Engine::Vector2{960, 720}, {1280, 720}, {1680, 720}}) {
        ui.ResizeScreen(pixels);
        ui.Frame();
        if (arrange) arrange();
        const std::string shot =
            Engine::Format("{0}-{1}-{2}", name, Engine::Localisation::language(), pixels.x);
        EXPECT_THAT(ui.LayoutFaults(), testing::IsEmpty()) << shot;
        if (std::getenv("SHOTS")) ui.Screenshot(shot);
    }
    ui.ResizeScreen(screen);
}

} // namespace GameCore
