#include "app/menus/profile/UIPlayerProfile.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/profile/PlayerNameValidator.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/controls/TextInput.h"

namespace GameCore::UI {

namespace {

using UII2Localize::GetLocalization;

const std::string StaticColor = "[6f6f6f]";
const std::string ValueColor = "[545a67]";

bool MeansNameIsTaken(int errorCode) { return errorCode == 412 || errorCode == 413; }

} // namespace

// clang-format off
const Engine::FieldTable UIPlayerProfile::fields = Engine::Describe<UIPlayerProfile>("UIPlayerProfile")
    .Field("labelPlayerID", &UIPlayerProfile::labelPlayerID)
    .Field("labelPlayerLevel", &UIPlayerProfile::labelPlayerLevel)
    .Field("labelPlayerLevelIcon", &UIPlayerProfile::labelPlayerLevel_Icon)
    .Field("labelPlayerExp", &UIPlayerProfile::labelPlayerExp)
    .Field("inputField", &UIPlayerProfile::inputField)
    .Field("sprSlider", &UIPlayerProfile::sprSlider)
    .Field("btnClose", &UIPlayerProfile::btnClose);
// clang-format on

void UIPlayerProfile::onStart() {
    const Data::Profile& profile = Data::Profile::Current();
    labelPlayerID->text(
        StaticColor + GetLocalization("Profile_PlayerID") + ValueColor + " " +
        std::to_string(profile.UserId().value()));
    profile.Level().Bind([this](int) { ShowProgress(); }).AddTo(connections);

    inputField->value(profile.UserName().value().str());
    inputField->onChange.Add(this, &UIPlayerProfile::CheckName);
    inputField->onSubmit.Add(this, &UIPlayerProfile::SaveName);
    btnClose->onPress.Add([this] { isLeaving = true; });
    OnMenuClick(btnClose, [this] { OnCloseTap(); });
}

void UIPlayerProfile::onFrame() {
    if (closesWhenSaved && isNameSaved()) return Close();
    if (!apiCallProcess || !(apiCallProcess->IsDone() || apiCallProcess->Disposed())) return;
    apiCallProcess = nullptr;
    if (isNameSaved()) Say("Setting_NameSave");
}

void UIPlayerProfile::ShowProgress() {
    const int level = Data::Profile::Current().Level().value();
    const int exp = Data::Profile::Current().Exp().value();
    const int needed = Data::Config::Inst().LevelExperience.Get(level, {}).experience;

    labelPlayerLevel->text(GetLocalization("Profile_Level") + " " + std::to_string(level));
    labelPlayerLevel_Icon->text(std::to_string(level));
    labelPlayerExp->text(StaticColor + FormatTerm("Profile_Exp", ValueColor + std::to_string(exp), needed));
    sprSlider->value(static_cast<float>(exp) / static_cast<float>(std::max(needed, 1)));
}

void UIPlayerProfile::CheckName() {
    closesWhenSaved = false;
    TooltipManager::Instance()->CloseBubble();
    if (const auto error = PlayerNameValidator::FindError(inputField->value())) {
        AudioManager::Play(AudioList::MenuError);
        Say(*error);
    }
}

void UIPlayerProfile::SaveName() {
    if (isNameSaved() || PlayerNameValidator::FindError(inputField->value())) return;
    if (isLeaving && inputField->value() == sentName) return; // it was refused, and the player gives up
    sentName = inputField->value();
    apiCallProcess = Net::Rest::RestClient::Inst().CallSaveName(
        sentName, {connections, std::bind_front(&UIPlayerProfile::OnSaveError, this)});
}

void UIPlayerProfile::OnSaveError(int code, const std::string& message) {
    isLeaving = closesWhenSaved = false;
    AudioManager::Play(AudioList::MenuError);
    refusal = MeansNameIsTaken(code) ? "Setting_Error_NameEngaged" : "Setting_Error_WithSave";
    Say(refusal);
    Engine::LogWarning(Engine::Format("Error: {0} - {1}", code, message));
}

void UIPlayerProfile::OnCloseTap() {
    // The press has confirmed the name.
    if (apiCallProcess) {
        closesWhenSaved = true;
    } else if (isLeaving) {
        Close();
    } else {
        Say(refusal); // again, since it came during the tap, whose end closed the bubble
    }
}

bool UIPlayerProfile::isNameSaved() const {
    return inputField->value() == Data::Profile::Current().UserName().value().str();
}

void UIPlayerProfile::Say(std::string_view term) const {
    TooltipManager::Instance()->SetSpeachText(inputField->object(), GetLocalization(term));
}

} // namespace GameCore::UI
