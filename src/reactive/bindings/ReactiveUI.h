#pragma once

#include "engine/core/text/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/operators/Merge.h"

#include <concepts>
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// Widgets that show what cells hold:
///
///     SetContent(gold, profile.gold).AddTo(connections);
///     SetContent(health, "{0} / {1}", player.health, player.maxHealth).AddTo(connections);
///     SetActive(warning, Map(player.health, [](int h) { return h < 20; })).AddTo(connections);
///
/// A binding sets its widget at once, and then after every change. A widget that is missing or has been
/// destroyed is ignored, unless a function says otherwise.
namespace Quillmoss {

/// Shows or hides an object, or that of a component.
void SetActiveSafe(const Engine::Handle<Engine::SceneObject>& object, bool active);
void SetActiveSafe(const Engine::Handle<Engine::Component>& component, bool active);
/// The same for an object that must exist.
void SetActiveFast(const Engine::Handle<Engine::SceneObject>& object, bool active);

/// Calls `show(widget, value)` at once and after every change.
template <class Widget, AnyCell C, class F>
Subscription BindWidget(const Engine::Handle<Widget>& widget, const C& cell, F show) {
    if (!widget) return Subscription::ToNothing();
    return Shared(cell)->Bind([widget, show](const CellValue<C>& value) {
        if (widget) show(*widget, value);
    });
}

template <AnyCell C>
Subscription SetActive(const Engine::Handle<Engine::SceneObject>& object, const C& active) {
    return BindWidget(object, active, [](auto& o, bool v) { SetActiveFast(&o, v); });
}
template <AnyCell C>
Subscription SetEnabled(const Engine::Handle<Engine::Button>& button, const C& enabled) {
    return BindWidget(button, enabled, [](auto& b, bool v) { b.enabled(v); });
}
template <AnyCell C>
Subscription SetInteractable(const Engine::Handle<Engine::Button>& button, const C& interactable) {
    return BindWidget(button, interactable, [](auto& b, bool v) { b.interactable = v; });
}

void SetSprite(const Engine::Handle<Engine::Image>& image, const Engine::Sprite& sprite);
template <AnyCell C>
Subscription SetSprite(const Engine::Handle<Engine::Image>& image, const C& sprite) {
    return BindWidget(image, sprite, [](auto& i, const auto& v) { i.sprite(v); });
}
template <AnyCell C>
Subscription SetFill(const Engine::Handle<Engine::Image>& image, const C& amount) {
    return BindWidget(image, amount, [](auto& i, auto v) { i.fillAmount = static_cast<float>(v); });
}

/// Shows a value as text. Format.h describes the conversion, and the `format` arguments below.
template <Engine::Textual T>
void SetContent(const Engine::Handle<Engine::TextLabel>& label, const T& value) {
    if (label) label->text(Engine::ToText(value));
}
template <AnyCell C>
Subscription SetContent(const Engine::Handle<Engine::TextLabel>& label, const C& cell) {
    return BindWidget(label, cell, [](auto& l, const auto& v) { l.text(Engine::ToText(v)); });
}
/// Fills `format` with the values of the cells.
template <AnyCell C, AnyCell... More>
Subscription SetContent(
    const Engine::Handle<Engine::TextLabel>& label, std::string format, const C& cell, const More&... more) {
    const auto fill = [format](const auto&... values) { return Engine::Format(format, values...); };
    return SetContent(label, Derive(fill, cell, more...));
}
template <ListOfCells L>
Subscription SetContent(const Engine::Handle<Engine::TextLabel>& label, std::string format, const L& cells) {
    const auto fill = [format](const auto& values) {
        return Engine::Format(format, std::vector<Engine::FormatArgument>(values.begin(), values.end()));
    };
    return SetContent(label, Merge(cells, fill));
}
/// Fills `format` with the results of the functions for the cell's value.
template <AnyCell C, std::invocable<const CellValue<C>&>... F>
requires(sizeof...(F) > 0) Subscription SetContent(
    const Engine::Handle<Engine::TextLabel>& label, std::string format, const C& cell, F... parameters) {
    return BindWidget(label, cell, [=](auto& l, const auto& v) {
        const Engine::FormatArgument arguments[] = {parameters(v)...}; // made in this order
        l.text(Engine::Format(format, arguments));
    });
}

} // namespace Quillmoss
