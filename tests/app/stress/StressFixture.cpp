#include "app/stress/StressFixture.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/match/scene/LevelController.h"
#include "app/stress/Monkey.h"
#include "engine/core/text/Format.h"
#include "engine/scene/Stage.h"
#include "simulation/world/Level.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Inventory.h"

#include <cstdlib>
#include <iostream>
#include <limits>

namespace GameCore {
namespace {

constexpr double DeadEndSeconds = 180;
constexpr Data::Maps::Map AnyMap{0};

void MakeWealthy(Standin::Player& player) {
    player.AddGold(20'000);
    player.AddSilver(500'000);
    player.AddExperience(20'000);
    player.user.set_unlockedmaps(Data::Maps::Count);
    for (const auto& item : player.config.items()) Standin::Inventory::Add(player, item.key(), 5);
}

} // namespace

StressFixture::StressFixture()
    : isLong(std::getenv("STRESS")), seed(isLong ? std::stoull(std::getenv("STRESS")) : 1) {
    // At once, since a crash would leave no other trace of it.
    std::cout << "Seed " << seed << std::endl;
    RigLobby({.map = AnyMap, .seed = seed});
    tolerated = {
        "ERROR: no data about purchase", // the monkey leaves the store's screen open for hours
        "Дублирование запроса",          // the kit drops a heartbeat while the last one is under way
    };
}

void StressFixture::StartWithAnyAccount() { Start(seed % 2 == 1 ? MakeWealthy : AccountChange{}); }

void StressFixture::PlayAtRandom(int frames) {
    for (int left = frames; left > 0;) {
        Monkey monkey(ui, time, sdks(), NextSeed());
        monkey.afterFrame = [this] { SeedNewMatch(); };
        while (monkey.frames() < left && !Engine::Stage::Current().hasQuit()) monkey.Act();
        left -= monkey.frames();
        if (Engine::Stage::Current().hasQuit())
            Launch();
        else
            monkey.LetGo();
    }
}

void StressFixture::ReachMainMenu() {
    ui.ResizeScreen({1280, 720});
    Pursue(
        "the main menu", [this] { GoBack(); }, [this] { return CanTap("playSurvivorButton"); });
}

void StressFixture::ReachMatch() {
    TapPatiently("playSurvivorButton");
    TapPatiently("listOfCharFrames/portrait"); // the first one, since the selected one may be locked
    TapPatiently("btnStartGame");
    Pursue(
        "a match", [] {}, [] { return LevelController::me() != nullptr; });
}

void StressFixture::TapPatiently(std::string_view path) {
    const auto closeDialog = [this] {
        if (!UI::PopupManager::Instance()->IsEmpty()) GoBack();
    };
    Pursue(path, closeDialog, [&] { return TryTap(path); });
}

std::uint64_t StressFixture::NextSeed() {
    return static_cast<std::uint64_t>(random.Next(std::numeric_limits<int>::max()));
}

// A new level is seeded unpredictably. Reseeding it before its scene has loaded makes the match repeatable.
void StressFixture::SeedNewMatch() {
    const auto level = HostedLevel();
    if (!level || level == seededLevel.lock()) return;
    level->random = Tools::GameRandom(NextSeed());
    seededLevel = level;
}

void StressFixture::Pursue(
    std::string_view goal, const std::function<void()>& step, const std::function<bool()>& isDone) {
    constexpr int FramesPerStep = 30;
    int frame = 0;
    const auto advance = [&] {
        // The monkey's last finger may have rested on "Quit".
        if (Engine::Stage::Current().hasQuit()) Launch();
        SeedNewMatch();
        if (++frame % FramesPerStep != 0) return false;
        if (isDone()) return true;
        step();
        return false;
    };
    try {
        ui.WaitUntil(advance, DeadEndSeconds);
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(
            Engine::Format("No way to {0} from {1}. {2}", goal, StateMachine::State(), error.what()));
    }
}

void StressFixture::GoBack() {
    if (TryTap("ErrorDialog/Exit")) return;
    // It goes by itself, and the back key would leave the screen below it.
    if (ui.IsShown("StandbyScreen")) return;
    const auto dialogs = UI::PopupManager::Instance();
    const bool asksToLeave =
        dialogs && dialogs->PopupDialogIsDisplayed(UI::PopupType::SimpleDialogOfQuitMatch);
    if (!asksToLeave || !TryTap("Negative")) ui.PressBack();
}

bool StressFixture::CanTap(std::string_view path) const try {
    if (!ui.IsShown(path)) return false;
    ui.Reach(ui.Find(path));
    return true;
} catch (const std::runtime_error&) {
    return false;
}

bool StressFixture::TryTap(std::string_view path) {
    if (!CanTap(path)) return false;
    ui.Tap(path);
    ui.Wait(0.1);
    return !ui.IsShown("StandbyScreen"); // which may have come under the finger
}

} // namespace GameCore
