/*
 * Follows the number of generators left and shows either that number or the message about the
 * exits. Init displays the present value without announcing it and then listens for updates. Each
 * update is announced at once, but reaches the display only after a short delay. The stored count
 * is both what the next update is compared with and what the delayed call shows. Reset has to come
 * before another Init, or each update would be handled twice.
 */
#include "app/match/hud/top/GeneratorCounter.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/text/UII2Localize.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/cells/ICell.h"

namespace GameCore::UI {
namespace {

/// The new count appears at the height of the swell.
constexpr Engine::Seconds CountDelay{0.25f};

void AnnounceGenerator(std::string_view color, std::string_view term) {
    UIDialogs::Instance()->AddMessageToList(std::string(color) + UII2Localize::GetLocalization(term));
}

} // namespace

// clang-format off
const Engine::FieldTable GeneratorCounter::fields = Engine::Describe<GeneratorCounter>("GeneratorCounter")
    .Field("generatorCounter", &GeneratorCounter::generatorCounter)
    .Field("counter", &GeneratorCounter::counter)
    .Field("exitsOpenedMessage", &GeneratorCounter::exitsOpenedMessage)
    .Field("changeTweens", &GeneratorCounter::changeTweens);
// clang-format on

void GeneratorCounter::Init(const ICell<int>& generatorsLeft) {
    last = generatorsLeft.value();
    ShowCount();
    generatorsLeft.ListenUpdates([this](int count) { ChangeGeneratorsCount(count); }).AddTo(tails);
}

void GeneratorCounter::ChangeGeneratorsCount(int count) {
    // The cell counts what is left, so a fall from 3 to 2 is a repair and a rise from 2 to 3 a
    // loss.
    if (count < last) {
        AnnounceGenerator(UIDialogs::goodTextColor, "Map_message_repairedGenerate");
        AudioManager::Play(AudioList::GeneratorRepaired);
    } else {
        AnnounceGenerator(UIDialogs::badTextColor, "Map_message_maniacBrokeGenerator");
    }
    last = count;
    // The count is read when the call runs, so of two changes within the delay both calls show the
    // newer one.
    Engine::CallLater(this, CountDelay, [this] { ShowCount(); });
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(changeTweens);
}

void GeneratorCounter::ShowCount() {
    generatorCounter->text(std::to_string(last));
    counter->active(last > 0);
    exitsOpenedMessage->active(last < 1);
}

} // namespace GameCore::UI
