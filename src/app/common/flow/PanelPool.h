#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"

#include <initializer_list>
#include <map>
#include <set>
#include <string_view>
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
    /// Finds a panel by the full name of its class.
    Engine::Handle<Engine::Component> GetByName(std::string_view name) const;
    Engine::Handle<IMainScreen> ScreenOf(GameState state) const;

    /// Shows the state's screen and hides the other panels, except those that are also popup windows.
    void Activate(GameState state);
    /// Shows one panel, and leaves the others as they are.
    template <class T>
    void Activate() {
        ActivateSingle(typeid(T));
    }
    void ActivateSingle(std::type_index type);
    void DeactivateAll();
    /// Whether panels of this class stay as they are whenever others are hidden.
    static bool IsNotDeactivated(std::type_index type);

    // These two hold for the next `Activate` of a state only.
    void DoNotDeactivate(std::initializer_list<std::type_index> types) { donotdeactivate.insert(types); }
    /// Hides these panels although they are popup windows too.
    void DoNotAnimate(std::initializer_list<std::type_index> types) { donotanimatewindow.insert(types); }

    /// Shows the popup window of a class, as in `SetActivePopup(typeid(UIRewards))`, and hides the others.
    void SetActivePopup(std::type_index type);
    /// Hides all popup windows.
    void SetActivePopup();
    bool HasActivePopup() const;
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
    std::set<std::type_index> donotdeactivate;
    std::set<std::type_index> donotanimatewindow;
};

} // namespace GameCore
