/*
 * Creates a character's models on demand and switches between them. Init creates the listed views
 * and activates the default one, and ChangeView later swaps the active model. The active view
 * alone has a binding to the player's state, which turns its capsule on and off. The setters for
 * layers, bodies and collisions go through the existing views, active or not, so a switch between
 * those needs no catching up.
 */
#include "app/match/views/ViewsController.h"

#include "app/common/prefabs/PrefabObject.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/text/Format.h"
#include "engine/scene/ForSubtree.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/CapsuleController.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>
#include <stdexcept>

namespace GameCore {
namespace {

// Tagged objects that have no collider are skipped.
void LetThroughExits(Engine::CapsuleController& capsule) {
    for (const auto& exit : Engine::Stage::Current().root()->FindAllTagged("Exit")) {
        if (const auto collider = exit->Get<Engine::Collider>()) capsule.IgnoreCollision(collider);
    }
}

} // namespace

void ViewsController::Init(
    const Engine::Handle<MoveController>& owner,
    Data::CharacterViewTypes defaultView,
    std::span<const Data::CharacterViewTypes> otherViews) {
    // Must be set before the first GetView, since InitView reaches the player through it.
    _controller = owner;
    defaultViewType = defaultView;
    for (const Data::CharacterViewTypes viewType : otherViews) GetView(viewType);
    // Also creates the default view if otherViews didn't name it. GetView looks for an existing
    // view first, so a type listed twice still gives one model.
    ChangeView(defaultView);
}

void ViewsController::ChangeView(Data::CharacterViewTypes viewType) {
    const View& next = GetView(viewType);
    // Comparing addresses is enough, as there is one View for a type and it doesn't move within
    // the deque.
    if (&next == currentView) return;
    // Drops the old view's state binding before the switch, or a later state change would still
    // toggle the capsule of the hidden model.
    _currentViewConnections.Dispose();
    if (currentView) currentView->model->active(false);
    currentView = &next;
    ReinitializeView(next);
}

// Needs a current view, so Init must have run.
Tools::Point ViewsController::Position() const {
    return Tools::Point::FromScene(currentView->capsule->transform().position());
}

const ViewsController::View* ViewsController::FindView(Data::CharacterViewTypes viewType) const {
    const auto found = std::ranges::find(_views, viewType, &View::ViewType);
    return found == _views.end() ? nullptr : &*found;
}

const ViewsController::View*
ViewsController::FindView(const Engine::Handle<Engine::SceneObject>& model) const {
    const auto found = std::ranges::find(_views, model, &View::model);
    return found == _views.end() ? nullptr : &*found;
}

// Reaches the views that exist now. One created later by ChangeView keeps the layer of its prefab
// until the next call.
void ViewsController::SetPhysicalLayer(int layer) {
    for (const View& view : _views) view.capsule->object()->layer(layer);
}

void ViewsController::ChangeLayer(int layer) {
    for (const View& view : _views) Engine::SetLayerOfSubtree(view.capsule->object(), layer);
}

void ViewsController::ShowBodies(bool shown) {
    for (const View& view : _views) view.animationController->body->active(shown);
}

void ViewsController::IgnoreCollision(const Engine::Handle<Engine::Collider>& collider) {
    for (const View& view : _views) view.capsule->IgnoreCollision(collider);
}

// Pairs each capsule here with each one of the other character: three views against one make three
// ignored pairs, so a change of view on either side keeps the effect.
void ViewsController::IgnoreCollision(const ViewsController& other) {
    for (const View& view : other._views) IgnoreCollision(view.capsule);
}

void ViewsController::PlayDeadAnim() {
    for (const View& view : _views) view.animationController->PlayDeadAnim();
}

// Throws a logic_error if the model for the view's tag can't be instantiated; the list of views is
// then unchanged.
const ViewsController::View& ViewsController::GetView(Data::CharacterViewTypes viewType) {
    if (const View* const existing = FindView(viewType)) return *existing;

    const std::string_view tag = Data::ViewTypeExt::ToViewTag(viewType);
    const auto model = UI::PrefabObject::InstantiatePrefab(tag, object());
    if (!model) throw std::logic_error(Engine::Format("The model {0} isn't loaded", tag));
    // Adding to the end of a deque leaves references to its elements valid. The currentView
    // pointer and the references returned earlier depend on this, and a vector would break them
    // when it grows.
    const View& view = _views.emplace_back(
        View{viewType, model, model->Get<AnimationController>(), model->Get<Engine::CapsuleController>()});
    InitView(view);
    model->active(false);
    return view;
}

void ViewsController::InitView(const View& view) {
    Data::PlayerObject& player = *_controller->playerObject();
    if (!player.IsManiac()) LetThroughExits(*view.capsule);
    // For other players the capsule keeps its own slope limit.
    if (player.isLocal || player.isRemote())
        view.capsule->slopeLimit = MoveController::LOCAL_PLAYER_SLOPE_LIMIT;
    view.animationController->Init(player);
    _controller->transparentObject->AddRenderers(view.model);
}

void ViewsController::ReinitializeView(const View& view) {
    Data::PlayerObject& player = *_controller->playerObject();
    // Stunned and Dead switch the capsule off, and another state, such as Wounded, switches it on
    // again.
    const auto switchCapsule = [capsule = view.capsule](Data::PlayerState state) {
        capsule->enabled(state != Data::PlayerState::Stunned && state != Data::PlayerState::Dead);
    };
    player.state.Bind(switchCapsule).AddTo(_currentViewConnections);
    view.model->active(true);
}

} // namespace GameCore
