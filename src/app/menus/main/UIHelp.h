#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

#include <optional>
#include <string>

namespace Engine {
class ScrollView;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// The dialog that explains the game. Reopened within 30 s, it keeps the reader's place.
class UIHelp final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

    /// Turns "[b]heading[/b]" and "[tab]" into the markup of a label.
    static std::string ToMarkup(std::string text);

private:
    struct Bookmark {
        double closedAt;
        float position;
    };

    void onStart() override;
    void onDestroy() override;

    static inline std::optional<Bookmark> lastView; // the dialog is created anew each time

    Engine::Handle<Engine::TextLabel> labelDescription;
    Engine::Handle<Engine::ScrollView> scroll;
};

} // namespace GameCore::UI
