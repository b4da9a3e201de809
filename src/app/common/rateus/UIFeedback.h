#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class TextInput;
}

namespace GameCore::UI {

class SubmitButton;

/// The form that follows a poor rating. Only the fact that it was filled in is reported, not its text.
class UIFeedback final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    Engine::Handle<Engine::TextInput> _inputField;
    Engine::Handle<SubmitButton> _submitBtn;
};

} // namespace GameCore::UI
