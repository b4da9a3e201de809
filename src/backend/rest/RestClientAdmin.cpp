/*
 * Sends the requests under /admin, which act on a character's level, rank and skill, the
 * inventory, currencies, offers, time and quests. Each method takes the same path:
 * CreateGenericCall pairs an endpoint with a call name, the arguments go into a protobuf message
 * where there are any, and Send turns both into the returned Request. A character's id is wrapped
 * by WithCharacter and an offer's or a quest's by WithId. No argument is checked on the way.
 */
#include "backend/rest/OneFieldMessages.h"
#include "backend/rest/RestClient.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Net::Rest {

Request RestClient::CallAdminLevelUp(int charId) {
    return Send(CreateGenericCall("/admin/levelUp", "AdminLevelUp"), WithCharacter<Admin::LevelUp>(charId));
}

Request RestClient::CallAdminResetLevel(int charId) {
    return Send(
        CreateGenericCall("/admin/resetLevel", "AdminResetLevel"), WithCharacter<Admin::ResetLevel>(charId));
}

Request RestClient::CallAdminRankUp(int charId) {
    return Send(CreateGenericCall("/admin/rankUp", "AdminRankUp"), WithCharacter<Admin::RankUp>(charId));
}

Request RestClient::CallAdminRankDown(int charId) {
    return Send(
        CreateGenericCall("/admin/rankDown", "AdminRankDown"), WithCharacter<Admin::RankDown>(charId));
}

Request RestClient::CallAdminUpgradeSkill(int charId) {
    return Send(
        CreateGenericCall("/admin/upgradeSkill", "AdminUpgradeSkill"),
        WithCharacter<Admin::UpgradeSkill>(charId));
}

Request RestClient::CallAdminResetSkill(int charId) {
    return Send(
        CreateGenericCall("/admin/resetSkill", "AdminResetSkill"), WithCharacter<Admin::ResetSkill>(charId));
}

Request RestClient::CallAdminClearInventory() {
    return Send(CreateGenericCall("/admin/clearInventory", "AdminClearInventory"), Admin::ClearInventory());
}

Request RestClient::CallAdminAddCurrency(int gold, int silver, int exp, int fragments) {
    Admin::AddCurrency message;
    // The amounts reach the setters as given, so zeros and negative numbers are not filtered here.
    message.set_gold(gold);
    message.set_silver(silver);
    message.set_exp(exp);
    message.set_fragments(fragments);
    return Send(CreateGenericCall("/admin/addCurrency", "AdminAddCurrency"), message);
}

Request RestClient::CallAdminUseOffer(int offerId) {
    return Send(CreateGenericCall("/admin/useOffer", "AdminUseOffer"), WithId<Admin::UseOffer>(offerId));
}

Request RestClient::CallAdminUnlockAll() {
    // Unlike CallAdminClearInventory, which sends a message with no field set, this passes Send no
    // message.
    return Send(CreateGenericCall("/admin/unlockAll", "AdminUnlockAll"));
}

Request RestClient::CallAdminSkipTime(int seconds) {
    Admin::SkipTime message;
    message.set_seconds(seconds);
    return Send(CreateGenericCall("/admin/skipTime", "AdminSkipTime"), message);
}

Request RestClient::CallAdminSkipQuest(int id, bool isStory) {
    // WithId fills in only the id, so the story flag has to be set before the message is sent.
    auto message = WithId<Admin::SkipQuest>(id);
    message.set_story(isStory);
    return Send(CreateGenericCall("/admin/skipQuest", "AdminSkipQuest"), message);
}

} // namespace GameCore::Net::Rest
