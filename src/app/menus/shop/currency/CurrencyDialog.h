#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

class UIUniversalButton;

/// The base of the dialogs for a player who lacks a currency: a text, a main button and one that closes.
class CurrencyDialog : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

protected:
    /// The main button's action, with its sound. The dialog closes afterwards.
    virtual void Confirm() = 0;
    /// Hides both buttons if the main one has no text.
    void ShowButtons(const std::string& mainText);

    Engine::Handle<Engine::TextLabel> text;
    Engine::Handle<UIUniversalButton> btnMain;

private:
    void onCreate() override;

    Engine::Handle<Engine::Button> btnSecond;
};

} // namespace GameCore::UI
