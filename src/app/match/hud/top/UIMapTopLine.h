#pragma once

#include "app/match/hud/HudPart.h"
#include "engine/scene/templates/Template.h"

#include <string>

namespace Engine {
class TextLabel;
class TweenAlpha;
} // namespace Engine

namespace GameCore {
class MoveController;
}

namespace GameCore::UI {

class GeneratorCounter;
class InfoLine;
class UIMapCharacterStatus;

/// The players' portraits and name tags, the count of generators, and two lines of text: a status, and queued
/// infos, which are dropped while a status is shown.
class UIMapTopLine final : public HudPart<UIMapTopLine> {
public:
    static const Engine::FieldTable fields;

    void Init();
    void Reset();

    /// An empty text hides the status.
    void SetStatus(std::string text, float seconds);
    /// Queues an info. One that is empty, or comes within half a second of `Init`, ends the current one
    /// instead.
    void SetInfo(std::string text, float seconds);

private:
    void onFrame() override;

    Engine::Handle<UIMapCharacterStatus> AddPortrait(const Engine::Template& portrait, float x);
    void AddSurvivor(const MoveController& view, int number);

    Engine::Handle<Engine::SceneObject> anchor;
    Engine::Template survivorPortrait, maniacPortrait;
    Engine::Handle<GeneratorCounter> generators;
    Engine::Handle<Engine::TweenAlpha> stateLine;
    Engine::Handle<Engine::TextLabel> labelStateLine;
    Engine::Handle<InfoLine> infoLine;

    double timeInited = 0;
    float statusTimeLeft = 0;
};

} // namespace GameCore::UI
