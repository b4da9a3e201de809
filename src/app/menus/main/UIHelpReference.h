#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// Explains a character's level or league. Open it with a `HelpReferenceDTO`, and the type `HelpOfLevel` or
/// `HelpOfRank`.
class UIHelpReference final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void ShowLevel(int level);
    void ShowLeague(int league);

    Engine::Handle<Engine::TextLabel> labelDescription;
    Engine::Handle<Engine::TextLabel> header;
    Engine::Handle<Engine::TextLabel> headerLevel;
    Engine::Handle<Engine::SceneObject> levelIconSurvivor, levelIconManiac, rangIconSurvivor, rangIconManiac;
};

} // namespace GameCore::UI
