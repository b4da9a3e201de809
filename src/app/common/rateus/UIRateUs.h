#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

#include <vector>

namespace Engine {
class Button;
class Toggle;
} // namespace Engine

namespace GameCore::UI {

class SubmitButton;

/// Asks for one to five stars. A good rating leads to the store's page, any other to the feedback form.
class UIRateUs final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void SelectButton(int stars);
    void Send();

    std::vector<Engine::Handle<Engine::Toggle>> btnStars;
    Engine::Handle<SubmitButton> _sendBtn;
    Engine::Handle<Engine::Button> _exitBtn;
    int CurrentSelectStar = 0; ///< 0 is none
};

} // namespace GameCore::UI
