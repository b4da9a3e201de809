#pragma once

#include "backend/common/MonoSingleton.h"

#include <map>
#include <string>

namespace Engine {
class TextLabel;
}

namespace GameCore {

/// A live list of named values on the screen, for developers.
class UIDebugListInfo final : public MonoSingleton<UIDebugListInfo> {
public:
    static const Engine::FieldTable fields;

    void AddOrUpdate(const std::string& label, const std::string& value);
    /// Returns the new line. The list mustn't have one of that name.
    Engine::Handle<Engine::TextLabel> AddNew(const std::string& label, const std::string& value);
    void Remove(const std::string& label);
    void Clear();
    /// Places the lines at once, not only in the next frame.
    void Reposition();

private:
    Engine::Handle<Engine::SceneObject> lineTemplate;
    std::map<std::string, Engine::Handle<Engine::TextLabel>> lines;
};

} // namespace GameCore
