#pragma once

#include "engine/core/Ambient.h"

namespace Sdk {

/// The social SDK, which reports installs by itself once it has been started.
class IFacebook : public Engine::Ambient<IFacebook> {
public:
    virtual void Init() = 0;
};

} // namespace Sdk
