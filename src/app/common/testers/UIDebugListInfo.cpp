/*
 * Maps each name to its own clone of the template line. A known name only has its text replaced,
 * so it keeps its place, while a new one is cloned, stored and laid out.
 */
#include "app/common/testers/UIDebugListInfo.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/layout/Layout.h"

namespace GameCore {
namespace {

std::string TextOf(const std::string& label, const std::string& value) { return label + ": " + value; }

} // namespace

const Engine::FieldTable UIDebugListInfo::fields = Engine::Describe<UIDebugListInfo>("UIDebugListInfo")
                                                       .Field("lineTemplate", &UIDebugListInfo::lineTemplate);

void UIDebugListInfo::AddOrUpdate(const std::string& label, const std::string& value) {
    if (const auto line = lines.find(label); line != lines.end()) {
        line->second->text(TextOf(label, value));
    } else {
        // `AddNew` doesn't lay out the list itself, so code that calls it directly for several
        // lines can call `Reposition` once at the end.
        AddNew(label, value);
        Reposition();
    }
}

Engine::Handle<Engine::TextLabel>
UIDebugListInfo::AddNew(const std::string& label, const std::string& value) {
    const auto line = lineTemplate->Clone(object())->Get<Engine::TextLabel>();
    // Activates the clone only, so the template can stay hidden.
    line->object()->active(true);
    line->text(TextOf(label, value));
    // Overwrites an entry of the same name, whose line would then stay on the screen out of reach
    // of `Remove` and `Clear`.
    lines[label] = line;
    return line;
}

void UIDebugListInfo::Remove(const std::string& label) {
    // An unknown name yields an empty node, and nothing happens.
    if (const auto line = lines.extract(label)) line.mapped()->object()->Destroy();
}

void UIDebugListInfo::Clear() {
    for (const auto& [label, line] : lines) line->object()->Destroy();
    lines.clear();
}

void UIDebugListInfo::Reposition() { object()->Get<Engine::Layout>()->Reposition(); }

} // namespace GameCore
