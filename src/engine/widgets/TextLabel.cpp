/*
 * Lays out and draws text whose size and font size depend on each other. A setter redoes only what
 * its property affects: another text, typeface or markup setting rebuilds `block` in Reshape,
 * while a font size, overflow mode or room goes straight to Resize. Resize calls Measure, which
 * breaks `block` into lines and settles `shownFontSize`. Drawing, caret and overflow checks read
 * these two, so they describe the last measurement. `block` counts in multiples of the font size,
 * hence the divisions before Wrap and the multiplications after it.
 */
#include "engine/widgets/TextLabel.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/drawing/Painter.h"
#include "engine/widgets/localisation/Localisation.h"

#include <cmath>

namespace Engine {
namespace {

/// A text that doesn't fit at this share of its font size overflows, rather than become unreadable.
constexpr float SmallestShrink = 0.6f;
// Slack in units, so that a rounding error neither shrinks a text nor counts as an overflow.
constexpr float FitTolerance = 0.5f;

// Shadow and outline share the same three members, so the one applied last wins. A stroke of width
// 0 switches the effect off, whichever of the two was set before.
template <TextEffect Effect>
void SetEffect(TextLabel& label, Stroke stroke) {
    label.effect = stroke.width > 0 ? Effect : TextEffect::None;
    label.effectDistance = stroke.width;
    label.effectColor = stroke.color;
}

} // namespace

// clang-format off
const FieldTable TextLabel::fields = Describe<TextLabel>("Label")
    .Extends(Widget::fields)
    .Field("text", &TextLabel::text)
    .Field("term", &TextLabel::term)
    .Field("font", &TextLabel::font, {{"text", Typeface::Text}, {"bold", Typeface::Bold}, {"display", Typeface::Display}})
    .Field("fontSize", &TextLabel::fontSize)
    .Field("overflow", &TextLabel::overflow, {
        {"resizeFreely", Overflow::ResizeFreely}, {"resizeHeight", Overflow::ResizeHeight}, {"shrink", Overflow::Shrink}})
    .Field("align", &TextLabel::align, {
        {"left", TextAlign::Left}, {"center", TextAlign::Center}, {"right", TextAlign::Right}})
    .Field("hasMarkup", &TextLabel::hasMarkup)
    .Field<Stroke>("shadow", SetEffect<TextEffect::Shadow>)
    .Field<Stroke>("outline", SetEffect<TextEffect::Outline>);
// clang-format on

void TextLabel::onCreate() {
    Widget::onCreate();
    Retranslate();
    // A counter of 0 means that nothing has measured the label yet, as when no property was set.
    // If Retranslate has just shown a new text, the size is known and a second layout is spared.
    if (layouts == 0) Resize();
}

// The term has to go, or the next change of language would replace this text with its translation.
void TextLabel::text(std::string v) {
    ownTerm.clear();
    Show(std::move(v));
}

// An empty term ends the binding but leaves the last text on show, since Retranslate then does
// nothing.
void TextLabel::term(std::string v) {
    ownTerm = std::move(v);
    Retranslate();
}

// Also called by UIRoot's handler when the language changes. If the translation equals the text on
// show, Show returns early and nothing is laid out again.
void TextLabel::Retranslate() {
    if (!ownTerm.empty()) Show(Localisation::Translate(ownTerm).value_or(ownTerm));
}

// The typeface is part of `block`, so a new measurement alone would keep the old letters.
void TextLabel::font(Typeface v) {
    if (std::exchange(typeface, v) != v) Reshape();
}

// `block` doesn't depend on the font size, so it only has to be wrapped and measured again.
void TextLabel::fontSize(float v) {
    if (std::exchange(wantedFontSize, v) != v) Resize();
}

void TextLabel::overflow(Overflow v) {
    if (std::exchange(overflowMode, v) != v) Resize();
}

void TextLabel::hasMarkup(bool v) {
    if (std::exchange(readsMarkup, v) != v) Reshape();
}

// Skips the layout if the text had enough room and still has. With an unsqueezed width of 200,
// going from 300 to 250 changes nothing, while going from 300 to 150 measures again. The old room
// must be compared before the exchange overwrites it.
void TextLabel::room(float v) {
    const bool wasEnough = availableWidth >= unsqueezedWidth;
    if (std::exchange(availableWidth, v) != v && !(wasEnough && v >= unsqueezedWidth)) Resize();
}

void TextLabel::Show(std::string v) {
    if (v == ownText) return;
    ownText = std::move(v);
    Reshape();
}

void TextLabel::Reshape() {
    block = BlockOf(ownText);
    Resize();
}

// Without markup the whole text becomes a single run with default ink, so tags appear as plain
// characters.
TextBlock TextLabel::BlockOf(std::string_view v) const {
    return {readsMarkup ? ParseMarkup(v) : std::vector<TextRun>{{std::string(v), {}}}, typeface};
}

// Judges by the size that was set, not by the measured one, which is itself a result of the mode.
// A given size of {200, 0} leads to ResizeHeight, {200, 50} to Shrink, and {0, 50} to
// ResizeFreely.
Overflow TextLabel::mode() const {
    if (overflowMode != Overflow::Automatic) return overflowMode;
    if (givenSize().x <= 0) return Overflow::ResizeFreely;
    return givenSize().y > 0 ? Overflow::Shrink : Overflow::ResizeHeight;
}

Vector2 TextLabel::Measure() {
    ++layouts;
    // Starts from the wanted size each time, so that a label shrunk earlier can grow back when it
    // gets more room.
    shownFontSize = wantedFontSize;
    if (mode() == Overflow::ResizeFreely) return MeasureFreely();

    // A mode that was set explicitly may come without a width. The label then keeps the width it
    // has, as Resize replaces the old size only after this returns.
    const float boxWidth = givenSize().x > 0 ? givenSize().x : width();
    if (mode() == Overflow::ResizeHeight) {
        block.Wrap(boxWidth / shownFontSize);
        return {boxWidth, std::ceil(textSize().y)};
    }
    // Without a height, it shrinks into one line.
    const Vector2 box{
        boxWidth, givenSize().y > 0 ? givenSize().y : std::ceil(block.lineHeight() * wantedFontSize)};
    // Changes the font size and the line breaks only; the widget keeps the box even if the text
    // doesn't fit.
    ShrinkInto(box);
    return box;
}

// Wraps at the limit first, then squeezes the font into the room. A text 400 wide with room for
// 300 goes from size 30 to 22.5. With room for 200 it stops at 18, so 240 units of text leave a
// widget 200 wide. The height is that of the unsqueezed text, so squeezing doesn't change it.
Vector2 TextLabel::MeasureFreely() {
    block.Wrap(maxWidth() / shownFontSize);
    const Vector2 natural = textSize();
    unsqueezedWidth = Bounded(std::ceil(natural.x));
    if (natural.x > availableWidth) shownFontSize *= std::max(availableWidth / natural.x, SmallestShrink);
    return {std::min(unsqueezedWidth, availableWidth), std::ceil(natural.y)};
}

// Tries sizes in steps of 1 and wraps anew for each, because smaller letters also change the line
// breaks. From 30 it tries 29, 28 and so on, but never goes below 18. If nothing fits, the last
// size tried stays, and `overflows` can report it.
void TextLabel::ShrinkInto(Vector2 box) {
    for (;; shownFontSize -= 1) {
        block.Wrap(box.x / shownFontSize);
        const bool fits = textSize().y <= box.y + FitTolerance && !block.splitsWord();
        if (fits || shownFontSize - 1 < wantedFontSize * SmallestShrink) return;
    }
}

// Works on a block of its own, so the shown text keeps its layout. It uses the wanted font size,
// whatever the label has shrunk to.
float TextLabel::WidthOf(std::string_view other) const {
    TextBlock line = BlockOf(other);
    line.Wrap(Unlimited);
    return line.size().x * wantedFontSize;
}

bool TextLabel::overflows() const {
    return textSize().x > width() + FitTolerance || textSize().y > height() + FitTolerance ||
        block.splitsWord();
}

// Spreads the spare room: `side` is 0, 0.5 or 1 for left, center and right. In a widget 200 wide,
// a centered line of 120 leaves 80 and starts 40 from the left. Each line has its own spare width,
// but the height is shared by the whole text and follows the pivot. Lines go down, towards smaller
// y.
Vector2 TextLabel::LineOrigin(std::size_t line) const {
    const float side = align ? float(*align) / 2 : pivot.x;
    const Vector2 spare = size() - Vector2{block.lines()[line].width * shownFontSize, textSize().y};
    const float above = block.lineHeight() * shownFontSize * static_cast<float>(line);
    return {rect().left + spare.x * side, rect().top - spare.y * (1 - pivot.y) - above};
}

Rect TextLabel::CaretAt(std::size_t index) const {
    // Finds the last line that begins at or before the index, so a caret right at a line's first
    // glyph stands in that line, not at the end of the one above.
    std::size_t line = 0;
    while (line + 1 < block.lines().size() && block.lines()[line + 1].begin <= index) ++line;
    const auto glyphs = block.GlyphsOf(block.lines().at(line));
    Vector2 at = LineOrigin(line);
    // The count is capped at the glyphs of the line, so an index past the end puts the caret
    // behind the last one.
    for (const auto& glyph : glyphs.first(std::min(index - block.lines()[line].begin, glyphs.size()))) {
        at.x += glyph.advance * shownFontSize;
    }
    return {at.x, at.y - block.lineHeight() * shownFontSize, at.x, at.y};
}

// Hands each glyph to `paint` with its pen on the baseline and the color of its ink. Both passes
// of Draw use it and adapt their own copy of the lettering.
template <class Paint>
void TextLabel::ForEachGlyph(Paint paint) const {
    for (std::size_t line = 0; line < block.lines().size(); ++line) {
        Vector2 pen = LineOrigin(line) - Vector2{0, block.baseline() * shownFontSize};
        for (const TextBlock::Glyph& glyph : block.GlyphsOf(block.lines()[line])) {
            paint(
                Painter::Lettering{glyph.typeface, glyph.index, pen, shownFontSize, glyph.ink.color},
                glyph.ink);
            pen.x += glyph.advance * shownFontSize;
        }
    }
}

void TextLabel::Draw(Painter& painter) const {
    // The effect is painted for the whole text first; otherwise a letter's shadow could fall onto
    // the letter before it.
    if (effect != TextEffect::None) {
        ForEachGlyph([&](Painter::Lettering lettering, const TextInk& ink) {
            // The effect fades with the letter: alpha 0.5 for both gives 0.25. The letter's other
            // channels don't matter here.
            lettering.color = effectColor.WithAlpha(effectColor.a * ink.color.a);
            if (effect == TextEffect::Shadow) lettering.pen.y -= effectDistance;
            if (effect == TextEffect::Outline) lettering.outline = effectDistance;
            painter.Glyph(lettering);
        });
    }
    // An inherited ink replaces the label's color. The label's own alpha is left out, as
    // WidgetTree has already put it into the tint of the painter's state and it would count twice.
    const Color tint = painter.state.ink.value_or(color.WithAlpha(1));
    ForEachGlyph([&](Painter::Lettering lettering, const TextInk& ink) {
        if (ink.isTinted) lettering.color = lettering.color * tint;
        painter.Glyph(lettering);
    });
}

} // namespace Engine
