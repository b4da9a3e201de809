/*
 * Follows a store purchase from the payment check at the backend, through the store itself, to the
 * delivered gold and the consumed product. Each test bends one link of that chain by scripting the
 * store or breaking a backend path, then passes virtual time and looks at the outcome.
 * PurchaseMonitor keeps the record of a purchase under way, so several tests check it together
 * with the standby screen: a purchase that has ended must leave neither behind.
 */
#include "services/purchases/StoreBilling.h"

#include "backend/RefuseWith.h"
#include "backend/profile/Profile.h"
#include "messages/clientProtocol.pb.h"
#include "services/Phone.h"
#include "services/purchases/PurchaseMonitor.h"

namespace GameCore {
namespace {

using namespace testing;

// Launches the whole application before each test. Gold is measured as a gain over the balance
// after that launch, so the tests do not depend on what a new player starts with.
class Purchases : public Test, public Phone {
protected:
    Purchases() {
        LaunchWithKit();
        goldBefore = Data::Profile::Current().Gold().value();
    }

    void RequestProducts() {
        const auto keep = [this](const std::vector<StoreProduct>& listed) { products = listed; };
        // The second id is one the store does not know; it must be missing from the answer, which
        // is why one product is expected for two ids.
        StoreBilling::Instance()->RequestProductData({product, "unknown"}, {connections, keep});
        Pass(1);
    }
    void Buy() {
        StoreBilling::Instance()->Purchase(product);
        Pass(1);
    }
    int goldGained() const { return Data::Profile::Current().Gold().value() - goldBefore; }

    const std::string product = "gold_100";
    int goldBefore;
    std::vector<StoreProduct> products;
    ConnectionCollector connections;
};

TEST_F(Purchases, PaidPurchaseIsDeliveredAndConsumed) {
    RequestProducts();
    ASSERT_THAT(products, SizeIs(1));
    EXPECT_FLOAT_EQ(products[0].price, 0.99f); // dollars for the backend's 99 roubles

    Buy();
    EXPECT_GE(goldGained(), 100);
    EXPECT_THAT(sdks->store.owned, IsEmpty());
    EXPECT_THAT(Calls("AppMetrica.Event "), ElementsAre(R"(realstore_buy {"gold_100":""})"));
    EXPECT_EQ(shell.standbyScreens, 1);
    EXPECT_FALSE(shell.standbyIsOpen() || PurchaseMonitor::IsTracked(product));
}

TEST_F(Purchases, CancelledPurchaseOnlyClosesTheStandbyScreen) {
    sdks->store.confirm = [](auto&, const auto& end) { end(Standin::PurchaseOutcome::Canceled); };
    Buy();
    EXPECT_THAT(BodiesOf("/payment"), IsEmpty());
    EXPECT_FALSE(shell.standbyIsOpen() || PurchaseMonitor::IsTracked(product));
}

TEST_F(Purchases, TheStoreOpensOnlyIfTheBackendAllowsThePayment) {
    // A refusal in the backend's own terms and a bare HTTP error end the attempt alike, before the
    // store is asked.
    for (const Fault& fault : {RefuseWith(700), Fault::Reply(502)}) {
        Break("/shop/checkPayment", fault);
        Buy();
        EXPECT_THAT(Calls("Store.Purchase "), IsEmpty());
        EXPECT_FALSE(shell.standbyIsOpen() || PurchaseMonitor::IsTracked(product));
    }
    EXPECT_EQ(shell.standbyScreens, 2);

    // A refused connection is no verdict on the payment, so the screen stays open. Once the fault
    // is lifted, the button sends the same purchase on its way without a second call to Buy.
    Break("/shop/checkPayment", Fault::Refuse());
    Buy();
    Pass(3);
    EXPECT_TRUE(shell.standbyIsOpen());
    http.script = {};
    ports.button();
    Pass(1);
    EXPECT_GE(goldGained(), 100);
}

TEST_F(Purchases, StalledPurchaseIsSentAgainEachMinuteFromTheSecond) {
    // The transfer succeeds but confirms nothing, so the purchase stays owned and tracked and has
    // to be sent again.
    Break("/payment", Fault::Reply(200));
    Buy();
    constexpr std::size_t sendsPerTry = 4;
    // Seconds to wait and the tries expected by then. Five seconds have passed before the first
    // row, so the checks fall at about 116, 131, 176 and 191 seconds: the second try lies between
    // the first two, the third between the last two.
    const std::pair<double, std::size_t> timetable[] = {{111, 1}, {15, 2}, {45, 2}, {15, 3}};
    Pass(4);
    EXPECT_THAT(ports.Take(), Contains("error").Times(1)) << "after the player's own purchase";
    for (const auto& [seconds, tries] : timetable) {
        for (double second = 0; second < seconds; ++second) {
            Pass(1, 0.25);
            // The later tries run in the background and must not get in the way of play; nor may
            // they show the error that the player's own try did.
            EXPECT_FALSE(ports.tapsAreBlocked);
        }
        EXPECT_THAT(BodiesOf("/payment"), SizeIs(tries * sendsPerTry));
    }
    EXPECT_THAT(ports.Take(), Not(Contains("error")));
    EXPECT_THAT(log.texts(Engine::LogLevel::Info), Not(HasSubstr(sdks->store.owned.at(0).originalJson)));

    http.script = {};
    Pass(60, 0.25);
    EXPECT_GE(goldGained(), 100);
    EXPECT_FALSE(PurchaseMonitor::IsTracked(product));
}

TEST_F(Purchases, PurchaseThatTheStoreNeverReportsIsDroppedAfterFiveMinutes) {
    sdks->store.confirm = [](auto&, const auto&) {};
    Buy();
    // Buy has already passed one second, so this check is at 299 seconds and the next at 301, on
    // either side of the five-minute limit.
    Pass(298, 1);
    EXPECT_TRUE(PurchaseMonitor::IsTracked(product));
    Pass(2, 1);
    EXPECT_FALSE(PurchaseMonitor::IsTracked(product));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error), HasSubstr("no data about purchase. PurchaseData = id=gold_100"));
}

TEST_F(Purchases, OnlyACriticalSendErrorEndsAPurchase) {
    PurchaseMonitor::PurchaseStart(product);
    PurchaseMonitor::PurchaseSendError(product, false);
    EXPECT_TRUE(PurchaseMonitor::IsTracked(product));
    PurchaseMonitor::PurchaseSendError(product, true);
    EXPECT_FALSE(PurchaseMonitor::IsTracked(product));
}

TEST_F(Purchases, OwnedPurchaseIsRestoredAtTheStartOrWhenItBlocksANewOne) {
    sdks->store.owned = {{product, "1", "first receipt", ""}};
    RequestProducts();
    // The second receipt has to add to this sum, since the gain is still counted from the launch.
    const int restored = goldGained();
    EXPECT_GE(restored, 100);

    sdks->store.owned = {{product, "2", "second receipt", ""}};
    Buy();
    EXPECT_GT(goldGained(), restored);
    EXPECT_THAT(sdks->store.owned, IsEmpty());
}

TEST_F(Purchases, UnprocessedPaymentIsConsumedAtTheBackend) {
    Net::Rest::PayResult result;
    result.set_originalpaymentid("web-payment");
    StoreBilling::Instance()->CompleteConsumablePurchase(result);
    Pass(0.5);
    EXPECT_THAT(BodiesOf("/payment/consumePayment"), Contains(HasSubstr("web-payment")));
}

TEST_F(Purchases, ProductRefusedAsOwnedIsConsumedIfTheStoreListsNone) {
    RequestProducts();
    // The store reports the product as owned but lists no purchase, so there is no receipt to
    // deliver; consuming by product id is what frees it to be bought again.
    PurchaseMonitor::PurchaseStart(product);
    PurchaseMonitor::PurchaseFailedEvent(Sdk::StoreError::ItemAlreadyOwned);
    Pass(1);
    EXPECT_THAT(Calls("Store.Consume "), ElementsAre(product));
}

} // namespace
} // namespace GameCore
