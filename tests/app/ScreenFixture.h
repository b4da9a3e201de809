#pragma once

#include "app/AppFixture.h"
#include "app/LayoutCheck.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/text/LocalizationManager.h"
#include "backend/profile/Profile.h"
#include "engine/scene/Input.h"
#include "standin/backend/Player.h"

namespace GameCore {

/// What the tests of the meta-game's screens share.
class ScreenFixture : public AppFixture {
protected:
    /// Taps, and waits for what follows: the backend's answer, an ad, a dialog whose buttons take gold.
    void Tap(std::string_view path) {
        ui.Tap(path);
        ui.Wait(0.9);
    }
    /// Taps twice at the control's place, where by the second time something else may be.
    void DoubleTap(std::string_view path) {
        const Engine::Vector2 place = ui.Reach(ui.Find(path));
        for (int tap = 0; tap < 2; ++tap) {
            Engine::Input::Current().Press(0, place);
            ui.Frame();
            Engine::Input::Current().Release(0, place);
            ui.Wait(0.2);
        }
        ui.Wait(0.5);
    }
    void Back() {
        ui.PressBack();
        ui.Wait(0.5);
    }

    /// For a dialog or screen that composes its texts when it opens: in each language runs `open`, expects
    /// the object of that name without layout faults, and leaves it by the back key.
    void ExpectGoodDialog(
        const std::string& name, const std::function<void()>& open, const std::string& variant = {}) {
        const std::string language = ActionManager::Language();
        for (const UI::LanguageData& locale : UI::LocalizationManager::Locales()) {
            ActionManager::Language(std::string(locale.Code));
            open();
            ui.Wait(0.6);
            EXPECT_TRUE(ui.IsShown(name)) << name;
            ExpectGoodLayoutAtEveryAspect(ui, name + variant);
            Back();
        }
        ActionManager::Language(language);
    }

    static Data::Profile& profile() { return Data::Profile::Current(); }
    static int gold() { return profile().Gold().value(); }
    static int silver() { return profile().Silver().value(); }
};

} // namespace GameCore
