#pragma once

#include "engine/core/text/Format.h"
#include "engine/scene/Stage.h"

#include <string>
#include <vector>

namespace Standin {

/// The calls of all stand-ins, in order. Only tests keep them.
struct CallList : std::vector<std::string> {
    bool isKept = false;
};

/// The base of the stand-ins for SDKs. They send nothing anywhere, and add their calls to one shared list.
class Recorder {
public:
    explicit Recorder(CallList& shared) : calls(shared) {}

protected:
    template <class... Arguments>
    void Record(std::string_view format, const Arguments&... arguments) {
        if (calls.isKept) calls.push_back(Engine::Format(format, arguments...));
    }

    /// Calls back in the next frame, since no SDK answers inside the call.
    static void Later(auto callback, auto... arguments) {
        Engine::Stage::Current().Post([=] { callback(arguments...); });
    }

private:
    CallList& calls;
};

} // namespace Standin
