#pragma once

#include "app/common/audio/AudioList.h"
#include "config/Role.h"
#include "engine/scene/SceneObject.h"

#include <optional>
#include <string>

namespace Engine {
class Image;
class TextLabel;
struct Sprite;
class Tweener;
} // namespace Engine

namespace GameCore::UI {

/// One tile of the rewards, which a tap explains. Tiles appear one after the other, by their `stepNum`.
class UIRewards_Element final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The seconds until the tile of that step begins to appear.
    static float DelayOf(int stepNum);

    /// A statistic of the match.
    void Init(int iconId, int exp, int gold, const std::string& term, int stepNum);
    void InitRankBonus(int stepNum, int bonusPercents, Data::Role role);
    /// The league and the stars are up to the object's `UIRewardsRangElement`.
    void InitRating(int stepNum, Data::Role role, std::string description);
    void InitPremium(int stepNum, int bonusPercents, int expBonus, int silverBonus);
    void SetNull() { object()->active(false); }

    /// The seconds from the filling until the tile has appeared.
    float TimeAnimation() const;

private:
    struct Points {
        int exp;
        int gold;
    };

    void onCreate() override;
    bool needsFrames() const override { return false; }

    void ShowIcon(const Engine::Sprite& icon);
    void PlayAnimation(int stepNum);
    void Explain();

    Engine::Handle<Engine::Image> sprIcon, tint;
    Engine::Handle<Engine::TextLabel> labelValue, labelCaption;
    Engine::Handle<Engine::Tweener> appearance;

    std::string thisDescription;
    std::optional<Points> points; ///< of a statistic
    std::string_view tapSound = AudioList::MenuClickError;
};

} // namespace GameCore::UI
