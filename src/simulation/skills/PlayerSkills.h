#pragma once

#include "simulation/properties/PropertyCarrierSet.h"
#include "simulation/replication/GameInstanceStateComplex.h"

#include <memory>
#include <typeinfo>
#include <vector>

namespace GameCore::Data {
struct CharacterSkillData;
class PlayerObject;
} // namespace GameCore::Data

namespace GameCore::Common::Game::Skills {

class BaseSkill;

/// The skills that a player has unlocked in its character's tree. They don't change during a match.
class PlayerSkills final : public Data::GameInstanceStateComplex, public Properties::PropertyCarrierSet {
public:
    explicit PlayerSkills(Data::PlayerObject& owner) : player(&owner) {}

    /// Makes and activates the skills.
    void Start();

    /// Returns the first skill of the class or of one derived from it, or null.
    template <class T>
    T* GetSkill() const {
        for (const auto& skill : skills) {
            if (auto* const found = dynamic_cast<T*>(skill.get())) return found;
        }
        return nullptr;
    }
    /// These match the exact class. `GetSkill` returns null when there is none.
    BaseSkill* GetSkill(const std::type_info& type) const;
    template <class T>
    bool HasSkill() const {
        return GetSkill(typeid(T)) != nullptr;
    }

    void Dispose() override;

private:
    std::vector<Contributor> Contributors() override;
    void Learn(const Data::CharacterSkillData& step);

    Data::PlayerObject* player;
    std::vector<std::shared_ptr<BaseSkill>> skills;
};

} // namespace GameCore::Common::Game::Skills
