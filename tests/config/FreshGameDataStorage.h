#pragma once

#include "config/GameDataStorage.h"

namespace GameCore::Data {

/// The bot configuration is not loaded when this comes to life, and isn't any more when it has gone.
class FreshGameDataStorage {
public:
    FreshGameDataStorage() { GameDataStorage::storage.reset(); }
    ~FreshGameDataStorage() { GameDataStorage::storage.reset(); }
    FreshGameDataStorage(const FreshGameDataStorage&) = delete;
    FreshGameDataStorage& operator=(const FreshGameDataStorage&) = delete;
};

} // namespace GameCore::Data
