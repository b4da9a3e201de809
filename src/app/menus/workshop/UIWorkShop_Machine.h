#pragma once

#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/fwd.h"

namespace Engine {
class Button;
class DragObject;
class Image;
class ProgressBar;
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::Data::ProfileModel {
class Workbench;
enum class WorkbenchState;
} // namespace GameCore::Data::ProfileModel

namespace GameCore::UI {

class DraggedItem;

/// The card of one workbench. A tap does what its state allows; its item can be dragged to another machine,
/// or away to end the production.
class UIWorkShop_Machine final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(Data::Role role, Data::ProfileModel::Workbench& workbench);
    Data::ProfileModel::Workbench& Workbench() const { return *_workbench; }

    /// Whether an item that is dropped at this world position lands here.
    bool Accepts(Engine::Vector3 position) const;
    /// Lets the finished pieces fly up, if there are any.
    void NumericAnimation() const;

private:
    using Object = Engine::Handle<Engine::SceneObject>;

    void onCreate() override;
    bool needsFrames() const override { return false; }

    /// Null while the workbench is empty.
    const GameCore::Common::Game::Items::ItemData* craftedItem() const;

    void ShowState();
    void ShowState(Data::ProfileModel::WorkbenchState state);
    void ShowFreeSlot();
    void ShowProduction();
    void ShowUpgrade();
    void ShowCountdown(const ICell<int>& secondsLeft, int totalSeconds);

    void OnTap();
    void ExplainFreeSlot();
    void Collect();
    void BoostForAd();
    void OnDragStart();
    void OnDragEnd();

    Object locked, unlocked, free, plus, cross, item, ready, adOffer, upgrade, timer, hintPoint, upgradeArrow;
    Engine::Handle<Engine::Widget> dropArea;
    Engine::Handle<Engine::Image> icon;
    Engine::Handle<Engine::TextLabel> time, count, levelMachine, upgradeCaption;
    Engine::Handle<Engine::ProgressBar> progress;
    Engine::Handle<Engine::Button> btnIcon, machineUpgrade;
    Engine::Handle<Engine::DragObject> dragndropObj;
    Engine::Handle<DraggedItem> dragObj;

    Data::Role _role = Data::Role::Survivor;
    Data::ProfileModel::Workbench* _workbench = nullptr;
    ConnectionCollector _stateConnections; ///< until the state or the item changes
    ConnectionCollector _connections;      ///< until the next `Init`
    ConnectionCollector _metrics;          ///< stays with the workbench of the first `Init`
};

} // namespace GameCore::UI
