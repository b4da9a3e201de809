/*
 * Lays out children in a row or a column. `Reposition` measures the items, reports their natural
 * size as content, narrows them if they are too wide, shares spare length among those that grow,
 * and finally places them. The order matters, since `Place` works with the sizes that the earlier
 * steps leave. `Along` and `Across` let one code serve both directions.
 */
#include "engine/widgets/layout/Stack.h"

#include "engine/scene/templates/Describe.h"

#include <cmath>

namespace Engine {
namespace {

// Must stay above the field tables that use it, as these are initialised in the order in which
// they are written.
const Choices<Alignment> alignments{
    {"start", Alignment::Start},
    {"center", Alignment::Center},
    {"end", Alignment::End},
    {"stretch", Alignment::Stretch}};

float ShareBefore(Alignment alignment) {
    // Depends on the numbers of the enumerators: 1 puts half of the spare room before the items.
    // Stretch puts none there.
    return alignment == Alignment::Stretch ? 0 : static_cast<float>(alignment) / 2;
}

} // namespace

// clang-format off
const FieldTable Stack::fields = Describe<Stack>("Stack")
    .Field("gap", &Stack::gap)
    .Field("padding", &Stack::padding)
    .Field("justify", &Stack::justify, alignments)
    .Field("align", &Stack::align, alignments);
// clang-format on
const FieldTable Row::fields = Describe<Row>("Row").Extends(Stack::fields).Requires(Widget::fields);
const FieldTable Column::fields = Describe<Column>("Column").Extends(Stack::fields).Requires(Widget::fields);

void Stack::Reposition() {
    const Items items = FindItems();
    const Vector2 natural = NaturalSize(items);
    widget().contentSize(natural + padding.total());

    const Rect inner = padding.Inside(widget().rect());
    Squeeze(items, natural.x - inner.width(), inner.width());
    Expand(items, Along(inner.size() - natural), Across(inner.size()));
    Place(items, inner);
}

Vector2 Stack::Oriented(float along, float across) const {
    return isHorizontal ? Vector2{along, across} : Vector2{across, along};
}

Stack::Items Stack::FindItems() const {
    Items items;
    for (const auto& child : object()->children()) {
        Widget* const item = child->active() ? child->Get<Widget>().get() : nullptr;
        if (!item) continue;
        const Anchors& anchors = item->anchors;
        // A child anchored along the stack is left to its anchors. One anchored across it still
        // takes its turn.
        if (isHorizontal ? !anchors.left && !anchors.right : !anchors.top && !anchors.bottom)
            items.push_back(item);
    }
    return items;
}

Vector2 Stack::NaturalSize(const Items& items) const {
    // Starting at minus one gap leaves a gap only between items: three of 50 with a gap of 10 give
    // 170. Growing items count as 0 long.
    float length = items.empty() ? 0 : -gap;
    float thickness = 0;
    for (const Widget* const item : items) {
        const Vector2 size{item->naturalWidth(), item->height()};
        length += gap + (item->grow > 0 ? 0 : Along(size));
        thickness = std::max(thickness, Across(size));
    }
    return Oriented(length, thickness);
}

void Stack::Squeeze(const Items& items, float excess, float innerWidth) const {
    float yielding = 0;
    for (const Widget* const item : items) yielding += item->canSqueeze() ? item->naturalWidth() : 0;
    for (Widget* const item : items) {
        // With 80 too much, squeezable items of 100 and 300 shrink to 80 and 240. If nothing
        // yields, the quotient is meaningless, but the next line then ignores it and lifts the
        // limit.
        const float share = isHorizontal ? item->naturalWidth() * (1 - excess / yielding) : innerWidth;
        item->room(excess > 0.5f && yielding > 0 ? std::max(share, 0.f) : Widget::Unlimited);
    }
}

void Stack::Expand(const Items& items, float spare, float thickness) const {
    float shares = 0;
    for (const Widget* const item : items) shares += item->grow;
    for (Widget* const item : items) {
        const Vector2 given = item->givenSize();
        // Items growing by 1 and 2 get 40 and 80 of a spare 120, and nothing if the content is too
        // long.
        const float along = item->grow > 0 ? std::max(spare, 0.f) * item->grow / shares : Along(given);
        item->size(Oriented(along, align == Alignment::Stretch ? thickness : Across(given)));
    }
}

void Stack::Place(const Items& items, const Rect& inner) const {
    // The extra gap makes up for the one subtracted after the last item: 300 + 10 - 3 * (60 + 10)
    // leaves 100. Stretch then widens both gaps by 50, while center starts at 50.
    float spare = Along(inner.size()) + gap;
    for (const Widget* const item : items) spare -= Along(item->size()) + gap;
    const bool spreads = justify == Alignment::Stretch && items.size() > 1;
    const float step = gap + (spreads ? spare / static_cast<float>(items.size() - 1) : 0);

    float along = spare * ShareBefore(justify);
    for (const Widget* const item : items) {
        const Vector2 offset = Oriented(along, Across(inner.size() - item->size()) * ShareBefore(align));
        // `rect()` is relative to the item's origin, so its left and top are subtracted to bring
        // its edges, not its origin, to the offset.
        Vector2 position{inner.left + offset.x - item->rect().left, inner.top - offset.y - item->rect().top};
        if (item->anchors.left || item->anchors.right) position.x = item->transform().localPosition().x;
        if (item->anchors.top || item->anchors.bottom) position.y = item->transform().localPosition().y;
        MoveTo(item->transform(), position);
        along += Along(item->size()) + step;
    }
}

} // namespace Engine
