#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Widget.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

struct MatchOutcome;

/// The part of the rewards that shows how the match ended: titles, time, artwork and fanfare.
class RewardsHeadline final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Show(const MatchOutcome& outcome);

private:
    bool needsFrames() const override { return false; }

    void ShowTexts(const MatchOutcome& outcome);
    void ShowArtwork(const MatchOutcome& outcome);

    Engine::Handle<Engine::TextLabel> labelTitle, labelTitleSecond, labelTime;
    Engine::Handle<Engine::SceneObject> goldClock, silverClock;
    Engine::Handle<Engine::SceneObject> backSurvivalsWin, backManiakWin, backLose;
    Engine::Handle<Engine::Image> sprSurvivor, sprManiac; ///< a maniac is broader, and is shown smaller
    Engine::Color titleColorWin, titleColorLose;
};

} // namespace GameCore::UI
