#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetFixture.h"

namespace Engine {
namespace {

using testing::HasSubstr;
using UiDriverTest = WidgetFixture;

TEST_F(UiDriverTest, RefusesToTapWhatAPlayerCannot) {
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
    EXPECT_THROW(ui.WaitFor("Nothing", 0.1), std::runtime_error);
}

TEST_F(UiDriverTest, ReportsLayoutFaults) {
    Show(R"(<Label size="50 20" text="Far too much text"/> <Label term="Missing"/> <Label text="Shop_Title"/>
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

} // namespace
} // namespace Engine
