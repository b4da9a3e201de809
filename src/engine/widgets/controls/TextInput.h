#pragma once

#include "engine/widgets/TextLabel.h"
#include "engine/widgets/input/PointerListener.h"

#include <cstddef>
#include <string>

namespace Engine {

class Input;

/// A field to type into. A press on it takes the focus; Enter, the back key or a press elsewhere ends that.
class TextInput final : public Component, public PointerListener {
public:
    static const FieldTable fields;

    std::string value() const;
    void value(std::string v);
    bool hasFocus() const { return isFocused; }
    void hasFocus(bool v);

    Handle<TextLabel> label;
    Handle<SceneObject> placeholder; ///< shown while the value is empty
    Handle<Widget> caret;            ///< a child of the label
    int characterLimit = 0;          ///< 0 is none
    bool submitsOnUnselect = false;  ///< the back key and a press elsewhere count as Enter
    Handlers<> onChange;
    Handlers<> onSubmit; ///< notified on Enter

    void OnPress(const PointerEventData&) override { hasFocus(true); }

private:
    void onCreate() override;
    void onLateFrame() override;
    void onDisable() override { hasFocus(false); }

    bool IsPressedElsewhere(const Input& input) const;
    void Leave(bool submits);
    void Edit(const Input& input);
    void Change(std::u32string edited);
    void Show();

    std::u32string characters;
    std::size_t caretIndex = 0;
    bool isFocused = false;
};

} // namespace Engine
