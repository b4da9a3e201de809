#pragma once

#include "engine/scene/templates/FloorPlan.h"
#include "engine/scene/templates/ObjectDraft.h"
#include "engine/scene/templates/Scope.h"

#include <deque>
#include <map>
#include <string>
#include <unordered_map>

namespace Engine {

/// Makes one instance of a template: the interpreter of the format that docs/templates.md describes.
class TreeBuilder {
public:
    /// Makes the empty object `root` what `element` describes.
    void Build(SceneObject& root, const Element& element);

private:
    ObjectDraft& Draft(SceneObject& object);
    /// `scope` belongs to this element, and holds the arguments for its parameters already.
    void Fill(ObjectDraft& draft, const Element& element, Scope& scope);
    /// Returns the included root, or null if the element isn't an include.
    const Element* Include(ObjectDraft& draft, const Element& element, const Scope& scope);
    /// Applies the attributes and children, except the arguments for the parameters of `included`.
    void Amend(ObjectDraft& draft, const Element& element, Scope& scope, const Element* included = nullptr);
    void AddChild(ObjectDraft& parent, const Element& element, Scope& outer);
    void Repeat(ObjectDraft& parent, const Element& element, const Scope& outer);
    /// Returns the places that a `<Cells>`, `<Runs>` or `<Areas>` selects in its floor plan.
    std::vector<FloorPlan::Place> PlannedPlaces(const Element& element, const Scope& scope);
    void RepeatOverPlan(ObjectDraft& parent, const Element& element, const Scope& outer);
    void Override(ObjectDraft& parent, const Element& element, Scope& scope);

    /// The symbols that the elements have looked for in each floor plan.
    std::map<std::string, std::string> plannedSymbols;
    Random random{1}; // fixed, so that every instance comes out the same
    std::deque<ObjectDraft> drafts;
    std::unordered_map<const SceneObject*, ObjectDraft*> draftOf;
    int includeDepth = 0;
};

} // namespace Engine
