/*
 * Reports store payments to the backend and completes them once it confirms. Both public calls
 * fill a message and go through SendPayment, which registers a handler for status 200. That
 * handler gives the confirmed product id to OnPaymentProcessed or OnConsumePaymentProcessed, and
 * these announce the purchase and record it in the metrics.
 */
#include "backend/common/Guarded.h"
#include "backend/ports/IAdvertising.h"
#include "backend/ports/IMetrics.h"
#include "backend/ports/IPurchaseFlow.h"
#include "backend/ports/IShopScreen.h"
#include "backend/ports/ISounds.h"
#include "backend/rest/RestClient.h"
#include "messages/clientProtocol.pb.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

void AnnouncePurchase(const std::string& productId) {
    ISounds::Current().Play("menu_buy_item");
    // Only the display runs inside Guarded; the log entry below is a separate step.
    Guarded("Showing a purchase in the shop", [&] { IShopScreen::Current().ShowPurchaseSuccess(productId); });
    IShopScreen::Current().LogPurchase("consumeProduct = " + productId);
}

void OnPaymentProcessed(std::string productId) {
    AnnouncePurchase(productId);
    // Only this path consumes and finishes the product through IPurchaseFlow;
    // OnConsumePaymentProcessed leaves both out.
    IPurchaseFlow::Current().ConsumeProduct(productId);
    IPurchaseFlow::Current().PurchaseFinish(productId);
    IMetrics::Current().SendRealStoreBuy(productId);
}

void OnConsumePaymentProcessed(std::string productId) {
    constexpr std::string_view webMark = ".yoo";
    // Erasing moves the rest of the text to the same position, so the search resumes there:
    // "gems.yoo.yoo" becomes "gems.yoo", then "gems". The shop and the metrics get the shortened
    // id.
    for (auto at = productId.find(webMark); at != std::string::npos; at = productId.find(webMark, at))
        productId.erase(at, webMark.size());
    AnnouncePurchase(productId);
    IMetrics::Current().SendRealStoreBuy(productId);
}

} // namespace

Request RestClient::CallPaymentProcess(Payment payment, bool isRestored) {
    const IAdvertising& advertising = IAdvertising::Current();
    // The payment is a by-value parameter, so these fields are added without touching an object
    // the caller keeps.
    payment.set_advertisingid(advertising.AdvertisingId());
    payment.set_apsflyerid(advertising.AppsFlyerId());
    payment.set_tenjininstallid(advertising.TenjinInstallId());
    payment.set_pluginversion("0.6.77");
    payment.set_appversion(settings().appVersion);
    const CallKind kind = isRestored ? CallKind::RestoredPayment : CallKind::Payment;
    return SendPayment(CreateGenericCall("/payment", "Payment", kind), payment, OnPaymentProcessed);
}

Request RestClient::CallConsumePaymentProcess(const std::string& originalPaymentId) {
    ConsumePayment message;
    message.set_originalpaymentid(originalPaymentId);
    // The game sends it by itself, whenever an answer tells of such a payment.
    ApiCall call = CreateGenericCall("/payment/consumePayment", "ConsumePayment", CallKind::RestoredPayment);
    return SendPayment(std::move(call), message, OnConsumePaymentProcessed);
}

Request
RestClient::SendPayment(ApiCall call, const Message& message, void (*onConfirmed)(std::string productId)) {
    // The function pointer is captured by value, because the handler runs after SendPayment has
    // returned.
    call.onResponse[200] = [onConfirmed](const StateMain& answer) {
        OnCommonResponse(answer);
        onConfirmed(answer.payresult().productid());
    };
    return Send(std::move(call), message);
}

} // namespace GameCore::Net::Rest
