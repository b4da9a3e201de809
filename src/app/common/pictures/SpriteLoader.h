#pragma once

#include "engine/core/Handle.h"
#include "engine/core/Routine.h"
#include "engine/widgets/drawing/Sprite.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class SceneObject;
}

/// Loads the sprites in the resource folder `Auto`, which are SVG files, or named entries of a sheet:
///
///     <Sheet>
///         <Sprite name="heal" sprite="pill heal" />
///     </Sheet>
///
/// The resource `Auto/SpriteLoader` may list where a screen's template leaves a sprite out:
///
///     <Templates>
///         <Template path="Prefabs/UI/Shop">
///             <Child siblings="0 2" sheet="icons" sprite="heal" />
///         </Template>
///     </Templates>
namespace GameCore::SpriteLoader {

/// An image of a template, and its sprite.
struct ChildObj {
    std::vector<int> SiblingIndecies; ///< a child's index for each level, from the root object down
    std::string SheetName;            ///< empty for an SVG file
    std::string SpriteName;

    /// Shows the sprite, which must have been loaded. Logs what is missing.
    void Load(const Engine::Handle<Engine::SceneObject>& root) const;
};

struct PrefabMeta {
    std::string ResourcesPath;
    std::vector<ChildObj> Children;

    void Load(const Engine::Handle<Engine::SceneObject>& root) const;
};

/// Null for a template that isn't listed.
const PrefabMeta* GetMeta(std::string_view resourcesPath);

/// The start-up's preloading, with a callback for its progress. So far no sprite needs it.
Engine::Routine LoadAllSprites(std::function<void(float)> onProgress);
/// Loads an SVG file, or with a sheet's name the whole sheet. Logs a missing file.
void LoadSprite(const std::string& name, const std::string& sheetName = {});
/// None unless it has been loaded.
std::optional<Engine::Sprite> GetSprite(const std::string& name, const std::string& sheetName = {});
/// Forgets the SVG files, but no sheets.
void ResetLoadedSprites();

} // namespace GameCore::SpriteLoader
