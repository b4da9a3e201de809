/*
 * Plays a person's gestures on the laid-out user interface and judges what it shows. Queries
 * search the node list of the current UIRoot, which ActiveNodes has laid out anew for each search.
 * A gesture first asks Reach for a point, which throws if a finger couldn't get there, then sends
 * presses and moves to Input and lets frames pass between them. Frame is where the manual clock
 * moves and the stage steps, so nothing on the screen reacts until it is called. LayoutFaults
 * works on the same nodes: first on pairs of texts, then on each node alone.
 */
#include "engine/widgets/UiDriver.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/ManualTime.h"
#include "engine/platform/Screenshot.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/controls/ScrollView.h"
#include "engine/widgets/input/TouchArea.h"
#include "engine/widgets/localisation/Localisation.h"
#include "engine/widgets/text/Font.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

namespace Engine {
namespace {

using Node = WidgetTree::Node;

// Needs a current UIRoot. IsShown tests for one before it gets here, so it can be polled while
// there is none yet.
const std::vector<Node>& ActiveNodes() { return UIRoot::Current()->LayOut().nodes(); }

std::optional<Node> FindNode(const std::function<bool(const Node&)>& matches) {
    const auto& nodes = ActiveNodes();
    const auto found = std::ranges::find_if(nodes, matches);
    // The node is copied, so callers hold no reference into the list.
    return found == nodes.end() ? std::nullopt : std::optional(*found);
}

/// Removes the last name from `path` if it is that of the object.
bool TakeLastName(std::string_view& path, const SceneObject& object) {
    // Without a slash, npos + 1 wraps to 0 and the whole path is compared. "MainMenu/Settings"
    // becomes "MainMenu" for an object called "Settings".
    const std::size_t slash = path.rfind('/');
    if (path.substr(slash + 1) != object.name()) return false;
    path = slash == path.npos ? "" : path.substr(0, slash);
    return true;
}

// The object itself must bear the last name. Its ancestors then use up the other names from the
// inside out, and a level that doesn't match is skipped: for "A/C" and the object A/B/C, C is
// taken, B passed over, then A taken. Taking the nearest match is enough, as it leaves the most
// ancestors for the remaining names.
bool MatchesPath(const SceneObject& object, std::string_view path) {
    if (!TakeLastName(path, object)) return false;
    for (auto above = object.parent(); above && !path.empty(); above = above->parent())
        TakeLastName(path, *above);
    return path.empty();
}

// An object is within itself. The walk ends at null above the topmost object, which gives false.
bool IsWithin(Handle<SceneObject> object, const Handle<SceneObject>& ancestor) {
    while (object && object != ancestor) object = object->parent();
    return bool(object);
}

// A touch area goes before the widget's own rectangle, because it is what a finger has to hit and
// the two may differ.
Rect ScreenRect(const Node& node) {
    if (const auto area = node.object->Get<TouchArea>()) return node.toScreen.Bounds(area->rect());
    return node.toScreen.Bounds(node.widget ? node.widget->rect() : Rect{});
}

// An object without a node in the current layout counts as hidden.
Node NodeOf(const Handle<SceneObject>& object) {
    const auto node = FindNode([&](const Node& candidate) { return candidate.object == object.get(); });
    if (!node) throw std::runtime_error(object->path() + " is hidden");
    return *node;
}

bool IsOnScreen(const Node& node) {
    return node.tint.a > 0 && !ScreenRect(node).Intersection(node.clip).empty();
}

// Null stands for all that can't be read: no widget, another kind of widget, an empty text, a
// transparent or a wholly clipped label. Callers thus need one test.
const TextLabel* ShownLabel(const Node& node) {
    const auto* const label = dynamic_cast<const TextLabel*>(node.widget);
    return label && !label->text().empty() && IsOnScreen(node) ? label : nullptr;
}

std::string PlainText(const TextLabel& label) {
    return label.hasMarkup() ? WithoutMarkup(label.text()) : label.text();
}

// A label with a term is raw if there is no translation for it. Without a term the text itself is
// judged: "Shop_Title" looks like an identifier, while "Shop Title" doesn't because of the space.
// Labels without markup are exempt from this guess.
bool IsRawTerm(const TextLabel& label) {
    if (!label.term().empty()) return !Localisation::Translate(label.term());
    const std::string& text = label.text();
    // The parameter is unsigned because std::isalnum is undefined for negative values, which the
    // bytes of non-ASCII text can be as char.
    const auto isOfIdentifier = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
    return label.hasMarkup() && text.find('_') != text.npos && std::ranges::all_of(text, isOfIdentifier);
}

/// With or without a short unit, as in "12.35 K".
bool IsNumber(std::string_view text) {
    // From 0xC0 on, a byte begins a character that isn't ASCII.
    const auto isLetter = [](unsigned char c) { return std::isalpha(c) || c >= 0xC0; };
    // Counting lead bytes counts a Cyrillic letter once, though it takes two bytes: "12 тыс." has
    // three letters and passes, "Costs 12 gold" has nine and doesn't.
    return std::ranges::count_if(text, isLetter) <= 3 &&
        std::ranges::any_of(text, [](unsigned char c) { return std::isdigit(c); });
}

// As y points up, a caret on a later line has a lower top than the first.
bool HasSeveralLines(const TextLabel& label) {
    return label.CaretAt(label.text().size()).top < label.CaretAt(0).top;
}

/// From the top of the capitals to the baseline, since the lines of two labels may touch.
Rect RectOfText(const Node& node, const TextLabel& label) {
    const Rect first = label.CaretAt(0);
    Rect text = first;
    // The index runs up to size() itself, since the caret behind the last character marks the end
    // of the text.
    for (std::size_t i = 1; i <= label.text().size(); ++i) text = text.Union(label.CaretAt(i));
    const Font& font = Font::Of(label.font());
    // Half of the line height that capitals leave free is cut off above and below. With a line of
    // 20, a cap height of 28 and a font line height of 40, that is 20 * (1 - 0.7) / 2 = 3.
    const float margin = first.height() * (1 - font.capHeight() / font.lineHeight()) / 2;
    const Rect letters{text.left, text.bottom + margin, text.right, text.top - margin};
    return node.toScreen.Bounds(letters).Intersection(node.clip);
}

/// A control in a clipping panel may lie anywhere: it is scrolled to.
bool IsControlOffScreen(const Node& node, const Rect& screen) {
    // A clip other than the screen means that the node is in a clipping panel.
    if (node.tint.a <= 0 || node.clip != screen || !node.object->Get<PointerListener>() || !node.widget)
        return false;
    // The union stays equal to the grown screen only if the control lies wholly inside it. The
    // margin of 1 forgives a control that sticks out by that much.
    return screen.Grown(1).Union(node.toScreen.Bounds(node.widget->rect())) != screen.Grown(1);
}

// Returns the first fault found, or an empty string, so a label that overflows isn't reported for
// a broken number too.
std::string FaultOf(const Node& node, const Rect& screen) {
    if (const TextLabel* const label = ShownLabel(node)) {
        if (IsRawTerm(*label)) return "shows the raw term " + label->text();
        if (label->overflows()) return "overflows with \"" + label->text() + '"';
        if (IsNumber(PlainText(*label)) && HasSeveralLines(*label))
            return "breaks the number \"" + label->text() + '"';
    }
    const auto* const image = dynamic_cast<const Image*>(node.widget);
    if (image && image->isIncomplete())
        return "lacks the picture " + image->sprite().picture + image->sprite().icon;
    return IsControlOffScreen(node, screen) ? "leaves the screen" : "";
}

/// A face counts while it fades in, too.
bool HasOpaqueFaceOver(const Node& node, const Rect& area) {
    const auto* const image = dynamic_cast<const Image*>(node.widget);
    if (!image) return false;
    // These alphas are the sprite's own. The node's tint is left out, which is why fading doesn't
    // matter here.
    const Gradient& face = image->sprite().shape.face;
    const Rect rect = node.toScreen.Bounds(image->rect());
    // The union equals rect only if rect covers the whole area; partial cover hides nothing.
    return face.top.a == 1 && face.bottom.a == 1 && rect.Union(area) == rect;
}

// Compares each shown label with those before it in the list, so a pair is reported once, under
// the later label.
std::vector<std::string> TextsOverTexts(const std::vector<Node>& nodes) {
    std::vector<std::string> faults;
    std::vector<std::pair<const Node*, Rect>> texts;
    for (const Node& node : nodes) {
        const TextLabel* const label = ShownLabel(node);
        if (!label) continue;
        const Rect rect = RectOfText(node, *label);
        for (const auto& [other, otherRect] : texts) {
            // Texts in panels of different depth may overlap, as a dialog does with the page below
            // it.
            if (other->order.panelDepth != node.order.panelDepth || rect.Intersection(otherRect).empty())
                continue;
            // A cover must be drawn above the other text and below this one; a face above both
            // wouldn't separate them.
            const auto hidesOther = [&](const Node& cover) {
                return other->order < cover.order && cover.order < node.order &&
                    HasOpaqueFaceOver(cover, otherRect);
            };
            if (std::ranges::any_of(nodes, hidesOther)) continue;
            faults.push_back(
                node.object->path() + " prints \"" + label->text() + "\" over \"" +
                ShownLabel(*other)->text() + "\" of " + other->object->path());
        }
        texts.emplace_back(&node, rect);
    }
    return faults;
}

} // namespace

// Keeps a reference to the clock, which must therefore outlive the driver.
UiDriver::UiDriver(ManualTime& clock) : time(clock) { Localisation::language(Localisation::English); }

// The clock moves first, so that the step already sees the new time.
void UiDriver::Frame() {
    time.Advance(frameSeconds);
    Stage::Current().Step();
}

void UiDriver::Wait(double seconds) {
    // The half frame of tolerance absorbs rounding errors of the repeated subtraction: 0.2 s at
    // 0.02 s a frame gives 10 frames, not 11. Zero seconds give none.
    for (double left = seconds; left > frameSeconds / 2; left -= frameSeconds) Frame();
}

void UiDriver::WaitUntil(const std::function<bool()>& condition, double timeoutSeconds) {
    // The condition is tested before the first frame, so one that already holds costs no time, and
    // once more after the last.
    for (double left = timeoutSeconds; !condition(); left -= frameSeconds) {
        if (left > 0) {
            Frame();
            continue;
        }
        std::string message = "The wait has timed out. The screen shows:";
        for (const std::string& text : Texts()) message += " \"" + text + '"';
        throw std::runtime_error(message);
    }
}

void UiDriver::WaitFor(std::string_view path, double timeoutSeconds) {
    try {
        WaitUntil([&] { return IsShown(path); }, timeoutSeconds);
    } catch (const std::runtime_error& error) {
        // WaitUntil knows just a condition, so the path is put before its message here.
        throw std::runtime_error(std::string(path) + ": " + error.what());
    }
}

void UiDriver::TapText(std::string_view text) {
    std::optional<Node> topmost;
    for (const Node& node : ActiveNodes()) {
        const TextLabel* const label = ShownLabel(node);
        // Compares without markup, and prefers the higher order, so a dialog's "OK" wins over one
        // beneath it.
        if (label && PlainText(*label) == text && (!topmost || topmost->order < node.order)) topmost = node;
    }
    if (!topmost) throw std::runtime_error("No label shows \"" + std::string(text) + '"');
    // The label needs no touch area of its own: Reach accepts a hit on an ancestor, such as the
    // button around it.
    Tap(topmost->object);
}

// Reach throws before any input is sent, so a refused hold leaves no finger down. A tap asks for 0
// seconds but still lasts two frames, so that the press is processed before the release. The last
// frame lets the release take effect.
void UiDriver::Hold(const Handle<SceneObject>& object, double seconds) {
    const Vector2 point = Reach(object);
    Input::Current().Press(0, point);
    Wait(std::max(seconds, 2 * frameSeconds));
    Input::Current().Release(0, point);
    Frame();
}

void UiDriver::Drag(std::string_view path, Vector2 units) {
    const Vector2 from = Reach(Find(path));
    // Input works in pixels: at 2 pixels per unit, 50 units move the finger by 100.
    DragBetween(from, from + units * UIRoot::Current()->pixelsPerUnit());
}

void UiDriver::DragOnto(std::string_view path, std::string_view targetPath) {
    // The target needs a node but isn't tested with Reach, so it may be covered or clipped.
    DragBetween(Reach(Find(path)), ScreenRect(NodeOf(Find(targetPath))).center());
}

// Moves in fifths of the way, each after a frame, and ends exactly on the target.
void UiDriver::DragBetween(Vector2 from, Vector2 to) {
    constexpr int Steps = 5;
    Input::Current().Press(0, from);
    for (int step = 1; step <= Steps; ++step) {
        Frame();
        Input::Current().Move(0, Mathf::Lerp(from, to, float(step) / Steps));
    }
    // The finger rests before it lifts, so that the release carries no speed that could fling a
    // list onwards.
    Wait(0.2);
    Input::Current().Release(0, to);
    Frame();
}

void UiDriver::ScrollTo(std::string_view path) {
    const Handle<SceneObject> object = Find(path);
    Handle<SceneObject> list = object->parent();
    while (list && !list->Get<ScrollView>()) list = list->parent();
    if (!list) throw std::runtime_error(object->path() + " isn't in a scroll view");
    const Vector2 from = Reach(list);
    // The content follows the finger, so the finger goes as far as the object is from the middle.
    // With the middle at y = 300 and the object at 100, it moves to 2 * 300 - 100 = 500, which
    // lifts the object by 200. The object itself may be clipped, hence NodeOf and not Reach.
    DragBetween(from, from * 2 - ScreenRect(NodeOf(object)).center());
}

void UiDriver::Type(const std::string& text) {
    Input::Current().Type(text);
    Frame();
}

// Press and release get a frame each, so that both are seen as separate changes.
void UiDriver::PressKey(Key key) {
    Input::Current().PressKey(key);
    Frame();
    Input::Current().ReleaseKey(key);
    Frame();
}

void UiDriver::PressBack() { PressKey(Key::Back); }

void UiDriver::ResizeScreen(Vector2 pixels) {
    Input::Current().screenSize = pixels;
    Frame();
}

// Ignores transparency, so that Reach can name it as the reason for a refusal.
Handle<SceneObject> UiDriver::Find(std::string_view path) const {
    const auto node = FindNode([&](const Node& candidate) { return MatchesPath(*candidate.object, path); });
    if (!node) throw std::runtime_error(std::string(path) + " is hidden, or doesn't exist");
    return node->object;
}

bool UiDriver::IsShown(std::string_view path) const {
    // A transparent match is passed over and a later one may count, whereas Find settles for the
    // first match.
    const auto isShown = [&](const Node& node) { return node.tint.a > 0 && MatchesPath(*node.object, path); };
    return UIRoot::Current() && FindNode(isShown);
}

Vector2 UiDriver::Reach(const Handle<SceneObject>& object) const {
    const Node node = NodeOf(object);
    // The middle alone decides: an object that is partly visible is out of reach if its middle is
    // clipped.
    const Vector2 point = ScreenRect(node).center();
    if (node.tint.a <= 0) throw std::runtime_error(object->path() + " is transparent");
    if (!node.clip.Contains(point)) throw std::runtime_error(object->path() + " is off screen");

    const Handle<SceneObject> hit = UIRoot::Current()->HitAt(point);
    if (!hit) throw std::runtime_error(object->path() + " can't be touched");
    // The hit may be the object or something inside it. It may also be an ancestor, as for a label
    // in a button, but not if the object has a touch area of its own, which should then have been
    // hit itself.
    const bool isPartOfHit = !object->Get<TouchArea>() && IsWithin(object, hit);
    if (!IsWithin(hit, object) && !isPartOfHit)
        throw std::runtime_error(object->path() + " is covered by " + hit->path());
    return point;
}

std::vector<std::string> UiDriver::Texts(std::string_view path) const {
    const Handle<SceneObject> top = path.empty() ? UIRoot::Current()->object() : Find(path);
    std::vector<std::string> texts;
    for (const Node& node : ActiveNodes()) {
        const TextLabel* const label = ShownLabel(node);
        if (label && IsWithin(node.object, top)) texts.push_back(PlainText(*label));
    }
    return texts;
}

std::vector<std::string> UiDriver::LayoutFaults() const {
    const auto& nodes = ActiveNodes();
    std::vector<std::string> faults = TextsOverTexts(nodes);
    for (const Node& node : nodes) {
        // The clip of the first node stands for the whole screen.
        const std::string fault = FaultOf(node, nodes.front().clip);
        if (!fault.empty()) faults.push_back(node.object->path() + " " + fault);
    }
    return faults;
}

void UiDriver::Screenshot(const std::string& name) {
    // Lets a frame pass first, so that the picture shows the effect of what was done last.
    Frame();
    TakeScreenshot().SavePng("build/shots/" + name + ".png");
}

} // namespace Engine
