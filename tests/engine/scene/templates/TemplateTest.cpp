/*
 * Checks how XML templates become objects: fields and references, includes with parameters,
 * repetition, floor plans, expressions and error messages. Prop and Door are components made for
 * this purpose, and their field tables tie attribute names to members, setters or lambdas. Most
 * tests pass XML to Make, which parses and instantiates it, and then compare the texts of the
 * props found below the result. The fixture writes the layers, the theme and the included parts
 * before any template is parsed.
 */
#include "engine/scene/templates/Template.h"

#include "engine/core/TemporaryResources.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Probe.h"
#include "engine/scene/templates/Describe.h"

#include <gmock/gmock.h>
#include <stdexcept>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

class Prop : public Component {
public:
    static const FieldTable fields;

    const std::string& text() const { return ownText; }
    void text(const std::string& v) { ownText = v; }

    float number = 0;
    Color color;

private:
    std::string ownText;
};

// Has to be defined before doorFields, which extends it while the statics of this source are
// initialised in order.
const FieldTable Prop::fields = Describe<Prop>("Prop")
                                    .Field("text", &Prop::text)
                                    .Field("number", &Prop::number)
                                    .Field("color", &Prop::color);

// Derives from Prop, so a search for props finds doors too, and a door can be its own leaf.
class Door final : public Prop {
public:
    enum class Kind { Wood, Metal };
    struct Step {
        LayerMask layers;
        Handle<Prop> prop;
    };

    Handle<Prop> leaf;
    Handle<SceneObject> lock;
    std::vector<Handle<Prop>> hinges;
    Kind kind = Kind::Wood;
    std::vector<Vector3> points;
    Curve curve;
    Template dust;
    std::vector<Step> steps;
};

// An unset leaf is an error, while lock may stay empty. Setting "sign" goes through leaf, so the
// reference has to be resolved before that value is applied, although sign comes first in the
// table.
const FieldTable doorFields =
    Describe<Door>("Door")
        .Extends(Prop::fields)
        .Field<std::string>("sign", [](Door& door, std::string v) { door.leaf->text(v); })
        .Field("leaf", &Door::leaf)
        .Optional("lock", &Door::lock)
        .Field("hinges", &Door::hinges)
        .Field("kind", &Door::kind, {{"wood", Door::Kind::Wood}, {"metal", Door::Kind::Metal}})
        .Field("points", &Door::points)
        .Field("curve", &Door::curve)
        .Field("dust", &Door::dust)
        .Records(
            "steps",
            &Door::steps,
            Describe<Door::Step>().Field("layers", &Door::Step::layers).Field("prop", &Door::Step::prop));

class TemplateTest : public StageFixture {
protected:
    TemplateTest() {
        resources.Write("layers.xml", R"(<Layers><Layer name="Walls" number="3"/></Layers>)");
        resources.Write("theme.xml", R"(
            <Theme><Color name="ink" value="#0000FF"/><Style name="big" number="9" text="styled"/></Theme>)");
        // The default height of 2 makes top 3, which the Cap takes as its number. An include with
        // a height of 7 gives 8 instead.
        resources.Write("parts/Post.xml", R"xml(
            <Prop param.height="2" param.top="$(height + 1)" number="$height" text="post" tag="Old">
              <Prop name="Cap" number="$top" text="cap"/>
            </Prop>)xml");
        resources.Write("parts/Loop.xml", "<Object>\n<parts.Loop/></Object>");
    }

    static Handle<SceneObject> Make(std::string_view xml) { return Template::Parse(xml).Instantiate(); }

    // Returns the texts in the order of the document, parents before their children, which the
    // expected lists rely on.
    static std::vector<std::string> TextsBelow(const Handle<SceneObject>& root) {
        std::vector<std::string> texts;
        for (const auto& prop : root->FindAll<Prop>()) texts.push_back(prop->text());
        return texts;
    }

    TemporaryResources resources;
};

TEST_F(TemplateTest, SetsPropertiesAndFieldsOfEveryKind) {
    const auto object = Make(R"(
        <Door name="Front" at="1 2" turn="0 90 0" scale="2" layer="Walls" tag="Exit" leaf="." kind="metal" enabled="false"
              style="big" number="4" color="ink 0.5" points="1 2 3; 4" curve="0 1; 2 3" dust="parts/Post">
          <steps layers="Walls 5" prop="."/> <steps layers="all except 0" prop=""/>
        </Door>)");
    EXPECT_EQ(object->name() + object->tag(), "FrontExit");
    EXPECT_EQ(object->layer(), 3);
    // Forward is scaled to 2 and turned to (2, 0, 0), then moved by (1, 2, 0), as the missing z of
    // "at" counts as 0.
    EXPECT_EQ(object->transform().TransformPoint(Vector3::Forward), (Vector3{3, 2, 0}));
    // The steps elements become records of the door and not child objects, and dust is kept as a
    // template without being instantiated.
    EXPECT_TRUE(object->children().empty());

    const Door& door = *object->Get<Door>();
    EXPECT_FALSE(door.enabled());
    EXPECT_EQ(door.kind, Door::Kind::Metal);
    // The style supplies the text, but its number 9 gives way to the 4 written on the element
    // itself.
    EXPECT_EQ(door.text(), "styled");
    EXPECT_EQ(door.number, 4);
    EXPECT_EQ(door.color, (Color{0, 0, 1, 0.5f}));
    // A single number fills all three coordinates, so "4" becomes (4, 4, 4).
    EXPECT_THAT(door.points, ElementsAre(Vector3{1, 2, 3}, Vector3{4, 4, 4}));
    EXPECT_EQ(door.curve.Evaluate(1), 2);
    EXPECT_EQ(door.dust.Instantiate()->name(), "Post");
    ASSERT_EQ(door.steps.size(), 2u);
    // Walls is layer 3, so the bits 3 and 5 are set.
    EXPECT_EQ(door.steps[0].layers.bits, 0b101000u);
    EXPECT_EQ(door.steps[0].prop.get(), &door);
    EXPECT_EQ(door.steps[1].layers.bits, ~1u);
}

TEST_F(TemplateTest, AttributesFindTheirComponent) {
    // The plain number goes to the first component that has such a field, and the prefix Door.
    // picks the other. Prop has no leaf, so that attribute reaches the door. The with.Prop element
    // adds a third component to the same object.
    const auto props =
        Make(R"(<Prop with="Door" number="1" Door.number="2" leaf="."><with.Prop number="3"/></Prop>)")
            ->FindAll<Prop>();
    ASSERT_EQ(props.size(), 3u);
    for (std::size_t i = 0; i < props.size(); ++i) EXPECT_EQ(props[i]->number, i + 1);
}

TEST_F(TemplateTest, ReferencesTakeTheNearestObjectOfTheirName) {
    const auto root = Make(R"(
        <Object>
          <Door name="Implicit" sign="set by the door">
            <Object><Prop name="leaf" text="deep"/></Object>
            <Prop name="leaf" text="own" active="false"/>
            <Object name="hinges"><Prop/><Prop/></Object>
          </Door>
          <Door name="Explicit" leaf="Later" lock=".." hinges="Implicit/hinges/* Later"/>
          <Prop name="Later"/>
        </Object>)");
    // References left out are looked up by field name. The child "leaf" wins over the deeper one
    // that comes earlier in the text, even though it is inactive, and "hinges" collects the props
    // below the object of that name.
    const auto implicit = root->FindNamed("Implicit")->Get<Door>();
    EXPECT_EQ(implicit->leaf->object()->parent(), implicit->object());
    EXPECT_EQ(implicit->leaf->text(), "set by the door");
    EXPECT_FALSE(implicit->lock);
    ASSERT_EQ(implicit->hinges.size(), 2u);

    // Paths may point forward to an object created later, ".." is the parent, and a list takes
    // several paths, with * standing for the children.
    const auto named = root->FindNamed("Explicit")->Get<Door>();
    EXPECT_EQ(named->leaf->object()->name(), "Later");
    EXPECT_EQ(named->lock, root);
    EXPECT_THAT(named->hinges, ElementsAre(implicit->hinges[0], implicit->hinges[1], named->leaf));
}

TEST_F(TemplateTest, AnIncludeTakesArgumentsOverridesAndMoreChildren) {
    // The $height given to Tall is that of the surrounding object, 7, and not the default inside
    // the part. Set changes an object within the include and adds a child to it, while the other
    // Prop is appended after the part's own children.
    const auto root = Make(R"(
        <Object param.height="7">
          <parts.Post/>
          <parts.Post name="Tall" height="$height" text="tall" tag="New">
            <Set of="Cap" text="hat"><Prop text="feather"/></Set>
            <Prop text="base"/>
          </parts.Post>
        </Object>)");
    EXPECT_THAT(TextsBelow(root), ElementsAre("post", "cap", "tall", "hat", "feather", "base"));
    EXPECT_EQ(root->FindPath("Post/Cap")->Get<Prop>()->number, 3);
    EXPECT_EQ(root->FindPath("Tall/Cap")->Get<Prop>()->number, 8);
    EXPECT_EQ(root->FindPath("Tall")->tag(), "New");
}

TEST_F(TemplateTest, RepeatsOverAFloorPlan) {
    // The plan has three rows of five cells, each 2 units wide, centred on the origin with the
    // first row at z = 2. Cells with all the letters comes first and has no content: it makes
    // every symbol of the plan known, as an unknown one is refused.
    const auto placesOf = [](const std::string& element, const std::string& attributes) {
        return TextsBelow(Make(
            "<Object param.plan='##D#. #.l.a #.aaa'><Cells of='#Dla'/><" + element + ' ' + attributes +
            "><Prop text='$at, $yaw, $width x $depth'/></" + element + "></Object>"));
    };
    // Results follow the plan and not the order in "of". The D has a # on both sides and faces -x,
    // with the right one at its back. The l touches no # and keeps a yaw of 0.
    EXPECT_THAT(placesOf("Cells", "of='lD' beside='#'"), ElementsAre("0 0 2, 270, 2 x 2", "0 0 0, 0, 2 x 2"));
    // Here ~ matches what lies beyond the plan, so the D in the top row turns its back to that
    // edge.
    EXPECT_THAT(placesOf("Cells", "of='D' beside='~'"), ElementsAre("0 0 2, 180, 2 x 2"));
    // A run reaches from the centre of its first cell to the centre of its last, but up to the
    // cell's edge where it meets a D. The first goes from -4 to -1, hence a width of 3 around
    // -2.5.
    EXPECT_THAT(
        placesOf("Runs", "of='#' beside='D'"),
        ElementsAre("-2.5 0 2, 0, 3 x 2", "-4 0 0, 270, 4 x 2", "1.5 0 2, 0, 1 x 2"));
    // The first a in reading order grows downwards to 2 x 4, and the two cells left in the last
    // row form the second area, so none is covered twice.
    EXPECT_THAT(placesOf("Areas", "of='a'"), ElementsAre("4 0 -1, 0, 2 x 4", "1 0 -2, 0, 4 x 2"));
    EXPECT_THAT(placesOf("Areas", "of='a' in='aa aa'"), ElementsAre("0 0 0, 0, 4 x 4"));
    EXPECT_THROW(placesOf("Areas", "of='a' in='aa a'"), std::runtime_error);
    EXPECT_THAT(
        [&] { placesOf("Cells", "of='a' beside='b' in='a. bc'"); },
        ThrowsMessage<std::runtime_error>(HasSubstr("the symbol c in bc")));
}

TEST_F(TemplateTest, RepeatsPiecesWithConditions) {
    // The repeat counts i from 0, and the condition drops i = 1. Mark takes at2 as an argument but
    // finds unit in the surrounding object, so the first text is "a0m".
    const auto root = Make(R"xml(
        <Object param.unit="m">
          <Define name="Mark"><Prop param.at2="?" text="$at2$unit"/></Define>
          <Repeat each="a b" as="row"><Repeat count="3"><Mark at2="$row$i" if="$(i != 1)"/></Repeat></Repeat>
        </Object>)xml");
    EXPECT_THAT(TextsBelow(root), ElementsAre("a0m", "a2m", "b0m", "b2m"));
}

TEST_F(TemplateTest, EvaluatesExpressions) {
    // With x = 3, these cover precedence, grouping from the left (8 - 2 - 1 is 5), comparisons
    // that yield 1 or 0, large numbers without an exponent, and dollar signs that begin no
    // expression.
    const std::pair<std::string, std::string> cases[] = {
        {"$(1 + 2 * x)", "7"},
        {"$((1 + 2) * -x) left", "-9 left"},
        {"$(8 - 2 - 1)$(8 / 2 / 2)", "52"},
        {"$(7 % x) $(x > 2) $(x == 2)", "1 1 0"},
        {"$(max(cos(0), floor(x / 2)) + abs(-0.5))", "1.5"},
        {"$(100000 * x)", "300000"},
        {"$$x costs $5 {0}$", "$x costs $5 {0}$"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(Make("<Prop param.x='3' text='" + text + "'/>")->Get<Prop>()->text(), expected);
}

TEST_F(TemplateTest, RandomNumbersDifferWithinAnInstanceButNotBetweenInstances) {
    constexpr auto Xml = "<Object><Repeat count='2'><Prop text='$(random(5, 6))'/></Repeat></Object>";
    const auto texts = TextsBelow(Make(Xml));
    EXPECT_THAT(texts, ElementsAre(testing::StartsWith("5."), testing::Ne(texts[0])));
    // A second instance repeats the same numbers, so what a template builds is reproducible.
    EXPECT_EQ(TextsBelow(Make(Xml)), texts);
}

TEST_F(TemplateTest, FaultsNameTheFileAndLine) {
    const std::pair<std::string, std::string> cases[] = {
        {"<Porp/>", "unknown component Porp"},
        {"<Prop numbr='1'/>", "numbr: no component of \"Prop\" has such a field"},
        {"<with.Prop at='1'/>", "at: with.Prop has no such field"},
        {"<Prop number='1x'/>", "number: expected a number, not \"1x\""},
        {"<Prop number='1' number='2'/>", "number is set twice"},
        {"<Prop at='1 2 3 4'/>", "at: expected 1 to 3 numbers"},
        {"<Prop color='pink'/>", "color: expected a colour"},
        {"<Prop layer='32'/>", "layer: expected a layer"},
        {"<Prop style='small'/>", "unknown style small"},
        {"<Prop text='$y'/>", "text: there is no parameter \"y\""},
        {"<Prop text='$(1 + 2'/>", "text: expected )"},
        {"<Prop number='$(1 / 0)'/>", "number: expected a number"},
        {"<Door/>", "leaf: the reference isn't set"},
        {"<Door leaf='Outside'/>", "leaf: there is no object \"Outside\""},
        {"<Door><Object name='leaf'/></Door>", "leaf: \"leaf\" has no"},
        {"<Door leaf='.' kind='glass'/>", "kind: expected one of wood metal"},
        {"<Door leaf='.' dust='parts/None'/>", "dust: there is no template parts/None"},
        {"<parts.None/>", "there is no template parts/None"},
        {"<parts.Post><Set of='Hat'/></parts.Post>", "of: there is no object \"Hat\""},
        {"<Repeat/>", "Repeat needs the attribute count"},
        {"<Prop text=1/>", "Error parsing"},
    };
    // The parent bears the very name that one case refers to, which shows that references don't
    // reach outside the template.
    const auto outside = stage.root()->Create("Outside");
    int number = 0;
    for (const auto& [line, message] : cases) {
        const std::string path = "case" + std::to_string(++number);
        resources.Write(path + ".xml", "<Object>\n" + line + "\n</Object>");
        EXPECT_THAT(
            [&] { Template::Load(path).Instantiate(outside); },
            testing::ThrowsMessage<std::runtime_error>(testing::StartsWith(path + ".xml:2: " + message)));
    }
    EXPECT_THAT(
        [] { Make("<parts.Loop/>"); },
        testing::ThrowsMessage<std::runtime_error>(
            testing::StrEq("parts/Loop.xml:2: parts.Loop includes itself")));
    // Loading a template that doesn't exist gives an empty one without throwing, unlike including
    // it.
    EXPECT_FALSE(Template::Load("parts/None"));

    // Lets pending destruction happen first; after that, none of the failed instances may have
    // left a child behind.
    Frame();
    EXPECT_TRUE(outside->children().empty());
}

} // namespace
} // namespace Engine
