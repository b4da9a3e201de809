#include "app/match/hud/actions/PlayerStatusbar.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/match/PlayerData.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {
namespace {

constexpr Engine::Color SurvivorTagColor{0.11f, 0.71f, 0.24f, 1};
constexpr Engine::Color ManiacTagColor{0.71f, 0.15f, 0.19f, 1};

} // namespace

const Engine::FieldTable PlayerStatusbar::fields =
    Engine::Describe<PlayerStatusbar>("PlayerStatusbar").Field("label", &PlayerStatusbar::label);

void PlayerStatusbar::Init(const Data::PlayerObject& player) {
    label->text(player.playerData()->username);
    label->color = player.IsManiac() ? ManiacTagColor : SurvivorTagColor;
}

} // namespace GameCore::UI
