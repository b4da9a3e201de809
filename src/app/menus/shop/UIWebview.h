#pragma once

#include "backend/common/Callback.h"
#include "backend/common/MonoSingleton.h"
#include "reactive/ConnectionCollector.h"

#include <string>

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Shows the page of a web payment: in the platform's secure browser tab if there is one, otherwise in a view
/// below a strip with the address and a close button.
class UIWebview final : public MonoSingleton<UIWebview> {
public:
    static const Engine::FieldTable fields;

    /// `onClosed` runs once, however the page is closed. A page closes itself by the application's URL
    /// scheme.
    void Show(const std::string& url, Callback<const std::string&> onPageStarted, Callback<> onClosed);
    void Close();
    /// Whether the embedded view is open.
    bool IsActive() const { return closePanel->active(); }

private:
    void onCreate() override;

    void ShowEmbedded(const std::string& url);
    void OnPageStarted(const std::string& url);
    void OnMessage(const std::string& url);
    void OnClosed();

    Engine::Handle<Engine::SceneObject> closePanel;
    Engine::Handle<Engine::Button> closeButton;
    Engine::Handle<Engine::TextLabel> address;

    Callback<const std::string&> pageStarted;
    Callback<> shouldClose;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
