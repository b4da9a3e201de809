#pragma once

#include "app/common/popups/dialogs/PopupTypes.h"
#include "app/menus/character/CharacterFollower.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

class UIRatingStars;

/// The selected character's level, league and rating. A tap explains them.
class UICharacterSelection_Rating final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    static void Explain(PopupType topic);

    Engine::Handle<Engine::Button> levelBtn, rankBtn;
    Engine::Handle<Engine::TextLabel> level, rank;
    Engine::Handle<UIRatingStars> stars;
};

} // namespace GameCore::UI
