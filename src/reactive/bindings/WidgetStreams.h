#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/PointerTrigger.h"
#include "engine/widgets/Toggle.h"
#include "reactive/streams/IStream.h"

#include <memory>

/// What the player does with widgets, as streams:
///
///     BindClick(close, [this] { Close(); }).AddTo(connections);
///
/// The streams of a widget that is missing or has been destroyed never send. Listeners are called in the
/// order in which they subscribed, whatever their priority.
namespace Quillmoss {

std::shared_ptr<IEmptyStream> ClickStream(const Engine::Handle<Engine::Button>& button);
Subscription BindClick(const Engine::Handle<Engine::Button>& button, const Action& action);

/// Sends whether the toggle is on, whenever that changes.
std::shared_ptr<IStream<bool>> ToggleStream(const Engine::Handle<Engine::Toggle>& toggle);
std::shared_ptr<IEmptyStream> ClickStream(const Engine::Handle<Engine::Toggle>& toggle);

// These streams need a PointerTrigger on the button's object. Listening without one throws.

/// Sends when a pointer goes down on the button, or up.
std::shared_ptr<IStream<Engine::PointerEventData>>
PressStream(const Engine::Handle<Engine::Button>& button, Engine::PointerEventKind kind);
/// Sends when the button has been held down for `seconds`.
std::shared_ptr<IEmptyStream> HoldStream(const Engine::Handle<Engine::Button>& button, float seconds);

} // namespace Quillmoss
