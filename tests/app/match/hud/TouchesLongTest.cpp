/*
 * Plays whole matches with random walks and taps, and checks that each tapped button either starts
 * what it promises or brings up a refusal. PlayedMatch does all of this in its constructor: WalkOn
 * goes to the next place, TapAnything collects the offers on screen, and Check taps one and
 * watches for the answer. Listening to the abilities fills the set of begun uses, which the offers
 * consult to know whether they were answered. The test reads only the count of answers and the
 * list of faults.
 */
#include "app/common/text/UII2Localize.h"
#include "app/match/hud/HudFixture.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/actions/UIAbilityButton.h"
#include "engine/core/Contains.h"
#include "engine/core/Pick.h"
#include "engine/core/text/Format.h"
#include "engine/scene/Input.h"
#include "engine/widgets/UIRoot.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Gate.h"

#include <optional>
#include <set>

namespace GameCore::UI {
namespace {

using Common::Game::Abilities::BaseAbility;
using Data::Role;
using Data::Maps::Map;
using Engine::Vector2;
using Tools::Point;

/// A match against bots, played by joystick and buttons. The player walks from one thing to do to the next,
/// and taps what is shown there, also while something else is under way.
class PlayedMatch final : public HudFixture {
public:
    // The seed is the map's number, so a map draws the same sequence of choices on every run and a
    // fault can be met again.
    PlayedMatch(Role role, Map map) : random(static_cast<std::uint64_t>(map)) {
        ui.frameSeconds = 0.04;
        const MatchOptions options{.role = role, .map = map, .botsOn = true};
        if (role == Role::Maniac)
            EnterWith({Stone, FuryPotion}, 9, options);
        else
            EnterWith({FirstAid, Grenade, EnergyDrink, Lockpick}, 9, options);

        // Notes uses by their localized title, the same text a button carries, so the two can be
        // compared.
        const auto note = [this](const auto& use) { begun.insert(TitleOf(*std::get<0>(use))); };
        me().playerAbilities->AbilityTriggered.Listen(note).AddTo(connections);
        while (isPlaying()) {
            // A player who cannot act stays where they are but still taps, so the buttons shown in
            // that state are tried too.
            if (me().isActive->value()) WalkOn();
            for (int taps = random.Next(1, 5); taps > 0 && isPlaying(); --taps) {
                TapAnything();
                ui.Wait(random.Next(3));
            }
        }
        // The listener holds a pointer to this object and has no use once the play is over.
        connections.Dispose();
    }

    int answers = 0;
    std::vector<std::string> faults;

private:
    static constexpr float LongestSeconds = 600;
    static constexpr double AnswerSeconds = 8; // a walk to the target takes some

    // Both conditions are asked again on every frame after the tap, so they must look at the live
    // state and not at a copy from when the offer was made.
    struct Offer {
        std::string title;
        Vector2 point;
        Condition isShown, isAnswered;
    };

    // The base class demands a body, but this object is created directly by the test below and
    // never run by the framework.
    void TestBody() override {}

    static std::string TitleOf(const BaseAbility& ability) {
        return UII2Localize::GetLocalization(ability.ability.title());
    }

    bool isPlaying() const {
        // The order matters: the player has to be known to exist before the rest may ask about
        // them.
        return LevelController::me() && me().isAlive->value() && !level().noAlive()->value() &&
            level().timer.time.value() < LongestSeconds;
    }

    std::vector<const Data::PlayerObject*> Others() const {
        std::vector<const Data::PlayerObject*> others;
        for (const Data::PlayerObject* other : level().survivors())
            if (other != &me() && other->isActive->value()) others.push_back(other);
        return others;
    }

    void WalkOn() {
        // True for the maniac in two of three cases, as the draw gives 0, 1 or 2.
        const bool isHunting = me().IsManiac() && random.Next(3) > 0;
        // A hunt is up to eight walks of one second, each aimed anew at whoever is nearest,
        // because the target moves. Other work is a single walk of up to six seconds.
        for (int leg = 0; leg < (isHunting ? 8 : 1); ++leg) {
            // Nearest needs somebody to choose from, so an empty list ends the hunt. So does the
            // offer to cage, which the taps that follow can then take up.
            if (isHunting && (!isPlaying() || Others().empty() || AbilityButton("Cage"))) return;
            WalkTo(isHunting ? Nearest(Others()).GetPosition() : NextWork(), isHunting ? 1 : 6);
        }
    }

    void WalkTo(Point goal, float seconds) {
        // The limit counts match time, not frames.
        const float end = level().timer.time.value() + seconds;
        Walk(goal, [this, end] {
            return !isPlaying() || !me().isActive->value() || level().timer.time.value() > end;
        });
    }

    // Gathers wounded players, occupied cages, unrepaired generators and, once there is power, the
    // gates. It then picks one of the three nearest at random, which varies the route without
    // crossing the map each time. With two goals the draw is between those two.
    Point NextWork() {
        std::vector<Point> goals;
        for (const Data::PlayerObject* other : Others())
            if (other->isWounded->value()) goals.push_back(other->GetPosition());
        for (const Data::Cage* cage : level().cages())
            if (cage->LockedPlayer.value()) goals.push_back(cage->GetAnchor(me()));
        for (const Data::Generator* generator : level().generators())
            if (!generator->repaired.value()) goals.push_back(generator->GetAnchor(me()));
        for (const Data::Gate* gate : level().gates())
            if (level().powerOn()->value()) goals.push_back(gate->GetAnchor(me()));
        std::ranges::sort(goals, {}, [](Point goal) { return me().Distance(goal); });
        return goals.at(random.Next(std::min<int>(3, std::ssize(goals))));
    }

    void TapAnything() {
        // A refusal still on screen from the previous tap would pass for the answer to the next
        // one.
        ui.WaitUntil([this] { return !isRefused(); });
        // Has to come before the offers are gathered: AbilityOffers leaves out whatever counts as
        // answered, so old titles would hide buttons that can be tapped again.
        begun.clear();
        std::vector<Offer> offers = AbilityOffers();
        // One tap in eight goes to the items instead of the abilities.
        if (random.Next(8) == 0) offers = ItemOffers();
        if (!offers.empty() && isPlaying()) Check(Engine::Pick(random, offers));
    }

    void Check(const Offer& offer) {
        const auto* const current = me().playerAbilities->CurrentAbility.value();
        // Written down before the tap, since by the time a fault is known the position and the
        // current ability may have changed.
        const std::string situation = Engine::Format(
            "{0} s at {1}: \"{2}\" during {3}",
            level().timer.time.value(),
            me().GetPosition(),
            offer.title,
            current ? current->ToString() : "nothing");
        // Press and release each get a frame of their own, so the interface sees both.
        Engine::Input::Current().Press(0, offer.point);
        ui.Frame();
        Engine::Input::Current().Release(0, offer.point);
        ui.Frame();
        // At 0.04 seconds a frame this allows 200 frames.
        for (double left = AnswerSeconds; left > 0; left -= ui.frameSeconds) {
            if (!isPlaying()) return;
            // Asked before the check for a vanished button, because a tap that succeeds can itself
            // make the button go.
            if (offer.isAnswered() || isRefused()) return void(++answers);
            // Somebody else has ended what was offered, or a blow, which starts by itself, has taken its
            // place.
            if (!offer.isShown() || begun.contains("Hit")) return;
            ui.Frame();
        }
        // Reached only when the button stayed on screen for the whole time with neither a use nor
        // a refusal.
        faults.push_back(situation);
    }

    bool isRefused() const {
        if (!ui.IsShown("messageLine")) return false;
        const auto texts = ui.Texts("messageLine");
        return std::ranges::any_of(
            std::array{"NotReady", "FreeDisabled", "OpenGateDisabled"}, [&](const std::string& reason) {
                return Engine::Contains(texts, UII2Localize::GetLocalization("Map_message_ability" + reason));
            });
    }

    std::vector<Offer> AbilityOffers() {
        std::vector<Offer> offers;
        for (const auto& button : UIMap::inst()->object()->FindAll<UIAbilityButton>()) {
            const auto face = button->object()->FindNamed("button");
            if (!face) continue;
            // The label is read even while it is inactive, so the offer has its title in any case.
            const std::string title =
                button->object()->Find<Engine::TextLabel>(Engine::Inactive::Include)->text();
            // Counts a use that began since the last tap, or the same ability being current and
            // already past its walk to the target. While the player is still walking there, the
            // tap is not yet answered.
            const auto isAnswered = [this, title] {
                const auto& abilities = *me().playerAbilities;
                const BaseAbility* const current = abilities.CurrentAbility.value();
                return begun.contains(title) ||
                    (current && IsPastMoving(abilities.CurrentAbilityState.value()) &&
                     TitleOf(*current) == title);
            };
            const auto point = FreePoint(face);
            // An ability already under way is not offered, since its tap would count as answered
            // at once.
            if (point && !isAnswered())
                offers.push_back({title, *point, [face] { return face->activeInTree(); }, isAnswered});
        }
        return offers;
    }

    std::vector<Offer> ItemOffers() {
        std::vector<Offer> offers;
        for (std::size_t slot = 0; slot < me().playerItems->slots().size(); ++slot) {
            const auto* const item = me().playerItems->slots().at(slot)->value();
            const std::string path = Engine::Format("Slot{0}/button", slot);
            if (!item || item->GetCooldown().value() > 0 || !ui.IsShown(path)) continue;
            if (const auto point = FreePoint(ui.Find(path)))
                offers.push_back(
                    {item->item.name, *point, [] { return true; }, [this] { return !begun.empty(); }});
        }
        return offers;
    }

    /// The middle of what is drawn, unless something else is drawn over it.
    std::optional<Vector2> FreePoint(const Engine::Handle<Engine::SceneObject>& face) const {
        const auto root = Engine::UIRoot::Current();
        const Vector2 middle = root->WorldToScreen(face->transform().position());
        const auto& nodes = root->LayOut().nodes();
        const auto node = std::ranges::find(nodes, face.get(), &Engine::WidgetTree::Node::object);
        // Something covers the button if it is drawn later, is not a direct child of it, has an
        // image that is not fully transparent, and reaches over the middle. With the button at
        // order 10, an image at 12 can cover it and one at 8 cannot.
        const auto covers = [&](const Engine::WidgetTree::Node& other) {
            return node->order < other.order && other.object->parent() != face &&
                other.object->Get<Engine::Image>() && other.tint.a > 0 &&
                other.toScreen.Bounds(other.widget->rect()).Contains(middle);
        };
        // The search for the node has to be checked first, because covers reads that node.
        if (node == nodes.end() || !node->clip.Contains(middle) || std::ranges::any_of(nodes, covers))
            return {};
        return middle;
    }

    Engine::Random random;
    std::set<std::string> begun; // the titles of the uses that have begun since the last tap
    ConnectionCollector connections;
};

TEST(Touches, EveryTapDoesWhatItsButtonShowsOrSaysWhyNot) {
    int answers = 0;
    for (const Role role : {Role::Survivor, Role::Maniac}) {
        for (const Map map : EnumValues(Map{})) {
            // Names the map and the role in a failure, which the faults themselves do not mention.
            SCOPED_TRACE(Engine::Format("{0} as {1}", map, role));
            const PlayedMatch match(role, map);
            EXPECT_THAT(match.faults, IsEmpty());
            answers += match.answers;
        }
    }
    // Without a lower bound, matches in which hardly anything could be tapped would pass with an
    // empty list of faults.
    EXPECT_GT(answers, 100);
}

} // namespace
} // namespace GameCore::UI
