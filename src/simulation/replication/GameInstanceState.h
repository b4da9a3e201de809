#pragma once

#include "simulation/replication/GameInstanceStateHistory.h"
#include "tools/serialization/ByteSerializer.h"

#include <functional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace GameCore::Data {

/// A replicated value of a match object: a cell that also tracks what each viewer has received. It is
/// serialised as a TOut.
template <class T, class TOut = T>
class GameInstanceState : public GameInstanceStateHistory<T> {
public:
    using OutOfRangePrecisionDelegate = std::function<bool(const T& sentValue, const T& currentValue)>;

    explicit GameInstanceState(T initial = T()) : GameInstanceState({}, false, std::move(initial)) {}
    /// The function decides whether a value differs enough from the last one sent to a viewer. It applies to
    /// all viewers, or only to the distant ones if the state goes to all.
    GameInstanceState(
        OutOfRangePrecisionDelegate outOfRangePrecisionFunc, bool allTimePrecision, T initial = T());
    ~GameInstanceState() override;

    void SetDirty(std::int32_t actorNr, bool v) override;

    /// The bytes in which any value travels.
    virtual std::string SerializeValue(const T& v) const {
        if constexpr (!Tools::Serialization::HasByteForm<TOut>) {
            throw std::logic_error("A replicated value of a type without a byte form would never arrive");
        }
        return Tools::Serialization::ByteSerializer<TOut>::Serialize(static_cast<TOut>(v));
    }
    /// Throws for invalid bytes.
    virtual T DeserializeValue(std::string_view bytes) const {
        return static_cast<T>(Tools::Serialization::ByteSerializer<TOut>::Deserialize(bytes, 0).value);
    }

private:
    std::string Serialize(bool) override { return SerializeValue(this->value()); }
    bool Deserialize(std::string_view bytes) override;
    bool ShouldSend(const ViewerTurn& turn) const override;
    void OnSent(const ViewerTurn& turn) override;
    /// Null for a viewer who wasn't sent any.
    const T* GetSentValue(std::int32_t actorNr) const;
    void ForgetSentValue(std::int32_t actorNr);

    const OutOfRangePrecisionDelegate OutOfRangePrecisionFunc;
    const bool AllTimePrecision = false;
    std::vector<std::pair<std::int32_t, T>> sentValues; ///< by actor number, for OutOfRangePrecisionFunc
    ConnectionCollector connections;
};

template <class T, class TOut>
GameInstanceState<T, TOut>::GameInstanceState(
    OutOfRangePrecisionDelegate outOfRangePrecisionFunc, bool allTimePrecision, T initial)
    : GameInstanceStateHistory<T>(std::move(initial)),
      OutOfRangePrecisionFunc(std::move(outOfRangePrecisionFunc)), AllTimePrecision(allTimePrecision) {
    this->Bind([this] { this->OnChange(); }).AddTo(connections);
}

template <class T, class TOut>
GameInstanceState<T, TOut>::~GameInstanceState() = default;

template <class T, class TOut>
const T* GameInstanceState<T, TOut>::GetSentValue(std::int32_t actorNr) const {
    for (const auto& [viewer, sent] : sentValues) {
        if (viewer == actorNr) return &sent;
    }
    return nullptr;
}

template <class T, class TOut>
void GameInstanceState<T, TOut>::ForgetSentValue(std::int32_t actorNr) {
    std::erase_if(sentValues, [actorNr](const auto& sent) { return sent.first == actorNr; });
}

template <class T, class TOut>
void GameInstanceState<T, TOut>::SetDirty(std::int32_t actorNr, bool v) {
    GameInstanceStateBase::SetDirty(actorNr, v);
    if (v) ForgetSentValue(actorNr);
}

template <class T, class TOut>
void GameInstanceState<T, TOut>::OnSent(const ViewerTurn& turn) {
    if (!OutOfRangePrecisionFunc) return;
    ForgetSentValue(turn.actorNr);
    sentValues.emplace_back(turn.actorNr, this->value());
}

template <class T, class TOut>
bool GameInstanceState<T, TOut>::Deserialize(std::string_view bytes) {
    if (this->Disposed()) return false;
    const bool isUnknown = bytes.empty();
    if (!isUnknown) {
        T received;
        try {
            received = DeserializeValue(bytes);
        } catch (const std::exception&) { // a converter may look up a missing object
            this->LogMalformed();
            return false;
        }
        this->value(std::move(received));
    }
    this->Unknown.value(isUnknown);
    return !this->Disposed();
}

template <class T, class TOut>
bool GameInstanceState<T, TOut>::ShouldSend(const ViewerTurn& turn) const {
    if (!OutOfRangePrecisionFunc) return true;
    const bool isFar =
        this->TargetType() == Tools::StateTargetTypes::All && !turn.local && !this->IsInRange(turn.range);
    const T* const sent = AllTimePrecision || isFar ? GetSentValue(turn.actorNr) : nullptr;
    return !sent || OutOfRangePrecisionFunc(*sent, this->value());
}

} // namespace GameCore::Data

// Match objects have these by the dozen, and each type takes the compiler more than a second. So they are
// compiled once, in GameInstanceState.cpp.
#define GAME_INSTANCE_STATE(PREFIX, T)                                                                       \
    PREFIX template class GameCore::Data::GameInstanceStateHistory<T>;                                       \
    PREFIX template class GameCore::Data::GameInstanceState<T>;
#define GAME_INSTANCE_STATES(PREFIX)                                                                         \
    GAME_INSTANCE_STATE(PREFIX, bool)                                                                        \
    GAME_INSTANCE_STATE(PREFIX, float)                                                                       \
    GAME_INSTANCE_STATE(PREFIX, std::int16_t)                                                                \
    GAME_INSTANCE_STATE(PREFIX, std::int32_t)                                                                \
    GAME_INSTANCE_STATE(PREFIX, std::uint32_t)                                                               \
    GAME_INSTANCE_STATE(PREFIX, Engine::Text)                                                                \
    GAME_INSTANCE_STATE(PREFIX, GameCore::Tools::Point)

GAME_INSTANCE_STATES(extern)
