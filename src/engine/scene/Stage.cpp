/*
 * Drives the frame loop over a flat list of working components. Callbacks may change that list and
 * the tree during a pass, so a departing component only blanks its slot, an added one is not
 * visited by the pass in progress, and the gaps close after the destructions at the frame's end.
 * Work from other threads comes in through a locked queue.
 */
#include "engine/scene/Stage.h"

#include "engine/core/UncaughtExceptions.h"

#include <cstddef>
#include <stdexcept>
#include <utility>

namespace Engine {

Stage* Stage::current = nullptr;

// A component that begins to work during the loop is left for the next frame.
template <class Action>
void Stage::ForEachWorking(Action action) {
    const std::size_t count = working.size();
    // Goes by index, since `Enter` may reallocate the vector during the loop.
    for (std::size_t i = 0; i < count; ++i) {
        if (Component* const component = working[i]) action(*component);
    }
}

Stage::Stage() : top(new SceneObject("")) {
    if (current) throw std::logic_error("Stage: there is one already");
    current = this;
    top->PropagateActive();
}

Stage::~Stage() {
    // `current` stays set until the tree is gone, so that teardown callbacks can still call
    // `Current()`.
    top->End();
    top.reset();
    current = nullptr;
}

Stage& Stage::Current() {
    if (!current) throw std::logic_error("Stage: there is none");
    return *current;
}

void Stage::Step() {
    if (std::exchange(busy, true))
        throw std::logic_error("Stage: a frame can't run inside another, or inside a callback");
    frameClock.BeginFrame();
    inFrame = true;
    // Read before the posted actions, which may already call `Quit`. A quit during this frame is
    // then told once, after it.
    const bool hadQuit = quit;

    RunPosted();
    playerInput.BeginFrame();
    ForEachWorking([](Component& component) {
        if (!std::exchange(component.isStarted, true)) component.Call(&Component::onStart, "onStart");
    });
    while (frameClock.TakeFixedStep()) {
        TellStarted(&Component::onFixedStep, "onFixedStep");
        routines.Run(RoutineRunner::Phase::FixedStep);
    }
    TellStarted(&Component::onFrame, "onFrame");
    routines.Run(RoutineRunner::Phase::Frame);
    TellStarted(&Component::onLateFrame, "onLateFrame");
    preparingToDraw.Raise();
    drawing.Raise();
    routines.Run(RoutineRunner::Phase::EndOfFrame);
    DestroyDoomed();

    CompactComponents();
    inFrame = busy = false;
    if (quit && !hadQuit) Tell(&Component::onQuit, "onQuit");
}

void Stage::Post(std::function<void()> action) {
    const std::lock_guard lock(postedSync);
    posted.push_back(std::move(action));
}

void Stage::Pause() {
    if (std::exchange(paused, true)) return;
    Tell(&Component::onPause, "onPause");
}

void Stage::Resume() {
    if (!std::exchange(paused, false)) return;
    frameClock.SkipGap();
    Tell(&Component::onResume, "onResume");
}

void Stage::Quit() {
    if (std::exchange(quit, true) || inFrame) return;
    Tell(&Component::onQuit, "onQuit");
}

void Stage::Enter(Component& component) {
    component.placeInStage = working.size();
    working.push_back(&component);
}

void Stage::Leave(Component& component) { working[component.placeInStage] = nullptr; }

void Stage::RunPosted() {
    std::vector<std::function<void()>> actions;
    {
        const std::lock_guard lock(postedSync);
        // The swap keeps the lock short. Actions run without it, so they can call `Post` without a
        // deadlock; what they add waits for the next frame.
        actions.swap(posted);
    }
    for (const auto& action : actions) {
        try {
            action();
        } catch (...) {
            LogUncaughtException("A posted action");
        }
    }
}

void Stage::Tell(Component::Hook callback, const char* name) {
    ForEachWorking([&](Component& component) { component.Call(callback, name); });
}

void Stage::TellStarted(Component::Hook callback, const char* name) {
    ForEachWorking([&](Component& component) {
        // Skips a component that began to work after this frame's `onStart` pass, so that
        // `onStart` precedes its other frame callbacks.
        if (component.isStarted) component.Call(callback, name);
    });
}

void Stage::DestroyDoomed() {
    // Objects that a teardown callback destroys are freed in the same frame.
    while (!doomedObjects.empty() || !doomedComponents.empty()) {
        for (const auto& component : std::exchange(doomedComponents, {})) {
            if (component) component->object()->End(*component);
        }
        // The list is emptied first, because teardown callbacks may add to it during the loop. A
        // child doomed along with its parent may already be freed here, and its handle then reads
        // as missing.
        for (const auto& object : std::exchange(doomedObjects, {})) {
            if (object) object->End();
        }
    }
}

void Stage::CompactComponents() {
    if (std::erase(working, nullptr) == 0) return;
    // Erasing the gap in A, null, C moves C from 2 to 1; with its old index `Leave` would miss its
    // slot.
    for (std::size_t i = 0; i < working.size(); ++i) working[i]->placeInStage = i;
}

} // namespace Engine
