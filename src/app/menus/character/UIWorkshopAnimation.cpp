/*
 * Plays a short "+3" with an item's icon at a given place. Each call takes a marker from the pool,
 * moves it to the target, fills it in and starts its tweens, so calls in quick succession need not
 * wait for each other.
 */
#include "app/menus/character/UIWorkshopAnimation.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIWorkshopAnimation::fields = Engine::Describe<UIWorkshopAnimation>("UIWorkshopAnimation")
    .Field("pool", &UIWorkshopAnimation::pool);
// clang-format on

void UIWorkshopAnimation::Init(
    const Engine::Transform& target, const GameCore::Common::Game::Items::ItemData& data, int count) {
    const auto marker = pool->GetObject();
    marker->transform().position(target.position());
    marker->FindNamed("NumericAnimation")->Get<Engine::TextLabel>()->text("+" + std::to_string(count));
    marker->FindNamed("Icon")->Get<Engine::Image>()->sprite(MainResourcesCollection::GetItem_Icon(data));

    const auto rise = marker->Find<Engine::TweenPosition>();
    // The pool can hand out a marker that has played before, with its old handler still attached.
    // Clearing first keeps it at one.
    rise->onFinished.Clear();
    rise->onFinished.Add([marker] { marker->active(false); });
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(marker->FindAll<Engine::Tweener>());
}

} // namespace GameCore::UI
