/*
 * Closes the dialog by passing its own scene object to CloseDialog.
 */
#include "app/ui/framework/PopupDialogInfo.h"

#include "app/ui/framework/popups/PopupDialog.h"

namespace GameCore::UI {

void PopupDialogInfo::Close() { CloseDialog(*object()); }

} // namespace GameCore::UI
