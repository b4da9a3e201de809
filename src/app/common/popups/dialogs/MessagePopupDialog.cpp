/*
 * Fills a dialog with the texts, actions and buttons that suit its type. The texts are resolved by
 * PopupTerms from the type, the fallback and the overrides. The actions start with the type's
 * defaults, which the caller's overrides replace button by button before they are attached.
 */
#include "app/common/popups/dialogs/MessagePopupDialog.h"

#include "app/common/popups/dialogs/PopupTerms.h"
#include "engine/scene/Stage.h"
#include "services/Services.h"

namespace GameCore::UI {
namespace {

using enum ButtonType;

// A type without a case shows all buttons. The quit question, for example, lacks only ButtonExit,
// and its default action is on ButtonNegative.
bool HasButton(PopupType type, ButtonType button) {
    switch (type) {
    case PopupType::SimpleDialog:
        return button != ButtonNegative;
    case PopupType::SimpleDialogOfQuit:
        return button != ButtonExit;
    case PopupType::SimpleDialogOfNewVersion:
        return button == ButtonPositive;
    default:
        return true;
    }
}

void QuitApplication() { Engine::Stage::Current().Quit(); }

void OpenStorePage() { Services::GoToMarket(); }

std::map<ButtonType, std::function<void()>> DefaultActions(PopupType type) {
    switch (type) {
    case PopupType::ErrorOfQuit:
        return {{ButtonExit, QuitApplication}};
    case PopupType::ErrorOfGameVersion:
        return {{ButtonExit, OpenStorePage}};
    case PopupType::SimpleDialogOfQuit:
        return {{ButtonNegative, QuitApplication}};
    case PopupType::SimpleDialogOfNewVersion:
        return {{ButtonPositive, OpenStorePage}};
    default:
        return {};
    }
}

} // namespace

MessagePopupDialog::MessagePopupDialog(
    const DialogFrame& frame, PopupType fallback, const DialogOverrides& overrides)
    : PopupDialog(frame) {
    const PopupTerms terms(Type(), fallback, overrides);
    SetHeader(terms.header());
    SetDescription(terms.description());

    auto actions = DefaultActions(Type());
    for (const auto& [button, action] : overrides.actions) {
        // An empty function doesn't count as an override, so the default action stays.
        if (action) actions[button] = action;
    }
    for (const ButtonType button : {ButtonExit, ButtonPositive, ButtonNegative}) {
        SetButtonLabel(button, terms.label(button));
        // For a button without an action, operator[] adds an empty function, and that is what is
        // passed on.
        OnClickExit(button, actions[button]);
        if (!HasButton(Type(), button)) HideButton(button);
    }
}

} // namespace GameCore::UI
