/*
 * Dresses the loading panel for a map from the records in `MapDatas`. `Prepare` picks a record by
 * its index, hands it to `ShowMap` and then draws a random hint. It doesn't make the panel
 * visible, so `Show` has to be called separately.
 */
#include "app/match/lobby/UILoadingScreen.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "tools/Extensions.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UILoadingScreen::fields = Engine::Describe<UILoadingScreen>("UILoadingScreen")
    .Records("MapDatas", &UILoadingScreen::MapDatas, Engine::Describe<LoadSceneData>()
        .Field("picture", &LoadSceneData::sprLocation)
        .Field("term", &LoadSceneData::tagNameLocation)
        .Field("colorLoadCircle", &LoadSceneData::colorLoadCircle)
        .Field("colorText", &LoadSceneData::colorText)
        .Field("colorTitle", &LoadSceneData::colorTitle))
    .Field("sprBackLocation", &UILoadingScreen::sprBackLocation)
    .Field("sprLoadingCircle", &UILoadingScreen::sprLoadingCircle)
    .Field("sprTitleBg", &UILoadingScreen::sprTitleBg)
    .Field("labelLevelname", &UILoadingScreen::labelLevelname)
    .Field("labelLoading", &UILoadingScreen::labelLoading)
    .Field("labelDescription", &UILoadingScreen::labelDescription);
// clang-format on

Engine::Handle<UILoadingScreen> UILoadingScreen::instance() {
    return StateMachine::panelPool()->Get<UILoadingScreen>();
}

std::vector<std::string> UILoadingScreen::Hints() {
    std::vector<std::string> hints = Engine::Localisation::terms();
    // Hints are found by their name, so a new localisation term with this text anywhere in it
    // joins the choice without a change here.
    std::erase_if(
        hints, [](const std::string& term) { return term.find("LoadingScreen_hint_") == std::string::npos; });
    return hints;
}

void UILoadingScreen::Prepare(int mapIndex) {
    // Map 1 is record 0, so the records must keep the order of the map numbers. An index outside
    // them, such as -1 for map 0, leaves the last map's picture, name and colours in place.
    if (mapIndex >= 0 && mapIndex < std::ssize(MapDatas))
        ShowMap(MapDatas[static_cast<std::size_t>(mapIndex)]);
    labelDescription->term(Tools::Extensions::Random(Hints()));
}

void UILoadingScreen::ShowMap(const LoadSceneData& map) {
    sprBackLocation->picture(map.sprLocation);
    labelLevelname->term(map.tagNameLocation);
    labelLevelname->color = map.colorText;
    labelLoading->color = map.colorText;
    sprLoadingCircle->color = map.colorLoadCircle;
    sprTitleBg->color = map.colorTitle;
}

} // namespace GameCore::UI
