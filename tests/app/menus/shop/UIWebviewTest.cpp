/*
 * Opens the shop's web page with two handlers, one for the address it starts and one for its
 * closing, and then acts as the embedded page by calling the callbacks held in sdks().webView. The
 * fixture records the address and counts the closings, and the tests compare these with the screen
 * and the log. Start has to come before Show, and page() may be used only while an embedded page
 * exists.
 */
#include "app/menus/shop/UIWebview.h"

#include "app/menus/shop/ShopFixture.h"

namespace GameCore::UI {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct UIWebviewTest : ShopFixture {
    void Show() {
        UIWebview::Instance()->Show(
            url, {connections, [this](const std::string& page) { started = page; }}, {connections, [this] {
                                                                                          ++closings;
                                                                                      }});
        ui.Wait(0.1);
    }
    Sdk::EmbeddedPage page() { return sdks().webView.page.value(); }

    const std::string url = "https://pay.invalid/order?token=hush#hush";
    std::string started;
    int closings = 0;
    ConnectionCollector connections;
};

TEST_F(UIWebviewTest, EveryWayToCloseThePageIsReportedOnce) {
    Start();
    const std::function<void()> ways[] = {
        [this] { ui.Tap("Webview/closeButton"); },
        [this] { page().onMessage("vexmarrow://paid"); },
        [this] { page().onClosedByUser(); },
    };
    for (const auto& close : ways) {
        closings = 0;
        Show();
        // The extra letter makes this another scheme. Matching on the leading word alone would
        // close the page here.
        page().onMessage("vexmarrowx://paid");
        EXPECT_TRUE(UIWebview::Instance()->IsActive());
        close();
        EXPECT_EQ(closings, 1);
        EXPECT_FALSE(ui.IsShown("closePanel"));
        // Closing a page that is already closed must stay silent, so the count remains 1.
        UIWebview::Instance()->Close();
        EXPECT_EQ(closings, 1);
    }
}

TEST_F(UIWebviewTest, PrefersTheSecureBrowserTab) {
    sdks().webView.safeBrowsing = true;
    Start();
    Show();
    EXPECT_FALSE(sdks().webView.page);
    // No page is embedded on this route, so nothing could report a closing later; it has to be
    // reported by the end of Show.
    EXPECT_EQ(closings, 1);
}

TEST_F(UIWebviewTest, OnlyTheCallerSeesTheParametersOfAnAddress) {
    Start();
    Show();
    EXPECT_EQ(started, url);
    EXPECT_THAT(ui.Texts("Webview"), ElementsAre("https://pay.invalid/order"));
    ExpectGoodLayout("web-view");
    page().onMessage("vexmarrow://paid#hush");
    // The word occurs in the query, the fragment and the closing message, so one search covers all
    // three.
    for (const auto& entry : log.entries()) EXPECT_THAT(entry.text, Not(HasSubstr("hush")));
}

} // namespace
} // namespace GameCore::UI
