/*
 * Translates layer names and lists into numbers and bit masks, and works out which layers block
 * each other. The resource `layers` supplies the names and the `passes` lists; without it, only
 * numbers are understood and every layer blocks every other.
 */
#include "engine/scene/Layers.h"

#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"

#include <array>
#include <span>

namespace Engine {
namespace {

constexpr int LayerCount = 32;

// A text that matches no name is returned as it is, so that a number passes through and
// Layers::Number can reject the rest.
std::string_view LayerNumberText(std::string_view name) {
    if (const Element* const layers = Element::Load("layers")) {
        for (const Element& layer : layers->children) {
            if (layer.Get("name") == name) return layer.Get("number");
        }
    }
    return name;
}

LayerMask MaskOfLayers(std::span<const std::string_view> names) {
    LayerMask mask;
    for (const std::string_view name : names) mask.bits |= 1u << Layers::Number(name);
    return mask;
}

std::array<LayerMask, LayerCount> ReadCollisionTable() {
    std::array<LayerMask, LayerCount> blocking;
    blocking.fill(LayerMask::All);
    const Element* const layers = Element::Load("layers");
    if (!layers) return blocking;
    for (const Element& element : layers->children) {
        const std::string* const text = element.Find("passes");
        if (!text) continue;
        const auto passed = element.Blame("passes", [&] { return Parsed<LayerMask>(*text); });
        const int layer = Layers::Number(element.Get("number"));
        // Cleared in both directions, so that one entry is enough: if layer 8 passes 3, bit 3 goes
        // from row 8 and bit 8 from row 3.
        blocking[layer].bits &= ~passed.bits;
        for (int other = 0; other < LayerCount; ++other) {
            if (passed.Contains(other)) blocking[other].bits &= ~(1u << layer);
        }
    }
    return blocking;
}

} // namespace

void ParseField(std::string_view text, LayerMask& value) {
    constexpr std::string_view Except = "all except ";
    if (text == "all")
        value = LayerMask::All;
    else if (text.starts_with(Except))
        value = {~Parsed<LayerMask>(text.substr(Except.size())).bits};
    else
        value = MaskOfLayers(SplitList(text));
}

int Layers::Number(std::string_view name) {
    const std::string_view digits = LayerNumberText(name);
    // A sign or any other character that isn't a digit fails the first test, and 32 the second,
    // which keeps the shifts and table indices in range.
    if (digits.find_first_not_of("0123456789") != digits.npos || Parsed<int>(digits) >= LayerCount)
        ThrowExpected("a layer", name);
    return Parsed<int>(digits);
}

LayerMask Layers::Mask(std::initializer_list<std::string_view> names) { return MaskOfLayers(names); }

LayerMask Layers::Blocking(int layer) {
    // Read at the first call and kept for the rest of the run. A layer outside 0 to 31 makes `at`
    // throw.
    static const auto table = ReadCollisionTable();
    return table.at(layer);
}

} // namespace Engine
