#pragma once

#include "engine/core/time/ManualTime.h"
#include "engine/scene/Stage.h"

#include <functional>
#include <gtest/gtest.h>
#include <map>
#include <string>
#include <string_view>
#include <utility>

namespace Engine {

/// A component that writes down which of its callbacks run, and does in them what a test says.
class Probe final : public Component {
public:
    using Action = std::function<void(Probe&)>;

    explicit Probe(std::string& protocol, std::map<std::string, Action> callbacks = {})
        : actions(std::move(callbacks)), record(&protocol) {}

    std::map<std::string, Action> actions;
    Handle<Probe> other;

private:
    void Run(const std::string& callback) {
        *record += object()->name() + "." + callback + " ";
        if (const auto action = actions.find(callback); action != actions.end())
            Action(action->second)(*this);
    }

    void onCreate() override { Run("create"); }
    void onEnable() override { Run("enable"); }
    void onStart() override { Run("start"); }
    void onFixedStep() override { Run("fixed"); }
    void onFrame() override { Run("frame"); }
    void onLateFrame() override { Run("late"); }
    void onDisable() override { Run("disable"); }
    void onDestroy() override { Run("destroy"); }
    void onPause() override { Run("pause"); }
    void onResume() override { Run("resume"); }
    void onQuit() override { Run("quit"); }

    std::string* record;
};

/// A stage on a clock that is moved by hand.
class StageFixture : public testing::Test {
protected:
    /// Runs a frame; one that takes no time has no fixed step.
    void Frame(double seconds = 0) {
        time.Advance(seconds);
        stage.Step();
    }

    /// What the probes have written since the last call.
    std::string Taken() { return std::exchange(record, {}); }

    Handle<Probe>
    AddProbe(const Handle<SceneObject>& object, std::map<std::string, Probe::Action> callbacks = {}) {
        return object->Add<Probe>(record, std::move(callbacks));
    }

    Handle<Probe> MakeProbe(std::string name, std::map<std::string, Probe::Action> callbacks = {}) {
        return AddProbe(stage.root()->Create(std::move(name)), std::move(callbacks));
    }

    std::string record; // outlives the stage, whose end is written down too
    ManualTime time;
    Stage stage;
};

} // namespace Engine
