/*
 * Keeps a workbench card in step with the reactive cells of the profile. `Init` attaches the card
 * to a workbench, and a change of its state or item id runs `ShowState`, which drops the bindings
 * of the previous state, switches the panels and lets a helper bind the details. Taps and drags
 * send requests to the backend and leave the display to the cells, except that a finished drag
 * paints a provisional free slot until the answer comes. `Init` has to run before the card is
 * tapped, dragged or asked whether it accepts a drop, since these read through the workbench
 * pointer.
 */
#include "app/menus/workshop/UIWorkShop_Machine.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/StringTools.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UIUnlockPopup.h"
#include "app/menus/character/UIWorkshopAnimation.h"
#include "app/menus/workshop/DraggedItem.h"
#include "app/menus/workshop/UIWorkShop_UpgradeMachine.h"
#include "app/menus/workshop/WorkshopUpgrade.h"
#include "backend/profile/Profile.h"
#include "backend/rest/ApiCallProcess.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/DragObject.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
#include "services/ads/AdsController.h"
#include "services/analytics/GameMetrics.h"

#include <vector>

namespace GameCore::UI {
namespace {

using Data::ProfileModel::WorkbenchState;

// Opacity of the item's icon while no piece is finished; from one piece on it is 1.
constexpr float UnfinishedAlpha = 0.55f;

// The count is only the trigger: the item id is read at that moment, and an id of 0 sends nothing.
// The callback keeps a reference, so the workbench must outlive the subscription.
Subscription ReportCrafting(const Data::ProfileModel::Workbench& workbench) {
    return workbench.ItemsCount().Bind([&workbench](int) {
        if (const int itemId = workbench.ItemId().value(); itemId > 0)
            Statistics::GameMetrics::SendWorkbenchCraft(itemId);
    });
}

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop_Machine::fields = Engine::Describe<UIWorkShop_Machine>("UIWorkShop_Machine")
    .Field("locked", &UIWorkShop_Machine::locked)
    .Field("unlocked", &UIWorkShop_Machine::unlocked)
    .Field("free", &UIWorkShop_Machine::free)
    .Field("plus", &UIWorkShop_Machine::plus)
    .Field("cross", &UIWorkShop_Machine::cross)
    .Field("item", &UIWorkShop_Machine::item)
    .Field("ready", &UIWorkShop_Machine::ready)
    .Field("adOffer", &UIWorkShop_Machine::adOffer)
    .Field("upgrade", &UIWorkShop_Machine::upgrade)
    .Field("timer", &UIWorkShop_Machine::timer)
    .Field("hintPoint", &UIWorkShop_Machine::hintPoint)
    .Field("dropArea", &UIWorkShop_Machine::dropArea)
    .Field("icon", &UIWorkShop_Machine::icon)
    .Field("time", &UIWorkShop_Machine::time)
    .Field("count", &UIWorkShop_Machine::count)
    .Field("levelMachine", &UIWorkShop_Machine::levelMachine)
    .Field("progress", &UIWorkShop_Machine::progress)
    .Field("btnIcon", &UIWorkShop_Machine::btnIcon)
    .Field("machineUpgrade", &UIWorkShop_Machine::machineUpgrade)
    .Field("upgradeArrow", &UIWorkShop_Machine::upgradeArrow)
    .Field("upgradeCaption", &UIWorkShop_Machine::upgradeCaption)
    .Field("dragndropObj", &UIWorkShop_Machine::dragndropObj)
    .Field("dragObj", &UIWorkShop_Machine::dragObj);
// clang-format on

void UIWorkShop_Machine::Init(Data::Role role, Data::ProfileModel::Workbench& workbench) {
    // Without this, a second `Init` would leave the card listening to its former workbench as
    // well.
    _connections.Dispose();
    // Must stay ahead of the assignment below: the pointer is null only until the first `Init`,
    // which is what keeps later calls from adding a second metrics subscription.
    if (!_workbench) ReportCrafting(workbench).AddTo(_metrics);
    _role = role;
    _workbench = &workbench;

    workbench.WeightLevel()
        .Bind([this](int level) {
            LocalizationManager::Bind(
                levelMachine, [level] { return FormatTerm("UIBlockResearch_upgradeLevel", level); });
        })
        .AddTo(_connections);
    workbench.CurrentState().OnChanged([this] { ShowState(); }).AddTo(_connections);
    // Needed beside the state: when one item replaces another, the state can stay Busy and only
    // the id changes.
    workbench.ItemId().OnChanged([this] { ShowState(); }).AddTo(_connections);
    // The two listeners above wait for changes, so the first state is drawn here.
    ShowState();
}

// The position is brought into the drop area's own space first, so the test holds wherever the
// card is and however it is scaled. A locked workbench refuses even a hit.
bool UIWorkShop_Machine::Accepts(Engine::Vector3 position) const {
    const Engine::Vector3 point = dropArea->transform().InverseTransformPoint(position);
    return _workbench->Unlocked().value() && dropArea->rect().Contains({point.x, point.y});
}

void UIWorkShop_Machine::NumericAnimation() const {
    const int pieces = _workbench->ItemsCount().value();
    // A workbench without an item has no pieces, so this test also keeps the null of `craftedItem`
    // from being dereferenced.
    if (pieces > 0) UIWorkshopAnimation::Instance()->Init(transform(), *craftedItem(), pieces);
}

// The handlers are added here and not in `Init`, which may run again and would stack them.
void UIWorkShop_Machine::onCreate() {
    // The item has a touch area of its own, for its drags.
    for (const auto& button : {btnIcon, dragndropObj->object()->Get<Engine::Button>()})
        button->onClick.Add(this, &UIWorkShop_Machine::OnTap);
    dragndropObj->onDragStart.Add(this, &UIWorkShop_Machine::OnDragStart);
    dragndropObj->onDragEnd.Add(this, &UIWorkShop_Machine::OnDragEnd);
    // Role and workbench are read at the tap, so the dialog gets those of the latest `Init`.
    OnMenuClick(machineUpgrade, [this] {
        PopupManager::Instance()->InitializeDialog<UIWorkShop_UpgradeMachine>(
            PriorityOfPopupDialog::Low, WorkShopUpgradeMachineDTO{_role, _workbench});
    });
}

const GameCore::Common::Game::Items::ItemData* UIWorkShop_Machine::craftedItem() const {
    return Data::Config::Inst().GetItemById(_workbench->ItemId().value());
}

void UIWorkShop_Machine::ShowState() { ShowState(_workbench->CurrentState().value()); }

// Takes the state as an argument so that `OnDragEnd` can show one that the workbench doesn't have
// yet.
void UIWorkShop_Machine::ShowState(WorkbenchState state) {
    // Has to come first: a countdown left from the previous state would go on writing the same
    // time label and progress bar.
    _stateConnections.Dispose();
    locked->active(state == WorkbenchState::Locked);
    unlocked->active(state != WorkbenchState::Locked);
    free->active(state == WorkbenchState::Free);
    item->active(state == WorkbenchState::Busy);
    upgrade->active(state == WorkbenchState::Upgrade);
    // Off for a busy workbench only for the moment: `ShowProduction` binds the timer to whether an
    // item is being produced.
    timer->active(state == WorkbenchState::Upgrade);

    // If Busy is seen before the item can be looked up, nothing is bound; the change of the id
    // then calls this again. A locked workbench without an item needs no details either.
    if (state == WorkbenchState::Free)
        ShowFreeSlot();
    else if (state == WorkbenchState::Upgrade)
        ShowUpgrade();
    else if (craftedItem())
        ShowProduction();
}

void UIWorkShop_Machine::ShowFreeSlot() {
    const Data::Profile& profile = Data::Profile::Current();
    const ICell<bool>& hasItems =
        _role == Data::Role::Maniac ? profile.HasItemsManiac() : profile.HasItemsSurvivor();
    // Cross and plus follow the same cell in opposite ways, so one of them shows: the cross if the
    // role has items, the plus if not.
    SetActive(cross, hasItems).AddTo(_stateConnections);
    SetActive(plus, Map(hasItems, std::logical_not())).AddTo(_stateConnections);
    _workbench->WeightLevel()
        .Bind([this](int level) {
            // The next level decides: at level 3 the arrow shows if the config has a level 4,
            // otherwise the caption names just the capacity.
            const bool canGrow = Data::Config::Inst().WorkbenchWeightLevels.Find(level + 1);
            upgradeArrow->active(canGrow);
            upgradeCaption->term(canGrow ? "Workshop_Upgrade" : "Workshop_Capacity");
        })
        .AddTo(_stateConnections);
}

// Needs a crafted item, which `ShowState` has checked.
void UIWorkShop_Machine::ShowProduction() {
    icon->sprite(MainResourcesCollection::GetItem_Icon(*craftedItem()));
    SetContent(count, _workbench->ItemsCount()).AddTo(_stateConnections);
    _workbench->ItemsCount()
        .Bind([this](int pieces) { icon->alpha(pieces > 0 ? 1 : UnfinishedAlpha); })
        .AddTo(_stateConnections);
    // A second tap on pieces that are collected must not start an advert.
    const auto ignoreTaps = [this](int pieces) {
        if (pieces > 0) return;
        for (const auto& button : object()->FindAll<Engine::Button>()) button->IgnoreTaps(0.5);
    };
    // Only updates count here: a card that is opened with 0 pieces must react to taps at once.
    _workbench->ItemsCount().ListenUpdates(ignoreTaps).AddTo(_stateConnections);
    // With 0 pieces and adverts allowed the offer shows; one finished piece or a profile without
    // adverts hides it.
    const auto offersAd = [](int pieces, bool noAds) { return pieces == 0 && !noAds; };
    SetActive(adOffer, Merge(_workbench->ItemsCount(), Data::Profile::Current().NoAds(), offersAd))
        .AddTo(_stateConnections);
    SetActive(timer, _workbench->IsProducingItem()).AddTo(_stateConnections);
    SetActive(ready, _workbench->AtMaxCapacity()).AddTo(_stateConnections);
    ShowCountdown(_workbench->TimeLeft(), _workbench->CreateTime().value());
}

void UIWorkShop_Machine::ShowUpgrade() {
    const auto& levels = Data::Config::Inst().WorkbenchWeightLevels;
    // The config's time is multiplied by 60 to match the countdown's seconds: 30 becomes 1800.
    ShowCountdown(
        WorkshopUpgrade::Running().TimeLeft(), levels[_workbench->WeightLevel().value()].upgradeTime * 60);
}

// The bar fills as the time runs out: with 50 of 200 seconds left it stands at 1 - 50 / 200 =
// 0.75. A total of 0 is raised to 1 to avoid a division by zero.
void UIWorkShop_Machine::ShowCountdown(const ICell<int>& secondsLeft, int totalSeconds) {
    secondsLeft
        .Bind([this, total = static_cast<float>(std::max(totalSeconds, 1))](int left) {
            time->text(StringTools::SecondsToCooldownLocalize(left));
            progress->value(1 - static_cast<float>(left) / total);
        })
        .AddTo(_stateConnections);
}

// The order matters. The visible free slot is tested instead of the state, so a card that only
// looks free after a drag explains itself too. Finished pieces come next, ahead of adverts and
// speed-ups, and what remains at the end is a locked workbench, for which the unlock popup opens.
void UIWorkShop_Machine::OnTap() {
    if (free->active()) return ExplainFreeSlot();
    const WorkbenchState state = _workbench->CurrentState().value();
    if (_workbench->ItemsCount().value() > 0) return Collect();

    AudioManager::Play(AudioList::MenuClick);
    if (state == WorkbenchState::Busy) return BoostForAd();
    if (state == WorkbenchState::Upgrade) return WorkshopUpgrade::OfferSpeedUp();
    PopupManager::Instance()->InitializeDialog<UIUnlockPopup>(
        PriorityOfPopupDialog::Normal, UnlockPopupDTO{.PlayerRole = _role});
}

void UIWorkShop_Machine::ExplainFreeSlot() {
    RefuseMenuClick(hintPoint, UII2Localize::GetLocalization("workshop_machine_freeSlot"), {0, 65, 0});
}

void UIWorkShop_Machine::Collect() {
    AudioManager::Play(AudioList::MenuSuccess);
    Net::Rest::RestClient::Inst().CallCollectItem(_workbench->Id());
    // The pieces fly up without waiting for the backend's answer.
    NumericAnimation();
}

void UIWorkShop_Machine::BoostForAd() {
    // The id is copied, so the callback doesn't need the card when the advert ends.
    const auto boost = [id = _workbench->Id()] { Net::Rest::RestClient::Inst().CallBuildItemForAds(id); };
    AdsController::ShowRewarded(AdsPlacement::ItemBoost, {Data::Profile::Current().lifetime(), boost});
}

void UIWorkShop_Machine::OnDragStart() {
    // The icon is handed over before it is hidden; `OnDragEnd` shows it again as its first step,
    // whatever the outcome.
    dragObj->Lift(*icon, *dragndropObj);
    icon->object()->active(false);
}

// Three outcomes: a drop on this card changes nothing, one on another card moves the item there,
// and one that hits no card ends the production.
void UIWorkShop_Machine::OnDragEnd() {
    icon->object()->active(true);
    const Engine::Handle<UIWorkShop_Machine> target = dragObj->Drop(*dragndropObj);
    if (dragndropObj->wasCutOff()) return; // which must not empty the workbench

    AudioManager::Play(target.get() == this ? AudioList::MenuItemDrop : AudioList::MenuClick);
    if (target.get() == this) return;

    // The cards look free until the backend has answered: what they hold by then may be another item.
    std::vector<Engine::Handle<UIWorkShop_Machine>> cards{this};
    if (target) cards.push_back(target);
    for (const auto& card : cards) {
        card->NumericAnimation();
        card->ShowState(WorkbenchState::Free);
    }
    const auto showAnswer = [cards] {
        for (const auto& card : cards) card->ShowState();
    };
    auto& client = Net::Rest::RestClient::Inst();
    // Building item 0 is how the workbench is emptied.
    const Net::Rest::Request request = target
        ? client.CallWorkbenchMoveItem(_workbench->Id(), target->Workbench().Id())
        : client.CallBuildItem(_workbench->Id(), 0);
    // Success and failure share one redraw from the real cells, so a refused move brings the item
    // back.
    request->OnSuccessed({_connections, showAnswer});
    request->OnFailed({_connections, showAnswer});
}

} // namespace GameCore::UI
