/*
 * Covers text from bytes to drawn glyphs: splitting markup into runs, converting UTF-8, shaping
 * with a font, and then the label that builds on these. The label tests concentrate on its size,
 * which has to be right immediately after a change, on avoiding needless layouts, and on an atlas
 * that has to take more and more glyphs.
 */
#include "engine/widgets/TextLabel.h"

#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/text/Utf8.h"

namespace Engine {
namespace {

using TextLabelTest = WidgetFixture;

TEST(Markup, SplitsATextIntoRuns) {
    const TextInk red{Color::Rgb(0xFF0000)};
    const TextInk clear{Color::Rgb(0x00FF00, 0)};
    // Colours nest, and each [-] returns to the one before. With none left to close, the third [-]
    // vanishes and "e" and "f" join into one run. Two further hex digits are the alpha, here 0.
    // Brackets that form no known tag remain text.
    const std::pair<const char*, std::vector<TextRun>> cases[] = {
        {"a[ff0000]b[00FF0000]c[-]d[-]e[-]f", {{"a", {}}, {"b", red}, {"c", clear}, {"d", red}, {"ef", {}}}},
        {"[b]a[/b]b", {{"a", {}, true}, {"b", {}}}},
        {"[c]a[/c]b", {{"a", {Color::White, false}}, {"b", {}}}},
        {"[x] [12345] [GGGGGG] [] [", {{"[x] [12345] [GGGGGG] [] [", {}}}},
        {"[[b]a]", {{"[", {}}, {"a]", {}, true}}},
    };
    for (const auto& [text, runs] : cases) EXPECT_EQ(ParseMarkup(text), runs) << text;
}

TEST(Utf8, DecodesWhatItEncodesAndSurvivesMalformedBytes) {
    EXPECT_EQ(Utf8::Decode("aё€😀"), U"aё€😀");
    EXPECT_EQ(Utf8::Encode(U"aё€😀"), "aё€😀");
    // A continuation byte without a start and a start byte without its continuation each become
    // one replacement character, and the z between them survives.
    EXPECT_EQ(Utf8::Decode("\x80z\xD1"), U"\uFFFDz\uFFFD");
}

TEST(Font, KernsAndNamesThePackageOfAMissingFile) {
    const Font& font = Font::Of(Typeface::Text);
    // Kerning is part of the left glyph's advance, so A is narrower before V than alone.
    EXPECT_LT(font.Shape(U"AV")[0].advance, font.Shape(U"A")[0].advance);
    EXPECT_THAT(
        [] { Font("none.otf", "fonts-none", 1); },
        testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("fonts-none")));
}

TEST_F(TextLabelTest, HasItsSizeAsSoonAsTheTextIsSet) {
    constexpr float Line = 40; // of the display font, whose capitals are about 15 wide at this size
    const struct {
        std::string fields;
        const char* text;
        float leastWidth, mostWidth, height;
        bool overflows = false;
    } cases[] = {
        {"", "", 0, 0, Line},
        {"", "NNNN", 55, 75, Line},
        {"", "[FF0000]NNNN[-]\nNN\n", 55, 75, 3 * Line},
        {R"(maxWidth="100")", "NNNN NNNN", 55, 75, 2 * Line},
        {R"(width="100")", "NNNN NNNN NNNN", 100, 100, 3 * Line},
        {R"(width="100")", "NNNNNNNNN", 100, 100, 2 * Line, true},
        {R"(size="100 40")", "NNNN NNNN", 100, 100, Line},
        {R"(width="100" overflow="shrink")", "NNNNNNNNN", 100, 100, Line},
        {R"(size="100 40")", "NNNN NNNN NNNN NNNN", 100, 100, Line, true},
        {R"(size="10" overflow="resizeFreely")", "NNNN", 55, 75, Line},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.fields + " " + c.text);
        Show(R"(<Label font="display" fontSize="40" )" + c.fields + "/>");
        const auto label = The<TextLabel>("Label");
        label->text(c.text);
        // No frame runs between setting the text and these checks, so the label has to lay itself
        // out when asked for its size.
        EXPECT_GE(label->width(), c.leastWidth);
        EXPECT_LE(label->width(), c.mostWidth);
        EXPECT_EQ(label->height(), c.height);
        EXPECT_EQ(label->overflows(), c.overflows);
    }
}

TEST_F(TextLabelTest, ShrinksInANarrowButtonAndIsNotLaidOutAgainWhileUnchanged) {
    Show(R"(<ui.Button text="A rather long text" icon="cog" width="360"/>)");
    const auto label = The<TextLabel>("Label");
    EXPECT_LT(label->width(), label->naturalWidth());
    EXPECT_LE(RectOf("Label").right, RectOf("Button").right - 26);
    EXPECT_FALSE(label->overflows());

    const int layouts = label->layoutCount();
    label->text("A rather long text");
    The("Button")->transform().localPosition({33.3f, 7, 0});
    ui.Wait(0.1);
    // Neither setting an equal text nor moving the button, even to a fractional position, may cost
    // a layout.
    EXPECT_EQ(label->layoutCount(), layouts);

    // A width of 0 lets the button follow its content, so the label gets back its natural width.
    The("Button")->width(0);
    Frame();
    EXPECT_EQ(label->width(), label->naturalWidth());
}

TEST_F(TextLabelTest, DrawsEveryGlyphAfterTheAtlasHasFilledUp) {
    Show(R"(<Label text="ABCDEFG"/>)");
    // Thirty sizes of seven large glyphs each crowd the atlas. A glyph that found no place would
    // show as a missing quad, and the assertion stops at the first size where that happens.
    for (float size = 250; size < 280; ++size) {
        The<TextLabel>("Label")->fontSize(size);
        Frame();
        ASSERT_EQ(root->drawList().quads.size(), 7) << size;
    }
}

} // namespace
} // namespace Engine
