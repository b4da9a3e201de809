/*
 * Updates the groups that the backend names, creating those still missing.
 */
#include "backend/model/Upgrades.h"

#include "messages/clientProtocol.pb.h"

namespace GameCore::Data::ProfileModel {

void Upgrades::OnSync(const Net::Rest::StateUser& user) { Fill(user.upgrades()); }

} // namespace GameCore::Data::ProfileModel
