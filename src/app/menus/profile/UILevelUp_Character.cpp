#include "app/menus/profile/UILevelUp_Character.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {
namespace {

// In seconds.
constexpr float GrowthDuration = 0.45f;
constexpr float StageInterval = 0.4f;
constexpr float CircleDelay = 0.15f;

void InitTween(const Engine::Handle<Engine::Tweener>& tweener, int stage, float extraDelay = 0) {
    tweener->duration = GrowthDuration;
    tweener->delay = static_cast<float>(stage) * StageInterval + extraDelay;
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(tweener);
}

} // namespace

// clang-format off
const Engine::FieldTable UILevelUp_Character::fields = Engine::Describe<UILevelUp_Character>("UILevelUp_Character")
    .Field("circleTS", &UILevelUp_Character::circleTS)
    .Field("sprCharacter", &UILevelUp_Character::sprCharacter)
    .Field("labelLevelNum", &UILevelUp_Character::labelLevelNum);
// clang-format on

void UILevelUp_Character::Init(int charId, int level) {
    sprCharacter->sprite(MainResourcesCollection::GetCharacterImageHd(charId));
    labelLevelNum->text(std::to_string(level));
    InitTween(object()->Get<Engine::TweenScale>(), 1);
    InitTween(labelLevelNum->object()->parent()->Get<Engine::TweenScale>(), 2);
    InitTween(circleTS, 1, CircleDelay);
    object()->active(true);
}

} // namespace GameCore::UI
