#include "app/common/audio/AudioManager.h"
#include "app/common/pictures/ColorCollection.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/AttributionDescription.h"
#include "app/common/text/CharacterDescription.h"
#include "backend/common/TimerInstance.h"
#include "backend/model/Upgrade.h"
#include "config/DevelopmentConfig.h"
#include "config/Map.h"
#include "engine/core/Files.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "messages/clientProtocol.pb.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <regex>
#include <set>
#include <sstream>

// These tests lie here because they need every component.
namespace GameCore {
namespace {

/// The root elements of the XML resources that aren't templates.
const std::set<std::string> OtherFormats{"Animations", "Layers", "Pictures", "Sounds", "Theme"};

std::vector<std::string> TemplatePaths() {
    std::vector<std::string> paths;
    const std::filesystem::path& folder = Engine::Resources::folder();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".xml") continue;
        const std::string path = file.path().lexically_relative(folder).replace_extension();
        if (!OtherFormats.contains(Engine::Element::Load(path)->name)) paths.push_back(path);
    }
    return paths;
}

/// The pattern's first group in all of the application's source lines that have a text and don't match
/// `except`.
std::set<std::string> NamesInCode(const std::regex& pattern, const std::regex& except = std::regex("^$")) {
    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src/app")) {
        if (!file.is_regular_file()) continue;
        std::istringstream source(Engine::Files::Read(file).value());
        for (std::string line; std::getline(source, line);) {
            const bool hasText = line.find('"') != std::string::npos && !line.starts_with('#');
            if (!hasText || line.find("///") != std::string::npos || std::regex_search(line, except))
                continue;
            names.insert(std::sregex_token_iterator(line.begin(), line.end(), pattern, 1), {});
        }
    }
    return names;
}

class ContentTest : public testing::Test {
protected:
    ContentTest() { hidden->active(false); }

    static void ExpectTerm(const std::string& term) {
        EXPECT_TRUE(Engine::Localisation::Translate(term)) << "There is no term " << term;
    }

    void ExpectPicture(const Engine::Sprite& sprite, const std::string& subject) {
        image->sprite(sprite);
        EXPECT_FALSE(sprite == Engine::Sprite{} || image->isIncomplete())
            << "There is no picture for " << subject;
    }

    Engine::Preferences preferences;
    Engine::Stage stage;
    const Engine::Handle<Engine::SceneObject> hidden = stage.root()->Create("hidden");
    const Engine::Handle<Engine::Image> image = hidden->Add<Engine::Image>();
};

TEST_F(ContentTest, EveryTemplateCanBeInstantiatedAndItsTermsAndPicturesExist) {
    for (const std::string& path : TemplatePaths()) {
        EXPECT_NO_THROW(Engine::Template::Load(path).Instantiate(hidden)) << path;
    }
    ASSERT_FALSE(hidden->children().empty());
    for (const auto& label : hidden->FindAll<Engine::TextLabel>(Engine::Inactive::Include)) {
        if (!label->term().empty()) ExpectTerm(label->term());
    }
    for (const auto& shown : hidden->FindAll<Engine::Image>(Engine::Inactive::Include)) {
        EXPECT_FALSE(shown->isIncomplete()) << shown->object()->path();
    }
}

TEST_F(ContentTest, EveryTermPictureAndSoundThatTheCodeNamesExists) {
    // Names of classes, fields and preferences look like terms too.
    const auto terms = NamesInCode(
        std::regex(R"-("([A-Z][A-Za-z]+_\w*[A-Za-z0-9])"(?! \+))-"),
        std::regex(R"(Describe<|Field\(|Key\b|Switch\b|Preferences)"));
    EXPECT_TRUE(terms.contains("TimeUnit_days"));
    for (const std::string& term : terms) {
        ExpectTerm(term);
        if (term.starts_with("Map_Effect_"))
            ExpectPicture(MainResourcesCollection::GetEffect_Icon(term), term);
    }

    for (const std::string& name :
         NamesInCode(std::regex(R"-(\b(?:[Ii]con|picture|Svg)\("([\w/-]+)"[,)])-"))) {
        ExpectPicture(Engine::Parsed<Engine::Sprite>(name), name);
    }

    Engine::Template::Load("Prefabs/AudioManager").Instantiate();
    for (const std::string& name :
         NamesInCode(std::regex(R"-(AudioManager::(?:Play|Loop)\w*\("(\w+)"[,)])-"))) {
        EXPECT_TRUE(AudioManager::Has(name)) << "There is no sound " << name;
    }
}

TEST_F(ContentTest, EverythingThatIsConfiguredHasItsPicturesAndTerms) {
    using namespace MainResourcesCollection;
    using namespace CharacterDescription;
    const Data::DevelopmentConfig development;
    const Data::Config& config = Data::Config::Inst();

    for (const Engine::Element& entry : Engine::Element::Load("Textures/pictures")->children) {
        ExpectPicture(Engine::Parsed<Engine::Sprite>(entry.Get("sprite")), entry.Get("path"));
    }
    for (const auto& [id, character] : config.Characters) {
        for (const auto picture : {GetCharacterAvatar, GetCharacterImageHd, GetCharacterPhotoCard})
            ExpectPicture(picture(id), tagShortName(id));
        for (const auto tag : {tagShortName, tagFullName, tagDescription, tagProfession}) ExpectTerm(tag(id));
        for (const auto& [level, skill] : character.skills)
            ExpectPicture(GetCharacterSkillIcon(skill), skill.title());
    }
    for (const auto& [id, attribute] : config.CharacterAttributes) {
        ExpectPicture(GetAttribute_Icon(id), attribute.name);
        ExpectTerm(AttributionDescription::tagName(attribute.name));
        ExpectTerm(AttributionDescription::tagDescription(attribute.name));
    }
    for (const auto& [id, item] : config.Items) {
        ExpectPicture(GetItem_Icon(id), item.name);
        EXPECT_NE(GetItem_Icon(id).iconColor, Engine::Color::White)
            << "Tiles have no colour for " << item.name;
    }
    for (const auto map : EnumValues(Data::Maps::Map{})) ExpectPicture(GetMap_Icon(ToText(map)), "a map");
    for (const auto role : {Data::Role::Survivor, Data::Role::Maniac}) {
        for (const int quality : {1, 2, 3}) {
            ExpectPicture(GetItem_BackGround(quality, role), "a quality");
            ExpectPicture(GetShopItem_BackGround(quality, role), "a quality in the shop");
        }
    }
    for (const auto lot : {GetCharacterLot, GetItemLot, GetCurrencyLot}) EXPECT_TRUE(lot());
}

TEST_F(ContentTest, TheLastDigitOfAnItemsNameIsItsRarity) {
    using namespace MainResourcesCollection;
    const Data::FreshConfig config;
    Net::Rest::GameConfig message = Data::DevelopmentConfig::message();
    const std::pair<std::string, std::string> cases[] = {
        {"Bandage", ""},
        {"Bandage1", "обычный"},
        {"Bandage2", "необычный"},
        {"Bandage3", "редкий"},
        {"Bandage7", ""}};
    for (int i = 0; const auto& [name, rarity] : cases)
        message.mutable_items(i++)->mutable_value()->set_name(name);
    Data::Config::OnSync(&message);

    for (int i = 0; const auto& [name, rarity] : cases) {
        const int id = message.items(i).key();
        EXPECT_EQ(GetItem_RarityText(id), rarity) << name;
        EXPECT_EQ(
            GetItem_RarityTextColor(id), ColorCollection::GetItemLevelRarityTextColor(std::min(i++, 3)));
    }
}

TEST_F(ContentTest, ColorsBeyondAListAreItsFirstAndLast) {
    using namespace ColorCollection;
    constexpr std::string_view names[] = {"gold", "silver"};
    const Engine::Color gold = GetValueFromList(names, 0), silver = GetValueFromList(names, 1);
    EXPECT_NE(gold, silver);
    EXPECT_EQ(GetValueFromList(names, -1), gold);
    EXPECT_EQ(GetValueFromList(names, 2), silver);
    for (const auto color : {GetItemLevelColor, GetItemLevelRarityTextColor, GetSkillLevelColor}) {
        EXPECT_NE(color(1), color(2));
        EXPECT_EQ(color(0), color(1));
    }
}

TEST_F(ContentTest, ADefaultAvatarsNumberIsKeptWithinItsRole) {
    using namespace MainResourcesCollection;
    for (const bool isManiak : {false, true}) {
        const Engine::Sprite first = GetDefaultAvatar(0, isManiak), last = GetDefaultAvatar(99, isManiak);
        ExpectPicture(first, "the first default avatar");
        ExpectPicture(last, "the last default avatar");
        EXPECT_FALSE(first == last);
        EXPECT_TRUE(GetDefaultAvatar(-3, isManiak) == first);
    }
    EXPECT_FALSE(GetDefaultAvatar(0, false) == GetDefaultAvatar(0, true));
}

TEST_F(ContentTest, ACharacterIsNamedByItsIdOrItsUpgrade) {
    using namespace CharacterDescription;
    const Data::DevelopmentConfig config;
    stage.root()->Create("Timer")->Add<TimerInstance>();
    const auto upgrade =
        Data::ProfileModel::Upgrade::Create(Data::UpgradeType::CharacterLevelUpgradeType, 2, 60, 0);
    EXPECT_EQ(GetCharShortNameLocalize(*upgrade), Engine::Localisation::Translate("Character_shortName_2"));
    EXPECT_EQ(GetCharFullNameLocalize(*upgrade), Engine::Localisation::Translate("Character_fullName_2"));
    EXPECT_EQ(GetCharDescriptionToId(2), Engine::Localisation::Translate("Character_info_2"));
    EXPECT_EQ(GetCharFullNameToId(999), "");
}

TEST_F(ContentTest, EveryQuestAndChapterHasItsPicturesAndTerms) {
    using namespace MainResourcesCollection;
    const Data::DevelopmentConfig development;
    const Data::Config& config = Data::Config::Inst();

    for (const auto& [id, quest] : config.DailyQuests) {
        ExpectPicture(GetDailyQuest_Icon(id), "a daily quest");
        ExpectTerm("DailyQuest_title_" + std::to_string(static_cast<int>(quest.type)));
    }
    for (const auto& [id, quest] : config.StoryQuests) {
        ExpectPicture(GetQuest_Icon(quest.icon), "a quest");
        ExpectTerm("StoryQuest_title_" + std::to_string(id));
        ExpectPicture(GetChapterBackground_Icon(quest.chapter), "a chapter");
        ExpectTerm("StoryQuest_chapter_" + std::to_string(quest.chapter));
        ExpectTerm("StoryQuest_story_" + std::to_string(quest.chapter));
    }
    for (const auto& [id, reward] : config.StoryQuestRewards) {
        ExpectPicture(GetQuestReward_Icon(reward.icon), "a reward");
        ExpectTerm("StoryQuest_reward_" + std::to_string(id));
        if (reward.type != Net::Rest::GameConfig::StoryQuestReward::Character) continue;
        EXPECT_THAT(
            *Engine::Localisation::Translate(CharacterDescription::tagDescription(reward.value.at(0))),
            testing::EndsWith("story chapter " + std::to_string(reward.chapter) + "[-]"));
    }
}

} // namespace
} // namespace GameCore
