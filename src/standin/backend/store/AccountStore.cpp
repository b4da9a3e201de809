#include "standin/backend/store/AccountStore.h"

#include "engine/core/RandomHex.h"
#include "messages/Encoding.h"
#include "standin/backend/Refusal.h"
#include "standin/backend/account.pb.h"

#include <array>
#include <openssl/sha.h>

namespace Standin {
namespace {

constexpr std::int64_t OutcomesKept = 1000;
constexpr std::size_t TokenDigits = 48;

constexpr const char* StoreSetUp[] = {
    "PRAGMA journal_mode = WAL",
    "PRAGMA synchronous = NORMAL",
    "CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT, state BLOB)",
    "CREATE TABLE IF NOT EXISTS keys (kind INTEGER, hash BLOB, account INTEGER, PRIMARY KEY (kind, hash))",
    "CREATE TABLE IF NOT EXISTS reg_tokens (hash BLOB PRIMARY KEY)",
    "CREATE TABLE IF NOT EXISTS bills (hash BLOB PRIMARY KEY)",
    "CREATE TABLE IF NOT EXISTS outcomes (number INTEGER PRIMARY KEY, hash BLOB UNIQUE, outcome BLOB)",
};

std::string HashOf(std::string_view secret) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), digest.data());
    return {digest.begin(), digest.end()};
}

} // namespace

AccountStore::AccountStore(const std::filesystem::path& file) : database(file) {
    for (const char* const statement : StoreSetUp) database.Run(statement);
    database.CheckContent();
    // Damage in another account than the latest mustn't keep the player from his own.
    const auto latest = database.Run(
        "SELECT account FROM keys WHERE kind = ? ORDER BY rowid DESC", {static_cast<int>(Key::Token)});
    if (latest) Load(std::stoll(*latest));
}

std::int64_t AccountStore::NewAccountId() {
    return std::stoll(database.Run("INSERT INTO accounts DEFAULT VALUES RETURNING id").value());
}

std::optional<Account> AccountStore::Load(std::int64_t id) {
    const auto state = database.Run("SELECT state FROM accounts WHERE id = ?", {id});
    if (!state) return std::nullopt;
    try {
        return Messages::Parse<Account>(*state);
    } catch (const std::runtime_error& error) {
        database.FailAsDamaged(error.what());
    }
}

void AccountStore::Save(const Account& account) {
    const std::int64_t id = account.user().id();
    const std::string& name = account.user().name();
    const bool isTaken =
        database.Run("SELECT 1 FROM accounts WHERE name = lower(?) AND id != ?", {name, id}).has_value();
    Require(!isTaken, Refusal::NameTaken, "The name is taken");
    database.Run(
        "UPDATE accounts SET name = lower(?), state = ? WHERE id = ?", {name, Messages::Encode(account), id});
}

void AccountStore::Delete(std::int64_t id) {
    database.Run("DELETE FROM accounts WHERE id = ?", {id});
    database.Run("DELETE FROM keys WHERE account = ?", {id});
}

std::string AccountStore::NewToken(std::int64_t accountId) {
    const std::string token = Engine::RandomHexDigits(TokenDigits);
    Link(Key::Token, token, accountId);
    return token;
}

void AccountStore::Link(Key kind, std::string_view secret, std::int64_t accountId) {
    database.Run(
        kind == Key::Device ? "INSERT OR REPLACE INTO keys VALUES (?, ?, ?)"
                            : "INSERT OR IGNORE INTO keys VALUES (?, ?, ?)",
        {static_cast<int>(kind), HashOf(secret), accountId});
}

std::optional<std::int64_t> AccountStore::AccountOf(Key kind, std::string_view secret) {
    const auto id = database.Run(
        "SELECT account FROM keys WHERE kind = ? AND hash = ?", {static_cast<int>(kind), HashOf(secret)});
    return id ? std::optional<std::int64_t>(std::stoll(*id)) : std::nullopt;
}

std::string AccountStore::NewRegToken() {
    const std::string token = Engine::RandomHexDigits(TokenDigits);
    database.Run("INSERT INTO reg_tokens VALUES (?)", {HashOf(token)});
    return token;
}

bool AccountStore::SpendRegToken(std::string_view token) {
    return database.Run("DELETE FROM reg_tokens WHERE hash = ? RETURNING 1", {HashOf(token)}).has_value();
}

bool AccountStore::CountBill(std::string_view bill) {
    return database.Run("INSERT OR IGNORE INTO bills VALUES (?) RETURNING 1", {HashOf(bill)}).has_value();
}

std::optional<std::string> AccountStore::OutcomeOf(std::string_view request) {
    return database.Run("SELECT outcome FROM outcomes WHERE hash = ?", {HashOf(request)});
}

void AccountStore::RecordOutcome(std::string_view request, std::string_view outcome) {
    database.Run("INSERT INTO outcomes (hash, outcome) VALUES (?, ?)", {HashOf(request), outcome});
    database.Run("DELETE FROM outcomes WHERE number <= last_insert_rowid() - ?", {OutcomesKept});
}

} // namespace Standin
