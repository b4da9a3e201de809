/*
 * Answers a refused tap with a sound and a message, putting the default colour in front of the
 * localized reason.
 */
#include "app/match/hud/Refusal.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/text/UII2Localize.h"

#include <string>

namespace GameCore::UI {

void Refuse(std::string_view reasonTerm) {
    AudioManager::Play(AudioList::MenuClickError);
    UIDialogs::Instance()->AddMessageToList(
        std::string(UIDialogs::defaultTextColor) + UII2Localize::GetLocalization(reasonTerm));
}

} // namespace GameCore::UI
