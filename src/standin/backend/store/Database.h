#pragma once

#include <cstdint>
#include <filesystem>
#include <initializer_list>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;

namespace Standin {

/// Thrown when the database can't be written, mostly because the disk is full.
struct WriteFailure : std::runtime_error {
    using runtime_error::runtime_error;
};

/// A connection to an SQLite database, for one thread at a time. Failures throw a std::runtime_error.
class Database {
public:
    using Argument = std::variant<std::int64_t, std::string_view>;

    /// An empty path keeps the database in memory.
    explicit Database(const std::filesystem::path& file);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    /// Throws if the file's structure is damaged, wherever that is.
    void CheckContent();
    /// Throws an error that names the file and tells what to do.
    [[noreturn]] void FailAsDamaged(const std::string& reason) const;

    /// Runs one statement, and returns the first column of its first row, if it has one.
    std::optional<std::string> Run(const char* sql, std::initializer_list<Argument> arguments = {});

    /// Runs `action` as one transaction, or as part of the running one. An exception rolls it back.
    void Transact(auto action) {
        Run("SAVEPOINT step");
        try {
            action();
            Run("RELEASE step"); // writes, unless another transaction goes on
        } catch (...) {
            Run("ROLLBACK TO step");
            Run("RELEASE step");
            throw;
        }
    }

private:
    [[noreturn]] void Fail() const;
    std::string file() const;

    sqlite3* connection = nullptr;
};

} // namespace Standin
