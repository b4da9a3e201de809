#include "app/ui/framework/PopupDialogInfo.h"

namespace GameCore::UI {

void PopupDialogInfo::Close() { object()->Destroy(); }

} // namespace GameCore::UI
