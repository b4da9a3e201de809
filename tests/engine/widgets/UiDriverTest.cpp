/*
 * Checks which taps the driver refuses and which layout faults it reports. Tables pair a snippet
 * of template with part of the expected message, and each snippet replaces the one shown before.
 * Cases without a fault are as important as the others: they keep LayoutFaults from raising false
 * alarms.
 */
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetFixture.h"

namespace Engine {
namespace {

using testing::HasSubstr;
using UiDriverTest = WidgetFixture;

TEST_F(UiDriverTest, RefusesToTapWhatAPlayerCannot) {
    // Each element trips another check. The inactive button already fails in Find, the rest in
    // Reach; the image has no touch area, so nothing is hit at its middle.
    const std::pair<const char*, const char*> cases[] = {
        {R"(<ui.Button/><Widget with="TouchArea" inset="0"/>)", "is covered by"},
        {R"(<ui.Button active="false"/>)", "is hidden"},
        {R"(<ui.Button alpha="0"/>)", "is transparent"},
        {R"(<ui.Button at="2000 0"/>)", "is off screen"},
        {R"(<Image name="Button" size="100"/>)", "can't be touched"},
    };
    for (const auto& [xml, reason] : cases) {
        Show(xml);
        EXPECT_THAT(
            [this] { ui.Tap("Button"); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr(reason)));
    }
    // A tenth of a second keeps this failure down to a few frames.
    EXPECT_THROW(ui.WaitFor("Nothing", 0.1), std::runtime_error);
}

TEST_F(UiDriverTest, ReportsLayoutFaults) {
    // The matchers below allow exactly five faults in tree order, so the transparent label with a
    // missing term must not be reported.
    Show(R"(<Label size="50 20" text="Far too much text"/> <Label term="Missing" at="0 100"/>
            <Label text="Shop_Title" at="0 200"/>
            <Label term="Missing" alpha="0"/> <Image size="10"/> <ui.Button right="-10"/>)");
    The<Image>("Image")->picture("art/none");
    EXPECT_THAT(
        ui.LayoutFaults(),
        testing::ElementsAre(
            HasSubstr("overflows"),
            HasSubstr("raw term Missing"),
            HasSubstr("raw term Shop_Title"),
            HasSubstr("art/none"),
            HasSubstr("leaves the screen")));
}

TEST_F(UiDriverTest, ReportsTextsThatCannotBeReadWithoutOverflowing) {
    // The wide label overlaps "+60" with its box but not with its letters. An opaque face between
    // two texts hides the lower one, while a face of alpha 0.9 lets it show through.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"(<Label text="Repair"/> <Label text="+60" at="20 10"/>)", {R"(prints "+60" over "Repair")"}},
        {R"(<Label text="Repair"/> <Label text="+60" at="0 30"/>)", {}},
        {R"(<Label text="Repair" width="400" align="left"/> <Label text="+60" at="150 0"/>)", {}},
        {R"(<Label text="Repair"/> <Panel depth="1"><Label text="+60"/></Panel>)", {}},
        {R"(<Label text="Repair"/> <Image size="300" face="ink"><Label text="+60"/></Image>)", {}},
        {R"(<Label text="Repair"/> <Image size="300" face="ink 0.9"><Label text="+60"/></Image>)",
         {"prints"}},
        {R"(<Label text="12.35 K" size="90 100"/>)", {"breaks the number"}},
        {R"(<Label text="12 тыс." size="60 100"/>)", {"breaks the number"}},
        {R"(<Label text="Costs 12 gold" size="120 100"/>)", {}},
    };
    for (const auto& [xml, faults] : cases) {
        Show(xml);
        std::vector<testing::Matcher<std::string>> expected;
        for (const std::string& fault : faults) expected.push_back(HasSubstr(fault));
        // An empty list of matchers demands that there is no fault at all.
        EXPECT_THAT(ui.LayoutFaults(), testing::ElementsAreArray(expected)) << xml;
    }
}

} // namespace
} // namespace Engine
