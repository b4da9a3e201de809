#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Geometry.h"
#include "engine/widgets/drawing/Sprite.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <memory>
#include <vector>

namespace Engine {
class Image;
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

class ArrowAngleDistancer;

/// One slot of the UIMinimap: an arrow towards an event, and beside it the event's icon and text.
class NotificationController final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(std::shared_ptr<Data::MinimapNotification> shown, const Data::PlayerObject& viewer);
    /// Plays the event's sound from its direction.
    void PlaySound(const Data::PlayerObject& viewer) const;
    void DisposeNotification();

    bool Shows(const Data::MinimapNotification& other) const { return notification.get() == &other; }

    // Both return the place that they take, in the space around the slot.

    /// Lifts or lowers the arrow where its ellipse leaves the free area.
    Engine::Rect PlaceArrow(const Engine::Rect& freeArea);
    /// Puts the text beside the arrow, as level with it as what is taken allows.
    Engine::Rect PlacePlate(const Engine::Rect& freeArea, const std::vector<Engine::Rect>& taken);

private:
    bool needsFrames() const override { return false; }

    void ShowKind();
    void ShowDistance(float distance);

    Engine::Handle<ArrowAngleDistancer> action;
    Engine::Handle<Engine::Image> arrow, icon;
    Engine::Handle<Engine::Widget> plate;
    Engine::Handle<Engine::TextLabel> text;
    std::vector<Engine::Sprite> icons; // by `MinimapEvent`; their colours are also those of arrow and text

    std::shared_ptr<Data::MinimapNotification> notification;
    bool isPlateOnLeft = false;
    ConnectionCollector localTails;
};

} // namespace GameCore::UI
