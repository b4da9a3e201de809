#include "app/menus/upgrades/speedup/UISpeedSkillUp.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/ClosesBackwards.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/upgrades/SkillTile.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "config/CharacterData.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpeedSkillUp::fields = Engine::Describe<UISpeedSkillUp>("UISpeedSkillUp")
    .Extends(SpeedUpDialog::fields)
    .Field("titleLable", &UISpeedSkillUp::titleLable)
    .Field("descriptionLable", &UISpeedSkillUp::descriptionLable)
    .Field("photo", &UISpeedSkillUp::photo)
    .Field("tile", &UISpeedSkillUp::tile);
// clang-format on

void UISpeedSkillUp::ShowSubject(int id) {
    const Data::CharacterSkillData& skill = UpgradeTexts::NextSkill(id);
    titleLable->text(Engine::Format(
        "[b7b7b7]{0} {1}\n[ffffff]{2}",
        CharacterDescription::GetCharShortNameToId(id),
        UII2Localize::GetLocalization("OtherProgressResearch_skillOpens"),
        UpgradeTexts::QuotedTitle(skill)));
    descriptionLable->term(skill.description());
    photo->picture(MainResourcesCollection::GetCharacterImageHd(id).picture);
    tile->Show(skill);
}

void UISpeedSkillUp::OnGoldTap() {
    AudioManager::Play(AudioList::MenuClick);
    Close();
    // Pay last, since a dialog that offers the missing gold would hide this one at once.
    object()->Get<Engine::TweenScale>()->onFinished.Add([this] { PayGold(); });
}

void UISpeedSkillUp::OnUpgradeEnd() {
    if (object()->Get<ClosesBackwards>()->isPlaying()) return;
    AudioManager::Play(AudioList::MenuClick);
    Close();
}

} // namespace GameCore::UI
