#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace GameCore::UI {

/// Fills the attribute rows below its object, one for each attribute of the character's role.
class AttributeList final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The gains are those of the next level, and hidden for a locked character. Call it again when the level
    /// has changed.
    void Show(Data::ProfileModel::Character& character);

private:
    bool needsFrames() const override { return false; }

    ConnectionCollector connections;
};

} // namespace GameCore::UI
