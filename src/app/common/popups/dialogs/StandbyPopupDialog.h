#pragma once

#include "app/common/popups/dialogs/PopupDialog.h"

namespace GameCore::UI {

/// Blocks all input during a wait. A short one doesn't dim the screen.
class StandbyPopupDialog final : public PopupDialog {
public:
    explicit StandbyPopupDialog(const DialogFrame& frame);

    float StartDelay() const override { return 2.5f; }
};

} // namespace GameCore::UI
