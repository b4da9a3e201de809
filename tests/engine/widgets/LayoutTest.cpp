/*
 * Shows small XML layouts and compares the resulting rectangles with values worked out by hand. A
 * Rect is written as left, bottom, right, top in design units from the centre of a 1920 by 1080
 * screen, so the screen's edges are at ±960 and ±540. Single widgets come first, then rows,
 * columns and grids, then anchors to a moving target, and finally the scaling of the whole design
 * to other screens.
 */
#include "engine/widgets/WidgetFixture.h"

namespace Engine {
namespace {

using LayoutTest = WidgetFixture;

struct PlacementCase {
    const char* xml;
    Rect expected; ///< of the widget named "x"
};

TEST_F(LayoutTest, AnchorsPlaceAndSizeAWidget) {
    // With right="10" and top="20" the upper right corner is (960 - 10, 540 - 20) = (950, 520),
    // and the pivot makes no difference to that. An empty top drops that side of the inset, so the
    // widget hangs on the bottom edge. In the last case the plain Object between the widgets has
    // an offset and a scale, but x still fills the nearest Widget above it.
    const PlacementCase cases[] = {
        {R"(<Widget name="x" inset="10"/>)", {-950, -530, 950, 530}},
        {R"(<Widget name="x" size="100 50" right="10" top="20"/>)", {850, 470, 950, 520}},
        {R"(<Widget name="x" size="100 50" right="10" top="20" pivot="bottomLeft"/>)", {850, 470, 950, 520}},
        {R"(<Widget name="x" size="100" left="50% 10" at="0 30"/>)", {10, -20, 110, 80}},
        {R"(<Widget name="x" inset="0" maxWidth="400" top="" height="40"/>)", {-200, -540, 200, -500}},
        {R"(<Widget size="200" at="300 0" pivot="left"><Object at="7 7" scale="2"><Widget name="x" inset="0"/></Object></Widget>)",
         {300, -100, 500, 100}},
    };
    for (const auto& [xml, expected] : cases) {
        Show(xml);
        EXPECT_EQ(RectOf("x"), expected) << xml;
    }
}

TEST_F(LayoutTest, StacksAndGridsPlaceTheirActiveChildren) {
    // Inactive children take neither room nor a gap, and a child with an anchor of its own, such
    // as right="0", stays out of the row. Where children grow, 400 - 100 = 300 is shared as 2 to
    // 1, so x gets the last 100. In the grid of 230, two cells of 100 and a gap of 20 fit side by
    // side, which makes x, the third active child, the first of the second row.
    const PlacementCase cases[] = {
        {R"(<Row name="x" gap="10" padding="5 20"><Widget size="40"/><Widget size="60"/></Row>)",
         {-60, -50, 60, 50}},
        {R"(<Row gap="10"><Widget size="40"/><Widget size="9" active="false"/><Widget name="x" size="50"/></Row>)",
         {0, -25, 50, 25}},
        {R"(<Row><Widget name="x" size="40"/><Widget size="90" right="0"/></Row>)", {-20, -20, 20, 20}},
        {R"(<Row size="400 100" justify="end" align="start"><Widget name="x" size="40"/></Row>)",
         {160, 10, 200, 50}},
        {R"(<Row width="400"><Widget size="100"/><Widget grow="2"/><Widget name="x" grow="1" height="20"/></Row>)",
         {100, -10, 200, 10}},
        {R"(<Column width="300" align="stretch"><Widget height="60"/><Widget name="x" height="40"/></Column>)",
         {-150, -50, 150, -10}},
        {R"(<Column top="0" left="0"><Row><Widget size="30"/><Widget name="x" size="30"/></Row></Column>)",
         {-930, 510, -900, 540}},
        {R"(<Grid width="230" gap="20"><Object/><Object active="false"/><Object/><Widget name="x" size="100"/></Grid>)",
         {-115, -110, -15, -10}},
        {R"(<Grid order="byName"><Widget name="x" size="100"/><Object name="a"/></Grid>)", {0, -50, 100, 50}},
    };
    for (const auto& [xml, expected] : cases) {
        Show(xml);
        EXPECT_EQ(RectOf("x"), expected) << xml;
    }
}

TEST_F(LayoutTest, AnchorsFollowATargetOnRequestAndNotifyRealChanges) {
    Show(R"(<Widget name="x"/><Widget name="target" size="100" at="200 0"/>)");
    int resizes = 0;
    The("x")->onResized.Add([&] { ++resizes; });
    // The negative inset widens the area: the target spans 150 to 250, so x spans 130 to 270.
    The("x")->anchors = Anchors::Covering(The("target")->object(), -20);
    // Applies the new anchors at once; without it they would have to wait for a frame, as the
    // target's move does below.
    The("x")->UpdateAnchors();
    EXPECT_EQ(RectOf("x"), (Rect{130, -70, 270, 70}));
    The("target")->transform().localPosition({});
    Frame();
    EXPECT_EQ(RectOf("x"), (Rect{-70, -70, 70, 70}));
    // Only the first change altered the size. Following the target moves x but keeps it at 140 by
    // 140, which isn't a resize.
    EXPECT_EQ(resizes, 1);
}

TEST_F(LayoutTest, ADialogKeepsItsLayoutAtScaleZero) {
    Show(R"(<Widget size="400" scale="0"><Object><Widget name="x" inset="50"/></Object></Widget>)");
    // The size is 400 - 2 * 50 = 300 in local units. A size derived from world positions would
    // collapse to zero here.
    EXPECT_EQ(The("x")->size(), (Vector2{300, 300}));
}

TEST_F(LayoutTest, TheDesignSizeFitsEveryScreen) {
    // The larger of the two ratios sets the scale, so at least 1920 by 1080 units are visible. For
    // 1024 by 768 it is 1920 / 1024 = 1.875, which gives 1920 by 1440.
    const std::pair<Vector2, Vector2> cases[] = {
        {{1280, 720}, {1920, 1080}}, {{1024, 768}, {1920, 1440}}, {{2340, 1080}, {2340, 1080}}};
    for (const auto& [pixels, units] : cases) {
        ui.ResizeScreen(pixels);
        EXPECT_LT(root->size().Distance(units), 0.01f);
        // The world is 1.1 wide on each of these screens, from -0.55 to 0.55, whatever the number
        // of pixels.
        EXPECT_FLOAT_EQ(root->ScreenToWorld({0, 0}).x, -0.55f);
        EXPECT_LT(root->WorldToScreen({0.55f, 0, 0}).Distance({pixels.x, pixels.y / 2}), 0.01f);
    }
}

} // namespace
} // namespace Engine
