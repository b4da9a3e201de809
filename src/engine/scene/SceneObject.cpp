/*
 * Keeps the tree of scene objects and drives the life of their components. Every change of
 * activity, parent or enabled flag first updates the flags, then lets RunPendingCallbacks bring
 * each component into line by calling its hooks. Parents own their children and components through
 * shared pointers, while `above` and `ownObject` point back without owning. Destroy only queues
 * with the stage; the End methods do the work, in the order of disabling, destroying, detaching
 * and leaving.
 */
#include "engine/scene/SceneObject.h"

#include "engine/core/UncaughtExceptions.h"
#include "engine/core/text/TypeName.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

namespace Engine {
namespace {

/// Owns the delayed call of `DestroyAfter`, so that the call is cancelled with the object.
class DestructionTimer final : public Component {};

} // namespace

const FieldTable Component::fields = Describe<Component>("Component").Field("enabled", &Component::enabled);

// Takes over settings but not the owner, which the copy constructor of SceneObject or Attach sets.
Component::Component(const Component& original)
    : Referent(original), copier(original.copier), enabledFlag(original.enabledFlag) {}

Handle<SceneObject> Component::object() const { return ownObject; }

void Component::enabled(bool v) {
    enabledFlag = v;
    // Before the component is attached only the flag is stored; Attach runs the callbacks later.
    if (ownObject) RunPendingCallbacks();
}

bool Component::works() const { return enabledFlag && inTree(); }

void Component::Destroy() {
    // The exchange keeps a component from being queued twice when Destroy is called again.
    if (!std::exchange(isDoomed, true)) Stage::Current().doomedComponents.push_back(this);
}

const FrameClock& Component::clock() { return Stage::Current().clock(); }

bool Component::inTree() const { return ownObject && ownObject->inTree && !isEnding; }

std::string Component::description() const {
    return TypeName(typeid(*this)) + " on \"" + ownObject->path() + '"';
}

// An exception from a hook is logged and goes no further, so one failing component doesn't stop
// the callbacks of others. The earlier value of `busy` is restored, not false, because hooks can
// nest.
void Component::Call(Hook callback, const char* name) {
    bool& busy = Stage::Current().busy;
    const bool before = std::exchange(busy, true); // a frame in here could destroy this component
    try {
        (this->*callback)();
    } catch (...) {
        LogUncaughtException(std::string(name) + " of " + description());
    }
    busy = before;
}

// Compares what the component should be with what it has been told, and makes one step at a time
// until they agree. A new, enabled component in an active object gets onCreate, then onEnable. If
// its onEnable disables it, the nested call returns at once and this loop goes on to onDisable.
void Component::RunPendingCallbacks() {
    if (isRunningCallbacks) return; // the outer call checks again after its callback
    isRunningCallbacks = true;
    while (true) {
        if (inTree() && !isCreated) {
            // Set before the call, here and below, so that a hook that throws isn't called again
            // forever.
            isCreated = true;
            Call(&Component::onCreate, "onCreate");
        } else if (works() && !isWorking) {
            isWorking = true;
            if (needsFrames()) Stage::Current().Enter(*this);
            Call(&Component::onEnable, "onEnable");
        } else if (!works() && isWorking) {
            isWorking = false;
            if (needsFrames()) Stage::Current().Leave(*this);
            Call(&Component::onDisable, "onDisable");
        } else {
            break;
        }
    }
    isRunningCallbacks = false;
    // Depends on the object and not on the enabled flag: disabling a component leaves its routines
    // running.
    if (!inTree()) Stage::Current().routines.StopThoseOf(*this);
}

// With `isEnding` set, inTree() is false, so a working component gets onDisable before onDestroy.
// One that never got onCreate gets no onDestroy either. The result tells EndComponents whether
// this call did anything.
bool Component::End() {
    if (isEnding) return false;
    isEnding = true;
    RunPendingCallbacks();
    if (isCreated) Call(&Component::onDestroy, "onDestroy");
    return true;
}

SceneObject::SceneObject(const SceneObject& original)
    : Referent(original), ownTransform(*this, original.ownTransform), ownName(original.ownName),
      ownTag(original.ownTag), ownLayer(original.ownLayer), activeFlag(original.activeFlag) {
    // Destroyed components and children are skipped: their copies would never be destroyed.
    for (std::size_t i = 0; i < original.components.size(); ++i) {
        const auto component = original.components[i];
        if (component->isDoomed) continue;
        if (!component->copier) {
            throw std::logic_error("SceneObject: there is no way to copy " + component->description());
        }
        components.push_back(component->copier(*component));
        // Set directly and not through Attach, so that no hook runs while the copy is half built.
        // They run when Clone attaches the finished subtree.
        components.back()->ownObject = this;
    }
    for (std::size_t i = 0; i < original.below.size(); ++i) {
        const auto child = original.below[i];
        if (child->isDoomed) continue;
        below.push_back(std::shared_ptr<SceneObject>(new SceneObject(*child)));
        below.back()->above = this;
    }
}

SceneObject::~SceneObject() = default;

// The top of the tree is left out: an object B in A, which is directly below the top, has the path
// "A/B".
std::string SceneObject::path() const {
    return above && above->above ? above->path() + '/' + ownName : ownName;
}

void SceneObject::active(bool v) {
    activeFlag = v;
    // Under an inactive parent the flag is stored but nothing changes yet; it takes effect once
    // the parent becomes active.
    if (PropagateActive()) RunPendingCallbacks();
}

// An object directly below the top reports no parent, matching the setter, where null means the
// top.
Handle<SceneObject> SceneObject::parent() const { return above && above->above ? above : nullptr; }

void SceneObject::parent(const Handle<SceneObject>& v, Keep keep) {
    const Handle<SceneObject> target = v ? v : Stage::Current().root();
    if (target.get() == above) return;
    // All checks come before the first change, so a refused move leaves the tree as it was.
    for (const SceneObject* object = target.get(); object; object = object->above) {
        if (object == this)
            throw std::logic_error("SceneObject: \"" + path() + "\" can't be put into itself");
    }
    // End marks only the object it is called on, not its descendants, so the ancestors have to be
    // asked as well.
    for (const SceneObject* object = this; object; object = object->above) {
        if (object->isEnding) throw std::logic_error("SceneObject: \"" + path() + "\" is being destroyed");
    }
    // Done while `above` still names the old parent, which Detach clears.
    if (keep == Keep::World) ownTransform.Rebase(target->transform());
    // Detach leaves `inTree` alone, so a move between two active parents causes no onDisable or
    // onEnable.
    target->Attach(Detach());
}

std::vector<Handle<SceneObject>> SceneObject::children() const {
    std::vector<Handle<SceneObject>> handles;
    handles.reserve(below.size());
    for (const auto& child : below) handles.push_back(child.get());
    return handles;
}

Handle<SceneObject> SceneObject::Create(std::string name) {
    return Attach(std::shared_ptr<SceneObject>(new SceneObject(std::move(name))));
}

Handle<SceneObject> SceneObject::Clone(const Handle<SceneObject>& parent) const {
    const Handle<SceneObject> target = parent ? parent : Stage::Current().root();
    std::shared_ptr<SceneObject> clone;
    {
        // Lives through the announcement and the copying, and ends before Attach, so the hooks of
        // the clone run outside it.
        Cloning cloning;
        Announce(cloning);
        clone.reset(new SceneObject(*this));
    }
    return target->Attach(std::move(clone));
}

void SceneObject::Destroy() {
    if (!above) throw std::logic_error("SceneObject: the top of the tree can't be destroyed");
    if (!std::exchange(isDoomed, true)) Stage::Current().doomedObjects.push_back(this);
}

void SceneObject::DestroyAfter(float seconds) {
    CallLater(Add<DestructionTimer>(), Seconds{seconds}, [this] { Destroy(); });
}

Handle<SceneObject> SceneObject::FindNamed(std::string_view name, Inactive inactive) {
    return Search(inactive, [&](const SceneObject& object) { return object.ownName == name; });
}

Handle<SceneObject> SceneObject::FindTagged(std::string_view tag, Inactive inactive) {
    return Search(inactive, [&](const SceneObject& object) { return object.ownTag == tag; });
}

std::vector<Handle<SceneObject>> SceneObject::FindAllTagged(std::string_view tag, Inactive inactive) {
    std::vector<Handle<SceneObject>> found;
    Search(inactive, [&](SceneObject& object) {
        if (object.ownTag == tag) found.push_back(&object);
        // Never accepting a match makes the search visit the whole subtree.
        return false;
    });
    return found;
}

// The path starts with a child, not with this object. Siblings may share a name: for "a/b", if the
// first "a" has no "b", the next "a" is tried.
Handle<SceneObject> SceneObject::FindPath(std::string_view path, Inactive inactive) {
    const std::size_t slash = path.find('/');
    for (const auto& child : below) {
        if (child->ownName != path.substr(0, slash)) continue;
        if (inactive == Inactive::Skip && !child->inTree) continue;
        if (slash == std::string_view::npos) return child.get();
        if (const auto found = child->FindPath(path.substr(slash + 1), inactive)) return found;
    }
    return {};
}

// Goes depth first, parents before children, and starts with this object itself. An object that
// isn't in the active tree can be skipped with everything below it, since none of that is active
// either.
SceneObject* SceneObject::Search(Inactive inactive, const std::function<bool(SceneObject&)>& matches) {
    if (inactive == Inactive::Skip && !inTree) return nullptr;
    if (matches(*this)) return this;
    for (const auto& child : below) {
        if (SceneObject* const found = child->Search(inactive, matches)) return found;
    }
    return nullptr;
}

void SceneObject::Attach(std::shared_ptr<Component> component, Component::Copier copier) {
    component->ownObject = this;
    component->copier = copier;
    components.push_back(component);
    component->RunPendingCallbacks();
}

Handle<SceneObject> SceneObject::Attach(std::shared_ptr<SceneObject> child) {
    child->above = this;
    child->ownTransform.Invalidate();
    below.push_back(child);
    // The flags of the whole subtree are updated before the first hook runs, so a hook never sees
    // a half-updated subtree.
    child->PropagateActive();
    child->RunPendingCallbacks();
    return child.get();
}

std::shared_ptr<SceneObject> SceneObject::Detach() {
    const auto place = std::ranges::find(above->below, this, &std::shared_ptr<SceneObject>::get);
    // Moved out before the erasing, which would otherwise drop what may be the last reference.
    // Needs a parent.
    const auto self = std::move(*place);
    above->below.erase(place);
    above = nullptr;
    return self;
}

void SceneObject::Announce(Cloning& cloning) const {
    cloning.Announce(*this);
    for (const auto& component : components) cloning.Announce(*component);
    for (const auto& child : below) child->Announce(cloning);
}

// Keeps `inTree` true exactly when this object and all its ancestors are active and not ending. If
// the value here stays the same, the children's values can't change either, and the walk stops.
bool SceneObject::PropagateActive() {
    const bool now = activeFlag && !isEnding && (!above || above->inTree);
    if (now == inTree) return false;
    inTree = now;
    for (const auto& child : below) child->PropagateActive();
    return true;
}

// The callbacks may change the lists that are being iterated. Whatever they add or move has had its callbacks
// run by that change, and visiting it again does nothing.
void SceneObject::RunPendingCallbacks() {
    for (std::size_t i = 0; i < components.size(); ++i) components[i]->RunPendingCallbacks();
    // The copied list also keeps each child alive while the hooks run.
    for (const auto& child : std::vector(below)) child->RunPendingCallbacks();
}

// Components are disabled throughout the subtree first, while all of its objects still exist, and
// only then destroyed.
void SceneObject::End() {
    isEnding = true;
    if (PropagateActive()) RunPendingCallbacks();
    // Component::End returns true just once for each component, so this stops after a pass that
    // found nothing new.
    while (EndComponents()) {
        // A callback may have added more components.
    }
    // Holds the object until LeaveAll is done, as its parent no longer does. The top has no parent
    // to be detached from.
    const std::shared_ptr<SceneObject> self = above ? Detach() : nullptr;
    LeaveAll();
}

void SceneObject::End(Component& component) {
    component.End();
    // Looked up only after End, whose hooks may have added components and moved the list.
    const auto place = std::ranges::find(components, &component, &std::shared_ptr<Component>::get);
    const auto self = std::move(*place);
    components.erase(place);
    self->Leave();
}

bool SceneObject::EndComponents() {
    bool any = false;
    for (std::size_t i = 0; i < components.size(); ++i) any |= components[i]->End();
    // `|=` evaluates its right side even when `any` is already true; `||` would skip the remaining
    // children.
    for (const auto& child : std::vector(below)) any |= child->EndComponents();
    return any;
}

void SceneObject::LeaveAll() {
    Leave();
    for (const auto& component : components) component->Leave();
    for (const auto& child : below) child->LeaveAll();
}

} // namespace Engine
