#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <string>

namespace Sdk {

struct EmbeddedPage {
    std::string url;
    float top = 0;      ///< the share of the screen's height that stays free above the view
    std::string scheme; ///< a navigation to this URL scheme arrives as a message
    GameCore::Callback<const std::string&> onPageStarted{};
    GameCore::Callback<const std::string&> onPageFinished{};
    GameCore::Callback<const std::string&> onMessage{}; ///< gets the whole URL
    GameCore::Callback<> onClosedByUser{};
};

/// Shows one web page at a time, in the platform's secure browser tab or in a view inside the application.
class IWebView : public Engine::Ambient<IWebView> {
public:
    virtual bool SupportsSafeBrowsing() const = 0;
    virtual void ShowSafeBrowsing(const std::string& url, GameCore::Callback<> onFinished) = 0;

    virtual void ShowEmbedded(EmbeddedPage page) = 0;
    /// Calls none of the page's callbacks.
    virtual void CloseEmbedded() = 0;
};

} // namespace Sdk
