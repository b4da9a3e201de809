#pragma once

#include <string_view>
#include <vector>

namespace Engine {

class Scope;

/// Removes and returns the name with which `text` begins; empty if it begins with none.
std::string_view TakeIdentifier(std::string_view& text);

/// Evaluates arithmetic in a template while it consumes it: numbers, parameters, `+ - * / %`, the
/// comparisons `== != < >`, which give 1 or 0, and a few functions.
class Expression {
public:
    Expression(std::string_view& text, const Scope& parameters) : rest(text), scope(parameters) {}

    /// A number, a parameter, a call or an expression in parentheses.
    float Operand();

private:
    float Comparison();
    float Sum();
    float Product();
    float Number();
    float Call(std::string_view function);
    /// Consumes up to and including the closing parenthesis.
    std::vector<float> Arguments();
    void SkipSpaces();
    bool Take(std::string_view symbol);
    void Expect(std::string_view symbol);

    std::string_view& rest;
    const Scope& scope;
};

} // namespace Engine
