#pragma once

#include "app/common/popups/toasts/ITilePopup.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// The toast of the premium's daily gold, which flies from it to the resource bar.
class UIPremiumRewardTile final : public Engine::Component, public ITilePopup {
public:
    static const Engine::FieldTable fields;

    /// Makes a tile and queues it.
    static void Add();

    Engine::Handle<Engine::SceneObject> View() const override { return object(); }
    bool IsActual() const override { return true; }
    bool ShowTitle() const override { return false; }
    void SetPopupState() override;

private:
    void onStart() override;
    void ShowRewardEffect();

    Engine::Handle<Engine::SceneObject> Icon;
    Engine::Handle<Engine::TextLabel> Count;
    float flightDelay = 0; ///< seconds until the coins start

    int _count = 0;
};

} // namespace GameCore::UI
