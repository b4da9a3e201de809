/*
 * Fills a help popup that explains either a character's rank or its level. The popup's type
 * selects the case, and the role selects which icon appears. Both cases end in Show, which writes
 * the three labels. The text for a rank is put together from numbered paragraphs and the league's
 * values, while that for a level is a single term.
 */
#include "app/ui/menus/UIHelpReference.h"

#include "app/ui/framework/PopupArguments.h"
#include "app/ui/framework/UII2Localize.h"
#include "backend/model/Character.h"
#include "config/Config.h"
#include "engine/core/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {

std::string DescribeLeague(const Data::League& league) {
    const auto paragraph = [](int number) {
        return UII2Localize::GetLocalization("HelpReference_Rang_Description" + std::to_string(number));
    };
    // Only the first paragraph has placeholders, filled in this order: incExp as {0}, inc2Exp as
    // {1} and decExp as {2}. Each translation has to keep to these numbers.
    std::string text = Engine::Format(paragraph(1), league.incExp, league.inc2Exp, league.decExp);
    // These paragraphs are appended as they are, so a placeholder in them would appear literally.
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
    // The popup has to be opened with a HelpReferenceDTO that holds a character. Its values are
    // read once, and the popup doesn't follow later changes.
    const Data::ProfileModel::Character& character = *DTO<HelpReferenceDTO>()->Character;
    // The icons are only switched on below, never off, so the template has to start with all four
    // hidden.
    const bool isManiac = character.Role() == Data::Role::Maniac;
    // Any type other than HelpOfRank is treated as help about the level.
    if (Type() == PopupType::HelpOfRank) {
        const int league = character.League().value();
        (isManiac ? rangIconManiac : rangIconSurvivor)->active(true);
        // The league's number is both the headline's figure and the index into the config, so an
        // entry has to exist for it.
        Show("HelpReference_Rang", league, DescribeLeague(Data::Config::Inst().Leagues[league]));
    } else {
        const std::string description = UII2Localize::GetLocalization("HelpReference_Level_Description");
        (isManiac ? levelIconManiac : levelIconSurvivor)->active(true);
        Show("HelpReference_Level", character.Level().value(), description);
    }
}

void UIHelpReference::Show(const std::string& headerTerm, int number, const std::string& description) {
    header->term(headerTerm);
    headerLevel->text(std::to_string(number));
    labelDescription->text(description);
}

} // namespace GameCore::UI
