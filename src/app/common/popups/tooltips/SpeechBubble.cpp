/*
 * Places a text bubble above or below a target and points a tail at it. Open sets the text and
 * measures the body first, since all placement depends on its size. It then converts the target's
 * rectangle to the parent's coordinates, picks a side with FitsBeside and lets Place move body and
 * tail. The position is computed only on opening; later frames just check that the target is still
 * visible.
 */
#include "app/common/popups/tooltips/SpeechBubble.h"

#include "app/common/popups/tooltips/Placement.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/StringTools.h"
#include "engine/core/text/Strings.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

#include <algorithm>
#include <cmath>

namespace GameCore::UI {
namespace {

constexpr float BubbleGap = 20;
// Limits how near to a side of the body the tail can get.
constexpr float TailInset = 60; // from the side of the body

std::string WithoutMarkers(std::string text) {
    return StringTools::ReplaceBR(Engine::ReplaceAll(std::move(text), "[bb]", ""));
}

bool OpensUpwards(BubbleDir dir) {
    return dir == BubbleDir::UpRight || dir == BubbleDir::UpLeft || dir == BubbleDir::Up_HorizontalAuto;
}

bool OpensLeftwards(BubbleDir dir, float targetX) {
    // A target right of the parent's centre has more room on its left.
    if (dir == BubbleDir::Up_HorizontalAuto || dir == BubbleDir::Down_HorizontalAuto) return targetX > 0;
    return dir == BubbleDir::UpLeft || dir == BubbleDir::DownLeft;
}

} // namespace

// clang-format off
const Engine::FieldTable SpeechBubble::fields = Engine::Describe<SpeechBubble>("SpeechBubble")
    .Field("body", &SpeechBubble::body)
    .Field("label", &SpeechBubble::label)
    .Field("bottomTail", &SpeechBubble::bottomTail)
    .Field("topTail", &SpeechBubble::topTail);
// clang-format on

void SpeechBubble::Open(
    Engine::SceneObject& target, std::string text, BubbleDir dir, Engine::Vector3 offset) {
    shownTarget = &target;
    label->text(WithoutMarkers(std::move(text)));
    Placement::ShowMeasured(*body);

    const Engine::Rect rect = RectOf(target);
    const Engine::Rect aim = rect.Moved({offset.x, offset.y});
    const bool isAbove = OpensUpwards(dir);
    const bool isLeft = OpensLeftwards(dir, rect.center().x);
    if (FitsBeside(aim, isAbove)) {
        Place(aim, isAbove, isLeft);
    } else {
        // The vertical offset is mirrored with the side, so an offset of 10 away from the target
        // stays one. This side isn't tested; Place keeps the body inside in any case.
        Place(rect.Moved({offset.x, -offset.y}), !isAbove, isLeft);
    }
}

void SpeechBubble::onLateFrame() {
    if (!shownTarget || !shownTarget->activeInTree()) Close();
}

Engine::Rect SpeechBubble::RectOf(const Engine::SceneObject& target) const {
    const auto widget = target.Get<Engine::Widget>();
    // A target without a widget gives an empty rectangle.
    return Engine::Affine2::Between(target.transform(), *transform().parent())
        .Bounds(widget ? widget->rect() : Engine::Rect{});
}

void SpeechBubble::Place(const Engine::Rect& target, bool isAbove, bool isLeft) {
    const float tipX = target.center().x;
    // The farthest the tail may be from the body's centre: 140 for a width of 400, and 0 for a
    // body too narrow for the inset.
    const float reach = std::max(body->width() / 2 - TailInset, 0.f);
    const Engine::Vector2 center =
        Placement::MoveInside(*body, {isLeft ? tipX - reach : tipX + reach, CentreHeight(target, isAbove)});

    // A bubble above its target points down from its bottom, one below points up from its top. If
    // MoveInside shifted the body, the tail makes up for it as far as it can: with a reach of 140,
    // a tip at 480 and the centre held at 300, it stops at 140 instead of 180.
    bottomTail->active(isAbove);
    topTail->active(!isAbove);
    (isAbove ? bottomTail : topTail)
        ->transform()
        .localPosition({std::clamp(tipX - center.x, -reach, reach), 0, 0});
}

bool SpeechBubble::FitsBeside(const Engine::Rect& target, bool isAbove) const {
    const float room = object()->parent()->Get<Engine::Widget>()->height() - body->height();
    // With a parent 800 high and a body of 200, the centre may lie within ±300. A target whose top
    // is at 250 would need 250 + 20 + 100 = 370, so the bubble doesn't fit above.
    return std::abs(CentreHeight(target, isAbove)) <= room / 2;
}

float SpeechBubble::CentreHeight(const Engine::Rect& target, bool isAbove) const {
    const float distance = BubbleGap + body->height() / 2;
    return isAbove ? target.top + distance : target.bottom - distance;
}

} // namespace GameCore::UI
