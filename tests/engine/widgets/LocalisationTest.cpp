/*
 * Tests how translations are read, refused and passed on to labels, using language files written
 * to a temporary folder that stands in for the assets. The last test leaves the fixture aside and
 * compares the real language files with each other.
 */
#include "engine/widgets/localisation/Localisation.h"

#include "engine/core/Files.h"
#include "engine/core/Languages.h"
#include "engine/core/Resources.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/localisation/TermTable.h"

namespace Engine {
namespace {

class LocalisationTest : public WidgetFixture {
protected:
    LocalisationTest() { Resources::folder(assets.path); }
    // The resource folder is shared by the whole process, so it has to be set back, or later tests
    // would look for their assets in the deleted temporary folder.
    ~LocalisationTest() override { Resources::folder("assets"); }

    void Write(const std::string& file, std::string_view content) {
        const auto path = assets.path / "languages" / file;
        std::filesystem::create_directories(path.parent_path());
        Files::Replace(path, content);
    }

    TemporaryFolder assets;
};

TEST_F(LocalisationTest, ReadsAllFilesInOrderAndFallsBackToEnglish) {
    Write("English/b.txt", "Last = \" padded \"");
    // Covers the finer points of the format: comments and blank lines are skipped, a carriage
    // return at the end is dropped, only the first equals sign separates term and text, and a
    // written \n becomes a line break. Quotes, as in b.txt, keep the outer spaces.
    Write("English/a.txt", "# comment\n\nZebra = a = b\\nc\r\nApple=apple\n");
    Write("Russian/a.txt", "Apple = яблоко");
    Localisation::language("Russian");
    // The order is that of the file names, then of the lines, not alphabetical and not the order
    // of writing.
    EXPECT_THAT(Localisation::terms(), testing::ElementsAre("Zebra", "Apple", "Last"));
    EXPECT_EQ(Localisation::Translate("Apple"), "яблоко");
    EXPECT_EQ(Localisation::Translate("Zebra"), "a = b\nc");
    EXPECT_EQ(Localisation::Translate("Last"), " padded ");
    EXPECT_EQ(Localisation::Translate("Pear"), std::nullopt);
}

TEST_F(LocalisationTest, RefusesAFaultyLanguage) {
    for (const char* const content : {"A = 1\nA = 2", "A = 1\nB"}) {
        Write("Russian/a.txt", content);
        EXPECT_THAT(
            [] { Localisation::language("Russian"); },
            testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("a.txt:2")));
        EXPECT_EQ(Localisation::language(), Localisation::English);
    }
}

TEST_F(LocalisationTest, LabelsFollowARealChangeBeforeItIsAnnounced) {
    Write("English/a.txt", "Yes = yes");
    Write("Russian/a.txt", "Yes = да");
    Show(R"(<Label name="hidden" term="Yes" active="false"/><Label name="unbound" term="Yes"/>)");
    The<TextLabel>("unbound")->text("own");
    // The listener reads an inactive label, which must have its new text by the time the change is
    // announced. Setting the same language again announces nothing, hence a single word in the
    // record.
    const auto listener =
        Localisation::languageChanged().Add([this] { record += The<TextLabel>("hidden")->text(); });
    Localisation::language("Russian");
    Localisation::language("Russian");
    // The listener captures the fixture and must not outlive it.
    Localisation::languageChanged().Remove(listener);
    EXPECT_EQ(Taken(), "да");
    EXPECT_EQ(The<TextLabel>("unbound")->text(), "own");
}

TEST(LanguagesTest, HaveTheSameTermsAndTheirNames) {
    const TermTable english("assets/languages/English");
    for (const auto& [name, code] : Languages) {
        const TermTable texts("assets/languages/" + std::string(name));
        // Checking both ways finds missing terms as well as ones left over in a translation.
        for (const std::string& term : english.terms())
            EXPECT_TRUE(texts.Find(term)) << term << " isn't in " << name;
        for (const std::string& term : texts.terms())
            EXPECT_TRUE(english.Find(term)) << term << " isn't in English";
        EXPECT_TRUE(english.Find("Language_" + std::string(name))) << name << " has no name in the settings";
    }
}

} // namespace
} // namespace Engine
