#include "app/menus/shop/PurchaseDataCollector.h"

#include "app/menus/shop/ShopFixture.h"
#include "app/menus/shop/StorePurchase.h"

namespace GameCore::UI {
namespace {

using PurchaseDataCollectorTest = ShopFixture;

TEST(ProductDataTest, WritesPrices) {
    const std::pair<ProductData, const char*> cases[] = {
        {{1490, "RUB", false}, "RUB 1490"},
        {{1490, "RUB", true}, "RUB 1'490"},
        {{0.99f, "USD", true}, "USD 0.99"},
        {{149.5f, "EUR", true}, "EUR 149.50"},
    };
    for (const auto& [product, text] : cases) EXPECT_EQ(product.GetPrice(), text);
    EXPECT_EQ(ProductData(149.5f, "EUR", true).GetPrice(2), "EUR 299.00");
}

TEST_F(PurchaseDataCollectorTest, AsksEverySecondUntilTheStoreListsAProduct) {
    const auto queries = [this] {
        return std::ranges::count_if(
            sdks().calls, [](const auto& call) { return call.starts_with("Store.QueryInventory"); });
    };
    sdks().store.find = [](const std::string&) { return std::nullopt; };
    Start();
    Tap("goldButton");
    EXPECT_THAT(ui.Texts("goldPage/Pack1/btnBuy"), testing::ElementsAre("RUB 99"));
    EXPECT_EQ(StorePrice("unknown"), std::nullopt);
    EXPECT_FALSE(PurchaseDataCollector::ProductsReceived());

    ChangeAccount([](Standin::Player&) {});
    const auto before = queries();
    ui.Wait(3.06);
    EXPECT_NEAR(static_cast<double>(queries() - before), 3, 1);

    sdks().store.find = [](const std::string& id) { return Sdk::ProductDetails{id, "", "", 990'000, "USD"}; };
    ui.Wait(1.2);
    EXPECT_THAT(ui.Texts("goldPage/Pack1/btnBuy"), testing::ElementsAre("USD 0.99"));
    EXPECT_TRUE(PurchaseDataCollector::ProductsReceived());

    const auto answered = queries();
    ChangeAccount([](Standin::Player&) {});
    ui.Wait(2);
    EXPECT_EQ(queries(), answered);
    EXPECT_EQ(StorePrice("gold_100"), "USD 0.99");
}

} // namespace
} // namespace GameCore::UI
