/*
 * Decides at compile time which types can be formatted, and copies a value into one of four kinds
 * of content. HasText and ContentOf belong together: a type that the first accepts needs a fitting
 * branch in the second, where the order of the branches decides between several that match.
 * Tuples, pointers and optionals recurse into what they hold. Texts are copied too, so the
 * argument doesn't depend on the value's lifetime.
 */
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <variant>

namespace Engine {

namespace OwnText {

void ToText() = delete; // hides Engine::ToText here, so that only the type's own function is found

// A variable found by ordinary lookup would switch off the lookup by argument type, while the
// function above leaves it on. As that one takes no argument, it never fits this call.
template <class T>
concept Declared = requires(const T& value) {
    { ToText(value) } -> std::convertible_to<std::string_view>;
};

template <Declared T>
std::string Of(const T& value) {
    return std::string(ToText(value));
}

} // namespace OwnText

/// A pointer or an optional.
template <class T>
concept MayBeAbsent = !std::is_array_v<T> && requires(const T& value) {
    static_cast<bool>(value);
    // Rules out pointers to functions, which can be dereferenced but refer to no object.
    requires std::is_object_v<std::remove_reference_t<decltype(*value)>>;
};

template <class T>
inline constexpr bool IsTuple = false;
template <class... T>
inline constexpr bool IsTuple<std::tuple<T...>> = true;

template <class T>
consteval bool HasText() {
    if constexpr (
        std::is_arithmetic_v<T> || std::is_enum_v<T> || std::convertible_to<const T&, std::string_view> ||
        OwnText::Declared<T>) {
        return true;
    } else if constexpr (IsTuple<T>) {
        // The lambda exists only to deduce the types of the parts; type_identity passes them
        // without creating a tuple.
        return []<class... Part>(std::type_identity<std::tuple<Part...>>) {
            return (HasText<Part>() && ...);
        }(std::type_identity<T>());
    } else if constexpr (MayBeAbsent<T>) {
        // Looks through one level and asks again, so a pointer to an optional number has a text
        // too.
        return HasText<std::remove_cvref_t<decltype(*std::declval<const T&>())>>();
    } else {
        return false;
    }
}

/// A type whose values have a text: see Format.h.
template <class T>
concept Textual = HasText<T>();

/// A type-erased copy of a value that is to be formatted.
class FormatArgument {
public:
    template <Textual T>
    FormatArgument(const T& value) : content(ContentOf(value)) {}

    /// The value's text; `form` is a number form of Format.h, which texts ignore.
    std::string ToText(std::string_view form = {}) const;

private:
    struct Integer {
        // For decimal forms, while `bits` serves the hexadecimal ones: a 32-bit -1 has magnitude 1
        // and bits FFFFFFFF.
        std::uint64_t magnitude;
        std::uint64_t bits; ///< in two's complement, as wide as the type
        bool negative;
    };
    using Content = std::variant<std::string, Integer, float, double>;

    template <class T>
    static Content ContentOf(const T& value);

    Content content;
};

template <class T>
FormatArgument::Content FormatArgument::ContentOf(const T& value) {
    // Comes first, so that an enumeration with its own ToText shows that text instead of its
    // number.
    if constexpr (OwnText::Declared<T>) {
        return OwnText::Of(value);
    } else if constexpr (IsTuple<T>) {
        std::string text;
        const auto add = [&text](const auto& part) {
            // The text is empty only before the first part, which therefore gets the bracket and
            // the later ones a comma.
            text.append(text.empty() ? "(" : ", ").append(FormatArgument(part).ToText());
        };
        std::apply([&](const auto&... parts) { (add(parts), ...); }, value);
        return text + ")";
    } else if constexpr (std::same_as<T, bool>) {
        // bool and char count as integral types too, so both must be handled before that branch,
        // or they would be written as numbers.
        return std::string(value ? "True" : "False");
    } else if constexpr (std::same_as<T, char>) {
        return std::string(1, value);
    } else if constexpr (std::is_enum_v<T>) {
        return ContentOf(static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::integral<T>) {
        const auto wide = static_cast<std::uint64_t>(value);
        // Subtracting in unsigned arithmetic gives the magnitude even of the lowest 64-bit number,
        // whose negation would overflow. The cast to the type's own unsigned version keeps the
        // bits at its width: an 8-bit -1 has FF.
        return Integer{value < 0 ? 0 - wide : wide, static_cast<std::make_unsigned_t<T>>(value), value < 0};
    } else if constexpr (std::same_as<T, float>) {
        // Stays a float, since the shortest digits depend on the type: 0.1f widened to double
        // would read 0.10000000149011612.
        return value;
    } else if constexpr (std::floating_point<T>) {
        return static_cast<double>(value);
    } else if constexpr (std::is_null_pointer_v<T>) {
        return std::string();
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
        if constexpr (std::is_pointer_v<T>) {
            // Must precede the conversion, which would read through the null pointer to find the
            // length.
            if (!value) return std::string();
        }
        return std::string(static_cast<std::string_view>(value));
    } else {
        // Recurses into the value referred to, so its own type picks the branch; an absent one
        // becomes an empty text.
        return value ? ContentOf(*value) : std::string();
    }
}

} // namespace Engine
