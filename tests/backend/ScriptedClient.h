#pragma once

#include "backend/RecordingPorts.h"
#include "backend/common/TimerInstance.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClientCarrier.h"
#include "config/FreshConfig.h"
#include "engine/core/Preferences.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "engine/net/DesktopDevice.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/scene/Stage.h"

#include <gmock/gmock.h>
#include <string>
#include <vector>

namespace GameCore {

/// The real client and profile on a stage, with the test in the place of the backend. Messages are written
/// in protobuf's text format.
class ScriptedClient : public testing::Test {
protected:
    using Lines = std::vector<std::string>;

    explicit ScriptedClient(Net::Rest::RestSettings settings = {});

    static Net::Rest::RestClient& client() { return Net::Rest::RestClient::Inst(); }
    static Data::Profile& profile() { return Data::Profile::Current(); }

    void Run(double seconds = 0.1);

    /// The encoded `StateMain`.
    static std::string Encoded(const std::string& state);
    static void Configure(const std::string& gameConfig);
    /// Syncs the profile without a request.
    static void Sync(const std::string& state);
    static void SyncUser(const std::string& user) { Sync("user {" + user + "}"); }

    /// The request that is on its way; throws if there is none.
    Engine::ScriptedHttp::Exchange& Pending();
    /// Its path below the API prefix; empty if there is none.
    std::string PendingPath();
    /// Its inner message, which is of the named type: "User.MoveItem".
    std::string PendingMessage(const std::string& type);
    std::string PendingToken();
    std::uint64_t PendingTimestamp();

    void Answer(const std::string& state = "time: 1") { Respond(Encoded(state), 200); }
    void Respond(std::string body, int status);
    /// Refuses all attempts of the request, and waits for the dialog.
    void LoseConnection();

    /// A callback that adds its name and arguments to `heard`.
    template <class... Arguments>
    Callback<Arguments...> Listener(const std::string& name) {
        const auto hear = [this, name](Arguments... arguments) {
            heard.push_back((name + ... + (" " + Engine::ToText(arguments))));
        };
        return {connections, hear};
    }

    Engine::LogCapture log;
    Engine::ManualTime time;
    Engine::TemporaryFolder folder;
    Engine::Preferences preferences{folder.path / "preferences.json"};
    Data::FreshConfig config;
    Engine::DesktopDevice device;
    Engine::ScriptedHttp http;
    RecordingPorts ports;
    Engine::Stage stage;
    Lines heard;
    ConnectionCollector connections;
};

} // namespace GameCore
