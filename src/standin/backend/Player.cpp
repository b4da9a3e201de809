#include "standin/backend/Player.h"

#include "engine/core/Random.h"

#include <algorithm>

namespace Standin {
namespace {

/// Leaves room for the client's 32-bit arithmetic.
int ClampedAmount(std::int64_t amount) {
    return static_cast<int>(std::clamp<std::int64_t>(amount, 0, 1'000'000'000));
}

} // namespace

int Player::SecondsUntil(std::int64_t time) const { return ClampedAmount(time - now()); }

int Player::Setting(CommonProp prop) const {
    const auto* const entry = Messages::Find(config.commonprops(), static_cast<int>(prop));
    return entry ? entry->value() : 0;
}

const Rest::GameConfig::NewPremium* Player::premium() const {
    return account.premiumend() > now() ? &Lookup(config.newpremium(), 1) : nullptr;
}

std::size_t Player::Draw(std::int64_t occasion, std::size_t count) const {
    Engine::Random random(static_cast<std::uint64_t>(occasion) * 1'000'003 + user.id());
    return random.Next(static_cast<int>(count));
}

void Player::PayGold(std::int64_t amount) {
    Require(amount <= user.balance().gold(), Refusal::CannotAfford, "Not enough gold");
    AddGold(-amount);
}

void Player::PaySilver(std::int64_t amount) {
    Require(amount <= user.balance().silver(), Refusal::CannotAfford, "Not enough silver");
    AddSilver(-amount);
}

void Player::AddGold(std::int64_t amount) {
    user.mutable_balance()->set_gold(ClampedAmount(user.balance().gold() + amount));
}

void Player::AddSilver(std::int64_t amount) {
    user.mutable_balance()->set_silver(ClampedAmount(user.balance().silver() + amount));
}

void Player::AddExperience(std::int64_t amount) {
    user.set_experience(ClampedAmount(user.experience() + amount));
    for (;;) {
        const int needed = Lookup(config.levels(), user.level()).exp();
        if (user.experience() < needed) return;
        const auto* const next = Messages::Find(config.levels(), user.level() + 1);
        if (!next) return user.set_experience(needed);
        user.set_experience(user.experience() - needed);
        user.set_level(next->key());
        AddGold(next->value().reward().gold());
        AddSilver(next->value().reward().silver());
    }
}

Rest::StateCharacter& Player::Character(int id) {
    auto* const entry = Messages::Find(*user.mutable_characters(), id);
    Require(entry, Refusal::Locked, "The character is locked");
    return *entry->mutable_value();
}

bool Player::UnlockCharacter(int id) {
    if (Messages::Find(user.characters(), id)) return false;
    Rest::StateCharacter character;
    character.set_id(id);
    character.set_level(1);
    character.set_league(1);
    character.set_rating(1);
    character.set_slots(static_cast<int>(std::ranges::count(
        config.slotprices(), 0, [](const auto& slot) { return slot.value().goldprice(); })));
    Messages::Add(*user.mutable_characters(), id, character);
    return true;
}

int Player::ItemLevel(int id) const {
    const auto* const entry = Messages::Find(user.itemlevels(), id);
    return entry ? entry->value() : 0;
}

} // namespace Standin
