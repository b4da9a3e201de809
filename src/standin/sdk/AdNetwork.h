/*
 * Declares an ad network that runs locally and is scripted through public members. State is kept
 * per ad format in `slots`: the game registers a listener, loads a unit, asks whether it is ready
 * and shows it. A listener has to be registered before any event of its format is delivered, since
 * `Raise` calls it without a check. Calls that just pass settings are recorded and change nothing
 * else.
 */
#pragma once

#include "services/sdk/IAppLovin.h"
#include "standin/sdk/Recorder.h"

#include <functional>
#include <map>

namespace Standin {

enum class AdOutcome { Watched, Skipped };

class AdNetwork final : public Sdk::IAppLovin, Recorder {
public:
    using EndAd = std::function<void(AdOutcome)>;

    using Recorder::Recorder;

    /// Displays an ad, and calls `end` once, then or later.
    std::function<void(Sdk::AdFormat format, EndAd end)> play = [](Sdk::AdFormat, const EndAd& end) {
        // By default an ad ends at once as watched, so code that installs no screen still gets the
        // full sequence of events.
        end(AdOutcome::Watched);
    };
    // Becomes the value of `IsInitialized` when the initialization answers. The callback of
    // `Initialize` runs even if this is false.
    bool starts = true;
    bool loads = true;
    // If false, a show raises `DisplayFailed` alone: no revenue, no `play` and no `Hidden`.
    bool displays = true;
    bool answers = true; ///< whether a load or a show has any outcome
    // Read when an event is delivered, and passed along with every event, not just with
    // `RevenuePaid`.
    double revenue = 0.01;

    /// Notifies the format's listener in the next frame.
    void Raise(Sdk::AdFormat format, Sdk::AdEvent event);

    void Initialize(const std::string& sdkKey, GameCore::Callback<const std::string&> onEnd) override;
    bool IsInitialized() const override { return initialized; }
    void SetUserId(const std::string& userId) override { Record("AppLovin.SetUserId {0}", userId); }
    // Replaces the listener alone. The unit id and the readiness of the format stay as they are.
    void Listen(Sdk::AdFormat format, Listener listener) override { slots[format].listener = listener; }
    void Load(const Sdk::AdUnit& unit) override;
    bool IsReady(const Sdk::AdUnit& unit) const override;
    void Show(const Sdk::AdUnit& unit, const std::string& placement) override;
    void SetHasUserConsent(bool consents) override { Record("AppLovin.SetHasUserConsent {0}", consents); }
    void SetDoNotSell(bool forbidden) override { Record("AppLovin.SetDoNotSell {0}", forbidden); }
    void ShowConsentFlow() override { Record("AppLovin.ShowConsentFlow"); }
    void ShowMediationDebugger() override { Record("AppLovin.ShowMediationDebugger"); }

private:
    struct Slot {
        Listener listener;
        std::string unitId;
        // Set when `Loaded` is delivered and cleared by `Show`. A failed load leaves it unchanged.
        bool ready = false;
    };

    void End(Sdk::AdFormat format, AdOutcome outcome);

    std::map<Sdk::AdFormat, Slot> slots;
    bool initialized = false;
};

} // namespace Standin
