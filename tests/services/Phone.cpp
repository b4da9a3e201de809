#include "services/Phone.h"

#include "backend/common/TimerInstance.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClientCarrier.h"
#include "config/DevelopmentConfig.h"
#include "services/Services.h"

#include <google/protobuf/text_format.h>

namespace GameCore {

bool RecordingShell::standbyIsOpen() const { return standbyClosed && !standbyClosed->value(); }

void RecordingShell::ShowStoreStandby(const ICell<bool>& close) {
    // Only the address is kept, so the cell must live as long as the standby state is asked for.
    standbyClosed = &close;
    ++standbyScreens;
}

Phone::Phone() : backend({.config = &Data::DevelopmentConfig::message()}) {
    settings.UseKitServer(backend.url());
    preferences.SetText("quendryKitUserUuid", "the-uuid");
}

Phone::~Phone() { Quit(); }

void Phone::Quit() {
    if (stage) stage->Quit();
    stage.reset();
}

void Phone::Launch() {
    // The old stage must be gone before the config and kits it was running with are replaced.
    Quit();
    config.emplace();
    sdks.emplace().calls.isKept = true;
    script(*sdks);
    stage.emplace();
    Net::Rest::RestSettings rest;
    rest.productionUrl = backend.url();
    rest.appVersion = "1.2.3";
    stage->root()->Create("Timer")->Add<TimerInstance>();
    auto& client = stage->root()->Create("RestClient")->Add<Net::Rest::RestClientCarrier>(rest)->client();
    Services::Create(settings);
    client.CallAuthCreate();
    Pass(1.5);
    // Drops the traffic of the start, so that tests see only later requests.
    http.requests.clear();
}

void Phone::LaunchWithKit() {
    Launch();
    Services::StartKit();
    Pass(5);
}

void Phone::Pass(double seconds, double frameSeconds) {
    // Stopping at half a frame absorbs rounding: a tiny remainder after repeated subtraction
    // doesn't cause an extra step.
    for (double left = seconds; left > frameSeconds / 2; left -= frameSeconds) {
        time.Advance(frameSeconds);
        stage->Step();
    }
}

void Phone::SyncUser(const std::string& user) {
    Net::Rest::StateMain state;
    // On unreadable text the assertion fails the test and returns, so the profile isn't synced.
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(user, state.mutable_user()));
    Data::Profile::OnSync(state);
}

void Phone::Break(std::string path, Fault fault) {
    // Replaces the previous script, so one fault is in force at a time; other addresses get the
    // default behaviour.
    http.script = [path, fault](const Engine::HttpRequest& request) {
        return request.url.find(path) == std::string::npos ? Fault() : fault;
    };
}

Lines Phone::TakePaths(std::string_view part) {
    Lines paths;
    // Empties the whole log, including requests that don't match.
    for (const auto& request : std::exchange(http.requests, {})) {
        const std::string path =
            request.url.substr(request.url.find('/', std::string_view("https://").size()));
        if (path.find(part) != std::string::npos) paths.push_back(path);
    }
    return paths;
}

Lines Phone::BodiesOf(std::string_view path) const {
    Lines bodies;
    for (const auto& request : http.requests) {
        // Matches the end of the address, query included, and leaves the log as it is. A request
        // without a body counts as an empty string.
        if (request.url.ends_with(path)) bodies.push_back(request.body.value_or(""));
    }
    return bodies;
}

Lines Phone::Calls(std::string_view prefix) const {
    Lines found;
    for (const std::string& call : sdks->calls) {
        // Returns what follows the prefix, which is why callers put a trailing space or part of
        // the event name into it.
        if (call.starts_with(prefix)) found.push_back(call.substr(prefix.size()));
    }
    return found;
}

} // namespace GameCore
