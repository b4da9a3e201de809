#pragma once

#include "engine/net/Http.h"
#include "services/common/Attribution.h"

namespace GameCore::Net::SavePartnerRequest {

/// Queues the upload of the conversion data to the game's backend.
void Send(const Attribution::ConversionData& conversion);
/// Describes the device, the conversion data if there is any, and the install referrer.
Engine::HttpForm CookFormData(const Attribution::ConversionData& conversion);

} // namespace GameCore::Net::SavePartnerRequest
