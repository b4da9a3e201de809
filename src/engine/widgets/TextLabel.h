#pragma once

#include "engine/widgets/Widget.h"
#include "engine/widgets/text/TextBlock.h"

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

enum class Overflow {
    Automatic, ///< `Shrink` if width and height are set, `ResizeHeight` if the width is, else `ResizeFreely`
    ResizeFreely, ///< takes the size of the text, and wraps at `maxWidth`
    ResizeHeight, ///< wraps at its width
    Shrink,       ///< wraps, and makes the font smaller until the text fits
};

enum class TextAlign { Left, Center, Right };
enum class TextEffect { None, Shadow, Outline };

/// Shows a text with markup (see Markup.h). Its size is correct as soon as any property has been set.
class TextLabel final : public Widget {
public:
    static const FieldTable fields;

    /// Setting a text ends the binding to a term.
    const std::string& text() const { return ownText; }
    void text(std::string v);
    /// Shows the term's translation and follows the language. A missing term is shown as it is.
    const std::string& term() const { return ownTerm; }
    void term(std::string v);
    void Retranslate();

    Typeface font() const { return typeface; }
    void font(Typeface v);
    float fontSize() const { return wantedFontSize; }
    void fontSize(float v);
    Overflow overflow() const { return overflowMode; }
    void overflow(Overflow v);
    /// Off for texts that players write.
    bool hasMarkup() const { return readsMarkup; }
    void hasMarkup(bool v);

    /// The size that the text takes, whatever the size of the widget.
    Vector2 textSize() const { return block.size() * shownFontSize; }
    /// Whether the widget takes its size from the text.
    bool resizes() const { return mode() != Overflow::Shrink; }
    /// The width that another text would take in one line.
    float WidthOf(std::string_view other) const;
    /// Whether the text leaves the widget, or had to be broken inside a word.
    bool overflows() const;
    /// Where a caret before the glyph at `index` stands, in the object's own space.
    Rect CaretAt(std::size_t index) const;
    /// How often the text has been broken into lines.
    int layoutCount() const { return layouts; }

    std::optional<TextAlign> align; ///< by default the side of the pivot
    TextEffect effect = TextEffect::None;
    float effectDistance = 0;
    Color effectColor;

    float naturalWidth() const override { return canSqueeze() ? unsqueezedWidth : width(); }
    bool canSqueeze() const override { return mode() == Overflow::ResizeFreely; }
    void room(float v) override;

private:
    void onCreate() override;
    Vector2 Measure() override;
    void Draw(Painter& painter) const override;

    void Show(std::string v);
    void Reshape();
    TextBlock BlockOf(std::string_view v) const;
    Overflow mode() const;
    Vector2 MeasureFreely();
    void ShrinkInto(Vector2 box);
    /// The top left corner of a line.
    Vector2 LineOrigin(std::size_t line) const;
    template <class Paint>
    void ForEachGlyph(Paint paint) const;

    std::string ownText;
    std::string ownTerm;
    TextBlock block;
    Typeface typeface = Typeface::Text;
    Overflow overflowMode = Overflow::Automatic;
    float wantedFontSize = 30;
    float shownFontSize = 30;
    float unsqueezedWidth = 0;
    float availableWidth = Unlimited;
    int layouts = 0;
    bool readsMarkup = true;
};

} // namespace Engine
