#pragma once

#include "app/match/hud/HudPart.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <memory>
#include <vector>

namespace Engine {
class Widget;
}

namespace GameCore::UI {

class NotificationController;

/// Points at the events that the local player should notice. Those of the highest priority get the slots; a
/// slot that is freed stays empty until the next notification arrives.
class UIMinimap final : public HudPart<UIMinimap> {
public:
    static const Engine::FieldTable fields;

    void Init(Data::PlayerObject& player);
    void Reset();

private:
    using Notification = std::shared_ptr<Data::MinimapNotification>;

    void onFrame() override;
    void onLateFrame() override;

    void List(const Notification& notification);
    void FreeSlotOf(const Data::MinimapNotification& notification);

    std::vector<Engine::Handle<NotificationController>> slots;
    Engine::Handle<Engine::Widget> freeArea; // what the other parts of the HUD leave to the notifications

    const Data::PlayerObject* viewer = nullptr;
    std::vector<Notification> delayed;
    std::vector<Notification> notifications; // in the order of display
    ConnectionCollector tails;
};

} // namespace GameCore::UI
