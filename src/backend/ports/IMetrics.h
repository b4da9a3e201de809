#pragma once

#include "engine/core/Ambient.h"

#include <string>
#include <string_view>

namespace GameCore {

enum class QuestType { Story, Daily };

/// The analytics events that come from the backend's answers.
class IMetrics : public Engine::Ambient<IMetrics> {
public:
    virtual void SendRealStoreBuy(const std::string& productId) = 0;
    virtual void SendQuest(QuestType type, std::string_view action, int questId, bool withAds) = 0;
};

} // namespace GameCore
