#pragma once

#include "engine/scene/Probe.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/UiDriver.h"

#include <gmock/gmock.h>
#include <ostream>
#include <string>

namespace Engine {

inline void PrintTo(const Rect& r, std::ostream* out) {
    *out << r.left << " " << r.bottom << " " << r.right << " " << r.top;
}

/// A UI root on a screen whose pixels are its units, with a driver. Nothing may log an error.
class WidgetFixture : public StageFixture {
protected:
    WidgetFixture() { ui.ResizeScreen(UIRoot::DesignSize); }
    ~WidgetFixture() override { EXPECT_EQ(log.texts(LogLevel::Error), ""); }

    /// Replaces what the screen shows by the given template elements.
    Handle<SceneObject> Show(const std::string& xml) {
        if (shown) shown->Destroy();
        shown = Template::Parse("<Object>" + xml + "</Object>").Instantiate(root->camera());
        Frame();
        return shown;
    }

    template <class T = Widget>
    Handle<T> The(std::string_view name) const {
        return shown->FindNamed(name, Inactive::Include)->Get<T>();
    }
    /// In units from the centre of the screen.
    Rect RectOf(std::string_view name) const { return The(name)->RectIn(root->transform()); }
    static Vector2 ScreenPoint(Vector2 units) { return UIRoot::DesignSize / 2 + units; }

    LogCapture log;
    const Handle<UIRoot> root = stage.root()->Create("UI")->Add<UIRoot>();
    UiDriver ui{time};
    Handle<SceneObject> shown;
};

} // namespace Engine
