#include "app/match/hud/actions/GoToButton.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/hud/LocalPlayer.h"
#include "app/match/hud/actions/DropView.h"
#include "app/match/hud/actions/PlayerStatusbarManager.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/DropObject.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable GoToButton::fields = Engine::Describe<GoToButton>("GoToButton")
    .Field("button", &GoToButton::button);
// clang-format on

void GoToButton::Init(Data::DropObject& drop, const Engine::Handle<DropView>& view) {
    const auto look = Engine::Template::Load("Prefabs/UI/Hud/ObjectMoveToButton");
    const auto goTo = PlayerStatusbarManager::inst()->AddFollower(look, view->object())->Get<GoToButton>();
    goTo->drop = drop.weak_from_this();
    goTo->dropView = view;
}

void GoToButton::onCreate() { button->onClick.Add(this, &GoToButton::OnClick); }

void GoToButton::onFrame() {
    if (drop.expired() || !dropView) return object()->Destroy();
    button->object()->active(dropView->works());
}

void GoToButton::OnClick() {
    const Data::PlayerObject* const me = StartedLocalPlayer();
    const auto target = drop.lock();
    if (!me || !target) return;
    AudioManager::Play(AudioList::MenuClick);
    me->playerMovement->Input(target->GetPosition());
}

} // namespace GameCore::UI
