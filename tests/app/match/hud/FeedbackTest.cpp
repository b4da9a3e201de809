/*
 * Checks what the HUD tells the player about events: map notifications, messages, effects,
 * floating texts, screen overlays and the button that walks to a drop. Most tests feed the
 * simulation's side, by adding markers, sending on a player's streams or starting effects, and
 * then look at the resulting texts, rectangles and transparency. Frames must run between the two,
 * which Notify and Scream do themselves. Many waits are chosen to end just before or just after a
 * lifetime given in the same test.
 */
#include "app/common/flow/SettingsController.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/match/hud/HudFixture.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/actions/DropView.h"
#include "app/match/hud/actions/GoToButton.h"
#include "app/match/hud/actions/UIAbilityButton.h"
#include "app/match/scene/GeomUtils.h"
#include "engine/core/Make.h"
#include "engine/scene/Input.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "simulation/events/HitResultTypes.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/objects/DropObject.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/Scream.h"

namespace GameCore::UI {
namespace {

using namespace Common::Game::Effects;
using Data::MinimapEvent;
using Multiplayer::HitResultTypes;
using Tools::Point;

class FeedbackTest : public HudFixture {
protected:
    // Adds a marker that lies at the offset from the player and lives for the given seconds. It
    // runs one frame, so the HUD has seen the marker when the call returns.
    void Notify(
        MinimapEvent event,
        std::string term,
        Point offset,
        float seconds,
        Data::MinimapDistanceMode mode = {}) {
        const auto marker =
            Data::MinimapNotification::At(me().GetPosition() + offset, event, std::move(term));
        marker->distanceMode = mode;
        marker->time = seconds;
        marker->info = 1;
        me().notifications.Add(marker);
        ui.Frame();
    }

    // Measures every part against the same transform, that of the UIMap, so that rectangles from
    // different branches of the HUD can be compared.
    Engine::Rect RectOf(std::string_view part) const {
        return The<Engine::Widget>(part)->RectIn(UIMap::inst()->transform());
    }

    void Scream(Data::PlayerObject& screamer) {
        screamer.screamStream.Send({&screamer, Data::ScreamType::Fear, screamer.GetPosition()});
        ui.Wait(0.5);
    }
};

TEST_F(FeedbackTest, ACompassTakesTheFirstSlotAndAFreedSlotStaysEmpty) {
    EnterMatch();
    Notify(MinimapEvent::ScreamFear, "Map_message_fear", {3, 0}, 5);
    Notify(
        MinimapEvent::Explode, "Map_message_explosion", {0, 30}, 5, Data::MinimapDistanceMode::RangeDistance);
    // The scream is 3 units away and has no arrow; the explosion is 30 away and has one. The
    // distance in words comes from the marker's RangeDistance mode.
    EXPECT_THAT(ui.Texts("notifications"), ElementsAre("Scream", "Explosion (not far)"));
    EXPECT_FALSE(ui.IsShown("first/arrow"));
    EXPECT_TRUE(ui.IsShown("second/arrow"));

    Notify(
        MinimapEvent::Compass,
        "Map_message_maniacCompass",
        {12.7f, 0},
        1,
        Data::MinimapDistanceMode::ActualDistance);
    // The compass pushes the scream to the second slot and the explosion out. The distance is cut,
    // not rounded: 12.7 reads as 12 m.
    EXPECT_THAT(ui.Texts("notifications"), ElementsAre("Maniac (12 m)", "Scream"));
    ui.Wait(1.2);
    // The compass lived for 1 s. The explosion still has nearly 4 s left but does not come back
    // into the freed slot.
    EXPECT_THAT(ui.Texts("notifications"), ElementsAre("Scream"));
    ui.Wait(4);
    EXPECT_THAT(ui.Texts("notifications"), IsEmpty());
}

TEST_F(FeedbackTest, OnlyAnEventThatGetsItsMarkerAtOnceIsHeard) {
    EnterMatch();
    Engine::SoundJournal sounds;
    // Returns the sounds of a single notification. Older sounds are thrown away first, and the
    // sparks of generators are filtered out because they have nothing to do with the event.
    const auto hear = [&](MinimapEvent event, std::string term, float seconds) {
        sounds.Take();
        Notify(event, std::move(term), {9, 0}, seconds);
        std::vector<std::string> heard = sounds.Take();
        std::erase_if(heard, [](const auto& name) { return name.starts_with("game_generator_sparks"); });
        return heard;
    };
    EXPECT_THAT(hear(MinimapEvent::ScreamFear, "Map_message_fear", 1), ElementsAre("jack_fear"));
    EXPECT_THAT(
        hear(MinimapEvent::Explode, "Map_message_explosion", 5),
        ElementsAre("game_repair_generator_explosion"));
    // The scream and the explosion hold both slots, so this event has to wait and stays silent.
    EXPECT_THAT(hear(MinimapEvent::ScreamPain, "Map_message_pain", 5), IsEmpty());
    ui.Wait(1.2);
    EXPECT_THAT(hear(MinimapEvent::Gate, "Map_message_SurvivorOpenDoor", 5), IsEmpty());
    // The scream's second is over and the waiting cry of pain has taken its place. That leaves no
    // slot for the gate, which is why it was silent too.
    EXPECT_THAT(ui.Texts("notifications"), ElementsAre("Explosion", "Cry of pain"));
}

TEST_F(FeedbackTest, AnArrowPointsWhereTheEventLiesOnTheScreen) {
    EnterMatch();
    for (const Point offset : {Point(8, 0), Point(0, 8), Point(-6, -6)}) {
        // The marker's short life ends within the wait below, so that the next offset gets the
        // first slot again.
        Notify(MinimapEvent::Gate, "Map_message_SurvivorOpenDoor", offset, 0.1f);
        const auto camera = Engine::Camera::Main();
        // The expected direction is the difference of two projected points, both at height 0, so
        // the camera's angle is accounted for.
        const Engine::Vector3 onScreen =
            camera->WorldToScreenPoint((me().GetPosition() + offset).ToScene(0)) -
            camera->WorldToScreenPoint(me().GetPosition().ToScene(0));
        // A dot product above 0.95 allows the arrow to be about 18 degrees off.
        EXPECT_GT(
            Engine::Vector3::Dot(ui.Find("first/arrow")->transform().right(), onScreen.Normalized()), 0.95f);
        ui.Wait(0.2);
    }
}

TEST_F(FeedbackTest, NeitherANotificationNorTheHudCoversAText) {
    EnterMatch();
    for (int direction = 0; direction < 360; direction += 15) {
        // With 0 both events lie in the same direction, with 8 almost so. These are the cases in
        // which the two notifications compete for the same place.
        for (const int apart : {0, 8}) {
            const auto at = [](int degrees) { return Point(20, 0).Rotate(static_cast<float>(degrees)); };
            Notify(MinimapEvent::ScreamFear, "Map_message_fear", at(direction), 0.1f);
            Notify(
                MinimapEvent::Explode,
                "Map_message_explosion",
                at(direction + apart),
                0.1f,
                Data::MinimapDistanceMode::RangeDistance);
            ui.Frame();
            const Engine::Rect first = RectOf("first/plate"), second = RectOf("second/plate");
            for (const Engine::Rect& other : {second, RectOf("first/arrow"), RectOf("second/arrow")})
                EXPECT_TRUE(first.Intersection(other).empty()) << direction << " and " << apart;
            EXPECT_TRUE(second.Intersection(RectOf("first/arrow")).empty()) << direction << " and " << apart;
            for (const Engine::Rect& text : {first, second}) {
                // The y axis points up here: a text below the player's name has its top at or
                // under the bottom of the name.
                EXPECT_LE(text.top, RectOf("portraits/playerName").bottom) << direction;
                for (const auto part : {"generators", "joystick/target", "Items"})
                    EXPECT_TRUE(text.Intersection(RectOf(part)).empty()) << part << " at " << direction;
            }
            // Longer than the 0.1 s the markers live, so the next round starts with free slots.
            ui.Wait(0.15);
        }
    }
}

TEST_F(FeedbackTest, TheMessageLineCoversNoNotification) {
    EnterMatch();
    UIDialogs::Instance()->AddMessageToList("A generator has been repaired");
    // The reversed view direction, laid on the ground, leads towards the lower edge of the screen,
    // where the message line could be covered.
    const Point screenDown = Point::FromScene(-Engine::Camera::Main()->transform().forward()).SetLength(20);
    // Both events share one spot, so two plates and two arrows crowd the same edge.
    Notify(MinimapEvent::Explode, "Map_message_explosion", screenDown, 5);
    Notify(MinimapEvent::ScreamFear, "Map_message_fear", screenDown, 5);
    ui.Frame();
    for (const auto part : {"first/arrow", "first/plate", "second/arrow", "second/plate"})
        EXPECT_GE(RectOf(part).bottom, RectOf("messageLine").top) << part;
}

TEST_F(FeedbackTest, AnEscapeEndsOnBlackUntilTheRewardsHaveOpened) {
    EnterMatch();
    me().playerEffects->StartEffect<EscapedEffect>(Endless);
    ui.Wait(2.1);
    // Checks every frame and not just the last, since a single brighter frame would show the match
    // again. ASSERT ends the test at the first one.
    for (; !ui.IsShown("Rewards"); ui.Frame()) ASSERT_EQ(The("fadeout")->alpha(), 1);
    EXPECT_TRUE(ui.IsShown("fadeout"));
    EXPECT_FALSE(ui.IsShown("btnExit"));
    // The black has to outlast the opening of the rewards, so that nothing shows through behind
    // them.
    ui.Wait(0.2);
    EXPECT_TRUE(ui.IsShown("fadeout"));
}

TEST_F(FeedbackTest, OnlyThePlayersOwnScreamIsNamed) {
    EnterMatch();
    Scream(mate());
    // The line is hidden by its transparency, so alpha is checked here and not the text.
    EXPECT_EQ(The("infoLine")->alpha(), 0);

    Scream(me());
    EXPECT_THAT(ui.Texts("infoLine"), ElementsAre(testing::HasSubstr("fear")));
    EXPECT_EQ(The("infoLine")->alpha(), 1);
}

TEST_F(FeedbackTest, TheManiacSeesOneMarkerForAScream) {
    EnterMatch({.role = Data::Role::Maniac});
    Scream(mate()); // both the simulation and the driver send its marker
    // ElementsAre demands exactly one entry, so the two markers must end up as one.
    EXPECT_THAT(ui.Texts("notifications"), ElementsAre("Scream"));
}

TEST_F(FeedbackTest, EffectsAreListedWhileTheyLastAndCloseUp) {
    EnterMatch();
    me().playerEffects->StartEffect<AdrenalineEffect>(1);
    me().playerEffects->StartEffect<EnergyDrinkEffect>(4);
    ui.Frame();
    EXPECT_THAT(ui.Texts("effects"), ElementsAre("Adrenaline", "Energy"));
    // The height of the first icon in the list. Once Adrenaline has ended, the first icon is that
    // of Energy, which must have moved up to this height.
    const float top = ui.Find("effects/sprIco")->transform().position().y;

    ui.Wait(2);
    EXPECT_THAT(ui.Texts("effects"), ElementsAre("Energy"));
    EXPECT_FLOAT_EQ(ui.Find("effects/sprIco")->transform().position().y, top);
    // About 2 of the 4 seconds have passed, which leaves half of the bar.
    EXPECT_NEAR(The<Engine::ProgressBar>("effects/progressBar")->value(), 0.5f, 0.05f);
}

TEST_F(FeedbackTest, FloatingTextsAndTheCriticalHitComeAndGo) {
    EnterMatch();
    // The second round shows that the texts can appear again after they have gone.
    for (int round = 0; round < 2; ++round) {
        // A gain of 0 must leave no text, so the list below begins with "+15".
        me().expStream.Send(0);
        me().expStream.Send(15);
        me().freeSelfResultStream.Send(false);
        me().attackedStream.Send(HitResultTypes::MissDodge);
        // Of the two attack results, the miss joins the floating texts while the critical hit has
        // a place of its own.
        me().attackedStream.Send(HitResultTypes::SuccessCritical);
        ui.Wait(0.5);
        EXPECT_THAT(ui.Texts("floatingTexts"), ElementsAre("+15", "Failed", "Miss"));
        EXPECT_THAT(ui.Texts("criticalHits"), ElementsAre("Critical hit!"));
        ui.Wait(1.5);
        EXPECT_FALSE(ui.Find("floatingTexts")->Find<Engine::TextLabel>());
        EXPECT_FALSE(ui.Find("criticalHits")->Find<Engine::TextLabel>());
    }

    ui.PressKey(Engine::Key::A);
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts("criticalHits"), IsEmpty()) << "the debug key is off in a release build";
}

TEST_F(FeedbackTest, AGainOfExperienceCoversNoOtherText) {
    EnterMatch();
    GoToGenerator(me());
    ui.Tap(AbilityButton("Repair"));
    ui.WaitUntil([&] { return !ui.Texts("floatingTexts").empty(); }, 20);
    // Sent as soon as the text for the experience appears, so that both float at the same time.
    me().attackedStream.Send(HitResultTypes::MissDodge);
    // The texts move and may overlap for a moment only, so the layout is checked in every one of
    // the 75 frames.
    for (int frame = 0; frame < 75; ++frame) {
        ASSERT_THAT(ui.LayoutFaults(), IsEmpty());
        ui.Frame();
    }
}

TEST_F(FeedbackTest, AChangeFloatsOverItsTargetsFirstButton) {
    EnterMatch();
    const Data::Generator& generator = GoToGenerator(me());
    // The values are shares and the texts are percentages: 0.045 gives "+4" and -0.1 gives "-10",
    // in a larger font.
    const std::tuple<float, const char*, float> cases[] = {{0.045f, "+4", 70}, {-0.1f, "-10", 100}};
    for (const auto& [value, text, fontSize] : cases) {
        UIAbilityButton::PlayNumericAnimation(generator, value);
        ui.Frame();
        const auto label = ui.Find("floatingTexts")->Find<Engine::TextLabel>();
        EXPECT_EQ(label->text(), text);
        EXPECT_EQ(label->fontSize(), fontSize);
        const auto button = AbilityButton("Repair")->parent();
        EXPECT_LT(label->transform().position().Distance(button->transform().position()), 0.2f);
        // Lets the label go, so that the next search finds the new one.
        ui.Wait(2);
    }
    // A change of 0 has nothing to show.
    UIAbilityButton::PlayNumericAnimation(generator, 0);
    UIAbilityButton::PlayNumericAnimation(*Engine::Make<Data::DropObject>(), 1); // has no ability's button
    EXPECT_THAT(ui.Texts("floatingTexts"), IsEmpty());
}

TEST_F(FeedbackTest, TheVignetteOfADazzledManiacWidens) {
    EnterMatch({.role = Data::Role::Maniac});
    me().playerEffects->StartEffect<FlashlightEffect>(3);
    ui.Wait(1.5);
    // Halfway through the 3 s of the effect the scale is 0.75. The second wait brings the time to
    // 3.1 s, when the vignette is gone.
    EXPECT_NEAR(ui.Find("vignette")->transform().localScale().x, 0.75f, 0.02f);
    ui.Wait(1.6);
    EXPECT_FALSE(ui.IsShown("vignette"));
}

TEST_F(FeedbackTest, AGoToButtonWalksToItsDropAndEndsWithTheView) {
    StartForMatches();
    // Set before the match is entered, so that the HUD comes up for touch control, without a
    // joystick.
    SettingsController::controlType(ControlType::Touch);
    EnterMatch();
    EXPECT_FALSE(ui.IsShown("joystick"));
    const Engine::Vector3 spot = GeomUtils::HeightRaycast(me().GetPosition() + Point(2, 0));
    const auto drop = Engine::Make<Data::DropObject>();
    // The drop's position is taken from the raycast spot where its view stands, so that the
    // simulated object and its picture agree.
    drop->position.value(Point::FromScene(spot));
    const auto view = LevelController::instance()->container->Create("Drop");
    view->transform().position(spot);
    GoToButton::Init(*drop, view->Add<DropView>());
    ui.Frame();

    const auto button = ui.Find("ObjectMoveToButton/button");
    ui.Tap(button);
    ui.Wait(2);
    EXPECT_LT(me().Distance(*drop), 0.5f);
    // Hiding the view only deactivates the button, and a new Init of the view brings it back.
    view->active(false);
    ui.Frame();
    EXPECT_FALSE(button->active());
    view->Get<DropView>()->Init();
    ui.Frame();
    EXPECT_TRUE(button->active());
    view->Destroy();
    ui.Wait(0.04);
    // The handle was taken before the view was destroyed. That it is now empty means the button
    // was destroyed too, not just hidden.
    EXPECT_FALSE(button);
}

} // namespace

} // namespace GameCore::UI
