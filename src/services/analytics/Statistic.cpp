/*
 * Reports milestones by event name and map of values. The fixed-name senders and SendUnique all
 * end in Send, which hands the event to AppsFlyer in a release build and writes it to the log
 * otherwise. SetSubscriptions and AdsShown pass their calls on to MilestoneWatch.
 */
#include "services/analytics/Statistic.h"

#include "backend/common/Guarded.h"
#include "engine/core/Preferences.h"
#include "engine/core/text/Format.h"
#include "services/IGameShell.h"
#include "services/analytics/MilestoneWatch.h"
#include "services/common/JsonRecords.h"
#include "services/sdk/IAppsFlyer.h"

namespace GameCore::Statistics::Statistic {

// The instance is fetched inside the guarded call, so a failure to make it is handled like one in
// the subscription itself.
void SetSubscriptions() {
    Guarded("Watching milestones", [] { MilestoneWatch::Instance()->SetSubscriptions(); });
}

void Send(const std::string& eventName, const Values& values) {
    Guarded("Sending a milestone", [&] {
        if (IGameShell::Current().isReleaseVersion())
            return Sdk::IAppsFlyer::Current().SendEvent(eventName, values);
        Engine::LogInfo(eventName + ": " + JsonRecords::Compact(values));
    });
}

// The event's name is also the preference key that marks it as sent, so it must not match the key
// of another preference. A build that only logs sets the mark too.
void SendUnique(const std::string& eventName, const Values& values) {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // An absent mark compares as less than 1, so the first call goes on.
    if (preferences.GetInt(eventName) >= 1) return;
    // Marked before sending: an event whose sending fails isn't tried again.
    preferences.SetInt(eventName, 1);
    Send(eventName, values);
}

// 5 stars give "af_rate_us_5".
void SendRateUsResult(int stars) { Send(Engine::Format("af_rate_us_{0}", stars)); }

void SendShownRateUs() { Send("af_rate_us_shown"); }

void SendFeedbackSent() { Send("af_rate_us_feedback_sent"); }

void AdsShown() { MilestoneWatch::CountAd(); }

} // namespace GameCore::Statistics::Statistic
