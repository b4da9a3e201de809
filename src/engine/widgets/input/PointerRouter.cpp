/*
 * Turns input into listener events by keeping a contact for each finger that is down. `Press`
 * creates the contact, `Move` turns it into a drag once it has gone far enough, and `Release`
 * removes it and decides whether it was a click. The movement keys run through the same three
 * methods as one more finger. `Route` handles touches before keys, so that the keys see which
 * areas real fingers already hold.
 */
#include "engine/widgets/input/PointerRouter.h"

#include "engine/core/Log.h"
#include "engine/scene/Input.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/input/TouchArea.h"

#include <algorithm>

namespace Engine {
namespace {

PointerListener* AsWorkingListener(const Handle<Component>& component) {
    return component && component->works() ? dynamic_cast<PointerListener*>(component.get()) : nullptr;
}

template <class Event, class Argument>
void Send(const Handle<SceneObject>& object, Event event, const Argument& argument) {
    // A missing object gets nothing, so callers needn't check for one. Exceptions are caught per
    // component, so the others still get the event.
    if (!object) return;
    for (const auto& component : object->GetAll<Component>()) {
        try {
            if (PointerListener* const listener = AsWorkingListener(component)) (listener->*event)(argument);
        } catch (...) {
            LogCurrentException("A pointer event of " + object->path());
        }
    }
}

template <class Event, class Argument>
void SendToBoth(
    const Handle<SceneObject>& hit, const Handle<SceneObject>& taker, Event event, const Argument& argument) {
    Send(hit, event, argument);
    if (taker != hit) Send(taker, event, argument);
}

// Starts with the object itself and climbs through its parents. The result is null if none of them
// takes the event.
Handle<SceneObject> TakerAtOrAbove(Handle<SceneObject> object, bool (PointerListener::*takes)() const) {
    const auto isTaker = [takes](const Handle<Component>& component) {
        const PointerListener* const listener = AsWorkingListener(component);
        return listener && (listener->*takes)();
    };
    while (object && std::ranges::none_of(object->GetAll<Component>(), isTaker)) object = object->parent();
    return object;
}

PointerEventData Movement(const UIRoot& root, int finger, Vector2 from, Vector2 to) {
    return {finger, to, root.ScreenToWorld(to), root.ScreenToWorld(to) - root.ScreenToWorld(from)};
}

// Opposite keys cancel out, and a diagonal is no longer than a straight direction. While text is
// being typed the result is zero, which also releases the key finger.
Vector2 KeyDirection(const Input& input) {
    const auto held = [&](Key letter, Key arrow) {
        return static_cast<float>(input.isHeld(letter) || input.isHeld(arrow));
    };
    const float x = held(Key::D, Key::Right) - held(Key::A, Key::Left);
    const float y = held(Key::W, Key::Up) - held(Key::S, Key::Down);
    return input.wantsText ? Vector2{} : Vector2{x, y}.Normalized();
}

/// `share` is a point of the area, as for `Rect::At`.
Vector2 ScreenPoint(const UIRoot& root, const TouchArea& area, Vector2 share) {
    const Vector2 point = area.rect().At(share);
    return root.WorldToScreen(area.transform().TransformPoint({point.x, point.y, 0}));
}

/// Whether a finger could press it. A dialog covers all of it, a button over the world only a part.
bool IsReachable(UIRoot& root, const TouchArea& area) {
    const auto isHit = [&](float share) {
        return root.HitAt(ScreenPoint(root, area, {share, share})) == area.object();
    };
    // Either of two points on the diagonal is enough: for an area of 200 by 200, those at 20 and
    // 180.
    return isHit(0.1f) || isHit(0.9f);
}

Handle<TouchArea> FindKeyArea(UIRoot& root) {
    for (const auto& area : root.object()->FindAll<TouchArea>()) {
        if (area->enabled() && area->keyReach > 0 && IsReachable(root, *area)) return area;
    }
    return {};
}

} // namespace

void PointerRouter::Route(UIRoot& root, const Input& input) {
    for (const Touch& touch : input.touches()) {
        if (touch.phase == TouchPhase::Began) {
            Press(root, touch.finger, touch.position, root.HitAt(touch.position));
        } else {
            // The last movement comes before the release, so a touch that ends far away still
            // becomes a drag.
            Move(root, touch.finger, touch.position);
            if (touch.phase == TouchPhase::Ended)
                Release(root, touch.finger, touch.position, touch.isCanceled);
        }
    }
    RouteMouse(root, input);
    RouteKeys(root, input);
}

void PointerRouter::Press(UIRoot& root, int finger, Vector2 position, const Handle<SceneObject>& hit) {
    // A real finger takes the area over from the keys, which press it again after that finger's release.
    if (const auto keys = contacts.find(KeyFinger); keys != contacts.end() && keys->second.pressed == hit)
        Release(root, KeyFinger, keyOrigin);
    // Stored even if nothing was hit; its events then go nowhere.
    contacts[finger] = {.pressed = hit, .position = position};
    Send(hit, &PointerListener::OnPress, Movement(root, finger, position, position));
}

void PointerRouter::Move(UIRoot& root, int finger, Vector2 position) {
    const auto found = contacts.find(finger);
    if (found == contacts.end()) return;
    Contact& contact = found->second;
    const float moved = contact.position.Distance(position) / root.pixelsPerUnit();
    // The position changes only when an event is sent, so short movements add up. At 2 pixels per
    // unit, a press at 100 that goes to 110 sends nothing; at 140 it has moved 20 units, and the
    // first delta covers all 40 pixels. After that, a resting finger sends nothing.
    if (moved <= (contact.isDragging ? 0 : DragThreshold)) return;

    const PointerEventData data = Movement(root, finger, std::exchange(contact.position, position), position);
    if (!std::exchange(contact.isDragging, true)) {
        Send(contact.pressed, &PointerListener::OnDragStart, data);
        // Asked once, after the pressed object's `OnDragStart`, and kept for the whole drag.
        contact.dragTaker = TakerAtOrAbove(contact.pressed, &PointerListener::takesDrags);
        if (contact.dragTaker != contact.pressed)
            Send(contact.dragTaker, &PointerListener::OnDragStart, data);
    }
    SendToBoth(contact.pressed, contact.dragTaker, &PointerListener::OnDrag, data);
}

void PointerRouter::Release(UIRoot& root, int finger, Vector2 position, bool isCanceled) {
    // Taken out before any event is sent. Without a contact this does nothing, which `RouteKeys`
    // relies on in frames without a direction.
    const auto ended = contacts.extract(finger);
    if (!ended) return;
    const Contact& contact = ended.mapped();
    PointerEventData data = Movement(root, finger, position, position);
    data.isCanceled = isCanceled;
    // A button may slip away from a resting finger, as those over the world do, but mustn't be covered.
    const SceneObject* const held = contact.isDragging ? nullptr : contact.pressed.get();
    // Decided before the events below, whose listeners may change what lies there. A drag that
    // nobody took can still end as a click.
    const bool isClick =
        !isCanceled && !contact.dragTaker && root.HitAt(contact.position, held) == contact.pressed;
    if (contact.isDragging) SendToBoth(contact.pressed, contact.dragTaker, &PointerListener::OnDragEnd, data);
    Send(contact.pressed, &PointerListener::OnRelease, data);
    if (isClick) Send(contact.pressed, &PointerListener::OnClick, data);
}

void PointerRouter::RouteMouse(UIRoot& root, const Input& input) {
    const Handle<SceneObject> hit = root.Hovered();
    if (hit != hovered) {
        // `hovered` is updated first, and the old object hears of the change before the new one.
        Send(std::exchange(hovered, hit), &PointerListener::OnHover, false);
        Send(hit, &PointerListener::OnHover, true);
    }
    if (input.scroll() == 0) return;
    const Handle<SceneObject> taker = TakerAtOrAbove(hit, &PointerListener::takesScrolling);
    SendToBoth(hit, taker, &PointerListener::OnScroll, input.scroll());
}

void PointerRouter::RouteKeys(UIRoot& root, const Input& input) {
    const Vector2 direction = KeyDirection(input);
    const Handle<TouchArea> area = direction == Vector2{} ? nullptr : FindKeyArea(root);
    if (!area) return Release(root, KeyFinger, keyOrigin);

    if (!contacts.contains(KeyFinger)) {
        const auto holdsArea = [&](const auto& entry) { return entry.second.pressed == area->object(); };
        // A real finger already holds the area, so the keys wait for its release.
        if (std::ranges::any_of(contacts, holdsArea)) return;
        keyOrigin = ScreenPoint(root, *area, {0.5f, 0.5f});
        Press(root, KeyFinger, keyOrigin, area->object());
    }
    // Measured from the fixed origin: with a reach of 60 at 2 pixels per unit, holding right puts
    // the finger 120 pixels away, and it rests there. A reach of 15 or less never starts a drag.
    Move(root, KeyFinger, keyOrigin + direction * (area->keyReach * root.pixelsPerUnit()));
}

} // namespace Engine
