#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/scene/templates/Template.h"

#include <deque>
#include <string>
#include <string_view>

namespace Engine {
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

/// Short texts over every screen: the message line, which shows a match's events in turn, and toasts.
class UIDialogs final : public MonoSingleton<UIDialogs> {
public:
    static const Engine::FieldTable fields;

    // A message begins with its colour.
    static constexpr std::string_view defaultTextColor = "[8F8F8FFF]";
    static constexpr std::string_view goodTextColor = "[A9F688FF]";
    static constexpr std::string_view badTextColor = "[F43D3DFF]";

    /// Queues a message. A repeat of the last one is dropped, and prolongs it if it is on the screen.
    void AddMessageToList(std::string text);
    /// Shows a toast, except within 3 s of a forced finish.
    void InitPopup(std::string text);
    /// Clears the message line and the toasts.
    void ForcedFinish();
    /// Hides the shown message.
    void DeactivateLabel();

private:
    void onFrame() override;

    bool isShowing() const;
    void ShowNext();
    void Fade();

    Engine::Handle<Engine::Widget> messageLine;
    Engine::Handle<Engine::TextLabel> labelGlobalMessage;
    Engine::Handle<Engine::SceneObject> popups;
    Engine::Template popup;

    std::deque<std::string> listOfMessages;
    float currentTimer = 0;
    double timeOfClear = 0;
};

} // namespace GameCore::UI
