#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// The texts of one language: all .txt files of a folder, in the order of their names.
///
///     # A comment
///     Shop_Title = Shop
///     Shop_Hint = First line\nSecond line
///     Shop_Suffix = " keeps the spaces between its quotes "
class TermTable {
public:
    /// Throws a std::runtime_error, with file and line, for a malformed line or a repeated term.
    explicit TermTable(const std::filesystem::path& folder);

    std::optional<std::string> Find(std::string_view term) const;
    /// In file order.
    const std::vector<std::string>& terms() const { return order; }

private:
    void ReadFile(const std::filesystem::path& file);

    std::map<std::string, std::string, std::less<>> texts;
    std::vector<std::string> order;
};

} // namespace Engine
