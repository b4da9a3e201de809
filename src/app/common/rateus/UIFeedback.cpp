/*
 * Ties the submit button to the text field: the form can be sent while the field holds text, and
 * sending reports the event and closes the dialog.
 */
#include "app/common/rateus/UIFeedback.h"

#include "app/common/rateus/SubmitButton.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/controls/TextInput.h"
#include "services/analytics/Statistic.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIFeedback::fields = Engine::Describe<UIFeedback>("UIFeedback")
    .Field("inputField", &UIFeedback::_inputField)
    .Field("submitBtn", &UIFeedback::_submitBtn);
// clang-format on

void UIFeedback::onStart() {
    // Runs on each change, so clearing the field makes the button grey again.
    _inputField->onChange.Add([this] { _submitBtn->isReady(!_inputField->value().empty()); });
    _submitBtn->onSubmit.Add([this] {
        Statistics::Statistic::SendFeedbackSent();
        Close();
    });
}

} // namespace GameCore::UI
