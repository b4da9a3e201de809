/*
 * Checks components that place or scale an object according to a text, a neighbour or the screen.
 * Expected coordinates are in interface units from the centre and follow from the numbers in the
 * markup. Screen size and covered margins are set before the objects are shown, so that the
 * components start from them.
 */
#include "app/common/kit/layout/VarnickLabelPositioner.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"

namespace Varnick::Tools {
namespace {

using Engine::Vector3;

struct LayoutHelpersTest : Engine::WidgetFixture {
    Engine::Transform& Place(const char* name) { return shown->FindNamed(name)->transform(); }
};

TEST_F(LayoutHelpersTest, ALongTextGrowsFromItsLeftEdge) {
    Show(
        R"(<Label text="a" fontSize="20" at="10 5" with="VarnickLabelPositioner" VarnickLabelPositioner.maxWidth="200"/>)");
    const auto positioner = The<VarnickLabelPositioner>("Label");
    EXPECT_EQ(RectOf("Label").center(), (Engine::Vector2{10, 5}));
    positioner->text("one two three four five six seven eight nine ten eleven twelve");
    // The text block is centred on x = 10 and at most 200 wide, so its left edge stops at 10 - 100
    // = -90. A short text afterwards is centred on the original place again.
    EXPECT_EQ(RectOf("Label").left, -90);
    EXPECT_LE(RectOf("Label").width(), 200);
    positioner->text("short");
    EXPECT_EQ(RectOf("Label").center(), (Engine::Vector2{10, 5}));
}

TEST_F(LayoutHelpersTest, AButtonsContentStaysCentredWhenItsTextChanges) {
    Show(R"(<Widget name="Content" with="UIButton_CenterText" text="Caption" offsetX="100">
              <Label name="Caption" pivot="left" text="Play"/>
            </Widget>)");
    const auto label = The<Engine::TextLabel>("Caption");
    const float shortWidth = label->width();
    EXPECT_FLOAT_EQ(RectOf("Caption").center().x, 100);
    label->text("Play against the maniac");
    EXPECT_GT(label->width(), shortWidth);
    // The label's pivot is its left edge, so a longer text would push its centre to the right
    // unless the component moved it back to offsetX.
    EXPECT_FLOAT_EQ(RectOf("Caption").center().x, 100);
}

TEST_F(LayoutHelpersTest, HoldObjectsInPlace) {
    ui.ResizeScreen({1440, 1080});
    Show(R"(<Widget name="Room" width="70"/> <Object name="Next" at="300 0"/>
            <Object name="Anchored" at="0 8" with="VarnickSpecialAnchor" wgtLength="Room" nextElement="Next" divPosition="-10"/>
            <Object name="Pinned" at="5 6" with="UISliderhelper"/>
            <Object name="Small" with="VarnickSmartResizer" minWidth="3840"/>
            <Object name="Large" with="VarnickSmartResizer" minWidth="3840" isReverce="true"/>)");
    // The neighbour's x less the room's width and the gap: 300 - 70 - 10 = 220. The object's own y
    // of 8 is kept.
    EXPECT_EQ(Place("Anchored").localPosition(), (Vector3{220, 8, 0}));
    EXPECT_EQ(Place("Pinned").localPosition(), (Vector3{0, 6, 0}));
    // A scale of 0.5 matches a width of 1920 units over minWidth 3840; isReverce turns the ratio
    // round, giving 2.
    EXPECT_EQ(Place("Small").localScale(), Vector3::One * 0.5f);
    EXPECT_EQ(Place("Large").localScale(), Vector3::One * 2);
}

TEST_F(LayoutHelpersTest, AContainerAvoidsTheNotch) {
    constexpr const char* Container =
        R"(<Widget inset="0"><Widget name="Safe" inset="0" with="UpdateContainerSize"/></Widget>)";
    ui.ResizeScreen({960, 540});
    Show(Container);
    ui.Frame();
    EXPECT_EQ(RectOf("Safe"), (Engine::Rect{-960, -540, 960, 540}));

    stage.input().coveredLow = {50, 10};
    stage.input().coveredHigh = {20, 0};
    Show(Container);
    ui.Frame();
    // At two units a pixel, the covered margins take 100 units on the left, 20 at the bottom and
    // 40 on the right: -960 + 100, -540 + 20 and 960 - 40.
    EXPECT_EQ(RectOf("Safe"), (Engine::Rect{-860, -520, 920, 540}));
}

} // namespace
} // namespace Varnick::Tools
