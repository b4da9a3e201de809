#include "backend/rest/RestClient.h"

#include "backend/common/Guarded.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "backend/profile/Profile.h"
#include "backend/rest/InnerCode.h"
#include "backend/rest/OneFieldMessages.h"
#include "backend/rest/RestClientCarrier.h"
#include "backend/rest/TapGuard.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr int BadResponseRepetitions = 3;

Game::Result ToClientResult(const Server::Game::Result::MatchResult& from) {
    Game::Result message;
    Game::Result::MatchResult& to = *message.mutable_result();
    to.set_win(from.win());
    to.set_gold(from.gold());
    to.set_silver(from.silver());
    to.set_force(from.force());
    to.set_quit(from.quit());
    to.set_bonuspercents(from.bonuspercents());
    for (const auto& stat : from.stats()) Messages::Set(*to.mutable_stats(), stat.key(), stat.value());
    for (const auto& stat : from.statscounter())
        Messages::Set(*to.mutable_statscounter(), stat.key(), stat.value());
    return message;
}

/// Replaces the default handling of inner errors, and reports a bad response in the same way.
void ReportErrorsTo(ApiCall& call, const std::function<void(int, const std::string&)>& onError) {
    call.onGenericInnerError = onError;
    call.onBadResponse = [onError, then = call.onBadResponse](int status) {
        onError(InnerCode::BadResponse, "");
        if (then) then(status);
    };
}

} // namespace

RestClient& RestClient::Inst() { return RestClientCarrier::FindOrCreate().client(); }

void RestClient::ClearInst() { RestClientCarrier::ClearInst(); }

ApiCall RestClient::CreateResultCall(
    std::string_view path, const std::string& label, Callback<bool>& slot, Callback<bool> callback) {
    ApiCall call = CreateGenericCall(path, label, [&slot](bool success) { slot.Take()(success); });
    call.onQueued = [&slot, callback] { slot = callback; };
    return call;
}

ApiCall RestClient::CreatePaidCall(std::string_view path, const std::string& label) {
    ApiCall call = CreateGenericCall(path, label);
    call.repetitions = BadResponseRepetitions;
    call.onBadResponse = std::bind_front(&RestClient::OnPaidCallLost, this);
    call.tapGuard = std::make_shared<TapGuard>();
    return call;
}

ApiCall RestClient::CreateOneTimeCall(std::string_view path, const std::string& label) {
    ApiCall call = CreatePaidCall(path, label);
    MakeLasting(call);
    return call;
}

void RestClient::MakeLasting(ApiCall& call) {
    call.holdingStatuses.insert(ApiCall::ServerUpdateStatus);
    call.repetitions = BadResponseRepetitions;
    call.onInternalError = [this](const ApiCall& failed) {
        scheduler.StartCoroutine(SendAnew(failed))->AddTo(retries);
    };
}

Engine::Routine RestClient::SendAnew(ApiCall call) {
    --call.repetitions;
    call.timestamp = 0;
    co_yield scheduler.WaitSeconds(ApiCall::RepetitionSeconds);
    Send(std::move(call));
}

ApiCall RestClient::CreateUpgradeCall(Data::UpgradeOperation operation) {
    constexpr const char* path = "/user/upgrade";
    constexpr const char* label = "Upgrade";
    switch (operation) {
    case Data::UpgradeOperation::Complete:
        return CreateGenericCall(path, label);
    case Data::UpgradeOperation::SpeedUpAds:
        return CreateOneTimeCall(path, label);
    default:
        return CreatePaidCall(path, label);
    }
}

void RestClient::OnPaidCallLost(int status) {
    // A server update has its own dialog, and a payment that is tried again needn't interrupt a match.
    if (status == ApiCall::ServerUpdateStatus || IAppState::Current().MatchIsRunning()) return;
    IConnectionDialogs::Current().ShowError();
    CallUserInfo(); // the backend may have taken the money
}

// The profile

Request RestClient::CallUserInfo() { return Send(CreateGenericCall("/user/info", "User")); }

Request RestClient::CallUserConvert() { return Send(CreateGenericCall("/user/convert", "ConvertUser")); }

Request RestClient::CallSaveName(const std::string& name, ErrorCallback onError) {
    User::SaveName message;
    message.set_name(name);
    ApiCall call = CreateGenericCall("/user/saveName", "SaveName");
    if (onError) ReportErrorsTo(call, onError);
    return Send(std::move(call), message);
}

Request RestClient::CallUnlockCharacterSlot(int id) {
    return Send(
        CreatePaidCall("/user/unlockCharacterSlot", "UnlockCharacterSlot"),
        WithId<User::UnlockCharacterSlot>(id));
}

Request RestClient::CallGetBonusReward(Callback<bool> onResponse) {
    ApiCall call = CreateOneTimeCall("/user/getBonusReward", "GetBonusReward");
    call.onQueued = [this, onResponse] { onBonusRewardResponse = onResponse; };
    call.onResponse[200] = [this](const StateMain& answer) {
        OnCommonResponse(answer);
        onBonusRewardResponse(true);
    };
    ReportErrorsTo(call, [this](int, const std::string&) { onBonusRewardResponse(false); });
    return Send(std::move(call));
}

Request RestClient::CallMoveItem(const User::MoveItem& move) {
    return Send(CreateGenericCall("/user/moveItem", "MoveItem"), move);
}

Request RestClient::CallSetItem(int charId, int slot, int itemId) {
    User::SetItem message;
    message.set_char_(charId);
    message.set_slot(slot);
    message.set_item(itemId);
    return Send(CreateGenericCall("/user/setItem", "SetItem"), message);
}

Request RestClient::CallUpgrades(
    Data::UpgradeOperation operation, Data::UpgradeType type, int dataId, ErrorCallback onError) {
    User::Upgrade message;
    message.set_operation(static_cast<UpgradeOperation>(operation));
    message.set_type(static_cast<UpgradeType>(type));
    message.set_data(dataId);

    ApiCall call = CreateUpgradeCall(operation);
    call.onQueued = [this, onError] { onUpgradeError = onError; };
    call.onResponse[200] = [this](const StateMain& answer) {
        Guarded("An upgrade's callback", [this] { onUpgradeError.Take()(InnerCode::Success, ""); });
        OnCommonResponse(answer);
    };
    ReportErrorsTo(call, [this](int code, const std::string& text) { onUpgradeError.Take()(code, text); });
    return Send(std::move(call), message);
}

Request RestClient::CallGetGoldenLockpick() {
    return Send(CreateOneTimeCall("/user/getGoldenLockpick", "GetGoldenLockpick"));
}

Request RestClient::CallGetMassacrePotion() {
    return Send(CreateOneTimeCall("/user/getMassacrePotion", "GetMassacrePotion"));
}

Request RestClient::CallGetBonus() { return Send(CreateGenericCall("/user/getBonus", "GetBonus")); }

Request RestClient::CallCollectPremiumReward() {
    return Send(CreateOneTimeCall("/user/premium/getDailyReward", "PremiumGetDailyReward"));
}

// The workshop

Request RestClient::CallGetDailyGift(Data::Role role) {
    return Send(
        CreateOneTimeCall("/user/workbench/getDailyGift", "GetDailyGift"),
        WithRole<User::Workshop::GetDailyGift>(role));
}

Request RestClient::CallBuildItem(int workbenchId, int itemId) {
    auto message = WithWorkbench<User::Workshop::BuildItem>(workbenchId);
    message.set_itemid(itemId);
    return Send(CreateGenericCall("/user/workbench/buildItem", "BuildItem"), message);
}

Request RestClient::CallBuildItemForAds(int workbenchId) {
    return Send(
        CreateOneTimeCall("/user/workbench/buildItemForAds", "BuildItem"),
        WithWorkbench<User::Workshop::BuildItemForAds>(workbenchId));
}

Request RestClient::CallWorkbenchMoveItem(int workbenchFrom, int workbenchTo) {
    User::Workshop::MoveItem message;
    message.set_from(workbenchFrom);
    message.set_to(workbenchTo);
    return Send(CreateGenericCall("/user/workbench/moveItem", "WorkbenchMoveItem"), message);
}

Request RestClient::CallCollectItem(int workbenchId) {
    return Send(
        CreateGenericCall("/user/workbench/collectItem", "CollectItem"),
        WithWorkbench<User::Workshop::CollectItem>(workbenchId));
}

Request RestClient::CallCollectAllItems(Data::Role role) {
    // The backend's path does end in a blank.
    return Send(
        CreateGenericCall("/user/workbench/collectAllItem ", "CollectAllItems"),
        WithRole<User::Workshop::CollectAllItems>(role));
}

Request RestClient::CallUnlockWorkbench(Data::Role role) {
    return Send(
        CreatePaidCall("/user/workbench/unlockWorkbench", "UnlockWorkbench"),
        WithRole<User::Workshop::UnlockWorkbenchSlot>(role));
}

// Quests

Request RestClient::CallCollectDailyQuestReward(int quest, Callback<bool> callback) {
    ApiCall call = CreateResultCall(
        "/user/dailyQuests/collectReward",
        "CollectDailyQuestReward",
        collectDailyQuestRewardCallback,
        callback);
    MakeLasting(call); // some are paid for with an advert
    call.tapGuard = std::make_shared<TapGuard>();
    call.onBadResponse = [this, report = call.onBadResponse](int status) {
        report(status);
        OnPaidCallLost(status);
    };
    return Send(std::move(call), WithId<User::DailyQuests::CollectReward>(quest));
}

Request RestClient::CallCollectStoryQuestReward(int quest, Callback<bool> callback) {
    return Send(
        CreateResultCall(
            "/user/storyQuests/collectReward",
            "CollectStoryQuestReward",
            collectStoryQuestRewardCallback,
            callback),
        WithId<User::DailyQuests::CollectReward>(quest));
}

Request RestClient::CallCompleteDailyQuestForAds(int quest) {
    return Send(
        CreateOneTimeCall("/user/completeDailyQuest", "CompleteDailyQuest"),
        WithId<User::DailyQuests::CompleteForAds>(quest));
}

Request RestClient::CallCompleteStoryQuestForAds(int quest) {
    return Send(
        CreateOneTimeCall("/user/completeStoryQuest", "CompleteStoryQuest"),
        WithId<User::DailyQuests::CompleteForAds>(quest));
}

// The shop; its payments are in RestClientPayments.cpp

Request RestClient::CallBuySilver(int id) {
    return Send(CreatePaidCall("/shop/buySilver", "BuySilver"), WithId<Shop::BuySilver>(id));
}

Request RestClient::CallExchangeSilver(int count, Callback<> onSuccess) {
    Shop::ExchangeSilver message;
    message.set_count(count);
    ApiCall call = CreatePaidCall("/shop/exchangeSilver", "ExchangeSilver");
    call.onQueued = [this, onSuccess] { onExchangeSilver = onSuccess; };
    call.onResponse[200] = [this](const StateMain& answer) {
        OnCommonResponse(answer);
        onExchangeSilver();
    };
    return Send(std::move(call), message);
}

Request RestClient::CallGetDailyOffer() {
    return Send(CreateGenericCall("/shop/getDailyOffer", "GetDailyOffer"), Shop::GetDailyOffer());
}

Request RestClient::CallBuyPremium(int id) {
    return Send(CreatePaidCall("/shop/buyPremium", "BuyPremium"), WithId<Shop::BuyPremium>(id));
}

Request
RestClient::CallCheckPaymentAvailable(const std::string& productId, Market market, Callback<bool> callback) {
    Shop::CheckPaymentAvailable message;
    message.set_market(market);
    message.set_productid(productId);
    ApiCall call = CreatePaidCall("/shop/checkPayment", "CheckPaymentAvailable");
    call.onResponse[200] = [callback](const StateMain&) { callback(true); };
    ReportErrorsTo(call, [callback](int, const std::string&) { callback(false); });
    return Send(std::move(call), message);
}

// A match on this device

Request RestClient::CallGameReserveSlot(int charId, Callback<> callback) {
    ApiCall call = CreateGenericCall("/game/reserveSlot", "GameReserveSlot");
    call.onQueued = [this, callback] { gameReserveSlotCallback = callback; };
    call.onResponse[200] = [this](const StateMain& answer) {
        OnCommonResponse(answer);
        gameReserveSlotCallback.Take()();
    };
    return Send(std::move(call), WithCharacter<Game::ReserveSlot>(charId));
}

Request RestClient::CallNewbieStartMatch(
    int mapId, const std::map<std::int64_t, int>& characters, Callback<bool, std::int64_t> callback) {
    auto message = WithCharacter<Game::StartMatch>(characters.at(Data::Profile::Current().UserId().value()));
    message.set_mapid(mapId);
    const auto fail = [this](bool) { newbieStartMatchCallback.Take()(false, 0); };
    ApiCall call = CreateGenericCall("/newbie/startMatch", "NewbieStartMatch", fail);
    call.onQueued = [this, callback] { newbieStartMatchCallback = callback; };
    call.onResponse[200] = [this](const StateMain& answer) {
        newbieStartMatchCallback.Take()(true, answer.matchid());
    };
    return Send(std::move(call), message);
}

Request RestClient::CallNewbieMatchResult(
    const std::vector<Server::Game::Result::MatchResult>& results,
    Callback<bool> callback,
    Callback<> onRefused) {
    ApiCall call =
        CreateResultCall("/newbie/result", "NewbieMatchResult", newbieMatchResultCallback, callback);
    MakeLasting(call);
    const auto thenRefused = [onRefused](auto handler) {
        return [handler, onRefused](const auto&... arguments) {
            handler(arguments...);
            onRefused();
        };
    };
    call.onGenericInnerError = thenRefused(call.onGenericInnerError);
    call.onBadResponse = [this, refuse = thenRefused(call.onBadResponse)](int status) {
        refuse(status);
        CallUserInfo(); // the backend may have counted the match
    };
    return Send(std::move(call), ToClientResult(results.at(0)));
}

Request RestClient::CallNewbieUseItem(const Server::Game::UseItem& use) {
    Server::Game::UseItem message;
    message.set_itemid(use.itemid());
    return Send(CreateOneTimeCall("/newbie/useItem", "NewbieUseItem"), message);
}

} // namespace GameCore::Net::Rest
