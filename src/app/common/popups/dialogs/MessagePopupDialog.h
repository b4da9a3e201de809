#pragma once

#include "app/common/popups/dialogs/PopupDialog.h"

namespace GameCore::UI {

/// A header, a description and buttons: an error or a simple question.
class MessagePopupDialog final : public PopupDialog {
public:
    /// Terms that the dialog's type lacks are taken from `fallback`.
    MessagePopupDialog(const DialogFrame& frame, PopupType fallback, const DialogOverrides& overrides);
};

} // namespace GameCore::UI
