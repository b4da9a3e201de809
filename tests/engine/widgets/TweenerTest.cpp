/*
 * Steps tweens through time by hand and checks the values they write. Most tests use an alpha
 * tween that starts disabled: Make shows it, a play call starts it, and After runs one frame of
 * the given length and reads the value. They cover the settings, changes of direction, pausing and
 * the handlers at the end, and the last test checks what the other kinds write to their widgets.
 */
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/tweens/Tweens.h"

namespace Engine {
namespace {

class TweenerTest : public WidgetFixture {
protected:
    // An alpha that no tween here produces, so reading it back proves that nothing has been
    // written yet.
    static constexpr float Untouched = -1;

    void Make(const std::string& fields) {
        Show(R"(<Widget with="TweenAlpha" alpha="-1" TweenAlpha.enabled="false" )" + fields + "/>");
        tween = The<TweenAlpha>("Widget");
    }
    float After(double seconds) {
        Frame(seconds);
        return tween->value();
    }

    Handle<TweenAlpha> tween;
};

TEST_F(TweenerTest, PlaysByItsSettings) {
    // Each value is read 0.25 seconds after the last, by default on a way from 0 to 1 in one
    // second. With a duration of 0.625 a step is 0.4: a loop goes 0.4, 0.8, then 1.2 wraps to 0.2,
    // while pingPong turns 1.2 back into 0.8. A delay of 0.625 leaves 0.125 at the third step. The
    // easeIn curve is cubic: 0.5³ = 0.125.
    const std::pair<const char*, std::vector<float>> cases[] = {
        {"", {0.25f, 0.5f, 0.75f, 1, 1}},
        {R"(from="1" to="0" duration="0.625")", {0.6f, 0.2f, 0}},
        {R"(duration="0")", {1}},
        {R"(delay="0.625")", {Untouched, Untouched, 0.125f, 0.375f}},
        {R"(curve="easeIn" duration="0.5")", {0.125f, 1}},
        {R"(repeat="loop" duration="0.625")", {0.4f, 0.8f, 0.2f}},
        {R"(repeat="pingPong" duration="0.625")", {0.4f, 0.8f, 0.8f, 0.4f, 0, 0.4f}},
    };
    for (const auto& [fields, values] : cases) {
        Make(fields);
        tween->PlayForward();
        for (const float expected : values) EXPECT_NEAR(After(0.25), expected, 1e-5f) << fields;
    }
}

TEST_F(TweenerTest, WaitsForItsDelayOnlyFromRest) {
    Make(R"(delay="1")");
    tween->PlayForward();
    EXPECT_EQ(After(1.75), 0.75f);
    tween->PlayReverse();
    // Turning round halfway needs no delay: 0.75 - 0.25 = 0.5.
    EXPECT_EQ(After(0.25), 0.5f);
    tween->PlayForward();
    EXPECT_EQ(After(9), 1);
    tween->PlayReverse();
    EXPECT_EQ(After(0.5), 1);
    // Starting back from the end waits again. Of the 1.25 seconds since PlayReverse one is delay,
    // which leaves 0.25 of movement.
    EXPECT_EQ(After(0.75), 0.75f);
    // The tween was running backwards; after the reset it stands at the start, waits for its delay
    // and runs forwards.
    tween->ResetToBeginning();
    EXPECT_EQ(After(0.5), 0);
    EXPECT_EQ(After(0.75), 0.25f);
}

TEST_F(TweenerTest, PausesWhileHiddenAndTakesChangesWhileRunning) {
    Make("");
    tween->PlayForward();
    After(0.25);
    tween->object()->active(false);
    EXPECT_EQ(After(5), 0.25f);
    // Sample writes a value without moving the tween's own position, which is still 0.25 when it
    // goes on.
    tween->Sample(0.9f);
    EXPECT_FLOAT_EQ(tween->value(), 0.9f);
    tween->object()->active(true);
    tween->duration = 2;
    tween->to = 0.5f;
    // With the new duration the factor becomes 0.25 + 0.5 / 2 = 0.5, and half the way to the new
    // end of 0.5 is 0.25.
    EXPECT_EQ(After(0.5), 0.25f);
    EXPECT_EQ(tween->factor, 0.5f);
}

TEST_F(TweenerTest, FinishHandlersSeeTheEndAndMayChangeEverything) {
    Make("");
    tween->onFinished.Add([this] {
        record += tween->factor == 1 && tween->value() == 1 && !tween->enabled() ? "ended " : "too early ";
        // The handlers are cleared and replaced while they are being raised. The second one still
        // runs in this round, and the new one waits for the next finish.
        tween->onFinished.Clear();
        tween->onFinished.Add([this] { tween->object()->Destroy(); });
        tween->PlayReverse();
    });
    tween->onFinished.Add([this] { record += "second"; });
    tween->PlayForward();
    After(1.3);
    // The 0.3 seconds beyond the end aren't carried over into the way back, or the value would be
    // 0.2.
    EXPECT_EQ(After(0.5), 0.5f);
    Frame(1);
    EXPECT_EQ(Taken(), "ended second");
    EXPECT_FALSE(tween);
}

TEST_F(TweenerTest, EachKindWritesItsProperty) {
    Show(R"(<Image>
              <with.TweenColor from="#000000" to="#FF0000"/> <with.TweenFill/> <with.TweenScale from="0" to="4"/>
              <with.TweenShadow/> <with.TweenPosition to="100 20"/> <with.TweenRotation to="0 0 540"/>
            </Image>)");
    Frame(0.5);
    const auto image = The<Image>("Image");
    EXPECT_EQ(image->color, (Color{0.5f, 0, 0, 1}));
    EXPECT_EQ(image->fillAmount, 0.5f);
    EXPECT_EQ(image->shape().shadow.color.a, 0.5f);
    EXPECT_EQ(image->transform().localScale(), Vector3::One * 2);
    EXPECT_EQ(image->transform().localPosition(), (Vector3{50, 10, 0}));
    // Half of 540 degrees. The angles themselves are interpolated; a turn by the shortest way
    // would lose the full rotation.
    EXPECT_NEAR(image->transform().localEulerAngles().z, 270, 0.01f);

    // The curve is a straight line with slope 3, so at a quarter of the time it gives 0.75.
    Show(R"(<Label outline="3 #FF0000" with="TweenOutline" curve="0 0 3; 1 3 3"/>)");
    Frame(0.25);
    const auto outline = The<TweenOutline>("Label");
    EXPECT_FLOAT_EQ(The<TextLabel>("Label")->effectColor.a, 0.75f);
    // Makes the current 0.75 the end. A quarter of a second later the curve alone would give 1.5,
    // but the alpha stays at 0.75.
    outline->SetEndToCurrentValue();
    Frame(0.25);
    EXPECT_FLOAT_EQ(outline->alpha(), 0.75f) << "an overshooting curve ends at the last value";
}

} // namespace
} // namespace Engine
