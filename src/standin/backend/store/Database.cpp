#include "standin/backend/store/Database.h"

#include "engine/core/Contains.h"

#include <memory>
#include <sqlite3.h>

namespace Standin {

Database::Database(const std::filesystem::path& file) {
    if (sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &connection) == SQLITE_OK) return;
    sqlite3_close(connection);
    throw std::runtime_error("Can't open the accounts in " + file.string());
}

Database::~Database() { sqlite3_close(connection); }

std::optional<std::string> Database::Run(const char* sql, std::initializer_list<Argument> arguments) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(connection, sql, -1, &statement, nullptr) != SQLITE_OK) Fail();
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);

    int index = 0;
    for (const Argument& argument : arguments) {
        const auto* const bytes = std::get_if<std::string_view>(&argument);
        const int status = bytes
            ? sqlite3_bind_blob64(statement, ++index, bytes->data(), bytes->size(), SQLITE_STATIC)
            : sqlite3_bind_int64(statement, ++index, std::get<std::int64_t>(argument));
        if (status != SQLITE_OK) Fail();
    }

    const int status = sqlite3_step(statement);
    if (status == SQLITE_DONE) return std::nullopt;
    if (status != SQLITE_ROW) Fail();
    const auto* const bytes = static_cast<const char*>(sqlite3_column_blob(statement, 0));
    return bytes ? std::string(bytes, sqlite3_column_bytes(statement, 0)) : std::string();
}

void Database::CheckContent() {
    if (Run("PRAGMA quick_check(1)") != "ok") FailAsDamaged(sqlite3_errstr(SQLITE_CORRUPT));
}

void Database::Fail() const {
    const std::string reason = sqlite3_errmsg(connection);
    const int code = sqlite3_errcode(connection), detail = sqlite3_extended_errcode(connection);
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) FailAsDamaged(reason);
    if (Engine::IsOneOf(detail, {SQLITE_FULL, SQLITE_IOERR_WRITE, SQLITE_IOERR_SHMSIZE}))
        throw WriteFailure("The accounts in " + file() + " can't be written. Is the disk full?");
    throw std::runtime_error("The accounts in " + file() + ": " + reason);
}

void Database::FailAsDamaged(const std::string& reason) const {
    throw std::runtime_error(
        "The accounts in " + file() + " are damaged (" + reason +
        "). Move that file away to start a new account");
}

std::string Database::file() const { return sqlite3_db_filename(connection, "main"); }

} // namespace Standin
