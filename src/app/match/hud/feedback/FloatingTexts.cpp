/*
 * Launches short texts that rise from a character or a HUD part. Launch takes an object from the
 * pool, dresses its label, works out a start in the space of the label's parent, and lets FindRoom
 * push that start aside before the tween plays. FindRoom compares rectangles in that same space,
 * so the two must agree on it.
 */
#include "app/match/hud/feedback/FloatingTexts.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/match/hud/feedback/PlayOnce.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr Engine::Vector3 Rise{0, 250, 0};
constexpr float Gap = 21;

} // namespace

// clang-format off
const Engine::FieldTable FloatingTexts::fields = Engine::Describe<FloatingTexts>("FloatingTexts")
    .Field("pool", &FloatingTexts::pool)
    .Field("overWorld", &FloatingTexts::overWorld)
    .Field("colorGood", &FloatingTexts::colorGood)
    .Field("colorBad", &FloatingTexts::colorBad);
// clang-format on

void FloatingTexts::Launch(
    std::string text,
    float fontSize,
    Engine::Color color,
    Engine::Vector3 offset,
    const Engine::Handle<Engine::SceneObject>& part) {
    const auto character = LevelController::characterController();
    // Checked before the pool is touched, so no object is taken for a text that won't be shown.
    if (!character) return;

    const auto floating = pool->GetObject();
    const auto label = floating->Get<Engine::TextLabel>();
    label->text(std::move(text));
    label->fontSize(fontSize);
    label->color = color;

    const auto flight = floating->Get<Engine::TweenPosition>();
    const Engine::Vector3 start = part
        ? floating->transform().parent()->InverseTransformPoint(part->transform().position())
        : UIFollowTarget::GetActualPosition(character->object(), floating->transform());
    flight->from = start + offset;
    // Needs the text and font size set above, as it measures the label. The end is derived
    // afterwards, so that the text rises straight up from the moved start.
    FindRoom(*label, flight->from);
    flight->to = flight->from + Rise;
    PlayOnce(floating);
}

void FloatingTexts::FindRoom(const Engine::TextLabel& label, Engine::Vector3& start) const {
    const Engine::Transform& space = *label.transform().parent();
    std::vector<Engine::Rect> taken;
    for (const auto& floating : object()->FindAll<Engine::TextLabel>()) {
        // The label is itself under this object and would otherwise block its own place.
        if (floating.get() != &label) taken.push_back(floating->RectIn(space));
    }
    for (const auto& parent : overWorld) {
        for (const auto& text : parent->FindAll<Engine::TextLabel>()) {
            taken.push_back(text->RectIn(space));
            // Extends the rectangle down by the height of the rise: a text whose bottom is at 400
            // also blocks from 150 up, since one starting there would climb into it.
            taken.back().bottom -= Rise.y;
        }
    }
    // Going from left to right makes one pass enough: the area moves only to the right, so it
    // can't run back into a rectangle already passed.
    std::ranges::sort(taken, {}, &Engine::Rect::left);

    Engine::Rect area = Engine::Rect::Around({start.x, start.y}, label.size());
    for (const Engine::Rect& other : taken) {
        if (!area.Grown(Gap).Intersection(other).empty())
            area = area.Moved({other.right + Gap - area.left, 0});
    }
    start.x = area.center().x;
}

} // namespace GameCore::UI
