#pragma once

#include "backend/common/UpgradeType.h"
#include "backend/rest/AuthClient.h"
#include "config/Role.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace GameCore::Net::Rest {

class ConsumePayment;
class Payment;
class User_MoveItem;
enum Market : int;
namespace Server {
class Game_Result_MatchResult;
class Game_UseItem;
} // namespace Server

/// The game's backend client: one operation for each path. An operation queues its request and returns at
/// once; the answer goes into the profile unless its comment says otherwise.
///
/// Except for the sign-in, each kind of call keeps one callback, that of its latest caller.
class RestClient final : public AuthClient {
public:
    using ErrorCallback = Callback<int, const std::string&>;

    /// The client of the `RestClientCarrier` on the stage. Makes one with the default settings if there is
    /// none.
    static RestClient& Inst();
    /// Lets `Inst` look for the carrier again.
    static void ClearInst();

    using AuthClient::AuthClient;

    // The profile

    Request CallUserConvert();
    Request CallSaveName(const std::string& name, ErrorCallback onError = {});
    Request CallUnlockCharacterSlot(int id);
    Request CallGetBonusReward(Callback<bool> onResponse);
    Request CallMoveItem(const User_MoveItem& move);
    Request CallSetItem(int charId, int slot, int itemId);
    /// The callback gets code 0 for a success, before the profile is updated.
    Request
    CallUpgrades(Data::UpgradeOperation operation, Data::UpgradeType type, int dataId, ErrorCallback onError);
    Request CallGetGoldenLockpick();
    Request CallGetMassacrePotion();
    Request CallGetBonus();
    Request CallCollectPremiumReward();

    // The workshop

    Request CallGetDailyGift(Data::Role role);
    Request CallBuildItem(int workbenchId, int itemId);
    Request CallBuildItemForAds(int workbenchId);
    Request CallWorkbenchMoveItem(int workbenchFrom, int workbenchTo);
    Request CallCollectItem(int workbenchId);
    Request CallCollectAllItems(Data::Role role);
    Request CallUnlockWorkbench(Data::Role role);

    // Quests. Their callbacks run before the profile is updated.

    Request CallCollectDailyQuestReward(int quest, Callback<bool> callback);
    Request CallCollectStoryQuestReward(int quest, Callback<bool> callback);
    Request CallCompleteDailyQuestForAds(int quest);
    Request CallCompleteStoryQuestForAds(int quest);

    // The shop

    Request CallBuySilver(int id);
    Request CallExchangeSilver(int count, Callback<> onSuccess);
    Request CallGetDailyOffer();
    Request CallBuyPremium(int id);
    /// Each caller gets the answer for its own product. The profile isn't updated.
    Request CallCheckPaymentAvailable(const std::string& productId, Market market, Callback<bool> callback);
    /// A restored payment is one that the player doesn't wait for, as it was made earlier.
    Request CallPaymentProcess(Payment payment, bool isRestored = false);
    Request CallConsumePaymentProcess(const std::string& originalPaymentId);

    // A match on this device

    Request CallGameReserveSlot(int charId, Callback<> callback);
    /// `characters` maps user ids to characters. The callback gets the match's id; the profile isn't updated.
    Request CallNewbieStartMatch(
        int mapId, const std::map<std::int64_t, int>& characters, Callback<bool, std::int64_t> callback);
    /// Sends the first result. The callback runs before the profile is updated. It gets false when the
    /// backend can't be reached, and true later on if the player lets the request be repeated. `onRefused`
    /// follows a false that is final.
    Request CallNewbieMatchResult(
        const std::vector<Server::Game_Result_MatchResult>& results,
        Callback<bool> callback,
        Callback<> onRefused = {});
    Request CallNewbieUseItem(const Server::Game_UseItem& use);

    // For administrators

    Request CallAdminLevelUp(int charId);
    Request CallAdminResetLevel(int charId);
    Request CallAdminRankUp(int charId);
    Request CallAdminRankDown(int charId);
    Request CallAdminUpgradeSkill(int charId);
    Request CallAdminResetSkill(int charId);
    Request CallAdminClearInventory();
    Request CallAdminAddCurrency(int gold, int silver, int exp, int fragments);
    Request CallAdminUseOffer(int offerId);
    Request CallAdminUnlockAll();
    Request CallAdminSkipTime(int seconds);
    Request CallAdminSkipQuest(int id, bool isStory);

private:
    /// Reports the call's result to the callback in `slot` once, before the profile is updated.
    static void ReportResult(ApiCall& call, Callback<bool>& slot, Callback<bool> callback);
    Request SendPayment(ApiCall call, const Message& message, void (*onConfirmed)(std::string productId));

    ErrorCallback onUpgradeError;
    Callback<bool> onBonusRewardResponse;
    Callback<> onExchangeSilver;
    Callback<bool> collectDailyQuestRewardCallback;
    Callback<bool> collectStoryQuestRewardCallback;
    Callback<> gameReserveSlotCallback;
    Callback<bool, std::int64_t> newbieStartMatchCallback;
    Callback<bool> newbieMatchResultCallback;
};

} // namespace GameCore::Net::Rest
