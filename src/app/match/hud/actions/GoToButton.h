#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <memory>

namespace Engine {
class Button;
}

namespace GameCore::UI {

class DropView;

/// The button over a drop that walks the local player to it. It is visible while the drop's view is, and is
/// destroyed after it.
class GoToButton final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    static void Init(Data::DropObject& drop, const Engine::Handle<DropView>& view);

private:
    void onCreate() override;
    void onFrame() override;

    void OnClick();

    Engine::Handle<Engine::Button> button;
    std::weak_ptr<Data::GameInstance> drop;
    Engine::Handle<DropView> dropView;
};

} // namespace GameCore::UI
