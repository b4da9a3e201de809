#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/fwd.h"

#include <vector>

namespace Engine {
class TextLabel;
class Tweener;
} // namespace Engine

namespace GameCore::UI {

/// Shows how many generators are left to repair, or that the exits can be opened, and announces each change.
class GeneratorCounter final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(const ICell<int>& generatorsLeft);
    void Reset() { tails.Dispose(); }

private:
    bool needsFrames() const override { return false; }

    void ChangeGeneratorsCount(int count);
    void ShowCount();

    Engine::Handle<Engine::TextLabel> generatorCounter;
    Engine::Handle<Engine::SceneObject> counter, exitsOpenedMessage;
    std::vector<Engine::Handle<Engine::Tweener>> changeTweens;
    int last = 0;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
