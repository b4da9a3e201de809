#include "engine/core/Resources.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/Template.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <set>
#include <string>
#include <vector>

namespace Engine {
namespace {

/// The root elements of the XML resources that aren't templates.
const std::set<std::string> OtherFormats{"Animations", "Layers", "Pictures", "Sounds", "Theme"};

std::vector<std::string> XmlResources() {
    std::vector<std::string> paths;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Resources::folder())) {
        if (file.path().extension() == ".xml")
            paths.push_back(file.path().lexically_relative(Resources::folder()).replace_extension());
    }
    return paths;
}

// The test lies here because only this folder's programs link every component.
TEST(TemplatesTest, EveryTemplateCanBeInstantiated) {
    Stage stage;
    const auto hidden = stage.root()->Create("hidden");
    hidden->active(false);
    for (const std::string& path : XmlResources()) {
        if (OtherFormats.contains(Element::Load(path)->name)) continue;
        EXPECT_NO_THROW(Template::Load(path).Instantiate(hidden)) << path;
    }
    EXPECT_FALSE(hidden->children().empty());
}

} // namespace
} // namespace Engine
