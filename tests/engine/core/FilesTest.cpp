/*
 * Runs the file functions on a real temporary folder: what they read back, which rights they
 * leave, and what remains after a failure. Hard links serve as witnesses, since they show whether
 * an existing file was changed in place or a new one took its name.
 */
#include "engine/core/Files.h"

#include "engine/core/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <iterator>
#include <stdexcept>

namespace Engine {
namespace {

using std::filesystem::perms;

perms RightsOf(const std::filesystem::path& file) { return std::filesystem::status(file).permissions(); }

TEST(Files, AreReadAppendedToAndReplaced) {
    const TemporaryFolder folder;
    const auto file = Files::persistentFolder() / "log.txt";
    // A missing file is an answer, not an error.
    EXPECT_EQ(Files::Read(file), std::nullopt);

    Files::Append(file, "one\n");
    Files::Append(file, "two\n");
    EXPECT_EQ(Files::Read(file), "one\ntwo\n");
    EXPECT_EQ(RightsOf(file), perms::owner_read | perms::owner_write);

    // Zero bytes show that content is taken by its length and not cut at the first null.
    const std::string bytes(100'000, '\0');
    Files::Replace(file, bytes);
    EXPECT_EQ(Files::Read(file), bytes);
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
    const TemporaryFolder folder;
    const auto file = folder.path / "Config.bytes", next = folder.path / "Config.bytes.new";
    Files::Append(file, "old");
    std::filesystem::permissions(file, perms::all);
    std::filesystem::create_hard_link(file, next); // as if left by a crash: it isn't to be written through
    const auto reader = folder.path / "reader";
    // This second name stays with the old file, so it still reads "old" only if the new content
    // went into a different file.
    std::filesystem::create_hard_link(file, reader);

    Files::Replace(file, "new");
    EXPECT_EQ(Files::Read(file), "new");
    EXPECT_EQ(Files::Read(reader), "old");
    EXPECT_EQ(RightsOf(file), perms::owner_read | perms::owner_write);

    const auto occupied = folder.path / "folder";
    std::filesystem::create_directory(occupied);
    EXPECT_THROW(Files::Replace(occupied, "x"), std::runtime_error);
    const std::filesystem::directory_iterator left(folder.path);
    // The three are the replaced file, the reader link and the occupied folder, so neither call
    // left its ".new" file.
    EXPECT_EQ(std::distance(begin(left), end(left)), 3) << "a failure leaves nothing behind";
}

TEST(Files, TellWhichFileFailed) {
    const TemporaryFolder folder;
    const auto missing = folder.path / "no" / "file";
    // The unary plus turns each lambda into a plain function pointer, which gives the list a
    // single type. The last one climbs from "no/file" back to the temporary folder, as reading a
    // folder fails while a missing file wouldn't.
    for (const auto& act :
         {+[](const std::filesystem::path& file) { Files::Append(file, "x"); },
          +[](const std::filesystem::path& file) { Files::Replace(file, "x"); },
          +[](const std::filesystem::path& file) { Files::Read(file.parent_path().parent_path()); }}) {
        try {
            act(missing);
            FAIL();
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(folder.path.string()));
        }
    }
}

TEST(Files, NeedAPersistentFolder) {
    { const TemporaryFolder folder; }
    // The folder above has gone and cleared the setting.
    EXPECT_THROW(Files::persistentFolder(), std::logic_error);
}

} // namespace
} // namespace Engine
