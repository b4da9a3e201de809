/*
 * Shows a message on the connection panel, which is fetched from the state machine's panel pool.
 */
#include "app/common/popups/dialogs/UIConnectionMessage.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

const Engine::FieldTable UIConnectionMessage::fields =
    Engine::Describe<UIConnectionMessage>("UIConnectionMessage")
        .Field("mainLabel", &UIConnectionMessage::mainLabel);

Engine::Handle<UIConnectionMessage> UIConnectionMessage::inst() {
    return StateMachine::panelPool()->Get<UIConnectionMessage>();
}

// A given text is shown as it is, even an empty one; without a text the label gets the default
// term.
void UIConnectionMessage::Set(const std::optional<std::string>& text) {
    text ? mainLabel->text(*text) : mainLabel->term("message_defaultMessage");
}

} // namespace GameCore::UI
