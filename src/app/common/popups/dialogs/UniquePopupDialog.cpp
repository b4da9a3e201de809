/*
 * Once the base has the frame, this passes the dialog's type and argument to the PopupDialogInfo
 * on PopupDialogGO, if there is one.
 */
#include "app/common/popups/dialogs/UniquePopupDialog.h"

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace GameCore::UI {

UniquePopupDialog::UniquePopupDialog(const DialogFrame& frame, std::any dto) : PopupDialog(frame) {
    OnClickExit(ButtonType::ButtonExit);
    if (const auto content = PopupDialogGO->Get<PopupDialogInfo>()) {
        content->dialogType = Type();
        content->dialogArgument = std::move(dto);
    }
}

} // namespace GameCore::UI
