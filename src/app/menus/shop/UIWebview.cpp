/*
 * Shows a web page through the platform's web view and tells the caller when it closes. Show
 * stores the two callbacks, then picks ShowSafeBrowsing or the embedded view. In the embedded one,
 * a page start updates the address strip, while the close button, a message with the application's
 * scheme and the user's own closing all end in OnClosed, which hides the panel and runs the stored
 * callback.
 */
#include "app/menus/shop/UIWebview.h"

#include "engine/core/Log.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "services/sdk/IWebView.h"

#include <algorithm>
#include <functional>

namespace GameCore::UI {
namespace {

constexpr const char* AppScheme = "vexmarrow";
constexpr float StripShare = 0.06f; // of the screen's height

/// The query and the fragment of a payment's URL may hold its tokens.
std::string WithoutParameters(const std::string& url) { return url.substr(0, url.find_first_of("?#")); }

/// What follows the scheme: "paid" of "vexmarrow://paid?order=7".
std::string PathOf(const std::string& url) {
    const std::string bare = WithoutParameters(url);
    return bare.substr(std::min(bare.find_first_not_of(":/", bare.find(':')), bare.size()));
}

} // namespace

// clang-format off
const Engine::FieldTable UIWebview::fields = Engine::Describe<UIWebview>("UIWebview")
    .Field("closePanel", &UIWebview::closePanel)
    .Field("closeButton", &UIWebview::closeButton)
    .Field("address", &UIWebview::address);
// clang-format on

void UIWebview::Show(
    const std::string& url, Callback<const std::string&> onPageStarted, Callback<> onClosed) {
    // Stored before either view opens, because the view's events end up in these callbacks.
    pageStarted = std::move(onPageStarted);
    shouldClose = std::move(onClosed);

    Sdk::IWebView& view = Sdk::IWebView::Current();
    // This way of showing gets a closing callback alone, so pageStarted doesn't run for it.
    if (view.SupportsSafeBrowsing()) return view.ShowSafeBrowsing(url, {connections, [this] { OnClosed(); }});
    ShowEmbedded(url);
}

void UIWebview::Close() {
    // The view is closed first, because OnClosed hides the panel that IsActive looks at.
    if (IsActive()) Sdk::IWebView::Current().CloseEmbedded();
    OnClosed();
}

void UIWebview::onCreate() {
    MonoSingleton::onCreate();
    closeButton->onClick.Add(this, &UIWebview::Close);
}

void UIWebview::ShowEmbedded(const std::string& url) {
    const auto logFinished = [](const std::string& page) {
        Engine::LogInfo("OnPageFinished " + WithoutParameters(page));
    };
    closePanel->active(true);
    Sdk::IWebView::Current().ShowEmbedded(
        {.url = url,
         .top = StripShare,
         .scheme = AppScheme,
         .onPageStarted = {connections, std::bind_front(&UIWebview::OnPageStarted, this)},
         .onPageFinished = {connections, logFinished},
         .onMessage = {connections, std::bind_front(&UIWebview::OnMessage, this)},
         .onClosedByUser = {connections, [this] { OnClosed(); }}});
}

void UIWebview::OnPageStarted(const std::string& url) {
    address->text(WithoutParameters(url));
    Engine::LogInfo("UIWebview OnPageStarted " + address->text());
    // The caller gets the whole URL, while the label and the log get it without its parameters.
    pageStarted(url);
}

void UIWebview::OnMessage(const std::string& url) {
    // The part before the first colon must equal the scheme exactly, case included. A message
    // without a colon is compared whole.
    if (url.substr(0, url.find(':')) != AppScheme) return;
    Engine::LogInfo("vexmarrow deeplink was requested -> closing webview component");
    Engine::LogInfo("Raw message: " + WithoutParameters(url));
    Engine::LogInfo("Path: " + PathOf(url));
    Engine::LogInfo("View's current url: " + address->text());
    Close();
}

void UIWebview::OnClosed() {
    // Hidden before the callback runs, so IsActive is already false for the caller.
    closePanel->active(false);
    // Taken out and not called in place, which is how it runs once though several ways of closing
    // lead here.
    shouldClose.Take()();
}

} // namespace GameCore::UI
