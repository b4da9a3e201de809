/*
 * Turns a match outcome into the top part of the rewards window. The titles come from two tables
 * of text keys, one for each side, searched by the reason of the end and the number of survivors
 * who escaped. Colours, clock, backdrop, fanfare and the grey figure depend on `win` instead, so
 * the texts and the artwork are chosen independently of each other. Everything is set anew on each
 * `Show`, and nothing is kept from the match before.
 */
#include "app/match/rewards/RewardsHeadline.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/rewards/MatchOutcome.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

#include <algorithm>
#include <optional>
#include <span>

namespace GameCore::UI {

namespace {

using enum MatchOutcome::Reason;

// One row of the tables below. A row without a subtitle hides the second label.
struct Headline {
    MatchOutcome::Reason reason;
    std::optional<int> escaped; ///< none matches any number
    std::string_view title;
    std::string_view subtitle{};
};

// clang-format off
constexpr Headline ManiacHeadlines[] = {
    {NoAliveSurvivors, 0, "Rewards_message_labelTitle_youKilledEveryone", "Rewards_message_labelTitleSecond_youKilledEveryone"},
    {NoAliveSurvivors, 1, "Rewards_message_labelTitle_oneSurvived", "Rewards_message_labelTitleSecond_oneSurvived"},
    {NoAliveSurvivors, 2, "Rewards_message_labelTitle_twoSurvived", "Rewards_message_labelTitleSecond_twoSurvived"},
    {NoAliveSurvivors, 3, "Rewards_message_labelTitle_threeSurvived", "Rewards_message_labelTitleSecond_threeSurvived"},
    {NoAliveSurvivors, 4, "Rewards_message_labelTitle_allSurvived", "Rewards_message_labelTitleSecond_allSurvived"},
    {PlayerLeft, {}, "Rewards_message_youGotOut"}};

// The search takes the first match, so the rows with a number have to stand before the open row of
// the same reason. The number includes the player: with `Escaped` and 4, the subtitle speaks of
// three others. With `Escaped` and 1 no numbered row fits, and the open row shows the title alone.
// A dead player isn't among the escaped, so there 3 does mean three others.
constexpr Headline SurvivorHeadlines[] = {
    {Escaped, 4, "Rewards_message_labelTitle_youSaved", "Rewards_message_labelTitleSecond_AndThreeSurvivorEscaped"},
    {Escaped, 3, "Rewards_message_labelTitle_youSaved", "Rewards_message_labelTitleSecond_AndTwoSurvivorEscaped"},
    {Escaped, 2, "Rewards_message_labelTitle_youSaved", "Rewards_message_labelTitleSecond_AndOneSurvivorEscaped"},
    {Escaped, {}, "Rewards_message_labelTitle_youSaved"},
    {Dead, 3, "Rewards_message_labelTitle_youDead", "Rewards_message_labelTitleSecond_ButThreeSurvivorEscaped"},
    {Dead, 2, "Rewards_message_labelTitle_youDead", "Rewards_message_labelTitleSecond_ButTwoSurvivorEscaped"},
    {Dead, 1, "Rewards_message_labelTitle_youDead", "Rewards_message_labelTitleSecond_ButOneSurvivorEscaped"},
    {Dead, {}, "Rewards_message_labelTitle_youDead"},
    {PlayerLeft, {}, "Rewards_message_labelTitle_youLeft"},
    {ManiacLeft, {}, "Rewards_message_labelTitle_maniacLeft"}};
// clang-format on

/// Returns the first that matches, or one without texts.
Headline HeadlineOf(const MatchOutcome& outcome) {
    using Headlines = std::span<const Headline>;
    // The tables differ in length, so both are turned into spans to give the conditional a common
    // type.
    const auto headlines = outcome.isManiac() ? Headlines(ManiacHeadlines) : Headlines(SurvivorHeadlines);
    const auto found = std::ranges::find_if(headlines, [&](const Headline& headline) {
        // An open row is accepted on its reason alone; otherwise the number has to be equal too.
        return headline.reason == outcome.reason &&
            (!headline.escaped || headline.escaped == outcome.escaped);
    });
    // Some pairs have no row, such as a maniac's outcome with the reason `ManiacLeft`. The empty
    // row then stands in, so the caller needs no check of its own.
    return found == headlines.end() ? Headline{} : *found;
}

std::string_view FanfareOf(const MatchOutcome& outcome) {
    if (outcome.isManiac()) return outcome.win ? AudioList::RewardWinManiac : AudioList::RewardLooseManiac;
    return outcome.win ? AudioList::RewardWinSurvivor : AudioList::RewardLooseSurvivor;
}

} // namespace

// clang-format off
const Engine::FieldTable RewardsHeadline::fields = Engine::Describe<RewardsHeadline>("RewardsHeadline")
    .Field("labelTitle", &RewardsHeadline::labelTitle)
    .Field("labelTitleSecond", &RewardsHeadline::labelTitleSecond)
    .Field("labelTime", &RewardsHeadline::labelTime)
    .Field("goldClock", &RewardsHeadline::goldClock)
    .Field("silverClock", &RewardsHeadline::silverClock)
    .Field("backSurvivalsWin", &RewardsHeadline::backSurvivalsWin)
    .Field("backManiakWin", &RewardsHeadline::backManiakWin)
    .Field("backLose", &RewardsHeadline::backLose)
    .Field("sprSurvivor", &RewardsHeadline::sprSurvivor)
    .Field("sprManiac", &RewardsHeadline::sprManiac)
    .Field("titleColorWin", &RewardsHeadline::titleColorWin)
    .Field("titleColorLose", &RewardsHeadline::titleColorLose);
// clang-format on

void RewardsHeadline::Show(const MatchOutcome& outcome) {
    ShowTexts(outcome);
    ShowArtwork(outcome);
    AudioManager::Play(FanfareOf(outcome));
}

void RewardsHeadline::ShowTexts(const MatchOutcome& outcome) {
    const Headline headline = HeadlineOf(outcome);
    labelTitle->text(UII2Localize::GetLocalization(headline.title));
    labelTitleSecond->text(UII2Localize::GetLocalization(headline.subtitle));
    // Set on each call in both directions, since a label hidden after one match may be needed
    // after the next.
    labelTitleSecond->object()->active(!headline.subtitle.empty());
    // The seconds are padded to two digits and the minutes are not: 125 seconds give 2:05.
    labelTime->text(Engine::Format("{0}:{1:D2}", outcome.seconds / 60 % 60, outcome.seconds % 60));
    for (const auto& label : {labelTitle, labelTitleSecond, labelTime})
        label->color = outcome.win ? titleColorWin : titleColorLose;
}

void RewardsHeadline::ShowArtwork(const MatchOutcome& outcome) {
    goldClock->active(outcome.win);
    silverClock->active(!outcome.win);
    // The three conditions exclude each other and cover all cases, so exactly one backdrop is
    // visible.
    backSurvivalsWin->active(outcome.win && !outcome.isManiac());
    backManiakWin->active(outcome.win && outcome.isManiac());
    backLose->active(!outcome.win);

    sprSurvivor->object()->active(!outcome.isManiac());
    sprManiac->object()->active(outcome.isManiac());
    // Only the figure of the player's own side is updated. The other may keep an old picture, as
    // it has just been hidden.
    const auto figure = outcome.isManiac() ? sprManiac : sprSurvivor;
    figure->picture(MainResourcesCollection::GetCharacterImageHd(outcome.charId).picture);
    figure->isGrey = !outcome.win;
}

} // namespace GameCore::UI
