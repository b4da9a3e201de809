#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <memory>
#include <vector>

namespace GameCore::UI {

class UIItemButton;

/// The local player's item slots.
class UIItems final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Shows the player's slots empty, and fills them a second later.
    void Init();
    /// Empties the slots and unsubscribes them.
    void ClearItem();
    /// Shows as many slots as the player has.
    void Show();
    /// Hides all slots but those whose items are of use in a cage.
    void Hide();

private:
    bool needsFrames() const override { return false; }

    void Fill();

    std::vector<Engine::Handle<UIItemButton>> slots;
    std::shared_ptr<Engine::RunningRoutine> delayedFill;
    ConnectionCollector _hideTails;
};

} // namespace GameCore::UI
