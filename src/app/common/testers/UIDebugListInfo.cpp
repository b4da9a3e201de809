#include "app/common/testers/UIDebugListInfo.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore {

const Engine::FieldTable UIDebugListInfo::fields = Engine::Describe<UIDebugListInfo>("UIDebugListInfo")
                                                       .Field("lineTemplate", &UIDebugListInfo::lineTemplate);

void UIDebugListInfo::AddOrUpdate(const std::string& label, const std::string& value) {
    auto& line = lines[label];
    if (!line) {
        line = lineTemplate->Clone(object())->Get<Engine::TextLabel>();
        line->object()->active(true);
    }
    line->text(label + ": " + value);
}

void UIDebugListInfo::Remove(const std::string& label) {
    if (const auto line = lines.extract(label)) line.mapped()->object()->Destroy();
}

void UIDebugListInfo::Clear() {
    for (const auto& [label, line] : lines) line->object()->Destroy();
    lines.clear();
}

} // namespace GameCore
