#include "simulation/events/GameEventArgument.h"

#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "simulation/network/wrappers/IUpdateMessage.h"
#include "tools/serialization/ByteSerializer.h"

namespace GameCore::Multiplayer {

using Tools::Serialization::ByteSerializer;

template <class T>
void GameEventArgument<T>::AddDataToInfo(Events::GameEventInfo& info) const {
    Messages::Add(*info.mutable_data(), index, ByteSerializer<T>::Serialize(current));
}

template <class T>
void GameEventArgument<T>::GetDataFromInfo(const Events::GameEventInfo& info) {
    if (const auto* entry = Messages::Find(info.data(), index)) {
        current = ByteSerializer<T>::Deserialize(entry->value(), 0).value;
    }
}

template <class T>
void GameEventArgument<T>::AddDataToInfo(IGameEventInfo& info) const {
    info.Set(index, current);
}

template <class T>
void GameEventArgument<T>::GetDataFromInfo(const IGameEventInfo& info) {
    if (const std::any* const stored = info.Get(index)) current = std::any_cast<T>(*stored);
}

template class GameEventArgument<bool>;
template class GameEventArgument<std::uint8_t>;
template class GameEventArgument<std::int16_t>;

} // namespace GameCore::Multiplayer
