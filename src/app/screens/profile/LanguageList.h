#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

struct LanguageData;

/// The settings' drop-down list of languages. A tap beside the open list closes it.
class LanguageList final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void AddButton(const LanguageData& language);
    void Choose(const LanguageData& language);

    Engine::Handle<Engine::Button> bntOpenLanguageList, outside;
    Engine::Handle<Engine::TextLabel> languageCurrentLabel;
    Engine::Handle<Engine::SceneObject> backgound; ///< the open list
    Engine::Handle<Engine::SceneObject> bntPref;   ///< the hidden button that the languages' are copies of
};

} // namespace GameCore::UI
