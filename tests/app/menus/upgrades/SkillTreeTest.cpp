/*
 * Walks through the skill tree: which marks each skill carries, what its popup says, why learning
 * may be refused, and how a learned skill is presented. Showing turns the marks on screen into a
 * list of positions, so one comparison covers the whole tree. SetSkillLevel changes the account
 * from the backend's side, which brings up the learned popup without a purchase. That popup
 * occupies the action queue until it is left by its button or the back key, and the last tests
 * depend on this.
 */
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/StateMachine.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/upgrades/UpgradesFixture.h"
#include "config/Config.h"
#include "engine/scene/SoundJournal.h"

namespace GameCore::UI {

namespace {

using testing::Contains;
using testing::ElementsAre;

struct SkillTreeTest : UpgradesFixture {
    /// The positions of the skills that show a part.
    std::vector<int> Showing(const std::string& part) {
        std::vector<int> positions;
        // Positions count from 1, like the names of the skills on screen.
        for (int position = 1; position <= 10; ++position) {
            if (ui.IsShown("Skill" + std::to_string(position) + '/' + part)) positions.push_back(position);
        }
        return positions;
    }
    void SetSkillLevel(int level) {
        ChangeAccount([=](Standin::Player& player) { player.Character(Runner).set_skilllevel(level); });
        // A raised level brings up the learned popup, and the wait gives it time to appear before
        // a test taps it.
        ui.Wait(0.6);
    }
};

TEST_F(SkillTreeTest, ShowsWhatIsLearnedNextAndLocked) {
    StartRich(11, 2);
    OpenTab("btnSkills");
    EXPECT_THAT(Showing("learned"), ElementsAre(1, 2));
    // With two skills learned, the arrow is lit at the last of them and the plus stands at the
    // next one, 3.
    EXPECT_THAT(Showing("litArrow"), ElementsAre(2));
    EXPECT_THAT(Showing("plusIcon"), ElementsAre(3));
    // At level 11 the skills from 6 on are locked, because Skill6 asks for level 12. Skills 4 and
    // 5 carry no lock although 3 has to be learned first.
    EXPECT_THAT(Showing("locked"), ElementsAre(6, 7, 8, 9, 10));
    Tap("Skill3");
    EXPECT_THAT(Showing("light"), ElementsAre(3));
    ExpectGoodLayout("skills-rich");

    Tap("closePopupBtn");
    EXPECT_FALSE(ui.IsShown("Skills/popup"));
    Tap("Skill1");
    EXPECT_THAT(ui.Texts("Skills/popup"), ElementsAre("+2", "Light feet", "Permanently raises Speed."));

    UICharacterSelection::instance()->SelectCharacter(Medic);
    ui.Frame();
    // Choosing another character must close the popup, which would otherwise still describe the
    // Runner's skill.
    EXPECT_FALSE(ui.IsShown("Skills/popup"));
    EXPECT_THAT(ui.Texts("Skill4"), ElementsAre("+10%")) << "by its setup; its type has no percent sign";
}

TEST_F(SkillTreeTest, EverySkillFitsItsPopupInBothLanguages) {
    Start();
    OpenTab("btnSkills");
    ExpectGoodLayout("skills-new");
    for (const LanguageData& locale : LocalizationManager::Locales()) {
        ActionManager::Language(std::string(locale.Code));
        for (const auto& [id, character] : Data::Config::Inst().Characters) {
            // The screen lists characters by role, so it is set up for this character's role
            // before the character is selected.
            UICharacterSelection::instance()->InitScreen(character.role);
            UICharacterSelection::instance()->SelectCharacter(id);
            for (const auto& [position, skill] : character.skills) {
                UICharacterSelection_CategorySwitcher::instance()->SwitchStateToSkills(skill);
                // This runs for each skill of each character in each language, so the wait is kept
                // short.
                ui.Wait(0.04);
                EXPECT_THAT(ui.LayoutFaults(), testing::IsEmpty()) << skill.title();
            }
        }
    }
    ui.Wait(0.3);
    // The loops leave the last skill of the last character open, in the last language. This layout
    // is taken in that state, so it depends on their order.
    ExpectGoodLayout("skills-maniac");
}

TEST_F(SkillTreeTest, ExplainsWhyASkillCannotBeLearnedYet) {
    StartRich(10, 2);
    OpenTab("btnSkills");
    // Two skills are learned, so 3 would be next and Skill5 is refused for its order. Skill6 is
    // out of order as well, but at level 10 the missing level is the reason given.
    const std::pair<const char*, const char*> refusals[] = {
        {"Skill5", "Learn the earlier skills first."}, {"Skill6", "Train this character to level 12 first."}};
    for (const auto& [skill, reason] : refusals) {
        Tap(skill);
        // A new journal for each skill, so that one refusal's sound cannot pass for the other's.
        Engine::SoundJournal sounds;
        Tap("skillUpBtn_locked");
        EXPECT_THAT(ui.Texts(), Contains(reason));
        EXPECT_THAT(sounds.Take(), Contains("menu_error"));
    }
    EXPECT_FALSE(training().IsActive().value());
}

TEST_F(SkillTreeTest, LearnsASkillAndPresentsIt) {
    StartRich(2);
    OpenTab("btnSkills");
    Tap("Skill1");
    const int before = silver();
    Tap("skillUpBtn_buy");
    EXPECT_EQ(silver(), before - 300);
    EXPECT_THAT(ui.Texts("timeUpgrade"), ElementsAre("Training is under way"));
    ExpectGoodDialog("SpeedSkillUp", [this] { ui.Tap("skillUpBtn_timer"); });

    Tap("skillUpBtn_timer");
    Tap("btnSkipTime");
    EXPECT_EQ(runner().SkillLevel().value(), 1);
    // The presentation follows the end of the training with a delay, so the test waits for it
    // instead of expecting it at once.
    ui.WaitFor("SkillLevelUp");
    ui.Wait(0.6);
    EXPECT_THAT(ui.Texts("SkillLevelUp"), Contains("Light feet"));
    EXPECT_TRUE(ui.IsShown("survivorStamp"));
    EXPECT_FALSE(ui.IsShown("maniacStamp"));
    ExpectGoodLayout("SkillLevelUp");
    Tap("nextBtn");
    EXPECT_THAT(Showing("learned"), ElementsAre(1));
    EXPECT_FALSE(ui.IsShown("skillUpBtn_buy") || ui.IsShown("skillUpBtn_timer"));
}

TEST_F(SkillTreeTest, TheLearnedPopupLeadsToItsSkill) {
    StartRich(10, 2);
    SetSkillLevel(4);
    Tap("nextBtn");
    // The character screen was not opened beforehand; the popup's button has to lead there.
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_THAT(ui.Texts("Skills/popup"), Contains("Athlete"));
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
}

TEST_F(SkillTreeTest, TheBackKeyOnTheLearnedPopupReleasesTheActionQueueOnce) {
    StartRich(10);
    SetSkillLevel(1);
    int actions = 0;
    // The learned popup holds the queue, so neither action runs yet. Neither action reports its
    // own end, so one release lets exactly one run and leaves the count at 1; a second release
    // would make it 2.
    for (int i = 0; i < 2; ++i) ActionQueueController::Inst().AddAction([&] { ++actions; });
    EXPECT_EQ(actions, 0);
    ui.PressBack();
    ui.Wait(0.3);
    EXPECT_EQ(actions, 1);
}

TEST_F(SkillTreeTest, SurvivesAResetToNoSkills) {
    StartRich(10, 3);
    OpenTab("btnSkills");
    // A level that falls from 3 to 0 has no new skill to present. The tree has to drop its marks
    // and offer the first skill again.
    SetSkillLevel(0);
    EXPECT_THAT(Showing("learned"), testing::IsEmpty());
    EXPECT_THAT(Showing("plusIcon"), ElementsAre(1));
}

} // namespace

} // namespace GameCore::UI
