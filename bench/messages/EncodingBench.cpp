/*
 * Measures parsing, encoding and looking up entries in a large generated configuration. The
 * parsing and encoding benchmarks each have a partner that calls protobuf directly, which shows
 * what the helpers from Encoding.h cost on top. Item lookup through Find is compared with a
 * std::unordered_map over the same entries. They all share the one message returned by Config.
 */
#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

#include <benchmark/benchmark.h>
#include <unordered_map>

namespace Messages {
namespace {

using GameCore::Net::Rest::GameConfig;

constexpr int Items = 200;

/// As large as the backend's.
const GameConfig& Config() {
    // Built by whichever benchmark calls Config first, then kept until the program ends; later
    // calls only return the reference. Pointers and references into it therefore stay valid
    // between benchmarks.
    static const GameConfig config = [] {
        GameConfig made;
        for (int id = 1; id <= Items; ++id) {
            GameConfig::Item item;
            item.set_name("Item" + std::to_string(id));
            item.set_creationtime(30);
            item.set_weight(id);
            for (int level = 1; level <= 15; ++level) {
                GameConfig::ItemLevel values;
                values.set_duration(static_cast<float>(100 * level));
                values.set_cooldown(3000);
                values.set_param1(static_cast<float>(id));
                values.add_unlockskills(level);
                Add(*item.mutable_levels(), level, values);
            }
            Add(*made.mutable_items(), id, item);
        }
        for (int id = 1; id <= 8; ++id) {
            GameConfig::Character character;
            for (int property = 1; property <= 20; ++property)
                Add(*character.mutable_basicproperties(), property, 1.5f);
            for (int level = 1; level <= 30; ++level) {
                GameConfig::Character::CharacterLevel attributes;
                for (int attribute = 1; attribute <= 10; ++attribute)
                    Add(*attributes.mutable_attributes(), attribute, level * attribute);
                Add(*character.mutable_levels(), level, attributes);
                GameConfig::Character::CharacterSkill skill;
                skill.set_type(1);
                skill.set_value(level);
                // Levels stay below 100, so ids don't collide between characters: character 2 at
                // level 30 gets 230, and character 3 starts at 301.
                skill.set_id(100 * id + level);
                Add(*character.mutable_skills(), level, skill);
            }
            Add(*made.mutable_characters(), id, character);
        }
        for (int id = 1; id <= 100; ++id) {
            GameConfig::StoryQuest quest;
            // Integer division spreads the quests over chapters 0 to 10: quests 1 to 9 fall in
            // chapter 0, and quest 100 alone in chapter 10.
            quest.set_chapter(id / 10);
            quest.set_type(GameConfig::StoryQuest::GameRepair);
            quest.set_value(id);
            quest.set_rewardgold(10);
            Add(*made.mutable_storyquests(), id, quest);
        }
        return made;
    }();
    return config;
}

void ParseConfig(benchmark::State& state) {
    // Encoded once outside the loop, so that only parsing is timed.
    const std::string bytes = Encode(Config());
    for (auto _ : state) benchmark::DoNotOptimize(Parse<GameConfig>(bytes));
    state.counters["bytes"] = static_cast<double>(bytes.size());
}
BENCHMARK(ParseConfig);

void ParseConfigByTheLibraryAlone(benchmark::State& state) {
    const std::string bytes = Encode(Config());
    for (auto _ : state) {
        // A fresh message in each iteration makes the library allocate its contents anew instead
        // of reusing those of the last parse.
        GameConfig config;
        benchmark::DoNotOptimize(config.ParseFromString(bytes));
    }
}
BENCHMARK(ParseConfigByTheLibraryAlone);

void EncodeConfig(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Encode(Config()));
}
BENCHMARK(EncodeConfig);

void EncodeConfigByTheLibraryAlone(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Config().SerializeAsString());
}
BENCHMARK(EncodeConfigByTheLibraryAlone);

void FindItem(benchmark::State& state) {
    const auto& items = Config().items();
    // The ids cycle through 1 to 200, so every lookup has a match: a counter of 199 gives 200, and
    // 200 wraps to 1.
    for (int id = 0; auto _ : state) benchmark::DoNotOptimize(Find(items, 1 + id++ % Items));
}
BENCHMARK(FindItem);

void FindItemInAHashMap(benchmark::State& state) {
    // Holds pointers into the shared configuration rather than copies, so filling it leaves the
    // items where they are.
    std::unordered_map<int, const GameConfig::Item*> items;
    for (const auto& entry : Config().items()) items.emplace(entry.key(), &entry.value());
    for (int id = 0; auto _ : state) benchmark::DoNotOptimize(items.find(1 + id++ % Items));
}
BENCHMARK(FindItemInAHashMap);

} // namespace
} // namespace Messages
