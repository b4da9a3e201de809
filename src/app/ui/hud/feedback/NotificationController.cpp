/*
 * Shows one minimap notification as an arrow towards its place, with an icon, a text and a plate
 * beside it. Init binds the notification's direction and distance as the viewer sees them, and
 * these bindings turn the arrow and rewrite the text until localTails is disposed, by the next
 * Init or by DisposeNotification. Late in each frame the slot and the plate are placed anew from
 * where the arrow is by then.
 */
#include "app/ui/hud/feedback/NotificationController.h"

#include "app/client/audio/AudioManager.h"
#include "app/client/match/LevelController.h"
#include "app/client/views/MoveController.h"
#include "app/ui/framework/ArrowAngleDistancer.h"
#include "app/ui/framework/UII2Localize.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/players/MinimapNotification.h"

namespace GameCore::UI {
namespace {

constexpr float CameraYaw = 135;
// At exactly this distance the arrow is still hidden.
constexpr float NearestWithArrow = 5;
// The sounds use these fixed distances, however far away the event really is.
constexpr float ExplosionSoundDistance = 4;
constexpr float ScreamSoundDistance = 6;

std::string_view TermOf(Data::MinimapDistance band) {
    switch (band) {
    case Data::MinimapDistance::Disabled:
        return "Map_message_Disabled";
    case Data::MinimapDistance::Near:
        return "Map_message_Near";
    case Data::MinimapDistance::Mid:
        return "Map_message_Mid";
    default:
        return "Map_message_Far";
    }
}

// Builds the suffix behind the message. It brings its own leading space, so a mode without a
// distance returns nothing and leaves no gap. ActualDistance cuts the fraction off instead of
// rounding: 7.9 is shown as 7.
std::string GetDistance(Data::MinimapDistanceMode mode, float distance) {
    using UII2Localize::GetLocalization;
    switch (mode) {
    case Data::MinimapDistanceMode::RangeDistance:
        return Engine::Format(" ({0})", GetLocalization(TermOf(Data::BandOf(distance))));
    case Data::MinimapDistanceMode::ActualDistance:
        return Engine::Format(" ({0} {1})", Engine::Truncate(distance), GetLocalization("Map_message_unit"));
    default:
        return {};
    }
}

} // namespace

// clang-format off
const Engine::FieldTable NotificationController::fields =
    Engine::Describe<NotificationController>("NotificationController")
    .Field("action", &NotificationController::action)
    .Field("arrow", &NotificationController::arrow)
    .Field("icon", &NotificationController::icon)
    .Field("plate", &NotificationController::plate)
    .Field("text", &NotificationController::text)
    .Field("lowestArrow", &NotificationController::lowestArrow)
    .Field("icons", &NotificationController::icons);
// clang-format on

void NotificationController::Init(
    std::shared_ptr<Data::MinimapNotification> shown, const Data::PlayerObject& viewer) {
    // The slot can be used again without DisposeNotification, so the old bindings have to end
    // before the notification that they read is replaced.
    localTails.Dispose();
    notification = std::move(shown);
    object()->active(true);
    ShowKind();

    const auto direction = notification->GetDirectionCell(viewer);
    // The angle runs against the direction: 135 degrees give 0, and 45 degrees give 90.
    direction->Bind([this](float degrees) { action->SetAngle(CameraYaw - degrees); }).AddTo(localTails);
    notification->GetDistanceCell(viewer)
        ->Bind([this](float distance) { ShowDistance(distance); })
        .AddTo(localTails);
    // The sound takes the direction of this moment, and doesn't follow the arrow afterwards.
    PlaySound(direction->value());
}

void NotificationController::DisposeNotification() {
    // The bindings end first, since ShowDistance dereferences the notification.
    localTails.Dispose();
    notification.reset();
    object()->active(false);
}

void NotificationController::ShowKind() {
    // The event's number is the index, so the icons in the template have to stand in the order of
    // the enum.
    const Engine::Sprite& sprite = icons.at(static_cast<std::size_t>(notification->minimapEvent));
    icon->sprite(sprite);
    // The sprite brings its own colour, which ties the arrow and the text to the icon.
    arrow->color = text->color = sprite.iconColor;
}

void NotificationController::ShowDistance(float distance) {
    arrow->object()->active(distance > NearestWithArrow);
    text->text(
        UII2Localize::GetLocalization(notification->tag) + GetDistance(notification->distanceMode, distance));
}

void NotificationController::PlaySound(float direction) const {
    const auto play = [direction](std::string_view sound, float distance) {
        AudioManager::PlayInPseudo3D(
            sound, LevelController::characterController()->object(), direction, distance);
    };
    // A scream depends on the character: the pattern's placeholder is filled with the string that
    // belongs to the notification's info.
    const auto scream = [&](std::string_view pattern) {
        play(Engine::Format(pattern, AudioList::GetCharacterString(notification->info)), ScreamSoundDistance);
    };
    switch (notification->minimapEvent) {
    case Data::MinimapEvent::Explode:
        return play(AudioList::GeneratorExplosionRepair, ExplosionSoundDistance);
    case Data::MinimapEvent::ScreamFear:
        return scream(AudioList::ScreamFear);
    case Data::MinimapEvent::ScreamPain:
        return scream(AudioList::ScreamPain);
    // Other events appear without a sound.
    default:
        return;
    }
}

void NotificationController::onLateFrame() {
    StayAboveMessages();
    PlacePlate();
}

// The lower edge of the arrow's ellipse lies behind the message line, so the slot rises there.
void NotificationController::StayAboveMessages() {
    // With lowestArrow at -100, an arrow at -130 lifts the slot by 30, and one at -80 leaves it at
    // 0. The lift goes to the slot itself and not to the arrow's local position, so it doesn't
    // feed back into the next frame.
    const float lift = std::max(lowestArrow - action->transform().localPosition().y, 0.f);
    transform().localPosition({0, lift, 0});
}

// The plate stays upright, and touches the arrow's tail with the side that faces it.
void NotificationController::PlacePlate() {
    // The unit vector in which the arrow points; the plate goes to the opposite side.
    const Engine::Vector3 outwards = action->transform().localRotation() * Engine::Vector3::Right;
    // Half of both sizes added up is the distance between the centres at which the two rectangles
    // just touch, for each axis.
    const Engine::Vector2 reach = (plate->size() + arrow->size()) / 2;
    const Engine::Vector3 inwards{-outwards.x * reach.x, -outwards.y * reach.y, 0};
    // Stretches the step until its longer axis counts in full, which puts the plate's centre on
    // the edge of a rectangle instead of an ellipse. For (0.6, 0.8) the factor is 1.25, so the
    // plate moves by 0.75 of the reach in x and the whole reach in y. While the arrow turns in the
    // screen's plane, the larger part is at least about 0.7, so the divisor can't become zero.
    const float toEdge = 1 / std::max(std::abs(outwards.x), std::abs(outwards.y));
    plate->transform().localPosition(action->transform().localPosition() + inwards * toEdge);
}

} // namespace GameCore::UI
