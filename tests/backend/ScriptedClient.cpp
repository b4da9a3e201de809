/*
 * Plays the backend by hand: the client runs on a stage in manual time, and its requests wait in a
 * scripted HTTP object until the test answers or refuses them. The Pending methods look at the
 * newest exchange and unpack its envelope, and each of them first runs the client for 0.1 seconds,
 * so even looking moves the time. Configure and Sync go around HTTP and hand their messages
 * straight to the config and the profile.
 */
#include "backend/ScriptedClient.h"

#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"

#include <google/protobuf/text_format.h>
#include <memory>
#include <stdexcept>

namespace GameCore {
namespace {

template <class SomeMessage>
SomeMessage FromTextFormat(const std::string& text) {
    SomeMessage message;
    // A misspelt field makes the test fail here instead of leaving a half-filled message.
    if (!google::protobuf::TextFormat::ParseFromString(text, &message))
        throw std::logic_error("Malformed: " + text);
    return message;
}

// The outer message carries the token, the timestamp and the encoded inner message in its data.
Net::Rest::RequestContainer EnvelopeOf(const Engine::ScriptedHttp::Exchange& exchange) {
    return Messages::Parse<Net::Rest::RequestContainer>(exchange.request.body.value());
}

} // namespace

ScriptedClient::ScriptedClient(Net::Rest::RestSettings settings) {
    stage.root()->Create("Timer")->Add<TimerInstance>();
    stage.root()->Create("RestClient")->Add<Net::Rest::RestClientCarrier>(std::move(settings));
}

void ScriptedClient::Run(double seconds) {
    constexpr double frame = 0.02;
    // Repeated subtraction of 0.02 does not end at exactly 0. Comparing with half a frame keeps
    // 0.1 seconds at five steps, with no sixth for the rounding error.
    for (double left = seconds; left > frame / 2; left -= frame) {
        time.Advance(frame);
        stage.Step();
    }
}

std::string ScriptedClient::Encoded(const std::string& state) {
    return Messages::Encode(FromTextFormat<Net::Rest::StateMain>(state));
}

void ScriptedClient::Configure(const std::string& gameConfig) {
    const auto message = FromTextFormat<Net::Rest::GameConfig>(gameConfig);
    Data::Config::OnSync(&message);
}

void ScriptedClient::Sync(const std::string& state) {
    Data::Profile::OnSync(FromTextFormat<Net::Rest::StateMain>(state));
}

std::string ScriptedClient::PendingPath() {
    // Gives a request that was just made or queued the time to leave.
    Run();
    if (http.exchanges.empty() || !http.exchanges.back().open) return "";
    return http.exchanges.back().request.url.substr(client().settings().apiUrl().size());
}

Engine::ScriptedHttp::Exchange& ScriptedClient::Pending() {
    if (PendingPath().empty()) throw std::logic_error("No request is on its way");
    return http.exchanges.back();
}

std::string ScriptedClient::PendingMessage(const std::string& type) {
    using namespace google::protobuf;
    // "User.Upgrade" is looked up as "GameCore.Net.Rest.User.Upgrade", so the type must be written
    // exactly as in the protocol.
    const Descriptor* descriptor =
        DescriptorPool::generated_pool()->FindMessageTypeByName("GameCore.Net.Rest." + type);
    // The factory owns the prototype, but the caller owns what New returns.
    const std::unique_ptr<Message> message(
        MessageFactory::generated_factory()->GetPrototype(descriptor)->New());
    Messages::Parse(*message, EnvelopeOf(Pending()).data());
    // Fields that are not set are left out, so expected texts name only the others.
    return message->ShortDebugString();
}

std::string ScriptedClient::PendingToken() { return EnvelopeOf(Pending()).token(); }

std::uint64_t ScriptedClient::PendingTimestamp() { return EnvelopeOf(Pending()).timestamp(); }

void ScriptedClient::Respond(std::string body, int status) {
    Pending().Answer(std::move(body), status);
    Run();
}

void ScriptedClient::LoseConnection() {
    // Each Pending lets 0.1 seconds pass for the next attempt to start, and throws if none did.
    // With the 2.7 below, about 3 seconds pass in all.
    for (int attempt = 0; attempt < 3; ++attempt) Pending().Refuse();
    Run(2.7);
}

} // namespace GameCore
