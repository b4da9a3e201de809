/*
 * Turns XML resources into trees of `Element`, which no longer depend on pugixml's document.
 * `Load` looks in its cache before it reads and parses a file. `Parse` lets `ElementReader` copy
 * the tree from the root down and note each element's line, with which `Fail` begins its message.
 */
#include "engine/scene/templates/Element.h"

#include "engine/core/Resources.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>

namespace Engine {
namespace {

class ElementReader {
public:
    ElementReader(std::string_view xml, std::string_view fileName) : file(fileName) {
        for (std::size_t at = xml.find('\n'); at != xml.npos; at = xml.find('\n', at + 1))
            lineEnds.push_back(static_cast<std::ptrdiff_t>(at));
    }

    std::string PlaceOf(std::ptrdiff_t offset) const {
        return file + ':' + std::to_string(std::ranges::lower_bound(lineEnds, offset) - lineEnds.begin() + 1);
    }

    Element Read(const pugi::xml_node& node) const {
        Element element{node.name(), PlaceOf(node.offset_debug()), node.child_value(), {}, {}};
        for (const pugi::xml_attribute& attribute : node.attributes()) {
            // Only the attributes copied so far are searched, so a hit is a repetition.
            if (element.Find(attribute.name())) element.Fail(std::string(attribute.name()) + " is set twice");
            element.attributes.push_back({attribute.name(), attribute.value()});
        }
        for (const pugi::xml_node& child : node.children()) {
            if (child.type() == pugi::node_element) element.children.push_back(Read(child));
        }
        return element;
    }

private:
    std::string file;
    std::vector<std::ptrdiff_t> lineEnds;
};

} // namespace

const Element* Element::Load(std::string_view path) {
    static std::map<std::string, Element> loaded;
    const std::string file = std::string(path) + ".xml";
    // The folder is part of the key, so the same path in another folder is another entry.
    const std::string key = Resources::folder().native() + '/' + file;
    if (const auto found = loaded.find(key); found != loaded.end()) return &found->second;

    const auto xml = Resources::Load(path, ".xml");
    // A map's entries don't move when others are added, so the pointers stay valid. A missing or
    // faulty file isn't remembered, and is tried again on the next call.
    return xml ? &loaded.emplace(key, Parse(*xml, file)).first->second : nullptr;
}

Element Element::Parse(std::string_view xml, std::string_view file) {
    const ElementReader reader(xml, file);
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) throw ResourceError(reader.PlaceOf(result.offset) + ": " + result.description());
    // The second root is read just so that the error carries its line.
    if (const pugi::xml_node second = document.document_element().next_sibling())
        reader.Read(second).Fail("a file has only one root element");
    return reader.Read(document.document_element());
}

const std::string* Element::Find(std::string_view attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &found->value;
}

const std::string& Element::Get(std::string_view attribute) const {
    if (const std::string* const value = Find(attribute)) return *value;
    Fail(name + " needs the attribute " + std::string(attribute));
}

void Element::Fail(std::string_view message) const {
    throw ResourceError(place + ": " + std::string(message));
}

} // namespace Engine
