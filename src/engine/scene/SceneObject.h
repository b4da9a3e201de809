#pragma once

#include "engine/core/Handle.h"
#include "engine/scene/Transform.h"

#include <concepts>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

class FieldTable;
class FrameClock;
class RunningRoutine;
class SceneObject;

/// The game is a tree of named SceneObjects below `Stage::root()`. What an object is and does is up to the
/// Components on it:
///
///     class Blinker final : public Engine::Component {
///         void onFrame() override { ... }
///     };
///     auto lamp = Engine::Stage::Current().root()->Create("Lamp");
///     auto blinker = lamp->Add<Blinker>();
///
/// Other code refers to objects and components by Handle. `Destroy()` takes effect at the end of the frame;
/// from then on the handles read as missing.
///
/// A component works while it is enabled and its object is active, which takes the object's own flag and
/// those of all its ancestors.
class Component : public Referent {
public:
    /// What templates may set on every component. See `Describe`.
    static const FieldTable fields;

    Handle<SceneObject> object() const;
    // The transform and layer of the component's object.
    Transform& transform() const;
    int layer() const;

    /// The component's own flag. Its callbacks run inside the call that makes it work or stop working.
    bool enabled() const { return enabledFlag; }
    void enabled(bool v);
    bool works() const;

    /// Destroys this component alone. May be repeated.
    void Destroy();

protected:
    Component() = default;
    /// For `SceneObject::Clone`: the copy is on no object yet, and receives all its callbacks from the start.
    Component(const Component& original);

    /// The callbacks, in the order in which they are called. They may do anything to the tree and to
    /// their own object. An exception from a callback is logged, and the frame continues.
    ///
    /// Lifecycle callbacks are never nested: a component that disables itself in `onEnable` gets
    /// its `onDisable` when that has returned.

    virtual void onCreate() {}    ///< once: when added or cloned, or when its object first becomes active
    virtual void onEnable() {}    ///< whenever it begins to work
    virtual void onStart() {}     ///< once, at the beginning of its first frame
    virtual void onFixedStep() {} ///< for every `FrameClock::FixedStepSeconds` of game time
    virtual void onFrame() {}     ///< every frame
    virtual void onLateFrame() {} ///< every frame, after all `onFrame` and the routines
    virtual void onDisable() {}   ///< whenever it ceases to work
    virtual void onDestroy() {}   ///< once, if it was created: the last time to look at the tree

    virtual void onPause() {}  ///< the application goes to the background
    virtual void onResume() {} ///< the application returns to the foreground
    virtual void onQuit() {}   ///< the application quits

    /// A class whose instances are many and only hold data returns false. It then gets only `onCreate`,
    /// `onEnable`, `onDisable` and `onDestroy`, and costs a frame nothing.
    virtual bool needsFrames() const { return true; }

    /// The frame's time.
    static const FrameClock& clock();

private:
    friend class RoutineRunner;
    friend class SceneObject;
    friend class Stage;

    using Hook = void (Component::*)();
    using Copier = std::shared_ptr<Component> (*)(const Component&);

    /// Runs a callback, and logs what it throws.
    void Call(Hook callback, const char* name);
    /// Runs the callbacks that are due after a change to the tree.
    void RunPendingCallbacks();
    /// Runs the teardown callbacks without freeing the component. Returns false if they have already run.
    bool End();
    bool inTree() const;
    std::string description() const;

    SceneObject* ownObject = nullptr;
    Copier copier = nullptr;      // null when there is no copy constructor
    std::size_t placeInStage = 0; // in the stage's list of working components
    std::vector<RunningRoutine*> ownRoutines;
    bool enabledFlag = true;
    bool isDoomed = false; // is destroyed at the end of the frame
    bool isEnding = false;
    bool isRunningCallbacks = false;
    // Which callbacks have run:
    bool isCreated = false;
    bool isWorking = false;
    bool isStarted = false;
};

/// Whether a search also looks at objects that aren't active in the tree.
enum class Inactive { Skip, Include };

/// Which placement an object keeps when it gets another parent.
enum class Keep { Local, World };

class SceneObject final : public Referent {
public:
    ~SceneObject() override;

    const std::string& name() const { return ownName; }
    void name(std::string v) { ownName = std::move(v); }
    const std::string& tag() const { return ownTag; }
    void tag(std::string v) { ownTag = std::move(v); }
    int layer() const { return ownLayer; }
    void layer(int v) { ownLayer = v; }
    Transform& transform() { return ownTransform; }
    const Transform& transform() const { return ownTransform; }
    /// The names from the top of the tree down to this object, joined by "/".
    std::string path() const;

    /// The object's own flag. The callbacks of all components that it concerns run inside the call.
    bool active() const { return activeFlag; }
    void active(bool v);
    bool activeInTree() const { return inTree; }

    /// Missing for an object at the top of the tree; setting a missing one puts the object there. A new
    /// parent takes it as its last child.
    Handle<SceneObject> parent() const;
    void parent(const Handle<SceneObject>& v, Keep keep = Keep::World);
    std::vector<Handle<SceneObject>> children() const;

    /// Creates an object and appends it to the children.
    Handle<SceneObject> Create(std::string name);
    /// Constructs a T from the arguments and adds it to this object.
    template <std::derived_from<Component> T, class... Arguments>
    Handle<T> Add(Arguments&&... arguments);
    /// Copies the object and all below it, and puts the copy under `parent`, or at the top of the tree.
    /// Components are copied by their copy constructors (see NotCloned); handles among them
    /// refer to the copy's own parts.
    Handle<SceneObject> Clone(const Handle<SceneObject>& parent = {}) const;
    /// Destroys the object and all that is below it at the end of the frame. May be repeated.
    void Destroy();
    /// Destroys the object after a delay in game time, also if it is inactive meanwhile.
    void DestroyAfter(float seconds);

    /// The first component on this object that is a T, which may be an interface.
    template <class T>
    Handle<T> Get() const;
    /// All such components, in the order in which they were added.
    template <class T>
    std::vector<Handle<T>> GetAll() const;

    // Searches go depth first, in the order of the children, and begin with this object.

    template <class T>
    Handle<T> Find(Inactive inactive = Inactive::Skip);
    template <class T>
    std::vector<Handle<T>> FindAll(Inactive inactive = Inactive::Skip);
    Handle<SceneObject> FindNamed(std::string_view name, Inactive inactive = Inactive::Skip);
    Handle<SceneObject> FindTagged(std::string_view tag, Inactive inactive = Inactive::Skip);
    std::vector<Handle<SceneObject>> FindAllTagged(std::string_view tag, Inactive inactive = Inactive::Skip);
    /// The object that a path of names leads to, such as "Panel/Buttons/Close", from the children on.
    Handle<SceneObject> FindPath(std::string_view path, Inactive inactive = Inactive::Skip);

private:
    friend class Component;
    friend class Stage;
    friend class Transform;

    explicit SceneObject(std::string name) : ownName(std::move(name)) {}
    SceneObject(const SceneObject& original);

    template <class T>
    static std::shared_ptr<Component> CopyOf(const Component& original);

    void Attach(std::shared_ptr<Component> component, Component::Copier copier);
    Handle<SceneObject> Attach(std::shared_ptr<SceneObject> child);
    std::shared_ptr<SceneObject> Detach();
    void Announce(Cloning& cloning) const;
    /// Recomputes `inTree` for this subtree. Returns false if nothing has changed.
    bool PropagateActive();
    void RunPendingCallbacks();
    /// Destroys and frees this object and its descendants.
    void End();
    void End(Component& component);
    bool EndComponents();
    void LeaveAll();
    /// The first object that `matches`.
    SceneObject* Search(Inactive inactive, const std::function<bool(SceneObject&)>& matches);

    SceneObject* above = nullptr;
    Transform ownTransform{*this};
    std::vector<std::shared_ptr<SceneObject>> below;
    std::vector<std::shared_ptr<Component>> components;
    std::string ownName;
    std::string ownTag;
    int ownLayer = 0;
    bool activeFlag = true;
    bool inTree = false;
    bool isDoomed = false; // is destroyed at the end of the frame
    bool isEnding = false;
};

inline Transform& Component::transform() const { return ownObject->transform(); }
inline int Component::layer() const { return ownObject->layer(); }

template <std::derived_from<Component> T, class... Arguments>
Handle<T> SceneObject::Add(Arguments&&... arguments) {
    auto component = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    const Handle<T> handle = component.get();
    Component::Copier copier = nullptr;
    if constexpr (std::copy_constructible<T>) copier = &CopyOf<T>;
    Attach(std::move(component), copier);
    return handle;
}

template <class T>
std::shared_ptr<Component> SceneObject::CopyOf(const Component& original) {
    return std::make_shared<T>(static_cast<const T&>(original));
}

template <class T>
Handle<T> SceneObject::Get() const {
    for (const auto& component : components) {
        if (T* const found = dynamic_cast<T*>(component.get())) return found;
    }
    return {};
}

template <class T>
std::vector<Handle<T>> SceneObject::GetAll() const {
    std::vector<Handle<T>> found;
    for (const auto& component : components) {
        if (T* const match = dynamic_cast<T*>(component.get())) found.push_back(match);
    }
    return found;
}

template <class T>
Handle<T> SceneObject::Find(Inactive inactive) {
    Handle<T> found;
    Search(inactive, [&](SceneObject& object) { return bool(found = object.Get<T>()); });
    return found;
}

template <class T>
std::vector<Handle<T>> SceneObject::FindAll(Inactive inactive) {
    std::vector<Handle<T>> found;
    Search(inactive, [&](SceneObject& object) {
        for (Handle<T>& match : object.GetAll<T>()) found.push_back(std::move(match));
        return false;
    });
    return found;
}

} // namespace Engine
