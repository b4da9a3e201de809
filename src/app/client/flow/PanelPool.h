#pragma once

#include "app/client/flow/Panels.h"
#include "engine/scene/SceneObject.h"

#include <map>
#include <typeindex>

namespace GameCore {

/// Finds and switches the screens, which are built once and then only shown and hidden:
///
///     StateMachine::panelPool()->Get<UILobby>()->Init(character);
///
/// It holds one component of each class. One that has been destroyed counts as missing.
class PanelPool final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Registers the object's panel and popup window, if it has any. They replace earlier ones of their
    /// class.
    void Register(const Engine::Handle<Engine::SceneObject>& object);
    /// Registers the root's direct children, also the hidden ones.
    void RegisterAll(const Engine::Handle<Engine::SceneObject>& root);

    template <class T>
    Engine::Handle<T> Get() const {
        return Find<T>(panels);
    }
    template <class T>
    Engine::Handle<T> GetPopup() const {
        return Find<T>(popUpWindows);
    }
    Engine::Handle<IMainScreen> ScreenOf(GameState state) const;

    /// Shows the state's screen and hides the other panels, except those that are also popup windows.
    void Activate(GameState state);
    /// Shows the popup window of a class, as in `SetActivePopup(typeid(UIRewards))`, and hides the others.
    void SetActivePopup(std::type_index type);
    /// Hides all shown popup windows, each of which ends a queued UI action. Returns whether there was one.
    bool BackActionCheckPopup();

private:
    using Screens = std::map<std::type_index, Engine::Handle<Engine::Component>>;

    template <class T>
    static Engine::Handle<T> Find(const Screens& screens) {
        const auto found = screens.find(typeid(T));
        return found == screens.end() ? nullptr : static_cast<T*>(found->second.get());
    }

    Screens panels;
    Screens popUpWindows;
};

} // namespace GameCore
