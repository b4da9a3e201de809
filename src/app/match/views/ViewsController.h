#pragma once

#include "config/CharacterViewTypes.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <deque>
#include <span>

namespace Engine {
class CapsuleController;
class Collider;
} // namespace Engine

namespace GameCore {

class AnimationController;
class MoveController;

/// The models of one character, of which one is active: its own, and the maniac's disguises.
class ViewsController final : public Engine::Component {
public:
    struct View {
        Data::CharacterViewTypes ViewType;
        Engine::Handle<Engine::SceneObject> model;
        Engine::Handle<AnimationController> animationController;
        Engine::Handle<Engine::CapsuleController> capsule;
    };

    void Init(
        const Engine::Handle<MoveController>& owner,
        Data::CharacterViewTypes defaultView,
        std::span<const Data::CharacterViewTypes> otherViews);
    void ChangeView(Data::CharacterViewTypes viewType);

    /// Null before `Init`.
    const View* CurrentView() const { return currentView; }
    // These two return null if there is no such view.
    const View* FindView(Data::CharacterViewTypes viewType) const;
    const View* FindView(const Engine::Handle<Engine::SceneObject>& model) const;
    Data::CharacterViewTypes DefaultViewType() const { return defaultViewType; }
    /// The map position of the active capsule.
    Tools::Point Position() const;

    /// Sets the layer of the capsules.
    void SetPhysicalLayer(int layer);
    /// Sets the layer of the capsules and of everything below them.
    void ChangeLayer(int layer);
    /// Shows or hides the figures, with their lights and effects. The capsules are unaffected.
    void ShowBodies(bool shown);
    void IgnoreCollision(const Engine::Handle<Engine::Collider>& collider);
    /// Lets the two characters pass through each other.
    void IgnoreCollision(const ViewsController& other);
    void PlayDeadAnim();

private:
    void onDestroy() override { _currentViewConnections.Dispose(); }
    bool needsFrames() const override { return false; }

    /// Creates the view, inactive, if there is none of that type.
    const View& GetView(Data::CharacterViewTypes viewType);
    void InitView(const View& view);
    void ReinitializeView(const View& view);

    Engine::Handle<MoveController> _controller;
    std::deque<View> _views;
    Data::CharacterViewTypes defaultViewType = Data::CharacterViewTypes::Runner;
    const View* currentView = nullptr;
    ConnectionCollector _currentViewConnections;
};

} // namespace GameCore
