#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

class UIBlockResearch;

/// Reports that another upgrade is running, and offers to finish either that or the requested one for gold.
/// Its argument is an `OtherProgressResearchDTO`; `UpgradeRequests::Request` opens it.
class UIOtherProgressResearch final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void onDestroy() override { tails.Dispose(); }

    void ClousePopup();

    Engine::Handle<Engine::TextLabel> headerLable;
    Engine::Handle<Engine::TextLabel> timerLable;
    Engine::Handle<UIBlockResearch> currentResearch;
    Engine::Handle<UIBlockResearch> nextResearch;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
