#include "backend/common/Guarded.h"
#include "backend/ports/IAdvertising.h"
#include "backend/ports/IMetrics.h"
#include "backend/ports/IPurchaseFlow.h"
#include "backend/ports/IShopScreen.h"
#include "backend/ports/ISounds.h"
#include "backend/rest/RestClient.h"
#include "backend/rest/TapGuard.h"
#include "messages/clientProtocol.pb.h"
#include "tools/RoutineScheduler.h"

#include <memory>
#include <utility>

namespace GameCore::Net::Rest {
namespace {

void AnnouncePurchase(const std::string& productId) {
    ISounds::Current().Play("menu_buy_item");
    Guarded("Showing a purchase in the shop", [&] { IShopScreen::Current().ShowPurchaseSuccess(productId); });
    IShopScreen::Current().LogPurchase("consumeProduct = " + productId);
}

void OnPaymentProcessed(std::string productId) {
    AnnouncePurchase(productId);
    IPurchaseFlow::Current().ConsumeProduct(productId);
    IPurchaseFlow::Current().PurchaseFinish(productId);
    IMetrics::Current().SendRealStoreBuy(productId);
}

void OnConsumePaymentProcessed(std::string productId) {
    constexpr std::string_view webMark = ".yoo";
    for (auto at = productId.find(webMark); at != std::string::npos; at = productId.find(webMark, at))
        productId.erase(at, webMark.size());
    AnnouncePurchase(productId);
    IMetrics::Current().SendRealStoreBuy(productId);
}

} // namespace

struct RestClient::PendingPayment {
    const char* path;
    const char* label;
    std::shared_ptr<const Message> message;
    void (*onConfirmed)(std::string productId);
    int retryCount = 3;
    std::shared_ptr<const TapGuard> tapGuard = std::make_shared<TapGuard>(); // also between the retries
};

Request RestClient::CallPaymentProcess(Payment payment) {
    const IAdvertising& advertising = IAdvertising::Current();
    payment.set_advertisingid(advertising.AdvertisingId());
    payment.set_apsflyerid(advertising.AppsFlyerId());
    payment.set_tenjininstallid(advertising.TenjinInstallId());
    payment.set_pluginversion("0.6.77");
    payment.set_appversion(settings().appVersion);
    return SendPayment(
        {"/payment", "Payment", std::make_shared<Payment>(std::move(payment)), OnPaymentProcessed});
}

Request RestClient::CallConsumePaymentProcess(const std::string& originalPaymentId) {
    const auto message = std::make_shared<ConsumePayment>();
    message->set_originalpaymentid(originalPaymentId);
    return SendPayment({"/payment/consumePayment", "ConsumePayment", message, OnConsumePaymentProcessed});
}

Request RestClient::SendPayment(const PendingPayment& payment) {
    const auto retry = [this, payment](int status) {
        if (payment.retryCount == 0) return OnPaidCallLost(status);
        scheduler.StartCoroutine(PaymentRetry(payment))->AddTo(retries);
    };
    ApiCall call = CreateGenericCall(payment.path, payment.label);
    call.holdingStatuses = {ApiCall::FullDiskStatus}; // the others are retried below
    call.onBadResponse = retry;
    call.onResponse[200] = [retry, onConfirmed = payment.onConfirmed](const StateMain& answer) {
        if (!answer.payresult().success()) return retry(200);
        OnCommonResponse(answer);
        onConfirmed(answer.payresult().productid());
    };
    return Send(std::move(call), *payment.message);
}

Engine::Routine RestClient::PaymentRetry(PendingPayment payment) {
    --payment.retryCount;
    co_yield scheduler.WaitSeconds(ApiCall::RepetitionSeconds);
    SendPayment(payment);
}

} // namespace GameCore::Net::Rest
