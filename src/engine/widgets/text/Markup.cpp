/*
 * Walks through a text byte by byte and collects runs of equal style. Tags change the parser's
 * current state and leave no text behind; every other byte goes to Append, which starts a new run
 * only where the style differs from the last one.
 */
#include "engine/widgets/text/Markup.h"

namespace Engine {
namespace {

class MarkupParser {
public:
    std::vector<TextRun> Parse(std::string_view text) {
        for (std::size_t i = 0; i < text.size(); ++i) {
            const std::size_t end = text[i] == '[' ? text.find(']', i) : text.npos;
            // After an unknown tag only the bracket itself is taken as text, so in [[b] the second
            // bracket still begins bold.
            if (end != text.npos && Apply(text.substr(i + 1, end - i - 1))) {
                i = end;
            } else {
                Append(text[i]);
            }
        }
        return std::move(runs);
    }

private:
    /// Returns false for an unknown tag.
    bool Apply(std::string_view tag) {
        if (tag == "b" || tag == "/b") {
            isBold = tag == "b";
        } else if (tag == "c" || tag == "/c") {
            isTinted = tag == "/c";
        } else if (tag == "-") {
            // The white at the bottom stays, so Append always finds a colour, however many [-]
            // there are.
            if (colors.size() > 1) colors.pop_back();
        } else if (const auto color = Color::FromHex(tag)) {
            colors.push_back(*color);
        } else {
            return false;
        }
        return true;
    }

    void Append(char byte) {
        const TextInk ink{colors.back(), isTinted};
        if (runs.empty() || runs.back().ink != ink || runs.back().isBold != isBold) {
            runs.push_back({"", ink, isBold});
        }
        runs.back().text += byte;
    }

    std::vector<TextRun> runs;
    std::vector<Color> colors{Color::White};
    bool isBold = false;
    bool isTinted = true;
};

} // namespace

std::vector<TextRun> ParseMarkup(std::string_view text) { return MarkupParser().Parse(text); }

std::string WithoutMarkup(std::string_view text) {
    std::string plain;
    for (const TextRun& run : ParseMarkup(text)) plain += run.text;
    return plain;
}

} // namespace Engine
