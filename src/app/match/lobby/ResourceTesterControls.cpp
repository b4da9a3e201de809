/*
 * Wires the testers' buttons to their shortcuts once, when the component is created. Two skip time
 * and one adds currency through admin calls of the REST client, one steps through the debug maps,
 * and one opens the ads debugger.
 */
#include "app/match/lobby/ResourceTesterControls.h"

#include "app/common/kit/MenuClick.h"
#include "app/match/host/GameHost.h"
#include "app/match/host/OfflineMultiplayer.h"
#include "backend/rest/RestClient.h"
#include "config/Map.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {

namespace {

void AddTestCurrency() {
    // The rank bonus is a percentage on top of 1000: a bonus of 50 gives 1.5 * 1000 = 1500. A
    // fraction is cut off, not rounded.
    const int amount = Engine::Truncate((1 + static_cast<float>(GameHost::GetRankBonus()) / 100) * 1000);
    Net::Rest::RestClient::Inst().CallAdminAddCurrency(5, amount, amount, 0);
}

} // namespace

// clang-format off
const Engine::FieldTable ResourceTesterControls::fields = Engine::Describe<ResourceTesterControls>("ResourceTesterControls")
    .Field("adminSkip10Min", &ResourceTesterControls::adminSkip10Min)
    .Field("adminSkip30Min", &ResourceTesterControls::adminSkip30Min)
    .Field("btnAddGold", &ResourceTesterControls::btnAddGold)
    .Field("adminChangeMap", &ResourceTesterControls::adminChangeMap)
    .Field("adminMediation", &ResourceTesterControls::adminMediation);
// clang-format on

void ResourceTesterControls::onCreate() {
    OnTesterClick(adminSkip10Min, [] { Net::Rest::RestClient::Inst().CallAdminSkipTime(30 * 60); });
    OnTesterClick(adminSkip30Min, [] { Net::Rest::RestClient::Inst().CallAdminSkipTime(24 * 60 * 60); });
    OnTesterClick(btnAddGold, AddTestCurrency);
    OnTesterClick(adminChangeMap, [this] { ChangeMap(); });
    OnTesterClick(adminMediation, AdsController::ShowDebugger);
}

void ResourceTesterControls::ChangeMap() {
    // A reference to the static setting, so the choice outlasts this component.
    int& map = OfflineMultiplayer::mapDebug;
    // There are `Count + 1` values, as 0 stands for a random map: after the last map, (Count + 1)
    // % (Count + 1) leads back to 0.
    map = (map + 1) % (Data::Maps::Count + 1);
    const std::string_view name = map == 0 ? "Random map" : ToText(static_cast<Data::Maps::Map>(map));
    adminChangeMap->object()->Find<Engine::TextLabel>()->text(std::string(name));
}

} // namespace GameCore::UI
