#pragma once

#include "backend/common/MonoSingleton.h"

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::UI {

/// Shows items that the player has received: their icon and count rise and fade, above any screen.
///
///     UIWorkshopAnimation::Instance()->Init(button->transform(), item, 3);
class UIWorkshopAnimation final : public MonoSingleton<UIWorkshopAnimation> {
public:
    static const Engine::FieldTable fields;

    void
    Init(const Engine::Transform& target, const GameCore::Common::Game::Items::ItemData& data, int count);

private:
    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
};

} // namespace GameCore::UI
