#include "standin/backend/rules/Upgrades.h"

#include "engine/core/math/Numbers.h"
#include "standin/backend/rules/Quests.h"
#include "standin/backend/rules/Workshop.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Standin::Upgrades {
namespace {

/// The step from the present level to the next.
struct UpgradeStep {
    int silver = 0, gold = 0, minutes = 0;
    bool isAllowed = true;
};

std::optional<UpgradeStep> StepFrom(const auto& prices, int level) {
    const auto* const entry = Messages::Find(prices, level);
    if (!entry) return std::nullopt;
    return UpgradeStep{entry->value().silverprice(), 0, entry->value().upgradetime()};
}

std::optional<UpgradeStep> CharacterLevelStep(Player& player, int id) {
    const int level = player.Character(id).level();
    auto step = StepFrom(player.config.characterlevels(), level);
    if (step && player.Setting(CommonProp::LevelUpGoldStepAB) > 0)
        step->gold = Lookup(player.config.characterlevels(), level).goldprice();
    return step;
}

std::optional<UpgradeStep> SkillStep(Player& player, int id) {
    const Rest::StateCharacter& character = player.Character(id);
    const auto* const skill =
        Messages::Find(Lookup(player.config.characters(), id).skills(), character.skilllevel() + 1);
    auto step = skill ? StepFrom(player.config.characterskilllevels(), character.skilllevel()) : std::nullopt;
    if (step) step->isAllowed = character.level() >= skill->value().charlevel();
    return step;
}

std::optional<UpgradeStep> ItemStep(Player& player, int id) {
    const int level = player.ItemLevel(id);
    Require(level > 0, Refusal::Locked, "The item is locked");
    const auto* const next = Messages::Find(Lookup(player.config.items(), id).levels(), level + 1);
    auto step = next ? StepFrom(player.config.itemupgradelevels(), level) : std::nullopt;
    if (step)
        step->isAllowed = std::ranges::all_of(
            next->value().unlockskills(), [&](int skill) { return HasSkill(player, skill); });
    return step;
}

/// None at the highest level.
std::optional<UpgradeStep> NextStep(Player& player, Rest::UpgradeType type, int id) {
    switch (type) {
    case Rest::CharacterLevelUpgradeType:
        return CharacterLevelStep(player, id);
    case Rest::CharacterSkillUpgradeType:
        return SkillStep(player, id);
    case Rest::ItemLevelUpgradeType:
        return ItemStep(player, id);
    case Rest::WorkbenchWeightUpgradeType: {
        const int level = Workshop::Bench(player, id).weightlevel();
        if (!Messages::Find(player.config.weightlevels(), level + 1)) return std::nullopt;
        return StepFrom(player.config.weightlevels(), level);
    }
    default:
        throw Refusal(Refusal::Malformed, "No such kind of upgrade");
    }
}

UpgradeStep AllowedStep(Player& player, const Rest::User::Upgrade& request) {
    const auto step = NextStep(player, request.type(), request.data());
    Require(step.has_value(), Refusal::UpgradeAtLimit, "The highest level is reached");
    Require(step->isAllowed, Refusal::Locked, "The next level is locked");
    return *step;
}

/// In single precision, as the client shows it.
int DividedRoundingUp(int amount, int divisor) {
    return Engine::Truncate(std::ceil(static_cast<float>(amount) / static_cast<float>(divisor)));
}

int SkipPrice(const Player& player, int seconds) {
    return std::max(DividedRoundingUp(seconds * player.Setting(CommonProp::UpgradeSpeedUpPrice), 3600), 1);
}

/// The running upgrade of one group.
class UpgradeSlot {
public:
    UpgradeSlot(Player& owner, Rest::UpgradeGroup ofGroup) : player(owner), group(ofGroup) {}

    Rest::StateUpgrade& state() {
        auto& upgrades = *player.user.mutable_upgrades();
        auto* const entry = Messages::Find(upgrades, group);
        return *(entry ? *entry : Messages::Add(upgrades, group, {})).mutable_value();
    }
    bool Runs(const Rest::User::Upgrade& request) {
        return request.data() != 0 && state().type() == request.type() && state().data() == request.data();
    }
    int secondsLeft() const {
        return player.SecondsUntil(
            isForCharacters() ? player.account.characterupgradeend() : player.account.workshopupgradeend());
    }
    void secondsLeft(int v) {
        if (isForCharacters())
            player.account.set_characterupgradeend(player.now() + v);
        else
            player.account.set_workshopupgradeend(player.now() + v);
    }

    void Start(const Rest::User::Upgrade& request) {
        Require(
            state().type() == Rest::DefaultUpgradeType,
            Refusal::UpgradeRunning,
            "Another upgrade is running");
        const UpgradeStep step = AllowedStep(player, request);
        step.gold > 0 ? player.PayGold(step.gold) : player.PaySilver(step.silver);
        state().set_type(request.type());
        state().set_data(request.data());
        secondsLeft(step.minutes * 60);
    }
    void Finish() {
        Apply(player, state().type(), state().data());
        state().Clear();
        secondsLeft(0);
    }

private:
    bool isForCharacters() const { return group == Rest::CharacterUpgradeGroup; }

    Player& player;
    const Rest::UpgradeGroup group;
};

/// Buys the whole upgrade for gold, beside the one that is running.
void ForceComplete(Player& player, const Rest::User::Upgrade& request) {
    const UpgradeStep step = AllowedStep(player, request);
    player.PayGold(
        SkipPrice(player, step.minutes * 60) +
        DividedRoundingUp(step.silver, player.Setting(CommonProp::ExchangeSilverRate)));
    Apply(player, request.type(), request.data());
}

} // namespace

void Present(Player& player) {
    for (const auto group : {Rest::CharacterUpgradeGroup, Rest::WorkshopUpgradeGroup}) {
        UpgradeSlot slot(player, group);
        slot.state().set_timeleft(slot.secondsLeft());
        slot.state().set_adstime(player.Setting(CommonProp::UpgradeSpeedUpTimeAds));
    }
}

void Operate(Player& player, const Rest::User::Upgrade& request) {
    const bool isForCharacters = request.type() <= Rest::CharacterSkillUpgradeType;
    UpgradeSlot slot(player, isForCharacters ? Rest::CharacterUpgradeGroup : Rest::WorkshopUpgradeGroup);
    if (request.operation() == Rest::Start) return slot.Start(request);
    if (request.operation() == Rest::ForceComplete) {
        Require(!slot.Runs(request), Refusal::UpgradeRunning, "This upgrade is running");
        return ForceComplete(player, request);
    }
    Require(slot.Runs(request), Refusal::NoSuchUpgrade, "This upgrade isn't running");
    if (request.operation() == Rest::SpeedUpAds) {
        slot.secondsLeft(slot.secondsLeft() - player.Setting(CommonProp::UpgradeSpeedUpTimeAds) * 60);
        if (slot.secondsLeft() > 0) return;
    } else if (request.operation() == Rest::SpeedUp) {
        // The client may not know yet that the time is over.
        if (slot.secondsLeft() > 0) player.PayGold(SkipPrice(player, slot.secondsLeft()));
    } else {
        Require(slot.secondsLeft() == 0, Refusal::UpgradeNotReady, "The upgrade isn't ready");
    }
    slot.Finish();
}

void Apply(Player& player, Rest::UpgradeType type, int id) {
    if (!NextStep(player, type, id)) return;
    if (type == Rest::CharacterLevelUpgradeType) {
        player.Character(id).set_level(player.Character(id).level() + 1);
    } else if (type == Rest::CharacterSkillUpgradeType) {
        player.Character(id).set_skilllevel(player.Character(id).skilllevel() + 1);
    } else if (type == Rest::ItemLevelUpgradeType) {
        Messages::Set(*player.user.mutable_itemlevels(), id, player.ItemLevel(id) + 1);
    } else {
        Rest::StateWorkbench& bench = Workshop::Bench(player, id);
        bench.set_weightlevel(bench.weightlevel() + 1);
    }
    Quests::Advance(player, Quests::Daily::Upgrade, 1);
}

bool HasSkill(const Player& player, int skillId) {
    for (const auto& owned : player.user.characters()) {
        for (const auto& skill : Lookup(player.config.characters(), owned.key()).skills()) {
            if (skill.value().id() == skillId) return skill.key() <= owned.value().skilllevel();
        }
    }
    return false;
}

} // namespace Standin::Upgrades
