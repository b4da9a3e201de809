#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"

namespace GameCore::UI {

/// A toast tile: a component on the root of the tile's view derives from this.
class ITilePopup {
public:
    virtual ~ITilePopup() = default;

    virtual Engine::Handle<Engine::SceneObject> View() const = 0;
    /// Whether the tile is still worth showing when its turn comes.
    virtual bool IsActual() const = 0;
    /// Whether the panel's title is shown above it.
    virtual bool ShowTitle() const = 0;
    /// Called right before the tile is shown.
    virtual void SetPopupState() = 0;

    /// The tile raises this to end its display early.
    Engine::Handlers<> OnForceClose;
};

} // namespace GameCore::UI
