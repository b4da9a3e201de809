/*
 * Fills the top of the match HUD from the level's list of characters and decides which of its two
 * lines of text may be seen. `Init` clears what was there through `Reset`, then adds a portrait
 * for each character and sets up the generator counter and the minimap, so the level and the local
 * player must exist by then. Afterwards `onFrame` ends the status when its time is up and keeps
 * the info line empty while the status is visible.
 */
#include "app/match/hud/top/UIMapTopLine.h"

#include "app/common/kit/NameBubble.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/match/hud/feedback/UIMinimap.h"
#include "app/match/hud/top/GeneratorCounter.h"
#include "app/match/hud/top/InfoLine.h"
#include "app/match/hud/top/UIMapCharacterStatus.h"
#include "app/match/hud/top/UIMapPlayerName.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::UI {
namespace {

constexpr float PortraitPitch = 155;
constexpr float GapAfterManiac = 25;
constexpr float PortraitLift = 10;
constexpr double SecondsWithoutInfo = 0.5;
constexpr float FaintestStatus = 0.05f;

} // namespace

// clang-format off
const Engine::FieldTable UIMapTopLine::fields = Engine::Describe<UIMapTopLine>("UIMapTopLine")
    .Field("anchor", &UIMapTopLine::anchor)
    .Field("survivorPortrait", &UIMapTopLine::survivorPortrait)
    .Field("maniacPortrait", &UIMapTopLine::maniacPortrait)
    .Field("generators", &UIMapTopLine::generators)
    .Field("stateLine", &UIMapTopLine::stateLine)
    .Field("labelStateLine", &UIMapTopLine::labelStateLine)
    .Field("infoLine", &UIMapTopLine::infoLine);
// clang-format on

void UIMapTopLine::Init() {
    // Has to come first, since it destroys the portraits and resets the counter and the minimap
    // that the lines below set up.
    Reset();
    timeInited = clock().realTime();
    int survivors = 0;
    for (const auto& view : LevelController::listOfChars()) {
        if (view->playerObject()->IsManiac()) {
            AddPortrait(maniacPortrait, 0)->InitManiac(*view->playerObject());
        } else {
            AddSurvivor(*view, ++survivors);
        }
    }
    generators->Init(LevelController::level()->generatorsLeftState);
    UIMinimap::inst()->Init(*LevelController::me());
}

void UIMapTopLine::AddSurvivor(const MoveController& view, int number) {
    Data::PlayerObject& player = *view.playerObject();
    const Data::PlayerObject& me = *LevelController::me();
    // A maniac gets no name tags at all, and a survivor gets none for their own figure.
    const bool isTeamMate = !me.IsManiac() && &player != &me;
    const auto nameTag = isTeamMate
        ? UIMapPlayerName::inst()->InitName(player.playerData()->username, view.figure())
        : nullptr;
    // The first survivor has number 1, which gives 155 * 1 + 25 = 180, and the second stands at
    // 335. The maniac is at 0, wherever it comes in the list.
    const float x = PortraitPitch * static_cast<float>(number) + GapAfterManiac;
    AddPortrait(survivorPortrait, x)->InitSurvivor(player, nameTag);
}

Engine::Handle<UIMapCharacterStatus> UIMapTopLine::AddPortrait(const Engine::Template& portrait, float x) {
    const auto added = portrait.Instantiate(anchor);
    added->transform().localPosition({x, PortraitLift, 0});
    return added->Get<UIMapCharacterStatus>();
}

void UIMapTopLine::Reset() {
    for (const auto& portrait : anchor->children()) portrait->Destroy();
    statusTimeLeft = 0;
    Varnick::Tools::VarnickTweensAnimator::SetNull(stateLine);
    infoLine->Clear();
    generators->Reset();
    UIMinimap::inst()->Reset();
}

void UIMapTopLine::SetStatus(std::string text, float seconds) {
    // With a text and 0 seconds the status stays until the next call, since `onFrame` counts down
    // only a positive time.
    statusTimeLeft = seconds;
    // The old text stays in the label while the tween runs back.
    if (text.empty()) return stateLine->PlayReverse();
    labelStateLine->text(std::move(text));
    stateLine->PlayForward();
}

void UIMapTopLine::SetInfo(std::string text, float seconds) {
    const bool isTooEarly = clock().realTime() - timeInited < SecondsWithoutInfo;
    if (!works() || isTooEarly || text.empty()) return infoLine->EndCurrent();
    infoLine->Add(std::move(text), seconds);
}

void UIMapTopLine::onFrame() {
    if (statusTimeLeft > 0) {
        statusTimeLeft -= clock().frameTime();
        if (statusTimeLeft <= 0) SetStatus("", 0);
    }
    // Checked in each frame, so infos queued during a status are lost until it has faded to 0.05
    // or less.
    if (stateLine->value() > FaintestStatus) infoLine->Clear();
}

} // namespace GameCore::UI
