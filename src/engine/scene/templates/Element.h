#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A fault in an XML resource. Its message begins with the file and the line.
class ResourceError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Attribute {
    std::string name;
    std::string value;
};

/// An element of an XML resource, which knows where it was written.
struct Element {
    /// The root element of the .xml resource at `path`, or null if there is no such file. Each file is read
    /// once, and stays in memory.
    static const Element* Load(std::string_view path);
    /// `file` is the name for error messages.
    static Element Parse(std::string_view xml, std::string_view file);

    /// Null if the element doesn't have the attribute.
    const std::string* Find(std::string_view attribute) const;
    /// Throws if the element doesn't have the attribute.
    const std::string& Get(std::string_view attribute) const;

    [[noreturn]] void Fail(std::string_view message) const;
    /// Runs `action`, and reports a std::runtime_error from it as a fault of this element.
    decltype(auto) Blame(std::string_view subject, auto action) const {
        try {
            return action();
        } catch (const ResourceError&) {
            throw;
        } catch (const std::runtime_error& error) {
            Fail(std::string(subject) + ": " + error.what());
        }
    }

    std::string name;
    std::string place; ///< "file:line"
    std::string text;
    std::vector<Attribute> attributes;
    std::vector<Element> children;
};

} // namespace Engine
