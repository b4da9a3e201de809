#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/network/wrappers/IUpdateMessage.h"
#include "tools/serialization/ByteSerializer.h"

#include <string>
#include <string_view>
#include <utility>

namespace GameCore::Multiplayer {

/// What arguments of all types share.
class GameEventArgumentBase {
public:
    explicit GameEventArgumentBase(std::int32_t key) : index(key) {}
    virtual ~GameEventArgumentBase() = default;

    virtual std::string Serialize() const = 0;

    void AddDataToInfo(Events::GameEventInfo& info) const;
    /// Keeps its value when the message has none for it.
    void GetDataFromInfo(const Events::GameEventInfo& info);

protected:
    virtual void Read(std::string_view bytes) = 0;

    const std::int32_t index;
};

/// A value of an event, which travels under its index.
template <Tools::Serialization::HasByteForm T>
class GameEventArgument final : public Cell<T>, public GameEventArgumentBase {
public:
    explicit GameEventArgument(std::int32_t key, T initial = T())
        : Cell<T>(std::move(initial)), GameEventArgumentBase(key) {}

    std::string Serialize() const override { return Bytes::Serialize(this->value()); }
    /// Returns the value, and doesn't keep it. Throws a std::runtime_error if the bytes are cut short.
    static T Deserialize(std::string_view bytes) { return Bytes::Deserialize(bytes, 0).value; }

    using GameEventArgumentBase::AddDataToInfo;
    using GameEventArgumentBase::GetDataFromInfo;
    // The same without bytes, within one process.
    void AddDataToInfo(IGameEventInfo& info) const { info.Set(index, this->value()); }
    void GetDataFromInfo(const IGameEventInfo& info) {
        if (const std::any* const stored = info.Get(index)) this->value(std::any_cast<T>(*stored));
    }

private:
    using Bytes = Tools::Serialization::ByteSerializer<T>;

    void Read(std::string_view bytes) override { this->value(Deserialize(bytes)); }
};

} // namespace GameCore::Multiplayer
