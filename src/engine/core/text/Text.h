#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

/// An immutable, optional text with an identity: copies are the same object, but a new text with equal
/// characters is not. Cells hold this type, and notify whenever they get another object. Everything else
/// holds a std::string.
class Text {
public:
    /// Absent, which is not the same as empty.
    Text() = default;
    Text(std::nullptr_t) {}
    Text(std::string characters) : object(std::make_shared<const std::string>(std::move(characters))) {}
    Text(std::string_view characters) : Text(std::string(characters)) {}
    Text(const char* characters) : Text(std::string(characters)) {}

    explicit operator bool() const { return object != nullptr; }
    bool IsSameObject(const Text& other) const { return object == other.object; }

    /// The characters; none for an absent text.
    const std::string& str() const {
        static const std::string none;
        return object ? *object : none;
    }
    operator std::string_view() const { return str(); }

    /// Equal characters. An absent text equals only another absent one.
    friend bool operator==(const Text& a, const Text& b) {
        return a.object == b.object || (a.object && b.object && *a.object == *b.object);
    }

private:
    std::shared_ptr<const std::string> object;
};

template <std::size_t Size>
struct TextLiteral {
    char characters[Size];
    consteval TextLiteral(const char (&literal)[Size]) { std::copy_n(literal, Size, characters); }
};

inline namespace Literals {

/// `"Start"_text` is one and the same object wherever it is written.
template <TextLiteral Literal>
const Text& operator""_text() {
    static const Text text(std::string_view(Literal.characters, sizeof Literal.characters - 1));
    return text;
}

} // namespace Literals
} // namespace Engine

template <>
struct std::hash<Engine::Text> {
    std::size_t operator()(const Engine::Text& text) const { return std::hash<std::string_view>()(text); }
};
