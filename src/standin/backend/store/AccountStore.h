#pragma once

#include "standin/backend/store/Database.h"

namespace Standin {

class Account;

/// The local backend's tables. Tokens, sign-in ids, bills and request keys are stored only as hashes.
class AccountStore {
public:
    /// What leads to an account.
    enum class Key { Token, SignIn, Device };

    explicit AccountStore(const std::filesystem::path& file);

    void Transact(auto action) { database.Transact(action); }

    std::int64_t NewAccountId();
    /// None if the account was deleted.
    std::optional<Account> Load(std::int64_t id);
    /// Refuses the request if another account has the name.
    void Save(const Account& account);
    void Delete(std::int64_t id);

    std::string NewToken(std::int64_t accountId);
    /// A sign-in stays with its first account, and a device goes to its latest.
    void Link(Key kind, std::string_view secret, std::int64_t accountId);
    std::optional<std::int64_t> AccountOf(Key kind, std::string_view secret);

    std::string NewRegToken();
    /// Returns false if the token is unknown or already spent.
    bool SpendRegToken(std::string_view token);
    /// Returns false if the bill was already counted.
    bool CountBill(std::string_view bill);

    /// The outcomes of the latest requests, for answering their repetitions.
    std::optional<std::string> OutcomeOf(std::string_view request);
    void RecordOutcome(std::string_view request, std::string_view outcome);

private:
    Database database;
};

} // namespace Standin
