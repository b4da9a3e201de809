#pragma once

#include "engine/platform/Bitmap.h"

namespace Engine {

/// Draws the current stage as it stands, at the `screenSize` of its input. Needs no desktop, and can't be
/// called while a Window is open.
///
///     Engine::TakeScreenshot().SavePng("build/shots/menu.png");
Bitmap TakeScreenshot();

} // namespace Engine
