#include "app/menus/quests/QuestScreen.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "backend/profile/FollowProfile.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/controls/ScrollView.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable QuestScreen::fields = Engine::Describe<QuestScreen>("QuestScreen")
    .Field("CloseButton", &QuestScreen::CloseButton)
    .Field("scroll", &QuestScreen::_scroll)
    .Field("fade", &QuestScreen::_tweenAlpha);
// clang-format on

void QuestScreen::onCreate() {
    OnMenuClick(CloseButton, [] { StateMachine::State(GameState::MainMenu); });
    Data::FollowProfile(_collector, [this](Data::Profile& profile) { Follow(profile); }).AddTo(connections);
}

void QuestScreen::onEnable() {
    _scroll->ResetPosition();
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(_tweenAlpha);
}

} // namespace GameCore::UI
