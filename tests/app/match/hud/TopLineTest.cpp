/*
 * Checks what the head of the match screen and the tags above the figures tell about the players
 * and the generators. Most tests change the simulation directly, by starting or cancelling effects
 * or setting progress, then let screen time pass and read the widgets. PortraitOf finds a player's
 * portrait by the displayed name, and IconOf and IsRed build on it. The waits are fitted to the
 * animations, so a changed duration there can make a check look too early or too late.
 */
#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/match/hud/HudFixture.h"
#include "app/match/hud/actions/PlayerStatusbar.h"
#include "app/match/hud/top/UIMapCharacterStatus.h"
#include "app/match/hud/top/UIMapTopLine.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/templates/Template.h"
#include "engine/scene/templates/Theme.h"
#include "engine/widgets/UIRoot.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"

namespace GameCore::UI {
namespace {

using namespace Common::Game::Effects;

class TopLineTest : public HudFixture {
protected:
    // Returns the first portrait whose label equals the username, so the names within a match have
    // to differ. The handle is empty when nobody matches, and the callers use it directly, so they
    // may only ask for players of the running match.
    Engine::Handle<Engine::SceneObject> PortraitOf(const Data::PlayerObject& player) const {
        for (const auto& portrait : ui.Find("portraits")->children()) {
            if (portrait->FindNamed("playerName")->Get<Engine::TextLabel>()->text() ==
                player.playerData()->username)
                return portrait;
        }
        return {};
    }

    /// After the flip.
    std::string IconOf(const Data::PlayerObject& player) {
        // The match runs on during this wait, so every call costs 0.8 seconds of any timed effect.
        ui.Wait(0.8);
        return PortraitOf(player)->FindNamed("icoState")->Get<Engine::Image>()->sprite().icon;
    }

    bool IsRed(const Data::PlayerObject& player) const {
        return PortraitOf(player)->FindNamed("playerName")->Get<Engine::Widget>()->color ==
            Engine::Theme::ColorNamed("alert");
    }
};

TEST_F(TopLineTest, APlainTagNamesThePlayerInTheColourOfItsRole) {
    EnterMatch();
    // The status bar sits on the label itself here, without the tail and the other parts a tag in
    // the match may have.
    const auto tag = Engine::Template::Parse(R"(<Label with="PlayerStatusbar" label="."/>)").Instantiate();
    const auto label = tag->Get<Engine::TextLabel>();
    tag->Get<PlayerStatusbar>()->Init(me());
    EXPECT_EQ(label->text(), me().playerData()->username);
    // Comparing two channels keeps the test independent of the exact shade: more green than red
    // for a survivor, the reverse for the maniac.
    EXPECT_GT(label->color.g, label->color.r);
    tag->Get<PlayerStatusbar>()->Init(maniac());
    EXPECT_EQ(label->text(), maniac().playerData()->username);
    EXPECT_GT(label->color.r, label->color.g);
}

TEST_F(TopLineTest, EveryMatchHasItsOwnPortraitsAndNameTags) {
    // The second round would reveal portraits or tags left over from the first, as the counts
    // would grow.
    for (int match = 0; match < 2; ++match) {
        EnterMatch();
        std::vector<float> places;
        for (const auto& portrait : ui.Find("portraits")->children())
            places.push_back(portrait->transform().localPosition().x);
        // The first step is 180 wide and the others 155: 180, 335, 490, 645. The order of the
        // children does not matter, only that each place is taken once.
        EXPECT_THAT(places, testing::UnorderedElementsAre(0, 180, 335, 490, 645));
        EXPECT_EQ(PortraitOf(maniac())->transform().localPosition().x, 0);
        EXPECT_EQ(ui.Find("nameTags")->FindAll<Engine::TextLabel>().size(), 3u);

        ui.Tap("btnExit");
        ui.Wait(0.5);
        // The button that confirms leaving is found by its tag, after the dialog has had half a
        // second to appear.
        ui.Tap(Engine::UIRoot::Current()->object()->FindTagged("ButtonNegative"));
        WaitForTeardown();
        CloseRewards();
    }
}

TEST_F(TopLineTest, ACharacterWithoutAPictureHasTheDefaultAvatarOfItsRole) {
    using namespace MainResourcesCollection;
    // The first two ids have pictures of their own. The last two fall back to a default, with
    // false for 99 and true for 150, so the role has to follow from the id alone.
    const std::pair<int, Engine::Sprite> cases[] = {
        {2, GetCharacterAvatar(2)},
        {102, GetCharacterAvatar(102)},
        {99, GetDefaultAvatar(0, false)},
        {150, GetDefaultAvatar(0, true)}};
    for (const auto& [characterId, avatar] : cases)
        EXPECT_TRUE(UIMapCharacterStatus::GetPlayer(characterId) == avatar) << characterId;
}

TEST_F(TopLineTest, APortraitFollowsItsSurvivor) {
    EnterMatch();
    const auto tag = NameTagOf(mate())->Find<Engine::TextLabel>();
    // A copy from before the wound, against which both later colours are compared.
    const Engine::Color usual = tag->color;
    Wound(mate());
    // Leaves the icon to the wound alone.
    mate().playerEffects->CancelEffect<AdrenalineEffect>();
    // IconOf has to come first: its wait also gives the name and the tag time to change colour,
    // while the two checks after it read at once.
    EXPECT_EQ(IconOf(mate()), "heart-broken");
    EXPECT_TRUE(IsRed(mate()));
    EXPECT_NE(tag->color, usual);

    mate().playerEffects->CancelEffect<WoundedEffect>();
    EXPECT_EQ(IconOf(mate()), "heart");
    EXPECT_FALSE(IsRed(mate()));
    EXPECT_EQ(tag->color, usual);

    LockUp(mate());
    EXPECT_EQ(IconOf(mate()), "lock");
    // Both sides are read with no frame between them, so they can be compared exactly.
    EXPECT_EQ(
        PortraitOf(mate())->FindNamed("deathProgress")->Get<Engine::Image>()->fillAmount,
        mate().deathProgress.value());

    // Uses another survivor, since the first one is locked up by now.
    mate(1).playerEffects->StartEffect<EscapedEffect>(Endless);
    EXPECT_EQ(IconOf(mate(1)), "exit-run");
    EXPECT_FALSE(IsRed(mate(1)));
}

TEST_F(TopLineTest, TheNameOfOneWhoEscapesGreysAndDisappearsWithHisFigure) {
    EnterMatch();
    const auto tag = NameTagOf(mate());
    mate().playerEffects->StartEffect<EscapedEffect>(Endless);
    // The tag must still be there at 2.8 seconds and be gone at 3.2, which pins its end to about
    // three seconds.
    ui.Wait(2.8);
    ASSERT_TRUE(tag->activeInTree());
    EXPECT_EQ(tag->Find<Engine::TextLabel>()->color, Engine::Theme::ColorNamed("dim"));
    ui.Wait(0.4);
    EXPECT_FALSE(tag->activeInTree());
    // Only the escaped player's tag goes, not the whole layer of tags.
    EXPECT_TRUE(NameTagOf(mate(1))->activeInTree());
}

TEST_F(TopLineTest, ANameStandsRightAboveTheHeadOnEveryScreen) {
    EnterMatch();
    PlaceNear(mate(), me().GetPosition() + Tools::Point(2, 0));
    // The height stays at 720 while the width gives 4:3, 16:9 and 7:3.
    for (const Engine::Vector2 pixels : {Engine::Vector2{960, 720}, {1280, 720}, {1680, 720}}) {
        ui.ResizeScreen(pixels);
        // The tags are placed anew only when a frame runs, so reading before it would give the old
        // screen's positions.
        ui.Frame();
        const auto heightOnScreen = [](Engine::Vector3 point) {
            return Engine::Camera::Main()->WorldToScreenPoint(point).y;
        };
        const Engine::Vector3 head = AnimationController::GetHead(mate())->transform().position();
        // The head's own position lies inside the head; half a unit more reaches its top.
        const float crown = heightOnScreen(head + Engine::Vector3::Up * 0.5f);
        const float bodyLength = crown - heightOnScreen(ViewOf(mate()).transform().position());
        const float tip = UIFollowTarget::GetActualPosition(NameTagOf(mate())->FindNamed("tail")).y;
        EXPECT_GT(tip, crown) << pixels.x;
        // The limit is a share of the figure's height on screen, so it holds at any scale. For a
        // figure 80 pixels tall the tip may float at most 20 above the crown.
        EXPECT_LT(tip, crown + bodyLength / 4) << pixels.x;
    }
}

TEST_F(TopLineTest, TheManiacsPortraitShowsTheLatestBuffOrStun) {
    EnterMatch();
    EXPECT_EQ(IconOf(maniac()), "skull");
    maniac().playerEffects->StartEffect<FuryEffect>(10);
    EXPECT_EQ(IconOf(maniac()), "chevron-double-up");
    // Fury was given ten seconds and less than one has passed, so it is still running. The icon
    // changes because the stun came later, not because fury ended.
    maniac().playerEffects->StartEffect<GrenadeStunEffect>(10);
    EXPECT_EQ(IconOf(maniac()), "chevron-double-down");
}

TEST_F(TopLineTest, TheCounterAnnouncesGeneratorsAndGivesWayToTheGates) {
    EnterMatch();
    EXPECT_THAT(ui.Texts("generators"), Contains("5"));
    level().generators().front()->repairProgress.value(1);
    ui.Wait(0.7);
    EXPECT_THAT(ui.Texts("generators"), Contains("4"));
    EXPECT_THAT(ui.Texts(), Contains("A generator has been repaired"));
    PowerOn();
    ui.Wait(0.7);
    // The match is exact: the number has to be gone, not merely joined by the new text.
    EXPECT_THAT(ui.Texts("generators"), ElementsAre("The gates have power"));
}

TEST_F(TopLineTest, ASecondInfoCutsTheFirstShortAndAStatusDropsAll) {
    EnterMatch();
    const auto line = UIMapTopLine::inst();
    line->SetInfo("first", 3);
    ui.Wait(0.5);
    EXPECT_EQ(The("infoLine")->alpha(), 1);
    line->SetInfo("second", 3);
    // This falls in the middle of the fade: the old text is still there at about half its opacity,
    // and the new one replaces it only after that.
    ui.Wait(0.14);
    EXPECT_THAT(ui.Texts("infoLine"), ElementsAre("first"));
    EXPECT_NEAR(The("infoLine")->alpha(), 0.5f, 0.1f);
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("infoLine"), ElementsAre("second"));

    // Only about 0.6 of the second info's three seconds have passed, so it would still be visible
    // after the wait below if the status did not remove it.
    line->SetStatus("status", 0.5f);
    ui.Wait(1);
    EXPECT_FALSE(ui.IsShown("stateLine"));
    EXPECT_FALSE(ui.IsShown("infoLine"));
}

} // namespace

} // namespace GameCore::UI
