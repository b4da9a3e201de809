#pragma once

#include "app/common/flow/GameState.h"

/// The interfaces by which a component on a direct child of the UI root's "Camera" joins the panel pool.
namespace GameCore {

/// A panel, which is hidden whenever a main screen is shown.
class IUIRootNode {
public:
    virtual ~IUIRootNode() = default;
};

/// The panel that is shown in one game state.
class IMainScreen : public IUIRootNode {
public:
    virtual GameState state() const = 0;

    /// The back key, when it has nothing to close. Switches to the main menu unless it is overridden.
    virtual void BackButtonAction();
};

/// A window that stays across state changes, and that the back key hides.
class IUIPopUpWindow {
public:
    virtual ~IUIPopUpWindow() = default;

    /// A window that has closing steps of its own starts them here, and returns true.
    virtual bool HandleBackKey() { return false; }
};

} // namespace GameCore
