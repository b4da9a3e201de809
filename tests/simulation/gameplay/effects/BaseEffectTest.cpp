/*
 * Tests the timing, hooks and replication of BaseEffect through a small subclass that writes each
 * hook it gets into one string, so a single comparison checks both which hooks ran and in what
 * order. The match only supplies a player and is never run: time passes for an effect solely
 * through Step.
 */
#include "simulation/gameplay/effects/BaseEffect.h"

#include "engine/core/Make.h"
#include "messages/events.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>
#include <string>
#include <utility>

namespace GameCore::Common::Game::Effects {
namespace {

class RecordingEffect final : public BaseEffect {
public:
    explicit RecordingEffect(PlayerObject& player) { carrier = &player; }
    EffectType effectType() const override { return EffectType::Slow; }
    std::string TakeCalls() { return std::exchange(calls, ""); }

private:
    void OnLocalInit() override { calls += "init"; }
    void OnServerStart() override { calls += "+server"; }
    void OnServerCancel() override { calls += "-server"; }
    void OnLocalStart() override { calls += "+local"; }
    void OnLocalCancel() override { calls += "-local"; }
    void OnRemoteStart() override { calls += "+remote"; }
    void OnRemoteCancel() override { calls += "-remote"; }

    std::string calls;
};

class BaseEffectTest : public testing::Test {
protected:
    static std::shared_ptr<RecordingEffect> EffectOn(PlayerObject& player) {
        auto made = Engine::Make<RecordingEffect>(player);
        made->Init();
        return made;
    }

    Testing::TestMatch match{{.skipCountdown = false}};
    // Has to stay below match, whose player it takes as carrier: members are built in order of
    // declaration and destroyed in reverse.
    const std::shared_ptr<RecordingEffect> effect = EffectOn(match.me());
};

// The correction is added before the limits apply: 1.5 + 2 s gives 350, while -2 + 1 s would be
// negative and is raised to the minimum of 10. Endless stays -1 whatever the correction, and 400 s
// (40000) stops at 32767, the largest signed 16-bit value.
TEST_F(BaseEffectTest, StoresItsDurationInHundredthsWithinTheLimits) {
    const struct {
        float fix, seconds;
        int stored;
    } cases[] = {
        {0, 2, 200}, {0, 0.05f, 10}, {-2, 1, 10}, {1.5f, 2, 350}, {1.5f, Endless, -1}, {0, 400, 32767}};
    for (const auto& [fix, seconds, stored] : cases) {
        effect->FixDuration(fix);
        effect->Start(seconds);
        EXPECT_EQ(effect->durationSync.value(), stored) << seconds << " s, corrected by " << fix;
    }
}

TEST_F(BaseEffectTest, AnnouncesItsEndBeforeItTurnsOff) {
    bool passedWhileOn = false;
    ConnectionCollector connections;
    effect->passedStream.Listen([&] { passedWhileOn = effect->active()->value(); }).AddTo(connections);
    effect->Start(2);
    effect->Step(1.5f);
    EXPECT_EQ(effect->progress.value(), 0.75f);
    // Reaches 2 of 2 s: passedStream fires while the effect is still on.
    effect->Step(0.5f);
    EXPECT_TRUE(passedWhileOn);
    EXPECT_EQ(effect->TakeCalls(), "+server+local-server-local");
}

TEST_F(BaseEffectTest, RestartsOnlyForAnotherDurationAndWithoutHooks) {
    effect->Start(4);
    effect->Step(1);
    // Drops the hooks of the first start, so the empty record at the end speaks for the restarts
    // alone.
    effect->TakeCalls();
    // The same duration again is ignored, so progress stays at 1 of 4 s.
    effect->Start(4);
    EXPECT_EQ(effect->progress.value(), 0.25f);
    effect->Start(Endless);
    effect->Step(1000);
    EXPECT_EQ(effect->progress.value(), 0);
    EXPECT_EQ(effect->TakeCalls(), "");
}

TEST_F(BaseEffectTest, ACopyOffTheServerOnlyFollowsTheReplicatedValue) {
    for (const auto& [isLocal, calls] :
         {std::pair(true, "init+local-local"), std::pair(false, "init+remote-remote")}) {
        const auto clientPlayer = Engine::Make<PlayerObject>();
        clientPlayer->isLocal = isLocal;
        const auto copy = EffectOn(*clientPlayer);
        const auto replicate = [&] {
            Events::GameInstanceUpdateInfo update;
            effect->AddDataToInfo(update, true);
            copy->GetDataFromInfo(update, 0);
        };

        // Start, and later Cancel and Step, must change nothing on the copy; two seconds would
        // otherwise end a one-second effect.
        copy->Start(1);
        EXPECT_FALSE(copy->active()->value());
        effect->Start(1);
        replicate();
        copy->Cancel();
        copy->Step(2);
        EXPECT_TRUE(copy->active()->value());
        effect->Cancel();
        replicate();
        EXPECT_EQ(copy->TakeCalls(), calls);
    }
}

} // namespace
} // namespace GameCore::Common::Game::Effects
