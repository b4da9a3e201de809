/*
 * Presents one minimap notification as an arrow, an icon and a text plate. Init takes the
 * notification, shows its kind, and binds its direction and distance as seen by the viewer, so
 * that the arrow and text follow them until DisposeNotification. Layout is separate: the caller
 * gives the free area and the rectangles already taken, and gets back the ones used here.
 * PlaceArrow must run before PlacePlate, which starts from where the arrow has ended up. PlaySound
 * and the two Show methods need a notification to be set.
 */
#include "app/match/hud/feedback/NotificationController.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/layout/ArrowAngleDistancer.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/players/MinimapNotification.h"

#include <algorithm>
#include <cmath>

namespace GameCore::UI {
namespace {

constexpr float CameraYaw = 135;
constexpr float NearestWithArrow = 5;
constexpr float ExplosionSoundDistance = 4;
constexpr float ScreamSoundDistance = 6;
constexpr float PlateGap = 9;

std::string_view TermOf(Data::MinimapDistance band) {
    switch (band) {
    case Data::MinimapDistance::Disabled:
        return "Map_message_Disabled";
    case Data::MinimapDistance::Near:
        return "Map_message_Near";
    case Data::MinimapDistance::Mid:
        return "Map_message_Mid";
    // Also catches any band not named above.
    default:
        return "Map_message_Far";
    }
}

std::string GetDistance(Data::MinimapDistanceMode mode, float distance) {
    using UII2Localize::GetLocalization;
    switch (mode) {
    case Data::MinimapDistanceMode::RangeDistance:
        return Engine::Format(" ({0})", GetLocalization(TermOf(Data::BandOf(distance))));
    case Data::MinimapDistanceMode::ActualDistance:
        // The distance is cut and not rounded, so 7.9 reads as 7.
        return Engine::Format(" ({0} {1})", Engine::Truncate(distance), GetLocalization("Map_message_unit"));
    default:
        // In other modes the text is the bare message, with no brackets after it.
        return {};
    }
}

/// By how far a place of this height may have to move up or down to pass what is taken, the least first.
std::vector<float> ShiftsPast(const std::vector<Engine::Rect>& taken, const Engine::Rect& place) {
    // Zero comes first, and the stable sort keeps it there, so the wanted height is tried before
    // any move.
    std::vector<float> shifts{0};
    for (const Engine::Rect& other : taken) {
        // One shift puts the place just above the other, the next just below. With the other from
        // 100 to 140 and the place from 120 to 150, they are 140 + 9 - 120 = 29 up and 100 - 9 -
        // 150 = -59, so 29 is tried before -59.
        shifts.push_back(other.top + PlateGap - place.bottom);
        shifts.push_back(other.bottom - PlateGap - place.top);
    }
    std::ranges::stable_sort(shifts, {}, [](float shift) { return std::abs(shift); });
    return shifts;
}

bool IsFree(const Engine::Rect& place, const Engine::Rect& freeArea, const std::vector<Engine::Rect>& taken) {
    const auto overlaps = [&](const Engine::Rect& other) { return !place.Intersection(other).empty(); };
    // The intersection equals the place only if the place lies wholly inside the free area.
    return place.Intersection(freeArea) == place && std::ranges::none_of(taken, overlaps);
}

/// Returns the free place nearest to `wanted`: above it, below it, or across the arrow.
Engine::Rect FindRoom(
    const Engine::Rect& wanted,
    float acrossArrow,
    const Engine::Rect& freeArea,
    const std::vector<Engine::Rect>& taken) {
    for (const float shift : ShiftsPast(taken, wanted)) {
        // At each height the wanted side goes first, and the other side is tried before a larger
        // shift.
        for (const float across : {0.f, acrossArrow}) {
            const Engine::Rect place = wanted.Moved({across, shift});
            if (IsFree(place, freeArea, taken)) return place;
        }
    }
    // With no free place left, the plate stays where it was wanted, even if it overlaps something.
    return wanted;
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
    .Field("icons", &NotificationController::icons);
// clang-format on

void NotificationController::Init(
    std::shared_ptr<Data::MinimapNotification> shown, const Data::PlayerObject& viewer) {
    // Goes before the swap, so that callbacks of the old notification can't run against the new
    // one.
    localTails.Dispose();
    notification = std::move(shown);
    object()->active(true);
    ShowKind();

    // The degrees are turned into the camera's view: a direction of 45 gives an arrow angle of 135
    // - 45 = 90.
    notification->GetDirectionCell(viewer)
        ->Bind([this](float degrees) { action->SetAngle(CameraYaw - degrees); })
        .AddTo(localTails);
    notification->GetDistanceCell(viewer)
        ->Bind([this](float distance) { ShowDistance(distance); })
        .AddTo(localTails);
}

void NotificationController::DisposeNotification() {
    // The subscriptions end before the notification is released, because ShowDistance reads it.
    localTails.Dispose();
    notification.reset();
    object()->active(false);
}

void NotificationController::ShowKind() {
    // The event's number is the index into `icons`, so the list must follow the order of the enum;
    // `at` throws if it is too short.
    const Engine::Sprite& sprite = icons.at(static_cast<std::size_t>(notification->minimapEvent));
    icon->tintedSprite(sprite);
    arrow->color = text->color = sprite.iconColor;
}

void NotificationController::ShowDistance(float distance) {
    // At a distance of exactly 5 the arrow is already hidden, while the text stays.
    arrow->object()->active(distance > NearestWithArrow);
    text->text(
        UII2Localize::GetLocalization(notification->tag) + GetDistance(notification->distanceMode, distance));
}

void NotificationController::PlaySound(const Data::PlayerObject& viewer) const {
    // Read once: the sound keeps the direction it started with, even if the viewer turns.
    const float direction = notification->GetDirectionCell(viewer)->value();
    // The distance passed on is fixed for the kind of sound and isn't the real one, so far events
    // are not played more quietly for being far.
    const auto play = [direction](std::string_view sound, float distance) {
        AudioManager::PlayInPseudo3D(
            sound, LevelController::characterController()->object(), direction, distance);
    };
    const auto scream = [&](std::string_view pattern) {
        // The pattern is completed with the string of the character the notification is about.
        play(Engine::Format(pattern, AudioList::GetCharacterString(notification->info)), ScreamSoundDistance);
    };
    switch (notification->minimapEvent) {
    case Data::MinimapEvent::Explode:
        return play(AudioList::GeneratorExplosionRepair, ExplosionSoundDistance);
    case Data::MinimapEvent::ScreamFear:
        return scream(AudioList::ScreamFear);
    case Data::MinimapEvent::ScreamPain:
        return scream(AudioList::ScreamPain);
    // Other events are silent.
    default:
        return;
    }
}

Engine::Rect NotificationController::PlaceArrow(const Engine::Rect& freeArea) {
    // Undoes the shift of the last call, so that the arrow is measured at its own place and shifts
    // don't add up.
    transform().localPosition({});
    const Engine::Rect onEllipse = arrow->RectIn(*transform().parent());
    // If the free area starts at -300 and the arrow's bottom is at -340, everything is lifted by
    // 40. An arrow inside the area gives zero for both values and stays put.
    const float lift = std::max(freeArea.bottom - onEllipse.bottom, 0.f);
    const float drop = std::max(onEllipse.top - freeArea.top, 0.f);
    // Moves the whole object and not just the arrow, so PlacePlate has to allow for this shift.
    transform().localPosition({0, lift - drop, 0});
    // The measured rectangle is moved by the same amount, which saves measuring again.
    return onEllipse.Moved({0, lift - drop});
}

Engine::Rect
NotificationController::PlacePlate(const Engine::Rect& freeArea, const std::vector<Engine::Rect>& taken) {
    const Engine::Rect pointer = arrow->RectIn(*transform().parent());
    const Engine::Vector2 middle = pointer.center();
    // It lies towards the middle, and keeps its side while the arrow passes there.
    if (std::abs(middle.x) > pointer.width()) isPlateOnLeft = middle.x > 0;
    // From centre to centre: a plate 200 wide and an arrow 40 wide give 120 + 9 = 129.
    const float reach = (plate->width() + pointer.width()) / 2 + PlateGap;
    const float side = isPlateOnLeft ? -reach : reach;
    const Engine::Rect wanted = Engine::Rect::Around(middle + Engine::Vector2{side, 0}, plate->size());
    // Twice the side, reversed, mirrors the plate over the arrow: from -129, a move of 258 leads
    // to 129.
    const Engine::Rect place = FindRoom(wanted, -2 * side, freeArea, taken);
    const Engine::Vector2 center = place.center();
    // The place is in the parent's space and the plate's position in this object's, so the shift
    // from PlaceArrow is taken off again. It has no x part, hence only y is corrected.
    plate->transform().localPosition({center.x, center.y - transform().localPosition().y, 0});
    return place;
}

} // namespace GameCore::UI
