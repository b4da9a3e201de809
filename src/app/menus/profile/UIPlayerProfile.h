#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class ProgressBar;
class TextInput;
class TextLabel;
} // namespace Engine

namespace GameCore::Net::Rest {
class ApiCallProcess;
}

namespace GameCore::UI {

/// Shows the player's id, level and experience, and lets the player change their name.
class UIPlayerProfile final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void onFrame() override;

    void ShowProgress();
    void CheckName();
    void SaveName();
    void OnSaveError(int code, const std::string& message);
    void OnCloseTap();
    bool isNameSaved() const;
    void Say(std::string_view term) const;

    Engine::Handle<Engine::TextLabel> labelPlayerID, labelPlayerLevel, labelPlayerLevel_Icon, labelPlayerExp;
    Engine::Handle<Engine::TextInput> inputField;
    Engine::Handle<Engine::ProgressBar> sprSlider;
    Engine::Handle<Engine::Button> btnClose;

    std::shared_ptr<Net::Rest::ApiCallProcess> apiCallProcess; ///< the latest request to save the name
    std::string sentName;                                      ///< by that request
    std::string_view refusal;                                  ///< the term for the latest refusal
    bool isLeaving = false; ///< the close button has been pressed since the latest refusal
    bool closesWhenSaved = false;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
