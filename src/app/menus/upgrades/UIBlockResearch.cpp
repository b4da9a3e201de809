/*
 * Presents one upgrade with its subject, its state and the gold price of finishing it now. `Init`
 * fills the texts and pictures, follows the price and wires the button; a click goes to the
 * purchase controller, which receives a callback that completes the upgrade and then tells the
 * owner. The price binding and the callback both hang on the caller's collector, so disposing it
 * ends the offer.
 */
#include "app/menus/upgrades/UIBlockResearch.h"

#include "app/common/kit/UIUniversalButton.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/model/Upgrade.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {

struct OfferTerms {
    const char* state;
    const char* button;
};

// A running upgrade gets the same texts whatever its type; only one that hasn't started is told
// apart as character training or an improvement.
OfferTerms TermsOfOffer(Data::UpgradeType type, bool isCurrent) {
    if (isCurrent) return {"OtherProgressResearch_holdCurrent", "OtherProgressResearch_Complited"};
    if (UpgradeRequests::GroupOf(type) == Data::UpgradeGroup::CharacterUpgradeGroup)
        return {"OtherProgressResearch_trainImmediately", "OtherProgressResearch_train"};
    return {"otherprogress_upgradeNow", "OtherProgressResearch_improve"};
}

} // namespace

// clang-format off
const Engine::FieldTable UIBlockResearch::fields = Engine::Describe<UIBlockResearch>("UIBlockResearch")
    .Field("stateLabel", &UIBlockResearch::stateLabel)
    .Field("descriptionLabel", &UIBlockResearch::descriptionLabel)
    .Field("photo", &UIBlockResearch::photo)
    .Field("emblem", &UIBlockResearch::emblem)
    .Field("btnForceResearch", &UIBlockResearch::btnForceResearch);
// clang-format on

void UIBlockResearch::Init(
    const Data::ProfileModel::Upgrade& upgrade,
    bool isCurrent,
    IConnectionCollector& tails,
    std::function<void()> onPaid) {
    // A copy of the type and id, so the callback below needn't hold the upgrade itself.
    const Data::UpgradeTarget target = upgrade;
    const OfferTerms terms = TermsOfOffer(target.type, isCurrent);
    ShowSubject(target);
    stateLabel->term(terms.state);
    upgrade.SkipPrice()
        .Bind([button = btnForceResearch, terms](int price) {
            // The binding belongs to the caller's collector and may outlast the button, hence the
            // test of the handle.
            if (button) button->SetPrice(terms.button, price, Data::Profile::Current().Gold());
        })
        .AddTo(tails);

    const Callback<> finish(tails, [target, isCurrent, onPaid = std::move(onPaid)] {
        auto& upgrades = Data::UpgradesController::Inst();
        // A running upgrade is sped up, while one that hasn't started has nothing to speed up and
        // is completed outright.
        isCurrent ? upgrades.SpeedUp(target) : upgrades.ForceComplete(target);
        onPaid();
    });
    // This handler isn't tied to the collector. The test of `finish` keeps a late click from using
    // the captured reference to an upgrade that may be gone once the offer has ended.
    btnForceResearch->button()->onClick.Add([&upgrade, finish] {
        if (finish) Data::PurchaseController::PurchaseSpeedUpUpgrade(upgrade, finish);
    });
}

// Characters fill the photo, items and workbenches the emblem. A workbench sets no description, so
// the label keeps the text it had.
void UIBlockResearch::ShowSubject(Data::UpgradeTarget target) {
    const auto [type, id] = target;
    if (type == Data::UpgradeType::CharacterLevelUpgradeType) {
        ShowCharacter(id, FormatTerm("UIBlockResearch_upgradeLevel", UpgradeTexts::NextLevel(target)));
    } else if (type == Data::UpgradeType::CharacterSkillUpgradeType) {
        // The id is the character's; the skill shown is the one that comes next for it.
        ShowCharacter(id, UpgradeTexts::QuotedTitle(UpgradeTexts::NextSkill(id)));
    } else if (type == Data::UpgradeType::ItemLevelUpgradeType) {
        emblem->sprite(MainResourcesCollection::GetItem_Icon(id));
        descriptionLabel->term(Data::Config::Inst().Items[id].title());
    } else {
        emblem->sprite(MainResourcesCollection::GetWorkbench(type, UpgradeTexts::RoleOfWorkbench(id)));
    }
}

void UIBlockResearch::ShowCharacter(int id, const std::string& gain) {
    photo->picture(MainResourcesCollection::GetCharacterImageHd(id).picture);
    descriptionLabel->text(
        Engine::Format("[6b6b6b]{0}: [b7b7b7]{1}", CharacterDescription::GetCharShortNameToId(id), gain));
}

} // namespace GameCore::UI
