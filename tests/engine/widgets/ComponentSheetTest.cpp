/*
 * Checks drawing from end to end. One test shows two sheets of components in each language at
 * three screen shapes, expects no layout faults and takes a screenshot of each combination. The
 * other draws a few shapes at known places and compares single pixels of the rendered picture with
 * the colours that geometry and blending predict.
 */
#include "engine/core/Languages.h"
#include "engine/platform/Screenshot.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/localisation/Localisation.h"

namespace Engine {
namespace {

using ComponentSheetTest = WidgetFixture;

TEST_F(ComponentSheetTest, FitsEveryAspectInEveryLanguage) {
    const std::pair<std::string, Vector2> aspects[] = {
        {"4x3", {1280, 960}}, {"16x9", {1280, 720}}, {"21x9", {1680, 720}}};
    for (const std::string sheet : {"ComponentSheet", "ScreenSheet"}) {
        Show("<ui." + sheet + "/>");
        // The finger is never lifted, so the widget stays pressed through all the screenshots of
        // the sheet. The check is needed for a sheet that doesn't show such a widget.
        if (ui.IsShown("Pressed")) stage.input().Press(1, ui.Reach(ui.Find("Pressed")));
        ui.Wait(0.1);
        for (const auto& [language, code] : Languages) {
            // The sheet stays open while language and screen size change, so its texts and layout
            // must adapt in place.
            Localisation::language(language);
            for (const auto& [aspect, pixels] : aspects) {
                const std::string name = sheet + "-" + std::string(language) + "-" + aspect;
                ui.ResizeScreen(pixels);
                EXPECT_THAT(ui.LayoutFaults(), testing::IsEmpty()) << name;
                ui.Screenshot(name);
            }
        }
    }
}

TEST_F(ComponentSheetTest, DrawsShapesGlyphsAndPicturesWhereTheyLie) {
    Show(R"(
        <Image inset="0" face="#0000FF"/>
        <Image at="-600 0" size="200" face="#FF0000" border="20 #00FF00" radius="round"/>
        <Image at="-300 0" size="200" face="white" fillKind="clockwise" fillAmount="0.25"/>
        <Panel size="100" clips="true" alpha="0.5"><Image size="200" face="#FF0000"/></Panel>
        <Image at="300 0" size="200" icon="square #00FF00"/>
        <Image at="600 0" size="200 100" picture="art/tail" color="#FF0000" flip="vertical"/>)");
    const Color red = Color::Rgb(0xFF0000), green = Color::Rgb(0x00FF00), blue = Color::Rgb(0x0000FF);
    // Positions are in design units from the screen centre with y upwards. The disc at -600 has a
    // radius of 100 and a border of 20: x = -690 lies 90 from its centre, in the green ring, while
    // (-690, 90) is about 127 away and shows the background. At 0 half-transparent red over blue
    // gives (0.5, 0, 0.5), and x = 75 is blue because the panel clips the picture at 50.
    const std::pair<Vector2, Color> samples[] = {
        {{-600, 0}, red},
        {{-690, 0}, green},
        {{-690, 90}, blue},
        {{-250, 50}, Color::White},
        {{-250, -50}, blue},
        {{-350, 50}, blue},
        {{0, 0}, {0.5f, 0, 0.5f, 1}},
        {{75, 0}, blue},
        {{300, 70}, green},
        {{300, -70}, green},
        {{300, 80}, blue},
        {{300, -80}, blue},
        {{670, -45}, red},
        {{670, 45}, blue}};
    const Bitmap picture = TakeScreenshot();
    for (const auto& [units, expected] : samples) {
        // The sign of y is turned because the samples count upwards and the bitmap's rows
        // downwards.
        const Vector2 pixel = ScreenPoint({units.x, -units.y});
        const Color error = picture.At(int(pixel.x), int(pixel.y)) - expected;
        EXPECT_LT(Vector3(error.r, error.g, error.b).Length(), 0.02f) << units.x << " " << units.y;
    }
}

} // namespace
} // namespace Engine
