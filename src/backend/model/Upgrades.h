#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/Upgrade.h"

namespace GameCore::Data::ProfileModel {

class Upgrades : public DictionaryBase<Upgrade> {
public:
    /// That of a group which the backend never named is inactive.
    Upgrade& GetUpgrade(UpgradeGroup group) { return Get(static_cast<int>(group)); }

    void OnSync(const Net::Rest::StateUser& user);
};

} // namespace GameCore::Data::ProfileModel
