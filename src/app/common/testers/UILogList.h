#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"

#include <deque>
#include <string>

namespace Engine {
class Button;
class ScrollView;
class TextLabel;
} // namespace Engine

namespace GameCore {

/// The client's log for testers, which is kept in memory for one run, and the panel that shows it.
class UILogList final : public Engine::Component, public IUIRootNode {
public:
    /// `All` is only a filter.
    enum class Tag { All, None, Purchase, Request };

    static const Engine::FieldTable fields;

    static void Log(std::string text, Tag tag = Tag::None);

    /// Whether new lines also go to the on-screen debug console.
    static bool isShowLogsOnDisplay();
    static void isShowLogsOnDisplay(bool v);

    /// The panel in the panel pool.
    static Engine::Handle<UILogList> instance();

    /// Shows the panel with the newest lines of a tag.
    void Init(Tag filter);

private:
    struct LogClass {
        std::string text;
        Tag tag;

        std::string value() const;
    };

    void onCreate() override;
    static std::string Listing(Tag filter);

    static inline std::deque<LogClass> listOfLogs; ///< oldest first

    Engine::Handle<Engine::TextLabel> labelForLogs;
    Engine::Handle<Engine::ScrollView> scroll;
    Engine::Handle<Engine::Button> btnBack;
    std::vector<Engine::Handle<Engine::Button>> tagButtons; ///< in the order of the tags
};

} // namespace GameCore
