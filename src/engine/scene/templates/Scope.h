#pragma once

#include "engine/core/Random.h"

#include <map>
#include <string>
#include <string_view>

namespace Engine {

struct Element;

/// The parameters and the pieces that an element of a template can use: its own and those of the elements
/// around it in the same file.
class Scope {
public:
    /// What `<Define>` declares.
    struct Piece {
        const Element* root = nullptr;
        const Scope* home = nullptr;
    };

    explicit Scope(Random& source, const Scope* enclosing = nullptr) : random(source), outer(enclosing) {}
    Scope Inner() const { return Scope(random, this); }

    void Set(std::string_view name, std::string value) { values[std::string(name)] = std::move(value); }
    /// Throws for an unknown parameter.
    const std::string& Get(std::string_view name) const;
    void Define(const std::string& name, const Element& root) { pieces[name] = &root; }
    /// Its root is null if there is no such piece.
    Piece FindPiece(std::string_view name) const;

    /// Replaces `$name` by a parameter, `$(...)` by the value of an expression, and `$$` by a dollar sign.
    std::string Expand(std::string_view text) const;

    Random& random;

private:
    /// Consumes what follows a dollar sign.
    std::string Substitute(std::string_view& rest) const;

    const Scope* outer;
    std::map<std::string, std::string, std::less<>> values;
    std::map<std::string, const Element*, std::less<>> pieces;
};

} // namespace Engine
