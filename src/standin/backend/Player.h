#pragma once

#include "config/CommonProp.h"
#include "messages/Entries.h"
#include "standin/backend/Refusal.h"
#include "standin/backend/account.pb.h"

namespace Standin {

namespace Rest = GameCore::Net::Rest;
using GameCore::Data::CommonProp;

/// The value under a key of a configuration table. Refuses the request if there is none.
template <class Entry>
const auto& Lookup(const Messages::Entries<Entry>& table, int key, Refusal::Code code = Refusal::Malformed) {
    const Entry* const entry = Messages::Find(table, key);
    Require(entry, code, "The configuration has no such entry");
    return entry->value();
}

/// The maniacs' characters, items and workbenches have the ids from 100 on.
constexpr bool IsManiacId(int id) { return id >= 100; }

/// An account while one request changes it, with the operations that all areas of the rules share.
class Player {
public:
    static constexpr int SecondsPerDay = 86'400;

    Player(Account& stored, const Rest::GameConfig& balance, std::int64_t clock)
        : account(stored), user(*stored.mutable_user()), config(balance), clockTime(clock) {}

    std::int64_t now() const { return clockTime + account.skippedseconds() + account.clocklag(); }
    /// Never negative.
    int SecondsUntil(std::int64_t time) const;
    int Setting(CommonProp prop) const;
    /// Null without a running subscription.
    const Rest::GameConfig::NewPremium* premium() const;
    /// The same for equal arguments and the same account, so that a test can repeat a run.
    std::size_t Draw(std::int64_t occasion, std::size_t count) const;

    // These refuse the request if the balance is too low.
    void PayGold(std::int64_t amount);
    void PaySilver(std::int64_t amount);

    void AddGold(std::int64_t amount);
    void AddSilver(std::int64_t amount);
    /// Raises the account's level as far as it suffices, with each level's reward. At the highest level,
    /// experience stops at that level's goal.
    void AddExperience(std::int64_t amount);

    /// Refuses the request if the character is locked.
    Rest::StateCharacter& Character(int id);
    /// Returns false if the player already has the character.
    bool UnlockCharacter(int id);
    /// 0 while the item is locked.
    int ItemLevel(int id) const;

    Account& account;
    Rest::StateUser& user;
    const Rest::GameConfig& config;

private:
    const std::int64_t clockTime;
};

} // namespace Standin
