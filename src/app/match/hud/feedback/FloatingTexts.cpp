#include "app/match/hud/feedback/FloatingTexts.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/match/hud/feedback/PlayOnce.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {
namespace {

constexpr Engine::Vector3 Rise{0, 250, 0};

} // namespace

// clang-format off
const Engine::FieldTable FloatingTexts::fields = Engine::Describe<FloatingTexts>("FloatingTexts")
    .Field("pool", &FloatingTexts::pool)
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
    flight->to = flight->from + Rise;
    PlayOnce(floating);
}

} // namespace GameCore::UI
