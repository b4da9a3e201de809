#pragma once

#include "config/CharacterData.h"
#include "simulation/fwd.h"
#include "simulation/properties/PropertyCarriers.h"
#include "simulation/replication/GameInstanceStateComplex.h"

namespace GameCore::Common::Game::Skills {

/// The unit in which a skill's amount is configured.
enum class SkillValueType { Integer, Percents, Milliseconds };

/// One unlocked skill of a player. `SkillFactory` makes it.
class BaseSkill : public Data::GameInstanceStateComplex, public virtual Properties::IPropertyCarrier {
public:
    /// Called once, when all players and map objects exist but the level isn't ready yet.
    void Activate(PlayerObject& player);
    /// Takes another step of the same skill. The amounts add up if it needs a higher character level.
    void Upgrade(const Data::CharacterSkillData& step);
    /// The scaled amount of all its steps.
    float Value() const;

    void Dispose() override;

    Data::CharacterSkillData skill; ///< its latest step
    SkillValueType valueType = SkillValueType::Integer;

protected:
    virtual void ActivateInner() {}

    PlayerObject* carrier = nullptr;
    ConnectionCollector connections;

private:
    float prevSkillsValuesSum = 0;
};

} // namespace GameCore::Common::Game::Skills
