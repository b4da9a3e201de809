#pragma once

namespace Engine::Gl {

/// Whether the current context draws on the processor.
bool IsSoftwareRenderer();

} // namespace Engine::Gl
