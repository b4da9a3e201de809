/*
 * Runs the client against a backend in the same process, with curl as the transport and a wrapper
 * around it that can inject faults. Launch builds the config and the stage, Settle steps frames
 * until requests and dialogs stop, and SignIn starts the session on top of that. TakePaths shows
 * what the client sent, while StoredAccount shows what the backend kept. Only the config and the
 * stage are rebuilt by a second Launch; the backend, the preferences and the ports stay, so it
 * acts as a restart of the client.
 */
#pragma once

#include "backend/RecordingPorts.h"
#include "backend/common/TimerInstance.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "backend/rest/RestClientCarrier.h"
#include "config/DevelopmentConfig.h"
#include "engine/core/Preferences.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/DesktopDevice.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/Stage.h"
#include "messages/MessageText.h"
#include "standin/backend/GameService.h"
#include "standin/backend/LocalBackend.h"

namespace GameCore {

/// One installation of the real client, with a local backend of its own.
class Installation {
public:
    Installation() { Launch(); }
    ~Installation() { Quit(); }

    static Net::Rest::RestClient& client() { return Net::Rest::RestClient::Inst(); }
    static Data::Profile& profile() { return Data::Profile::Current(); }

    void Launch() {
        // On a restart the old stage has to be gone before the config under it is replaced. In the
        // constructor there is no stage yet, and this does nothing.
        Quit();
        config.emplace();
        stage.emplace();
        Net::Rest::RestSettings settings;
        settings.productionUrl = backend.url();
        stage->root()->Create("Timer")->Add<TimerInstance>();
        stage->root()->Create("RestClient")->Add<Net::Rest::RestClientCarrier>(settings);
    }

    /// Runs frames until the client has been quiet for a while, and confirms every dialog meanwhile.
    void Settle(int quietFrames = 4) {
        // An active frame sets the count to 0 and the increment makes it 1, so with the default of
        // 4 the loop ends after three more quiet frames, or 1.5 seconds of manual time.
        for (int quiet = 0; quiet < quietFrames; ++quiet) {
            const std::size_t sent = http.requests.size();
            time.Advance(0.5);
            stage->Step();
            if (ports.button || http.requests.size() > sent) quiet = 0;
            // Take has to leave the button empty, or the loop would never get quiet. An action
            // that opens another dialog sets a new button, which is pressed in the next frame.
            ports.button.Take()();
        }
    }

    void SignIn() {
        // A missing token counts as an empty one: both create an account, and any other token goes
        // straight to the main call.
        client().credentials().authToken().value_or("").empty() ? client().CallAuthCreate()
                                                                : client().CallMain();
        Settle();
    }

    std::vector<std::string> TakePaths() {
        std::vector<std::string> paths;
        // The exchange empties the list, so each call returns only the requests since the one
        // before.
        for (const auto& request : std::exchange(http.requests, {}))
            paths.push_back(request.url.substr(backend.url().size()));
        return paths;
    }

    std::string StoredAccount() {
        std::string text;
        backend.game().WithAccount(
            1, [&](Standin::Player& player) { text = Messages::ToText(player.account); });
        return text;
    }

    Engine::LogCapture log;
    Engine::ManualTime time;
    Engine::TemporaryFolder folder;
    // The backend's own clock, apart from `time`: Settle does not move it, so a test sets it
    // directly. It is atomic because the backend reads it through the lambda below, on whatever
    // thread it calls its clock.
    std::atomic<std::int64_t> now = 1'800'000'000;
    // Needs the folder and `now`, so both are declared above it and are destroyed after it.
    Standin::LocalBackend backend{
        {.database = folder.path / "accounts",
         .config = &Data::DevelopmentConfig::message(),
         .clock = [this] { return now.load(); }}};
    Engine::CurlHttp curl;
    Engine::FaultyHttp http{curl};
    RecordingPorts ports;

private:
    void Quit() {
        if (stage) stage->Quit();
        stage.reset();
    }

    Engine::Preferences preferences;
    Engine::DesktopDevice device;
    std::optional<Data::FreshConfig> config;
    std::optional<Engine::Stage> stage;
};

} // namespace GameCore
