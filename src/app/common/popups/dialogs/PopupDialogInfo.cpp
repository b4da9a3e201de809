/*
 * Lets a dialog's content close it by handing its own object to `CloseDialog`.
 */
#include "app/common/popups/dialogs/PopupDialogInfo.h"

#include "app/common/popups/dialogs/PopupDialog.h"

namespace GameCore::UI {

void PopupDialogInfo::Close() { CloseDialog(*object()); }

} // namespace GameCore::UI
