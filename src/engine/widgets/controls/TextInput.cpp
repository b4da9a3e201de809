#include "engine/widgets/controls/TextInput.h"

#include "engine/core/time/FrameClock.h"
#include "engine/scene/Input.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/input/TouchArea.h"
#include "engine/widgets/text/Utf8.h"

#include <cmath>

namespace Engine {

// clang-format off
const FieldTable TextInput::fields = Describe<TextInput>("TextInput")
    .Field("label", &TextInput::label)
    .Optional("placeholder", &TextInput::placeholder)
    .Optional("caret", &TextInput::caret)
    .Field("characterLimit", &TextInput::characterLimit)
    .Field("submitsOnUnselect", &TextInput::submitsOnUnselect);
// clang-format on

void TextInput::onCreate() {
    TouchArea::Require(*object());
    label->hasMarkup(false);
    Show();
}

std::string TextInput::value() const { return Utf8::Encode(characters); }

void TextInput::value(std::string v) {
    std::u32string decoded = Utf8::Decode(v);
    if (characterLimit > 0) decoded = decoded.substr(0, characterLimit);
    caretIndex = decoded.size();
    Change(std::move(decoded));
}

void TextInput::hasFocus(bool v) {
    if (std::exchange(isFocused, v) == v) return;
    Input::Current().wantsText = v;
    caretIndex = characters.size();
    Show();
}

void TextInput::onLateFrame() {
    if (!isFocused) return;
    Input& input = Input::Current();
    if (input.wasPressed(Key::Back) || IsPressedElsewhere(input)) return Leave(submitsOnUnselect);
    input.wantsText = true; // the field that had the focus before may just have cleared it
    Edit(input);
    if (input.wasPressed(Key::Enter)) Leave(true);
}

void TextInput::Leave(bool submits) {
    hasFocus(false);
    if (submits) onSubmit.Raise();
}

bool TextInput::IsPressedElsewhere(const Input& input) const {
    return std::ranges::any_of(input.touches(), [this](const Touch& touch) {
        return touch.phase == TouchPhase::Began && UIRoot::Current()->HitAt(touch.position) != object();
    });
}

void TextInput::Edit(const Input& input) {
    std::u32string edited = characters;
    for (const char32_t character : Utf8::Decode(input.typed())) {
        const bool isFull = characterLimit > 0 && std::ssize(edited) >= characterLimit;
        if (!isFull) edited.insert(caretIndex++, 1, character);
    }
    if (input.wasPressed(Key::Backspace) && caretIndex > 0) edited.erase(--caretIndex, 1);
    if (input.wasPressed(Key::Delete)) edited.erase(caretIndex, 1);
    if (input.wasPressed(Key::Left) && caretIndex > 0) --caretIndex;
    if (input.wasPressed(Key::Right) && caretIndex < edited.size()) ++caretIndex;
    if (input.wasPressed(Key::Home)) caretIndex = 0;
    if (input.wasPressed(Key::End)) caretIndex = edited.size();
    Change(std::move(edited));
}

void TextInput::Change(std::u32string edited) {
    const bool isChanged = edited != characters;
    characters = std::move(edited);
    Show();
    if (isChanged) onChange.Raise();
}

void TextInput::Show() {
    if (!label) return;
    label->text(value());
    if (placeholder) placeholder->active(characters.empty());
    if (!caret) return;
    caret->object()->active(isFocused && std::fmod(clock().realTime(), 1.0) < 0.6);
    if (!isFocused) return;
    const Vector2 at = label->CaretAt(caretIndex).center();
    caret->transform().localPosition({at.x, at.y, 0});
}

} // namespace Engine
