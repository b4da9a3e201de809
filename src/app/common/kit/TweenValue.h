#pragma once

#include "engine/widgets/tweens/Tweener.h"

namespace GameCore::UI {

/// Counts a whole number in the label on its object.
class TweenValue final : public Engine::Tweener {
public:
    static const Engine::FieldTable fields;

    int value() const { return currentValue; }
    void value(int v);
    /// The number that the label shows; 0 if it shows none.
    int TryParseValue() const;

    void SetStartToCurrentValue() { from = currentValue; }
    void SetEndToCurrentValue() { to = currentValue; }

    int from = 0;
    int to = 0;
    bool isShowPlus = false;

private:
    void Apply(float progress) override;

    int currentValue = 0;
};

} // namespace GameCore::UI
