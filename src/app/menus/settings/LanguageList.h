#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Button;
class Routine;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

struct LanguageData;

/// The settings' drop-down list of languages. Any tap closes the open list.
class LanguageList final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void onEnable() override;

    void AddButton(const LanguageData& language);
    void Open();
    Engine::Routine CloseAfterNextTap();
    void Choose(const LanguageData& language);

    Engine::Handle<Engine::Button> bntOpenLanguageList;
    Engine::Handle<Engine::TextLabel> languageCurrentLabel;
    Engine::Handle<Engine::SceneObject> backgound; ///< the open list
    Engine::Handle<Engine::SceneObject> bntPref;   ///< the hidden button that the languages' are copies of
};

} // namespace GameCore::UI
