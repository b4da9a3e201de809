/*
 * Checks the character selection screen: its list of frames, the tabs for items, stats and story,
 * the start button, and the extra buttons for testers. Most tests prepare an account through Open,
 * act on the screen, and compare its texts with the profile. Several change the account while the
 * screen is open, to see that it follows without being reopened. The selection is kept separately
 * for each role, so tests that switch between survivors and maniacs rely on what was chosen
 * before.
 */
#include "app/menus/character/UICharacterSelection.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/CharacterScreenFixture.h"
#include "engine/core/Preferences.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ScrollView.h"

namespace GameCore::UI {
namespace {

using Standin::Player;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class UICharacterSelectionTest : public CharacterScreenFixture {
protected:
    // Gives a large balance, more characters of both roles, and high levels and leagues for the
    // first one of each. The squared amounts run from 1 to 81, so the labels include one and two
    // digits.
    static void Enrich(Player& player) {
        player.AddGold(12'000);
        player.AddSilver(900'000);
        for (const int id : {2, 3, 4, 6, 101, 102}) player.UnlockCharacter(id);
        for (const int id : {Runner, Butcher}) {
            player.Character(id).set_level(12);
            player.Character(id).set_league(7);
            player.Character(id).set_rating(2);
        }
        for (int i = 1; i <= 9; ++i) {
            Standin::Inventory::Add(player, i, i * i);
            Standin::Inventory::Add(player, 100 + i, i);
        }
    }

    // Expects the items tab to be open already, and leaves the info tab open behind it.
    void ExpectGoodLayoutOfBothTabs(const std::string& name) {
        ExpectGoodLayout(name + "-items");
        ui.Tap("btnInfo");
        ExpectGoodLayout(name + "-info");
    }
};

TEST_F(UICharacterSelectionTest, ListsOwnCharactersFirstAndRemembersTheSelectionOfEachRole) {
    Open([](Player& player) { player.UnlockCharacter(Rogue); });
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_THAT(
        ui.Texts("listOfCharFrames"), testing::IsSupersetOf({"Runner", "Rogue", "Medic", "Scientist"}));
    // Rogue has id 4 and Medic id 2, so a list sorted by id alone would put Medic here; owning
    // Rogue moves him up.
    EXPECT_EQ(ui.Find("listOfCharFrames")->children()[1]->name(), "CharFrame_Rogue");
    EXPECT_TRUE(profile().Characters().Get(Rogue).IsUnlockedRecently().value());

    ui.Tap("CharFrame_Rogue");
    EXPECT_THAT(ui.Texts("labelTitleText"), ElementsAre("Rogue"));
    EXPECT_TRUE(ui.IsShown("CharFrame_Rogue/selection"));
    EXPECT_FALSE(ui.IsShown("CharFrame_Runner/selection"));
    // Selecting the character is what ends his mark as recently unlocked.
    EXPECT_FALSE(profile().Characters().Get(Rogue).IsUnlockedRecently().value());

    SwitchToManiacs();
    EXPECT_EQ(selectedId(), Butcher);
    ui.PressBack();
    ui.Tap("playSurvivorButton");
    EXPECT_EQ(selectedId(), Rogue);

    // The list now shows survivors, so an id from the other role falls back to Runner instead of
    // keeping Rogue.
    UICharacterSelection::instance()->SelectCharacter(Butcher);
    EXPECT_EQ(selectedId(), Runner) << "no frame holds a maniac";
}

TEST_F(UICharacterSelectionTest, LeavesOutACharacterThatIsNotConfigured) {
    Open([](Player& player) {
        player.user.mutable_balance()->clear_silver();
        // The account owns this id, but no character is configured for it, so no frame may lead to
        // it.
        player.UnlockCharacter(77);
    });
    ui.Tap("btnParameters");
    for (const auto& frame : ui.Find("listOfCharFrames")->children()) {
        ui.Tap(frame);
        EXPECT_NE(selectedId(), 77);
    }
    ui.PressBack();
    // Tapping a frame is what clears a recent unlock; without a frame, a badge for this one would
    // stay for good.
    EXPECT_FALSE(ui.IsShown("survivorBadge")) << "it can't be visited";
}

TEST_F(UICharacterSelectionTest, AnEmptyFrameAndALockedCharactersStartButtonOnlyExplain) {
    Open();
    ui.Tap("CharFrame_empty");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts(), Contains(HasSubstr("out of the fog")));
    EXPECT_EQ(selectedId(), Runner);

    // A locked character can still be selected and read about; just the details for owners are
    // missing, and the start button explains instead of leaving the screen.
    ui.Tap("CharFrame_Medic");
    ui.Tap("btnInfo");
    ui.Wait(0.3);
    EXPECT_FALSE(ui.IsShown("unlockedDetails"));
    ui.Tap("btnStartGame");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts(), Contains(HasSubstr("tells how to win it")));
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);

    // The frame and the details must change while they are shown, without another tap.
    ChangeAccount([](Player& player) { player.UnlockCharacter(Medic); });
    EXPECT_TRUE(ui.IsShown("unlockedDetails"));
    EXPECT_FALSE(ui.IsShown("CharFrame_Medic/lock"));
}

TEST_F(UICharacterSelectionTest, StartsMatchesAndCountsTheFirstTwoOfASurvivor) {
    // Goes to the lobby and back, then returns the stored count, or 0 if nothing has been stored
    // yet.
    const auto visitLobby = [this] {
        ui.Tap("btnStartGame");
        ui.Wait(0.5);
        EXPECT_EQ(StateMachine::State(), GameState::Lobby);
        ui.Tap("Lobby/BtnBack");
        ui.WaitFor("btnStartGame");
        return Engine::Preferences::Current().GetInt("TutorialStartGame").value_or(0);
    };
    Open([](Player& player) { player.UnlockCharacter(Butcher); });
    EXPECT_EQ(visitLobby(), 1);
    SwitchToManiacs();
    // A maniac's match leaves the count at 1. The next survivor's match raises it to 2, and the
    // one after that no longer changes it.
    EXPECT_EQ(visitLobby(), 1);
    ui.Tap("btnBack");
    ui.Tap("playSurvivorButton");
    EXPECT_EQ(visitLobby(), 2);
    EXPECT_EQ(visitLobby(), 2);
}

TEST_F(UICharacterSelectionTest, TheStoryStartsAtItsTopEachTimeItIsShown) {
    Open();
    ui.Tap("btnInfo");
    // A text this long exceeds its view, without which there would be nothing to scroll. The frame
    // that follows lets the layout take it in before the drag.
    ui.Find("Info/description")->Get<Engine::TextLabel>()->text(std::string(3'000, 'x'));
    ui.Frame();
    const auto story = ui.Find("Info/story")->Get<Engine::ScrollView>();
    ui.Drag("Info/story", {0, 300});
    ui.Wait(1);
    EXPECT_GT(story->value(), 0);
    // Leaving the tab and coming back must reset the scroll position, although the character stays
    // the same.
    ui.Tap("btnSkills");
    ui.Tap("btnInfo");
    EXPECT_EQ(story->value(), 0);
}

TEST_F(UICharacterSelectionTest, TheTabsFollowTheSelectedCharacter) {
    Open([](Player& player) { player.Character(Runner).set_level(4); });
    EXPECT_TRUE(ui.IsShown("stock"));
    ui.Tap("btnParameters");
    EXPECT_FALSE(ui.IsShown("stock"));
    EXPECT_THAT(ui.Texts("Sheet/headerLabel"), ElementsAre("Runner, Level 4"));
    ChangeAccount([](Player& player) { player.Character(Runner).set_level(5); });
    DismissDialogs();
    EXPECT_THAT(ui.Texts("Sheet/headerLabel"), ElementsAre("Runner, Level 5"));

    ui.Tap("btnInfo");
    // The info tab stays open when another character is selected, so its texts must change in
    // place.
    ui.Tap("CharFrame_Medic");
    EXPECT_THAT(ui.Texts("Info"), testing::IsSupersetOf({"Name: Nora Ashby", "Profession: Paramedic"}));
    SwitchToManiacs();
    ui.Tap("btnInfo");
    EXPECT_THAT(ui.Texts("Info"), Not(Contains(HasSubstr("Profession"))));

    ui.Tap("btnBack");
    ui.Tap("playSurvivorButton");
    // The survivors' selection was still Medic, who is locked. The stats therefore open, although
    // the info tab was the last one used.
    EXPECT_THAT(ui.Texts("Sheet/headerLabel"), ElementsAre("Medic, Level 1"))
        << "a locked one opens on its stats";
}

TEST_F(UICharacterSelectionTest, ShowsAndExplainsLevelAndLeague) {
    Open(Enrich);
    EXPECT_THAT(ui.Texts("Rating"), ElementsAre("Level", "12", "League", "7"));
    EXPECT_TRUE(ui.IsShown("Rating/Star1"));
    // The stars are numbered from 0, so a rating of 2 lights those up to Star1.
    EXPECT_FALSE(ui.IsShown("Rating/Star2"));
    ui.Tap("rankBtn");
    ui.WaitFor("rangIconSurvivor");
    ui.Wait(0.3);
    ExpectGoodLayout("help-league-rich");

    DismissDialogs();
    Tap("levelBtn");
    EXPECT_TRUE(ui.IsShown("levelIconSurvivor"));
    ExpectGoodLayout("help-level-rich");
}

TEST_F(UICharacterSelectionTest, AGainedLockpickRisesFromItsButton) {
    Open();
    EXPECT_TRUE(ui.IsShown("Consumable/button"));
    // The lockpick arrives while the screen is open: its button goes away at once, and the +1 is
    // there after 0.2 seconds but gone 2 seconds later.
    ChangeAccount([](Player& player) { player.user.set_goldenlockpick(true); });
    ui.Wait(0.2);
    EXPECT_FALSE(ui.IsShown("Consumable/button"));
    EXPECT_THAT(ui.Texts("ItemGain"), ElementsAre("+1"));
    ui.Wait(2);
    EXPECT_THAT(ui.Texts("ItemGain"), ElementsAre());
}

TEST_F(UICharacterSelectionTest, TheTestersButtonsAreHiddenAndInertInAReleaseBuild) {
    Open();
    EXPECT_FALSE(ui.IsShown("btnAdminLevelUp"));
    const auto screen = UICharacterSelection::instance()->object();
    // A hidden button can't be tapped, so it is looked up among the inactive objects and its click
    // raised directly. The unchanged bot level shows that the handler itself refuses, not just the
    // missing button.
    screen->FindNamed("btnAdminSwitchBotLevelS", Engine::Inactive::Include)
        ->Get<Engine::Button>()
        ->onClick.Raise();
    EXPECT_EQ(profile().OfflineBotLevelSurvivor, 1);
}

TEST_F(UICharacterSelectionTest, ATesterChangesTheSelectedCharacterAndClearsTheStock) {
    Open([](Player& player) {
        player.user.set_isadmin(true);
        player.UnlockCharacter(Medic);
        Standin::Inventory::Add(player, 1, 5);
    });
    ui.Tap("CharFrame_Medic");
    const auto& medic = profile().Characters().Get(Medic);
    // The order matters, as each row builds on the state left by those before it: the level goes
    // from 1 to 2 and is reset to 1 three rows later, while the rating rises to 2 and falls back
    // to 1. The cells are held by reference, so each is read after its tap.
    const std::tuple<const char*, const ICell<int>&, int> cases[] = {
        {"btnAdminLevelUp", medic.Level(), 2},
        {"btnAdminUpgradeSkill", medic.SkillLevel(), 1},
        {"btnAdminResetSkill", medic.SkillLevel(), 0},
        {"btnAdminCharReset", medic.Level(), 1},
        {"btnAdminRankUp", medic.Rating(), 2},
        {"btnAdminRankDown", medic.Rating(), 1}};
    for (const auto& [button, cell, expected] : cases) {
        ui.Tap(button);
        // A dialog opened by one button could otherwise cover the next.
        DismissDialogs();
        EXPECT_EQ(cell.value(), expected) << button;
    }

    EXPECT_THAT(ui.Texts("stock"), ElementsAre("5"));
    Tap("btnAdminInventoryClear");
    EXPECT_THAT(ui.Texts("stock"), ElementsAre());
}

TEST_F(UICharacterSelectionTest, ATestersKeyReplaysTheEffects) {
    for (const auto environment : {Net::Rest::Environment::Local, Net::Rest::Environment::Production}) {
        settings.environment = environment;
        Open();
        ui.PressKey(Engine::Key::A);
        // Short enough to catch the effect under way, while the character is still drawn smaller
        // than full size.
        ui.Wait(0.1);
        const bool isTester = environment == Net::Rest::Environment::Local;
        EXPECT_EQ(ui.Find("sprCharacter")->transform().localScale().x < 1, isTester);
        EXPECT_EQ(ui.IsShown("particleSystems/particles"), isTester);
    }
}

TEST_F(UICharacterSelectionTest, ATesterSwitchesTheBotLevels) {
    settings.environment = Net::Rest::Environment::Local;
    Open();
    ExpectGoodLayout("character-testers");
    // From 9 the switch goes to 1, so the level starts over rather than growing further.
    profile().OfflineBotLevelSurvivor = 9;
    Tap("btnAdminSwitchBotLevelS");
    EXPECT_THAT(ui.Texts("btnAdminSwitchBotLevelS"), ElementsAre("Switch BotLevelS: 1"));

    // The test compares with the earlier value, so it holds whichever way the switch stood.
    const bool wasDynamic = profile().IsDynamicBotLevel;
    Tap("btnAdminDynamicBotLevel");
    EXPECT_NE(profile().IsDynamicBotLevel, wasDynamic);
    EXPECT_TRUE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::Standby));
    // The standby dialog has to be gone before the next button is tapped.
    ui.WaitUntil([] { return PopupManager::Instance()->IsEmpty(); });

    ui.Wait(0.5);
    Tap("btnAdminSwitchBotLevelM");
    EXPECT_EQ(profile().OfflineBotLevelManiac, 2);
    EXPECT_TRUE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::Error));
}

TEST_F(UICharacterSelectionTest, ANarrowScreenShrinksTheCharactersAndTheStartButton) {
    Open();
    // The ratio of width to height decides, not the width: 1600 occurs with two results. Up to a
    // ratio of 1.6 the values lie on a line that rises by about 0.5744 per unit, so 1200 by 900
    // gives 0.56 + 0.3333 * 0.5744 = 0.7515. At 16 to 9 and beyond, the scale stays at 1.
    const std::pair<Engine::Vector2, float> cases[] = {
        {{1000, 1000}, 0.56f},
        {{1200, 900}, 0.7515f},
        {{1600, 1000}, 0.9046f},
        {{1600, 900}, 1},
        {{2000, 1000}, 1}};
    for (const auto& [screen, scale] : cases) {
        ui.ResizeScreen(screen);
        ui.Frame();
        for (const char* name : {"listOfCharFrames", "btnStartGame"})
            EXPECT_NEAR(ui.Find(name)->transform().localScale().x, scale, 0.0001f) << name << ' ' << screen.x;
    }
}

TEST_F(UICharacterSelectionTest, HasAGoodLayoutForANewAccount) {
    // Open would remove the items; Start keeps what a new account is given.
    Start();
    ui.Tap("playSurvivorButton");
    ExpectGoodLayoutOfBothTabs("character-new-survivor");
    SwitchToManiacs();
    // The maniac of a new account is locked and opens on his stats, so the items tab is chosen
    // before the check.
    ui.Tap("btnItems");
    ExpectGoodLayoutOfBothTabs("character-new-maniac");
}

TEST_F(UICharacterSelectionTest, HasAGoodLayoutForARichAccount) {
    Open(Enrich);
    // Two equipped items let the layout be checked with filled slots as well as a filled stock.
    ui.DragOnto("InventoryElement_3", "ItemAnchor_0");
    ui.DragOnto("InventoryElement_7", "ItemAnchor_1");
    ExpectGoodLayoutOfBothTabs("character-rich-survivor");
    SwitchToManiacs();
    // Enrich has unlocked this maniac, so no tap on the items tab is needed here.
    ExpectGoodLayoutOfBothTabs("character-rich-maniac");
}

} // namespace
} // namespace GameCore::UI
