/*
 * Imitates the life of an ad: load, display, revenue, reward, hiding. Each step reaches the game
 * as an event that `Raise` posts to the listener of the format, never inside the game's own call.
 * The public switches choose which events follow a load or a show, and `play` decides how a
 * displayed ad ends.
 */
#include "standin/sdk/AdNetwork.h"

namespace Standin {

using Sdk::AdEvent;
using Sdk::AdFormat;

namespace {

std::string NameOf(AdFormat format) {
    if (format == AdFormat::Banner) return "BANNER";
    return format == AdFormat::Rewarded ? "REWARDED" : "INTER";
}

} // namespace

void AdNetwork::Raise(AdFormat format, AdEvent event) {
    Later([this, format, event] {
        // The slot is looked up when the event is delivered, so `IsReady` turns true just before
        // the listener hears of `Loaded`, not already at the call of `Load`.
        Slot& slot = slots[format];
        if (event == AdEvent::Loaded) slot.ready = true;
        slot.listener(event, {revenue, "Local", slot.unitId, NameOf(format)});
    });
}

void AdNetwork::Initialize(const std::string&, GameCore::Callback<const std::string&> onEnd) {
    Record("AppLovin.Initialize");
    Later([this, onEnd] {
        initialized = starts;
        onEnd("DoesNotApply");
    });
}

void AdNetwork::Load(const Sdk::AdUnit& unit) {
    Record("AppLovin.Load {0}", NameOf(unit.format));
    slots[unit.format].unitId = unit.id;
    if (answers) Raise(unit.format, loads ? AdEvent::Loaded : AdEvent::LoadFailed);
}

bool AdNetwork::IsReady(const Sdk::AdUnit& unit) const {
    return slots.contains(unit.format) && slots.at(unit.format).ready;
}

void AdNetwork::Show(const Sdk::AdUnit& unit, const std::string& placement) {
    const AdFormat format = unit.format;
    Record("AppLovin.Show {0} {1}", NameOf(format), placement);
    // Showing uses up the loaded ad, even when the display then fails or gets no answer. The game
    // has to load again before `IsReady` returns true.
    slots[format].ready = false;
    if (!answers) return;
    if (!displays) return Raise(format, AdEvent::DisplayFailed);

    Raise(format, AdEvent::Displayed);
    Raise(format, AdEvent::RevenuePaid);
    Later([this, format] { play(format, [this, format](AdOutcome outcome) { End(format, outcome); }); });
}

void AdNetwork::End(AdFormat format, AdOutcome outcome) {
    // The reward is raised before `Hidden`, so a listener that settles the ad on hiding already
    // knows whether it was earned.
    if (format == AdFormat::Rewarded && outcome == AdOutcome::Watched) Raise(format, AdEvent::ReceivedReward);
    Raise(format, AdEvent::Hidden);
}

} // namespace Standin
