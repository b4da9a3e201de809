#include "standin/backend/Routes.h"

#include "messages/Encoding.h"
#include "standin/backend/rules/Accounts.h"
#include "standin/backend/rules/Admin.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Matches.h"
#include "standin/backend/rules/Quests.h"
#include "standin/backend/rules/Shop.h"
#include "standin/backend/rules/Upgrades.h"
#include "standin/backend/rules/Workshop.h"
#include "standin/backend/store/AccountStore.h"

#include <map>

namespace Standin {
namespace {

template <class Request>
Request RequestOf(const Call& call) {
    Request request;
    ParseRequest(request, call.data);
    return request;
}

template <class Request>
Route Rule(void (*rule)(Player&, const Request&)) {
    return [rule](Call& call) { rule(call.player, RequestOf<Request>(call)); };
}

Route Rule(void (*rule)(Player&)) {
    return [rule](Call& call) { rule(call.player); };
}

/// The administrators' messages for a character all have the same single field.
Route CharacterRule(void (*rule)(Player&, int charId)) {
    return [rule](Call& call) { rule(call.player, RequestOf<Rest::Admin::LevelUp>(call).charid()); };
}

Route SkipQuestForAds(bool isStory) {
    return [isStory](Call& call) {
        Quests::SkipForAds(
            call.player, RequestOf<Rest::User::DailyQuests::CompleteForAds>(call).id(), isStory);
    };
}

void OnlySync(Call&) {}

void SaveSignIn(Call& call) {
    for (const std::string& id : SignInIdsOf(RequestOf<Rest::Auth::Save>(call))) {
        call.store.Link(AccountStore::Key::SignIn, id, call.player.user.id());
        const auto owner = call.store.AccountOf(AccountStore::Key::SignIn, id);
        Require(owner == call.player.user.id(), Refusal::NotAvailable, "The sign-in has another account");
    }
}

void AcceptPayment(Call& call) {
    const auto payment = RequestOf<Rest::Payment>(call);
    Require(!payment.bill().empty(), Refusal::Malformed, "The payment has no bill");
    if (call.store.CountBill(payment.bill())) Shop::Deliver(call.player, payment.productid());
    Rest::PayResult& result = *call.answer.mutable_payresult();
    result.set_success(true);
    result.set_processed(true);
    result.set_productid(payment.productid());
}

/// For requests that no answer of this backend leads to: it has no web payments, and sells no single items.
void RefuseAsUnavailable(Call&) {
    throw Refusal(Refusal::NotAvailable, "The local backend has nothing of this kind");
}

std::map<std::string_view, Route> MakeRoutes() {
    return {
        {"/main", OnlySync},
        {"/auth/save", SaveSignIn},
        {"/auth/reset", [](Call& call) { call.store.Delete(call.player.user.id()); }},

        {"/user/info", OnlySync},
        {"/user/convert", Rule(Accounts::Convert)},
        {"/user/saveName", Rule(Accounts::Rename)},
        {"/user/unlockCharacterSlot", Rule(Inventory::UnlockSlot)},
        {"/user/moveItem", Rule(Inventory::MoveItem)},
        {"/user/setItem", Rule(Inventory::SetItem)},
        {"/user/upgrade", Rule(Upgrades::Operate)},
        {"/user/getBonus", Rule(Shop::TakeDailyBonus)},
        {"/user/getBonusReward", Rule(Matches::TakeAdBonus)},
        {"/user/getGoldenLockpick", [](Call& call) { call.player.user.set_goldenlockpick(true); }},
        {"/user/getMassacrePotion", [](Call& call) { call.player.user.set_massacrepotion(true); }},
        {"/user/premium/getDailyReward", Rule(Shop::TakePremiumReward)},

        {"/user/workbench/buildItem", Rule(Workshop::Build)},
        {"/user/workbench/buildItemForAds", Rule(Workshop::BuildForAds)},
        {"/user/workbench/moveItem", Rule(Workshop::Move)},
        {"/user/workbench/collectItem", Rule(Workshop::Collect)},
        {"/user/workbench/collectAllItem ", Rule(Workshop::CollectAll)},
        {"/user/workbench/unlockWorkbench", Rule(Workshop::Unlock)},
        {"/user/workbench/getDailyGift", Rule(Workshop::TakeGift)},

        {"/user/dailyQuests/collectReward", Rule(Quests::CollectDaily)},
        {"/user/storyQuests/collectReward", Rule(Quests::CollectStory)},
        {"/user/completeDailyQuest", SkipQuestForAds(false)},
        {"/user/completeStoryQuest", SkipQuestForAds(true)},

        {"/shop/buyItem", RefuseAsUnavailable},
        {"/shop/buySilver", Rule(Shop::BuySilver)},
        {"/shop/exchangeSilver", Rule(Shop::ExchangeSilver)},
        {"/shop/getDailyOffer", Rule(Shop::TakeDailyBonus)},
        {"/shop/buyPremium", Rule(Shop::BuyPremium)},
        {"/shop/checkPayment",
         [](Call& call) {
             Shop::CheckProduct(call.player, RequestOf<Rest::Shop::CheckPaymentAvailable>(call).productid());
         }},
        {"/payment", AcceptPayment},
        {"/payment/consumePayment", RefuseAsUnavailable},

        {"/game/reserveSlot",
         [](Call& call) { call.player.Character(RequestOf<Rest::Game::ReserveSlot>(call).charid()); }},
        {"/newbie/startMatch",
         [](Call& call) {
             call.answer.set_matchid(Matches::Start(call.player, RequestOf<Rest::Game::StartMatch>(call)));
         }},
        {"/newbie/useItem", Rule(Matches::UseItem)},
        {"/newbie/result", Rule(Matches::Finish)},

        {"/admin/levelUp", CharacterRule([](Player& player, int id) {
             Upgrades::Apply(player, Rest::CharacterLevelUpgradeType, id);
         })},
        {"/admin/upgradeSkill", CharacterRule([](Player& player, int id) {
             Upgrades::Apply(player, Rest::CharacterSkillUpgradeType, id);
         })},
        {"/admin/resetLevel",
         CharacterRule([](Player& player, int id) { player.Character(id).set_level(1); })},
        {"/admin/resetSkill",
         CharacterRule([](Player& player, int id) { player.Character(id).set_skilllevel(0); })},
        {"/admin/rankUp", CharacterRule([](Player& player, int id) { Matches::ChangeRank(player, id, 1); })},
        {"/admin/rankDown",
         CharacterRule([](Player& player, int id) { Matches::ChangeRank(player, id, -1); })},
        {"/admin/clearInventory", Rule(Admin::ClearInventory)},
        {"/admin/addCurrency", Rule(Admin::AddCurrency)},
        {"/admin/unlockAll", Rule(Admin::UnlockAll)},
        {"/admin/skipTime", Rule(Admin::SkipTime)},
        {"/admin/useOffer",
         [](Call& call) { Shop::GrantOffer(call.player, RequestOf<Rest::Admin::UseOffer>(call).id()); }},
        {"/admin/skipQuest",
         [](Call& call) {
             const auto request = RequestOf<Rest::Admin::SkipQuest>(call);
             Quests::Complete(call.player, request.id(), request.story());
         }},
    };
}

} // namespace

const Route* FindRoute(std::string_view path) {
    static const auto routes = MakeRoutes();
    const auto found = routes.find(path);
    return found == routes.end() ? nullptr : &found->second;
}

void ParseRequest(google::protobuf::Message& message, std::string_view bytes) {
    try {
        Messages::Parse(message, bytes);
    } catch (const std::runtime_error&) {
        throw Refusal(Refusal::Malformed, "Not a valid " + message.GetTypeName());
    }
}

} // namespace Standin
