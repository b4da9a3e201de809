#pragma once

#include "app/common/flow/Panels.h"
#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/templates/Template.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class Button;
class ScrollView;
} // namespace Engine

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::UI {

class DraggedItem;
class UIWorkShop_DailyGift;
class UIWorkShop_Item;
class UIWorkShop_Machine;

/// The workbenches, the daily gift and the recipes of one role. Once it has been opened, it brings up the
/// speed-up dialog of every workshop upgrade that starts, on whichever screen.
class UIWorkShop final : public Engine::Component, public IMainScreen {
public:
    using ItemList = std::vector<const GameCore::Common::Game::Items::ItemData*>;

    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIWorkShop> instance();

    /// Opens the screen.
    void Init(Data::Role role);

    /// Explains in a speech bubble at the target which upgrade keeps the workshop busy.
    static void SetSpeechText(const Engine::Handle<Engine::SceneObject>& target);

    /// The items that the shown role can craft, in the order of their tiles.
    const ItemList& recipes() const { return shownRecipes; }

    GameState state() const override { return GameState::Workhouse; }

private:
    using Object = Engine::Handle<Engine::SceneObject>;

    void onCreate() override;
    bool needsFrames() const override { return false; }

    void ShowRole();
    void FillTiles();
    void CollectAll();

    std::vector<Engine::Handle<UIWorkShop_Machine>> machines;
    Engine::Handle<UIWorkShop_DailyGift> dailyGift;
    Engine::Handle<DraggedItem> dragObj;
    Engine::Handle<Engine::Button> btnTakeToWarehouse, btnClouseSur, btnClouseMan;
    Engine::Handle<Engine::ScrollView> _scrollView;
    Engine::Template itemPref;
    Object Plus, _survHeader, _manHeader, backgroundSurvivor, backgroundManiac;

    Data::Role currentRole = Data::Role::Survivor;
    ItemList shownRecipes;
    std::vector<Engine::Handle<UIWorkShop_Item>> Items; ///< created on demand, and reused for either role
    ConnectionCollector _roleConnections;
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
