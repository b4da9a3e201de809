/*
 * Passes the survivors' screams on to the minimap, the HUD and the views, and turns the level of
 * fear into the volumes of the chase music.
 */
#include "app/common/audio/AudioManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/hud/top/UIMapTopLine.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "engine/core/math/Mathf.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <array>

namespace GameCore::MatchSetUp {
namespace {

constexpr float ScreamTextSeconds = 3;

struct ChaseLayer {
    std::string_view channel;
    float silentFear;
    float loudFear;
};

// Each layer starts where the one before it reaches full volume. At a fear of 0.65, chase2 is half
// way: (0.65 - 0.6) / (0.7 - 0.6) = 0.5.
constexpr std::array<ChaseLayer, 4> ChaseLayers{
    {{"chase1", 0.4f, 0.6f}, {"chase2", 0.6f, 0.7f}, {"chase3", 0.7f, 0.8f}, {"chase4", 0.8f, 0.9f}}};

void ShowOwnScream(Data::ScreamType type) {
    const auto term =
        type == Data::ScreamType::Pain ? "Map_message_youScreamPain" : "Map_message_youScreamForFear";
    UI::UIMapTopLine::inst()->SetInfo(
        "[A5A5A5FF]" + UI::UII2Localize::GetLocalization(term), ScreamTextSeconds);
}

// Takes a scream from `screamStream` and sends it on through `screamInternalStream` last, so
// listeners there run after the notification and the local player's own text.
void OnScream(const Data::Scream& scream) {
    scream.player->level->SendNotification(scream.notification());
    if (scream.player->isLocal) ShowOwnScream(scream.type);
    scream.player->screamInternalStream.Send(scream);
}

} // namespace

void RelayScreams(Data::Level& level, IConnectionCollector& tails) {
    for (Data::PlayerObject* survivor : level.survivors())
        survivor->screamStream.Listen(&OnScream).AddTo(tails);
}

void MixChaseMusic(float fear) {
    for (const ChaseLayer& layer : ChaseLayers)
        AudioManager::FadeVolume(
            layer.channel, Engine::Mathf::InverseLerp(layer.silentFear, layer.loudFear, fear));
}

} // namespace GameCore::MatchSetUp
