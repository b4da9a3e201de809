#include "backend/rest/RestClient.h"

#include "backend/common/Guarded.h"
#include "backend/profile/Profile.h"
#include "backend/rest/InnerCode.h"
#include "backend/rest/OneFieldMessages.h"
#include "backend/rest/RestClientCarrier.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

#include <utility>

namespace GameCore::Net::Rest {
namespace {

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

CallKind KindOf(Data::UpgradeOperation operation) {
    switch (operation) {
    case Data::UpgradeOperation::Complete:
        return CallKind::Other;
    case Data::UpgradeOperation::SpeedUpAds:
        return CallKind::Reward;
    default:
        return CallKind::Purchase;
    }
}

} // namespace

RestClient& RestClient::Inst() { return RestClientCarrier::FindOrCreate().client(); }

void RestClient::ClearInst() { RestClientCarrier::ClearInst(); }

void RestClient::ReportResult(ApiCall& call, Callback<bool>& slot, Callback<bool> callback) {
    RestBase::ReportResult(call, [&slot](bool success) { slot.Take()(success); });
    call.onQueued = [&slot, callback] { slot = callback; };
}

// The profile

Request RestClient::CallUserConvert() { return Send(CreateGenericCall("/user/convert", "ConvertUser")); }

Request RestClient::CallSaveName(const std::string& name, ErrorCallback onError) {
    User::SaveName message;
    message.set_name(name);
    ApiCall call = CreateGenericCall("/user/saveName", "SaveName");
    if (onError) call.onGenericInnerError = onError;
    return Send(std::move(call), message);
}

Request RestClient::CallUnlockCharacterSlot(int id) {
    return Send(
        CreateGenericCall("/user/unlockCharacterSlot", "UnlockCharacterSlot", CallKind::Purchase),
        WithId<User::UnlockCharacterSlot>(id));
}

Request RestClient::CallGetBonusReward(Callback<bool> onResponse) {
    ApiCall call = CreateGenericCall("/user/getBonusReward", "GetBonusReward", CallKind::Reward);
    call.onQueued = [this, onResponse] { onBonusRewardResponse = onResponse; };
    call.onResponse[200] = [this](const StateMain& answer) {
        OnCommonResponse(answer);
        onBonusRewardResponse(true);
    };
    call.onGenericInnerError = [this](int, const std::string&) { onBonusRewardResponse(false); };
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

    ApiCall call = CreateGenericCall("/user/upgrade", "Upgrade", KindOf(operation));
    call.onQueued = [this, onError] { onUpgradeError = onError; };
    call.onResponse[200] = [this](const StateMain& answer) {
        Guarded("An upgrade's callback", [this] { onUpgradeError.Take()(InnerCode::Success, ""); });
        OnCommonResponse(answer);
    };
    call.onGenericInnerError = [this](int code, const std::string& text) {
        onUpgradeError.Take()(code, text);
    };
    return Send(std::move(call), message);
}

Request RestClient::CallGetGoldenLockpick() {
    return Send(CreateGenericCall("/user/getGoldenLockpick", "GetGoldenLockpick", CallKind::Reward));
}

Request RestClient::CallGetMassacrePotion() {
    return Send(CreateGenericCall("/user/getMassacrePotion", "GetMassacrePotion", CallKind::Reward));
}

Request RestClient::CallGetBonus() { return Send(CreateGenericCall("/user/getBonus", "GetBonus")); }

Request RestClient::CallCollectPremiumReward() {
    return Send(CreateGenericCall("/user/premium/getDailyReward", "PremiumGetDailyReward", CallKind::Errand));
}

// The workshop

Request RestClient::CallGetDailyGift(Data::Role role) {
    return Send(
        CreateGenericCall("/user/workbench/getDailyGift", "GetDailyGift", CallKind::Reward),
        WithRole<User::Workshop::GetDailyGift>(role));
}

Request RestClient::CallBuildItem(int workbenchId, int itemId) {
    auto message = WithWorkbench<User::Workshop::BuildItem>(workbenchId);
    message.set_itemid(itemId);
    return Send(CreateGenericCall("/user/workbench/buildItem", "BuildItem"), message);
}

Request RestClient::CallBuildItemForAds(int workbenchId) {
    return Send(
        CreateGenericCall("/user/workbench/buildItemForAds", "BuildItem", CallKind::Reward),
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
        CreateGenericCall("/user/workbench/unlockWorkbench", "UnlockWorkbench", CallKind::Purchase),
        WithRole<User::Workshop::UnlockWorkbenchSlot>(role));
}

// Quests

Request RestClient::CallCollectDailyQuestReward(int quest, Callback<bool> callback) {
    constexpr CallKind kind = CallKind::Reward; // some are paid for with an advert
    ApiCall call = CreateGenericCall("/user/dailyQuests/collectReward", "CollectDailyQuestReward", kind);
    ReportResult(call, collectDailyQuestRewardCallback, callback);
    return Send(std::move(call), WithId<User::DailyQuests::CollectReward>(quest));
}

Request RestClient::CallCollectStoryQuestReward(int quest, Callback<bool> callback) {
    ApiCall call = CreateGenericCall("/user/storyQuests/collectReward", "CollectStoryQuestReward");
    ReportResult(call, collectStoryQuestRewardCallback, callback);
    return Send(std::move(call), WithId<User::DailyQuests::CollectReward>(quest));
}

Request RestClient::CallCompleteDailyQuestForAds(int quest) {
    return Send(
        CreateGenericCall("/user/completeDailyQuest", "CompleteDailyQuest", CallKind::Reward),
        WithId<User::DailyQuests::CompleteForAds>(quest));
}

Request RestClient::CallCompleteStoryQuestForAds(int quest) {
    return Send(
        CreateGenericCall("/user/completeStoryQuest", "CompleteStoryQuest", CallKind::Reward),
        WithId<User::DailyQuests::CompleteForAds>(quest));
}

// The shop; its payments are in RestClientPayments.cpp

Request RestClient::CallBuySilver(int id) {
    return Send(
        CreateGenericCall("/shop/buySilver", "BuySilver", CallKind::Purchase), WithId<Shop::BuySilver>(id));
}

Request RestClient::CallExchangeSilver(int count, Callback<> onSuccess) {
    Shop::ExchangeSilver message;
    message.set_count(count);
    ApiCall call = CreateGenericCall("/shop/exchangeSilver", "ExchangeSilver", CallKind::Purchase);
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
    return Send(
        CreateGenericCall("/shop/buyPremium", "BuyPremium", CallKind::Purchase),
        WithId<Shop::BuyPremium>(id));
}

Request
RestClient::CallCheckPaymentAvailable(const std::string& productId, Market market, Callback<bool> callback) {
    Shop::CheckPaymentAvailable message;
    message.set_market(market);
    message.set_productid(productId);
    ApiCall call = CreateGenericCall("/shop/checkPayment", "CheckPaymentAvailable", CallKind::Purchase);
    call.onResponse[200] = [callback](const StateMain&) { callback(true); };
    call.onGenericInnerError = [callback](int, const std::string&) { callback(false); };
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
    ApiCall call = CreateGenericCall("/newbie/startMatch", "NewbieStartMatch");
    RestBase::ReportResult(call, [this](bool) { newbieStartMatchCallback.Take()(false, 0); });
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
    ApiCall call = CreateGenericCall("/newbie/result", "NewbieMatchResult", CallKind::Errand);
    ReportResult(call, newbieMatchResultCallback, callback);
    call.onGenericInnerError = [report = call.onGenericInnerError,
                                onRefused](int code, const std::string& text) {
        report(code, text);
        onRefused();
    };
    return Send(std::move(call), ToClientResult(results.at(0)));
}

Request RestClient::CallNewbieUseItem(const Server::Game::UseItem& use) {
    Server::Game::UseItem message;
    message.set_itemid(use.itemid());
    return Send(CreateGenericCall("/newbie/useItem", "NewbieUseItem", CallKind::Errand), message);
}

} // namespace GameCore::Net::Rest
