/*
 * One object implements nine port interfaces and turns their calls into lines of text, in one
 * list, so that a test can also check the order between, say, a sound and a dialog. Calls that
 * bring an action go through Ask, which keeps the action in `button` until the test presses it.
 * Questions about the app are answered from public fields that the test sets beforehand. A few
 * calls leave no line: BlockTaps only changes its flag, and CollectPrices does nothing.
 */
#pragma once

#include "backend/model/quests/Quest.h"
#include "backend/ports/IAdvertising.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "backend/ports/ICurrencyDialogs.h"
#include "backend/ports/IMetrics.h"
#include "backend/ports/IPurchaseFlow.h"
#include "backend/ports/IQuestPopups.h"
#include "backend/ports/IShopScreen.h"
#include "backend/ports/ISounds.h"
#include "engine/core/text/Format.h"

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace GameCore {

/// Stands for everything above the backend client, and records the calls that it gets.
class RecordingPorts final : public IAdvertising,
                             public IAppState,
                             public IConnectionDialogs,
                             public ICurrencyDialogs,
                             public IMetrics,
                             public IPurchaseFlow,
                             public IQuestPopups,
                             public IShopScreen,
                             public ISounds {
public:
    /// The calls since the last time.
    std::vector<std::string> Take() { return std::exchange(calls, {}); }

    /// The action of the last dialog or ad; `button.Take()()` presses it.
    Callback<> button;
    bool gameIsLoaded = false;
    bool matchIsRunning = false;
    // While this is false, ShowPurchaseSuccess throws instead of recording.
    bool shopExists = true;
    bool chapterRewardExists = false;
    // Holds the value of the last BlockTaps call.
    bool tapsAreBlocked = false;
    // Null until the first ShowStandby. It points at the caller's own cell and is not reset here,
    // so read it only while that cell lives.
    const ICell<bool>* standbyClosed = nullptr;

private:
    // The format is parsed for placeholders such as {0}. Text that comes whole from the client is
    // therefore pushed directly, as in ShowDebug and LogPurchase, where braces must survive.
    template <class... Arguments>
    void Record(std::string_view format, const Arguments&... arguments) {
        calls.push_back(Engine::Format(format, arguments...));
    }
    // There is one button for all dialogs and ads, so a second dialog replaces the action of the
    // first, even if that was never pressed.
    void Ask(const std::string& dialog, Callback<> action) {
        calls.push_back(dialog);
        button = std::move(action);
    }

    std::string AdvertisingId() const override { return "advertising"; }
    std::string AppsFlyerId() const override { return "first attribution"; }
    std::string TenjinInstallId() const override { return "second attribution"; }
    void ShowDailyGiftAd(Callback<> onFinish) override { Ask("ad", onFinish); }

    bool GameIsLoaded() const override { return gameIsLoaded; }
    bool MatchIsRunning() const override { return matchIsRunning; }
    std::string Language() const override { return "en"; }

    // The client closes the standby by changing this cell, so its address is kept rather than its
    // present value.
    void ShowStandby(const ICell<bool>& close) override {
        Record("standby");
        standbyClosed = &close;
    }
    void BlockTaps(bool blocked) override { tapsAreBlocked = blocked; }
    void ShowNoConnection(Callback<> onButton) override { Ask("no connection", onButton); }
    void ShowFullDisk(Callback<> onButton) override { Ask("full disk", onButton); }
    void ShowServerUpdate(Callback<> onButton) override { Ask("server update", onButton); }
    void ShowError() override { Record("error"); }
    void ShowQuit() override { Record("quit"); }
    void ShowNewVersion(const std::string& market) override { Record("new version at {0}", market); }
    void ShowDebug(const std::string& header) override { calls.push_back(header); }

    // Records the missing amount, not the price: a price of 12 with 10 in the balance gives "need
    // 2 silver". Nothing goes on until the test presses the button.
    void ShowNeedSilver(NeedSilverDTO need) override {
        Ask(Engine::Format("need {0} silver", need.NotEnoughSilver), need.OnSuccess);
    }
    void ShowNeedGold(NeededGoldDTO need) override {
        Ask(Engine::Format("need {0} gold", need.NeedGold), need.OnSuccess);
    }
    // This overload brings no action, so it leaves `button` as the last dialog set it.
    void ShowNeedGold() override { Record("need gold"); }
    void ShowBuyGold(NeededGoldDTO need) override {
        Ask(Engine::Format("buy {0} gold", need.NeedGold), need.OnSuccess);
    }

    void SendRealStoreBuy(const std::string& productId) override { Record("report {0}", productId); }
    // A completed daily quest 2 becomes "daily completed 2". Any type other than Daily is written
    // as "story", and the last argument is not recorded.
    void SendQuest(QuestType type, std::string_view action, int questId, bool) override {
        Record("{0} {1} {2}", type == QuestType::Daily ? "daily" : "story", action, questId);
    }

    void CompleteConsumablePurchase(const Net::Rest::PayResult&) override { Record("complete purchase"); }
    void ConsumeProduct(const std::string& productId) override { Record("consume {0}", productId); }
    void PurchaseFinish(const std::string& productId) override { Record("finish {0}", productId); }

    void AddTile(Data::ProfileModel::DailyQuest& quest) override { Record("daily tile {0}", quest.Id()); }
    void AddTile(Data::ProfileModel::StoryQuest& quest) override { Record("story tile {0}", quest.Id()); }
    bool ChapterRewardExists() const override { return chapterRewardExists; }
    // Only the number of rewards is written, and the wording does not change for one: "chapter 2
    // with 1 rewards".
    void ShowChapterReward(ChapterRewardDTO reward) override {
        Record("chapter {0} with {1} rewards", reward.Chapter, reward.Rewards.size());
    }

    void CollectPrices(const Data::Products&) override {}
    void ShowPurchaseSuccess(const std::string& productId) override {
        // The throw comes before the recording, so a refused call leaves no "show" line.
        if (!shopExists) throw std::logic_error("There is no shop");
        Record("show {0}", productId);
    }
    void LogPurchase(const std::string& text) override { calls.push_back(text); }

    // The bare name is the whole line, which is why "menu_error" stands right before "need gold"
    // in a list.
    void Play(std::string_view name) override { calls.emplace_back(name); }

    std::vector<std::string> calls;
};

} // namespace GameCore
