/*
 * Dresses the loading screen for the map that is about to be loaded. Prepare picks the map's
 * record from the template's list by its index, ShowMap copies the picture, name and colours into
 * the widgets, and a random hint is chosen in addition. The screen itself lives in the state
 * machine's panel pool, from which instance fetches it.
 */
#include "app/ui/menus/UILoadingScreen.h"

#include "app/client/flow/PanelPool.h"
#include "app/client/flow/StateMachine.h"
#include "app/ui/framework/UII2Localize.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "tools/Extensions.h"

namespace GameCore::UI {

namespace {

// Gathers the hints from the localisation's terms on each call, so a new hint needs only a new
// term and no change here. At least one has to exist, since Random picks from the list.
std::string GetRandomHints() {
    std::vector<std::string> hints;
    for (const std::string& term : Engine::Localisation::terms()) {
        // The marker may stand anywhere in the term, not just at its beginning.
        if (term.find("LoadingScreen_hint_") != std::string::npos) hints.push_back(term);
    }
    return UII2Localize::GetLocalization(Tools::Extensions::Random(hints));
}

} // namespace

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

void UILoadingScreen::Prepare(int mapIndex) {
    // With 4 maps, the indices 0 to 3 are shown. For -1 or 4 the picture, name and colours stay as
    // they were, and only the hint changes.
    if (mapIndex >= 0 && mapIndex < std::ssize(MapDatas))
        ShowMap(MapDatas[static_cast<std::size_t>(mapIndex)]);
    labelDescription->text(GetRandomHints());
}

// The template names two of these values differently: sprLocation is read from picture, and
// tagNameLocation from term.
void UILoadingScreen::ShowMap(const LoadSceneData& map) {
    sprBackLocation->picture(map.sprLocation);
    // The tag isn't closed, so it covers the whole name. The term is translated now, and the label
    // doesn't follow a later change of language.
    labelLevelname->text("[b]" + UII2Localize::GetLocalization(map.tagNameLocation));
    labelLevelname->color = map.colorText;
    labelLoading->color = map.colorText;
    sprLoadingCircle->color = map.colorLoadCircle;
    sprTitleBg->color = map.colorTitle;
}

} // namespace GameCore::UI
