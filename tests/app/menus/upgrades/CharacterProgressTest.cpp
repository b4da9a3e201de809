/*
 * Checks the small widgets that show a character's progress: the league stars, the help dialogs
 * for league and level, and the attribute row with its tooltip. The fixture starts the app in its
 * constructor, so each test begins with a live profile and UI root. Widgets are built from markup
 * through Show, while the help dialogs go through PopupManager. Expected numbers for the league
 * and the attribute come from the same config the widgets are given, so a change of balance does
 * not break these tests.
 */
#include "app/AppFixture.h"
#include "app/common/kit/UIRatingStars.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/menus/main/UIHelpReference.h"
#include "app/menus/upgrades/UICharacterSelection_Parametr_InvetarCell.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/UIRoot.h"

namespace GameCore::UI {
namespace {

struct CharacterProgressTest : AppFixture {
    CharacterProgressTest() { Start(); }

    template <class T>
    static Engine::Handle<T> Show(const std::string& element) {
        // The element is wrapped in its own panel and placed under the current UI root's camera,
        // so it can be tested without the screen it belongs to. Find then returns the component of
        // type T inside that panel.
        const auto panel = Engine::Template::Parse("<Panel depth='700'>" + element + "</Panel>");
        return panel.Instantiate(Engine::UIRoot::Current()->camera())->Find<T>();
    }
    static Data::ProfileModel::Character& character(int id) {
        return Data::Profile::Current().Characters().Get(id);
    }

    void OpenHelp(PopupType type, int characterId) {
        // The dialog's argument carries the address of the profile's own character, not a copy, so
        // character() has to return a reference.
        const HelpReferenceDTO dto{&character(characterId)};
        PopupManager::Instance()->InitializeDialog<UIHelpReference>(PriorityOfPopupDialog::Normal, dto, type);
        ui.Wait(0.5);
    }
};

TEST_F(CharacterProgressTest, StarsStepAndWrapIntoTheNextLeague) {
    using enum DirectionAnimStars;
    const auto stars = Show<UIRatingStars>("<ui.RatingStars/>");
    // The count runs from 0 to 3 and wraps at both ends: forward from 3 gives 0, and backward from
    // 0 gives 3.
    const std::tuple<int, DirectionAnimStars, int> cases[] = {
        {1, Forward, 2}, {3, Forward, 0}, {2, Backward, 1}, {0, Backward, 3}};
    for (const auto& [before, direction, after] : cases) {
        stars->SetStateRewards(before);
        stars->StartAnim(direction);
        ui.Wait(0.5);
        EXPECT_EQ(stars->CountStar(), after);
        // Stars fill from index 0. With an expected count of 2, Star0 and Star1 are shown and
        // Star2 is not.
        for (int i = 0; i < 3; ++i) EXPECT_EQ(ui.IsShown("Star" + std::to_string(i)), i < after) << before;
    }
}

TEST_F(CharacterProgressTest, StarsLightAndFadeWithoutGainingPoints) {
    const auto stars = Show<UIRatingStars>("<ui.RatingStars/>");
    const auto shown = [this] {
        // The animations need time to settle before visibility can be read.
        ui.Wait(0.5);
        return std::array{ui.IsShown("Star0"), ui.IsShown("Star1"), ui.IsShown("Star2")};
    };
    stars->SetStateRewards(1);
    stars->PlayAnimationRewards(2, true);
    // Star0 is lit by the state of 1 and Star2 by the animation, so Star1 stays dark between them.
    EXPECT_EQ(shown(), (std::array{true, false, true}));
    stars->PlayAllAnimation(false);
    EXPECT_EQ(shown(), (std::array{false, false, false}));
    // The animations change the picture alone: after lighting one star and fading all three, the
    // count is still the 1 that was set.
    EXPECT_EQ(stars->CountStar(), 1);
}

TEST_F(CharacterProgressTest, TheLeaguesHelpNamesItsThresholds) {
    OpenHelp(PopupType::HelpOfRank, 101);
    EXPECT_TRUE(ui.IsShown("rangIconManiac"));
    EXPECT_FALSE(ui.IsShown("rangIconSurvivor") || ui.IsShown("levelIconManiac"));
    const Data::League& league = Data::Config::Inst().Leagues[1];
    // The thresholds must appear in this order, with other words allowed between them. The spaces
    // around each number keep a 5 from matching inside 250.
    const std::string numbers =
        Engine::Format(" {0} .* {1} .* {2} ", league.decExp, league.incExp, league.inc2Exp);
    EXPECT_THAT(ui.Texts("HelpReference/labelDescription").at(0), testing::ContainsRegex(numbers));
    ExpectGoodLayout("help-league");
}

TEST_F(CharacterProgressTest, TheLevelsHelpShowsTheLevel) {
    OpenHelp(PopupType::HelpOfLevel, 1);
    EXPECT_TRUE(ui.IsShown("levelIconSurvivor"));
    EXPECT_THAT(ui.Texts("HelpReference"), testing::IsSupersetOf({"Character level", "1"}));
    ExpectGoodLayout("help-level");
}

TEST_F(CharacterProgressTest, AnAttributesRowShowsItsGainAndExplainsItself) {
    const auto speed = Data::CharacterAttributeEnum::CommonSpeed;
    const int value = character(1).Config()->GetAttribute(1, speed);
    // The row promises what the next level adds, so the gain is the attribute at level 2 minus
    // that at level 1, for example 6 - 5 = 1, shown as +1.
    const int gain = character(1).Config()->GetAttribute(2, speed) - value;
    ConnectionCollector connections;
    const auto row = Show<UICharacterSelection_Parametr_InvetarCell>("<ui.AttributeRow width='444'/>");
    row->InitCell(Data::Config::Inst().CharacterAttributes[speed], character(1), connections);
    ui.Frame();
    EXPECT_THAT(ui.Texts("labelCurrentValue"), testing::ElementsAre(std::to_string(value)));
    // The label's text is read directly because it has to be empty, not "+0", when the next level
    // brings no gain.
    EXPECT_EQ(
        ui.Find("labelNextValue")->Get<Engine::TextLabel>()->text(),
        gain > 0 ? Engine::Format("+{0}", gain) : "");

    ui.Tap(row->object());
    ui.Wait(0.3);
    EXPECT_TRUE(TooltipManager::Instance()->isActive());
    const Engine::Vector3 tip = ui.Find("normalBubble/Tail")->transform().position();
    // The tail's position is converted into the row's own coordinates, so the check holds wherever
    // the row stands on screen. Half of the width of 444 is 222, and a tail further than that from
    // the row's origin to either side would miss the row.
    EXPECT_LT(std::abs(row->transform().InverseTransformPoint(tip).x), 444 / 2) << "points beside the row";
}

} // namespace
} // namespace GameCore::UI
