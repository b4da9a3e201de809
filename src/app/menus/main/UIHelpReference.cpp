/*
 * Fills one dialog with either of two explanations: the league for `HelpOfRank`, the level for any
 * other type. The character comes from the dialog's arguments, and its role picks the icon. Level
 * and league are read once at the start, so a change while the dialog is open isn't followed.
 */
#include "app/menus/main/UIHelpReference.h"

#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "backend/model/Character.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {

std::string DescribeLeague(const Data::League& league) {
    const auto paragraph = [](int number) {
        return UII2Localize::GetLocalization("HelpReference_Rang_Description" + std::to_string(number));
    };
    // Only the first paragraph takes numbers, namely the league's three experience values.
    // Paragraphs 2 to 4 are appended unformatted, each after a line that holds a single blank.
    std::string text = Engine::Format(paragraph(1), league.incExp, league.inc2Exp, league.decExp);
    for (const int number : {2, 3, 4}) text += "\n \n" + paragraph(number);
    return text;
}

} // namespace

// clang-format off
const Engine::FieldTable UIHelpReference::fields = Engine::Describe<UIHelpReference>("UIHelpReference")
    .Field("labelDescription", &UIHelpReference::labelDescription)
    .Field("header", &UIHelpReference::header)
    .Field("headerLevel", &UIHelpReference::headerLevel)
    .Field("levelIconSurvivor", &UIHelpReference::levelIconSurvivor)
    .Field("levelIconManiac", &UIHelpReference::levelIconManiac)
    .Field("rangIconSurvivor", &UIHelpReference::rangIconSurvivor)
    .Field("rangIconManiac", &UIHelpReference::rangIconManiac);
// clang-format on

void UIHelpReference::onStart() {
    // The opener must pass the arguments with a character set, since both pointers are followed
    // without a check.
    const Data::ProfileModel::Character& character = *DTO<HelpReferenceDTO>()->Character;
    const bool isManiac = character.Role() == Data::Role::Maniac;
    // Each branch only switches one icon on. Nothing here hides the other three, so they have to
    // start out hidden.
    if (Type() == PopupType::HelpOfRank) {
        (isManiac ? rangIconManiac : rangIconSurvivor)->active(true);
        ShowLeague(character.League().value());
    } else {
        (isManiac ? levelIconManiac : levelIconSurvivor)->active(true);
        ShowLevel(character.Level().value());
    }
}

void UIHelpReference::ShowLevel(int level) {
    header->term("HelpReference_Level");
    headerLevel->text(std::to_string(level));
    labelDescription->term("HelpReference_Level_Description");
}

void UIHelpReference::ShowLeague(int league) {
    header->term("HelpReference_Rang");
    headerLevel->text(std::to_string(league));
    // A single term isn't enough here, as the text is composed of four terms and the league's
    // numbers. The callback captures just the league number and looks the configuration up
    // whenever it runs.
    LocalizationManager::Bind(
        labelDescription, [league] { return DescribeLeague(Data::Config::Inst().Leagues[league]); });
}

} // namespace GameCore::UI
