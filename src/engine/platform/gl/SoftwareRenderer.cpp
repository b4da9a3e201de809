#include "engine/platform/gl/SoftwareRenderer.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <initializer_list>
#include <string_view>

namespace Engine::Gl {

bool IsSoftwareRenderer() {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return std::ranges::any_of(
        std::initializer_list<std::string_view>{"llvmpipe", "softpipe", "SwiftShader"},
        [name](std::string_view known) { return name.find(known) != name.npos; });
}

} // namespace Engine::Gl
