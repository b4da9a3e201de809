#pragma once

#include "app/common/popups/dialogs/PopupDialog.h"

#include <any>

namespace GameCore::UI {

/// A dialog with a template of its own, whose content fills itself.
class UniquePopupDialog final : public PopupDialog {
public:
    UniquePopupDialog(const DialogFrame& frame, std::any dto);
};

} // namespace GameCore::UI
