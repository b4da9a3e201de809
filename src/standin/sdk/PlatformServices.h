/*
 * Answers questions about the installation, the sign-in and web pages from values held in public
 * members. Requests with a callback are answered through `Later` in the next frame, while plain
 * getters read the members directly. `Later` copies its arguments, so a member changed after a
 * request no longer affects the answer under way.
 */
#pragma once

#include "services/sdk/IInstallInfo.h"
#include "services/sdk/IPlatformSignIn.h"
#include "services/sdk/IWebView.h"
#include "standin/sdk/Recorder.h"

namespace Standin {

class InstallInfo final : public Sdk::IInstallInfo, Recorder {
public:
    using Recorder::Recorder;

    /// Without one the referrer service never answers.
    std::optional<Sdk::ReferrerAnswer> answer = Sdk::ReferrerAnswer{"utm_source=local&utm_medium=organic"};

    // `RequestAdvertisingId` hands over this whole answer, including the tracking flag, whereas
    // `AdvertisingId` returns an empty text when tracking is disabled.
    Sdk::AdvertisingIdAnswer advertising{"local-advertising"};

    void RequestReferrer(GameCore::Callback<const Sdk::ReferrerAnswer&> onAnswer) override {
        Record("InstallInfo.RequestReferrer");
        if (answer) Later(onAnswer, *answer);
    }
    // Empty both without an answer and for an answer that has no referrer in it.
    std::string StoredReferrer() const override { return answer ? answer->referrer.value_or("") : ""; }
    std::string InstallerName() const override { return {}; }
    std::string AdvertisingId() const override { return advertising.isTrackingEnabled ? advertising.id : ""; }
    void RequestAdvertisingId(GameCore::Callback<const Sdk::AdvertisingIdAnswer&> onAnswer) override {
        Later(onAnswer, advertising);
    }
    std::string Region() const override { return "ZZ"; }
};

class PlatformSignIn final : public Sdk::IPlatformSignIn, Recorder {
public:
    using Recorder::Recorder;

    // Copied at the call of `Authenticate`, so it must be set before that call to take effect.
    Sdk::SignInResult result;

    void Authenticate(GameCore::Callback<const Sdk::SignInResult&> onAnswer) override {
        Record("SignIn.Authenticate");
        Later(onAnswer, result);
    }
};

/// Loads nothing. The browser tab finishes at once, and an embedded page stays open.
class WebView final : public Sdk::IWebView, Recorder {
public:
    using Recorder::Recorder;

    bool safeBrowsing = false;
    // Holds the embedded page from `ShowEmbedded` until `CloseEmbedded`, with its callbacks, so
    // that other code can see what is open and act as the page. Showing another page replaces it.
    std::optional<Sdk::EmbeddedPage> page;

    bool SupportsSafeBrowsing() const override { return safeBrowsing; }
    void ShowSafeBrowsing(const std::string& url, GameCore::Callback<> onFinished) override {
        Record("WebView.ShowSafeBrowsing {0}", url);
        Later(onFinished);
    }
    void ShowEmbedded(Sdk::EmbeddedPage shown) override {
        Record("WebView.ShowEmbedded {0}", shown.url);
        // Both callbacks must be posted before the move below. `Later` copies the callback and the
        // url, which would be left in an unspecified state once `shown` has been moved from.
        Later(shown.onPageStarted, shown.url);
        Later(shown.onPageFinished, shown.url);
        page = std::move(shown);
    }
    void CloseEmbedded() override {
        Record("WebView.CloseEmbedded");
        page.reset();
    }
};

} // namespace Standin
