#pragma once

#include "engine/net/Http.h"

#include <memory>

namespace Engine {

/// HTTP and HTTPS over libcurl. It verifies certificates and follows no redirect. Its connections stay open
/// until it and its transfers are destroyed.
class CurlHttp final : public Http {
public:
    CurlHttp();

    std::unique_ptr<HttpTransfer> Send(const HttpRequest& request) override;

private:
    std::shared_ptr<void> multi;
};

} // namespace Engine
