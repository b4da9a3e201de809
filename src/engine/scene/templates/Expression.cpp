/*
 * Evaluates an expression directly while reading it, without building a tree. Each level of
 * precedence is a method that calls the next tighter one: comparison, sum, product, operand;
 * parentheses and arguments lead back to the comparison. `rest` refers to the caller's text, so
 * what is consumed is gone for the caller too. As `Operand` is the entry, an operator after the
 * first operand stays unread unless parentheses enclose it.
 */
#include "engine/scene/templates/Expression.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/scene/templates/Scope.h"

#include <cctype>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Engine {

// From `x2+1` this takes `x2` and leaves `+1`; from `2x` it takes nothing.
std::string_view TakeIdentifier(std::string_view& text) {
    const auto fits = [](unsigned char c, bool first) {
        return std::isalpha(c) || (!first && std::isdigit(c));
    };
    std::size_t length = 0;
    while (length < text.size() && fits(text[length], length == 0)) ++length;
    const std::string_view name = text.substr(0, length);
    text.remove_prefix(length);
    return name;
}

float Expression::Operand() {
    // Even a failed `Take` skips the spaces, so the name or number below starts at once. The minus
    // binds tighter than the binary operators: -7 % 3 is fmod(-7, 3) = -1.
    if (Take("-")) return 0 - Operand();
    if (Take("(")) {
        const float value = Comparison();
        Expect(")");
        return value;
    }
    const std::string_view name = TakeIdentifier(rest);
    if (name.empty()) return Number();
    return Take("(") ? Call(name) : Parsed<float>(scope.Get(name));
}

float Expression::Comparison() {
    const float left = Sum();
    // Only one comparison is read, so in parentheses `a < b < c` fails at the second sign.
    if (Take("==")) return left == Sum();
    if (Take("!=")) return left != Sum();
    if (Take("<")) return left < Sum();
    if (Take(">")) return left > Sum();
    return left;
}

float Expression::Sum() {
    float value = Product();
    // The loop groups from the left: 10 - 4 - 3 is 3.
    while (true) {
        if (Take("+"))
            value += Product();
        else if (Take("-"))
            value -= Product();
        else
            return value;
    }
}

float Expression::Product() {
    float value = Operand();
    while (true) {
        if (Take("*"))
            value *= Operand();
        else if (Take("/"))
            value /= Operand();
        else if (Take("%"))
            value = std::fmod(value, Operand());
        else
            return value;
    }
}

float Expression::Number() {
    float value = 0;
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), value);
    if (error != std::errc()) ThrowExpected("a number", rest);
    rest.remove_prefix(static_cast<std::size_t>(end - rest.data()));
    return value;
}

float Expression::Call(std::string_view function) {
    const std::vector<float> arguments = Arguments();
    // With one argument both are the same. A wrong count matches no function below and ends in the
    // error.
    const float a = arguments.front();
    const float b = arguments.back();
    const auto is = [&](std::string_view name, std::size_t count) {
        return function == name && arguments.size() == count;
    };

    if (is("sin", 1)) return std::sin(Mathf::Radians(a));
    if (is("cos", 1)) return std::cos(Mathf::Radians(a));
    if (is("abs", 1)) return std::abs(a);
    if (is("floor", 1)) return std::floor(a);
    if (is("min", 2)) return std::min(a, b);
    if (is("max", 2)) return std::max(a, b);
    if (is("random", 2)) return Mathf::Lerp(a, b, static_cast<float>(scope.random.NextDouble()));
    ThrowExpected("sin(a), cos(a), abs(a), floor(a), min(a, b), max(a, b) or random(a, b)", function);
}

std::vector<float> Expression::Arguments() {
    // At least one argument is needed: `()` fails in `Number`.
    std::vector<float> arguments{Comparison()};
    while (Take(",")) arguments.push_back(Comparison());
    Expect(")");
    return arguments;
}

void Expression::SkipSpaces() {
    while (rest.starts_with(' ')) rest.remove_prefix(1);
}

bool Expression::Take(std::string_view symbol) {
    SkipSpaces();
    if (!rest.starts_with(symbol)) return false;
    rest.remove_prefix(symbol.size());
    return true;
}

void Expression::Expect(std::string_view symbol) {
    if (!Take(symbol)) ThrowExpected(symbol, rest);
}

} // namespace Engine
