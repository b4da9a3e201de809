#pragma once

#include "app/common/popups/dialogs/PopupTypes.h"
#include "engine/scene/SceneObject.h"

#include <any>

namespace GameCore::UI {

/// The base of a unique dialog's content, on the root of its template. The dialog and the argument are set
/// after `onCreate` and the first `onEnable`: read them in `onStart`. See docs/screens.md.
class PopupDialogInfo : public Engine::Component {
public:
    /// Closes the dialog. May be repeated.
    void Close();

protected:
    PopupType Type() const { return dialogType; }
    /// Null if the dialog was opened without an argument of that type.
    template <class T>
    const T* DTO() const {
        return std::any_cast<T>(&dialogArgument);
    }

private:
    friend class UniquePopupDialog;

    PopupType dialogType = PopupType::Unique;
    std::any dialogArgument;
};

} // namespace GameCore::UI
