#include "engine/scene/templates/TreeBuilder.h"

#include "engine/core/text/Format.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/scene/templates/FloorPlan.h"
#include "engine/scene/templates/Theme.h"

#include <algorithm>

namespace Engine {
namespace {

const std::string ParameterPrefix = "param.";
const std::string ComponentPrefix = "with.";
constexpr int MaxIncludeDepth = 32;

std::string Expanded(const Element& element, std::string_view attribute, const Scope& scope) {
    return element.Blame(attribute, [&] { return scope.Expand(element.Get(attribute)); });
}

/// The items of a list attribute, which may be absent.
std::vector<std::string> ItemsOf(const Element& element, std::string_view attribute, const Scope& scope) {
    if (!element.Find(attribute)) return {};
    return Parsed<std::vector<std::string>>(Expanded(element, attribute, scope));
}

/// The scope of `element`, with its parameters: taken from the attributes of `caller`, or their defaults.
Scope Bind(
    const Element& element,
    const Scope& outer,
    const Element* caller = nullptr,
    const Scope* callerScope = nullptr) {
    Scope scope = outer.Inner();
    for (const auto& [attribute, _] : element.attributes) {
        if (!attribute.starts_with(ParameterPrefix)) continue;
        const std::string name = attribute.substr(ParameterPrefix.size());
        const bool isGiven = caller && caller->Find(name);
        scope.Set(
            name, isGiven ? Expanded(*caller, name, *callerScope) : Expanded(element, attribute, scope));
    }
    return scope;
}

bool IsWanted(const Element& element, const Scope& scope) {
    if (!element.Find("if")) return true;
    const std::string condition = Expanded(element, "if", scope);
    return !condition.empty() && condition != "0" && condition != "false";
}

bool IsDirective(const Element& element, const std::string& attribute) {
    return attribute == "if" || attribute == "style" || attribute == "with" ||
        attribute.starts_with(ParameterPrefix) || (element.name == "Set" && attribute == "of");
}

/// Calls `set` with the name and text of what the element's styles set, then of what the element itself sets.
void ForEachSetting(const Element& element, const Scope& scope, const auto& set) {
    const auto apply = [&](const Attribute& attribute) {
        element.Blame(attribute.name, [&] { set(attribute.name, scope.Expand(attribute.value)); });
    };
    for (const std::string& name : ItemsOf(element, "style", scope)) {
        const Element* const style = Theme::StyleNamed(name);
        if (!style) element.Fail("unknown style " + name);
        for (const Attribute& attribute : style->attributes) {
            if (attribute.name != "name") apply(attribute);
        }
    }
    for (const Attribute& attribute : element.attributes) {
        if (!IsDirective(element, attribute.name)) apply(attribute);
    }
}

void SetFields(FieldSettings& settings, const Element& element, const Scope& scope) {
    ForEachSetting(element, scope, [&](const std::string& name, std::string text) {
        settings.Set(name, std::move(text), element);
    });
    for (const Element& child : element.children) {
        const FieldInfo* const field = settings.fields().Find(child.name);
        if (!field || !field->recordFields) child.Fail(element.name + " has no list " + child.name);
        SetFields(settings.AddRecord(*field, child), child, scope);
    }
}

void AddComponents(ObjectDraft& draft, const Element& element, const Scope& scope) {
    for (const std::string& className : ItemsOf(element, "with", scope))
        draft.AddComponent(className, element);
    for (const Element& child : element.children) {
        if (child.name.starts_with(ComponentPrefix) && IsWanted(child, scope))
            SetFields(draft.AddComponent(child.name.substr(ComponentPrefix.size()), child), child, scope);
    }
}

/// The root of the file that an element such as `<props.Lamp>` includes.
const Element& IncludedFile(const Element& element) {
    std::string path = element.name;
    std::ranges::replace(path, '.', '/');
    const Element* const root = Element::Load(path);
    if (!root) element.Fail("there is no template " + path);
    return *root;
}

void Define(const Element& element, Scope& scope) {
    if (element.children.size() != 1) element.Fail("Define holds exactly one element");
    scope.Define(element.Get("name"), element.children.front());
}

/// The values that the variable of a `<Repeat>` takes.
std::vector<std::string> RepeatValues(const Element& element, const Scope& scope) {
    if (element.Find("each")) return ItemsOf(element, "each", scope);
    const int count = element.Blame("count", [&] { return Parsed<int>(Expanded(element, "count", scope)); });
    std::vector<std::string> values;
    for (int i = 0; i < count; ++i) values.push_back(std::to_string(i));
    return values;
}

} // namespace

void TreeBuilder::Build(SceneObject& root, const Element& element) {
    const Scope file(random);
    Scope scope = Bind(element, file);
    Fill(Draft(root), element, scope);
    for (const auto& [drawing, symbols] : plannedSymbols)
        element.Blame("plan", [&] { FloorPlan(drawing).RefuseOthers(symbols); });
    // Children before their parents: a setter may write to the children, and the root activates the tree.
    for (auto draft = drafts.rbegin(); draft != drafts.rend(); ++draft) draft->Finish(root);
}

ObjectDraft& TreeBuilder::Draft(SceneObject& object) {
    return *(draftOf[&object] = &drafts.emplace_back(object));
}

void TreeBuilder::Fill(ObjectDraft& draft, const Element& element, Scope& scope) {
    const Element* const included = Include(draft, element, scope);
    if (!included && element.name != "Object") draft.AddComponent(element.name, element);
    Amend(draft, element, scope, included);
}

const Element* TreeBuilder::Include(ObjectDraft& draft, const Element& element, const Scope& scope) {
    const Scope file(random);
    const bool isFile = element.name.find('.') != std::string::npos;
    const auto [root, home] =
        isFile ? Scope::Piece{&IncludedFile(element), &file} : scope.FindPiece(element.name);
    if (!root) return nullptr;

    if (++includeDepth > MaxIncludeDepth) element.Fail(element.name + " includes itself");
    Scope inner = Bind(*root, *home, &element, &scope);
    Fill(draft, *root, inner);
    --includeDepth;
    return root;
}

void TreeBuilder::Amend(ObjectDraft& draft, const Element& element, Scope& scope, const Element* included) {
    AddComponents(draft, element, scope);
    ForEachSetting(element, scope, [&](const std::string& name, std::string text) {
        if (!included || !included->Find(ParameterPrefix + name)) draft.Set(name, std::move(text), element);
    });
    for (const Element& child : element.children) {
        if (!child.name.starts_with(ComponentPrefix)) AddChild(draft, child, scope);
    }
}

void TreeBuilder::AddChild(ObjectDraft& parent, const Element& element, Scope& outer) {
    Scope scope = Bind(element, outer);
    if (!IsWanted(element, scope)) return;

    if (element.name == "Define")
        Define(element, outer);
    else if (element.name == "Repeat")
        Repeat(parent, element, scope);
    else if (element.name == "Cells" || element.name == "Runs" || element.name == "Areas")
        RepeatOverPlan(parent, element, scope);
    else if (element.name == "Set")
        Override(parent, element, scope);
    else if (FieldSettings* const record = parent.AddRecord(element))
        SetFields(*record, element, scope);
    else
        Fill(Draft(*parent.object.Create(element.name.substr(element.name.rfind('.') + 1))), element, scope);
}

void TreeBuilder::Repeat(ObjectDraft& parent, const Element& element, const Scope& outer) {
    const std::string* const variable = element.Find("as");
    for (const std::string& value : RepeatValues(element, outer)) {
        Scope scope = outer.Inner();
        scope.Set(variable ? *variable : "i", value);
        for (const Element& child : element.children) AddChild(parent, child, scope);
    }
}

std::vector<FloorPlan::Place> TreeBuilder::PlannedPlaces(const Element& element, const Scope& scope) {
    const std::string symbols = Expanded(element, "of", scope);
    const std::string beside = element.Find("beside") ? Expanded(element, "beside", scope) : "";
    return element.Blame("plan", [&] {
        const std::string drawing = element.Find("in") ? Expanded(element, "in", scope) : scope.Get("plan");
        plannedSymbols[drawing] += symbols + beside;
        const FloorPlan plan(drawing);
        if (element.name == "Areas") return plan.Areas(symbols);
        return element.name == "Runs" ? plan.Runs(symbols, beside) : plan.Cells(symbols, beside);
    });
}

void TreeBuilder::RepeatOverPlan(ObjectDraft& parent, const Element& element, const Scope& outer) {
    for (const FloorPlan::Place& place : PlannedPlaces(element, outer)) {
        Scope scope = outer.Inner();
        scope.Set("x", ToText(place.x));
        scope.Set("z", ToText(place.z));
        scope.Set("at", Format("{0} 0 {1}", place.x, place.z));
        scope.Set("yaw", ToText(place.yaw));
        scope.Set("width", ToText(place.width));
        scope.Set("depth", ToText(place.depth));
        for (const Element& child : element.children) AddChild(parent, child, scope);
    }
}

void TreeBuilder::Override(ObjectDraft& parent, const Element& element, Scope& scope) {
    const References below(parent.object, parent.object);
    const auto target = element.Blame("of", [&] { return below.Find(Expanded(element, "of", scope)); });
    if (!draftOf.contains(target.get())) element.Fail("of: the object lies outside the template");
    Amend(*draftOf[target.get()], element, scope);
}

} // namespace Engine
