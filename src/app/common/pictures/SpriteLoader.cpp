/*
 * Keeps loaded sprites by sheet and name, and puts them on the images of a template's objects.
 * LoadSprite fills this store and GetSprite only reads it, so loading has to come before
 * ChildObj::Load. GetMeta finds what a template needs, and PrefabMeta::Load applies it to an
 * object whose children are in the order that the indices expect.
 */
#include "app/common/pictures/SpriteLoader.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/drawing/Picture.h"

#include <algorithm>
#include <iterator>
#include <map>

namespace GameCore::SpriteLoader {
namespace {

using Sprites = std::map<std::string, Engine::Sprite>;

const std::string Folder = "Auto/";

std::map<std::string, Sprites> loadedSheets; ///< the SVG files are those of the nameless one

Sprites ReadSheet(const std::string& name) {
    Sprites sprites;
    const Engine::Element* const sheet = Engine::Element::Load(Folder + name);
    // A missing sheet gives an empty map without a log. LoadSprite stores that as well, so the
    // resource isn't tried again.
    if (!sheet) return sprites;
    // Of two entries with the same name the first stays, since emplace doesn't replace.
    for (const Engine::Element& entry : sheet->children)
        sprites.emplace(entry.Get("name"), Engine::Parsed<Engine::Sprite>(entry.Get("sprite")));
    return sprites;
}

std::vector<PrefabMeta> ReadMeta() {
    std::vector<PrefabMeta> meta;
    const Engine::Element* const templates = Engine::Element::Load(Folder + "SpriteLoader");
    if (!templates) return meta;
    for (const Engine::Element& entry : templates->children) {
        // The reference stays valid while the children are added, because `meta` itself doesn't
        // grow until the next entry.
        PrefabMeta& prefab = meta.emplace_back(entry.Get("path"));
        for (const Engine::Element& child : entry.children)
            prefab.Children.push_back(
                {Engine::Parsed<std::vector<int>>(child.Get("siblings")),
                 child.Get("sheet"),
                 child.Get("sprite")});
    }
    return meta;
}

} // namespace

void ChildObj::Load(const Engine::Handle<Engine::SceneObject>& root) const {
    if (SpriteName.empty()) return;
    Engine::Handle<Engine::SceneObject> object = root;
    // The indices "0 2" lead to the root's first child and then to that child's third. Without
    // indices the image is sought on the root itself. An index out of range ends the walk before
    // any image is changed.
    for (const int index : SiblingIndecies) {
        const auto children = object->children();
        if (index < 0 || index >= std::ssize(children)) {
            return Engine::LogError(Engine::Format(
                "Sibling index out of range in some obj of object with name \"{0}\"", root->name()));
        }
        object = children[index];
    }
    const auto image = object->Get<Engine::Image>();
    const auto sprite = GetSprite(SpriteName, SheetName);
    if (!image) {
        Engine::LogError(
            Engine::Format("The object \"{0}\" has no image for \"{1}\"", object->name(), SpriteName));
    } else if (!sprite) {
        Engine::LogError(Engine::Format("No loaded sprite with name \"{0}\"", SpriteName));
    } else {
        image->sprite(*sprite);
    }
}

void PrefabMeta::Load(const Engine::Handle<Engine::SceneObject>& root) const {
    for (const ChildObj& child : Children) child.Load(root);
}

const PrefabMeta* GetMeta(std::string_view resourcesPath) {
    // Read at the first call and kept until the program ends, so the returned pointers stay valid.
    static const std::vector<PrefabMeta> meta = ReadMeta();
    const auto found = std::ranges::find(meta, resourcesPath, &PrefabMeta::ResourcesPath);
    return found == meta.end() ? nullptr : &*found;
}

Engine::Routine LoadAllSprites(std::function<void(float)>) { co_return; }

void LoadSprite(const std::string& name, const std::string& sheetName) {
    if (!sheetName.empty()) {
        // The whole sheet is read once, whatever `name` is. A name that the sheet lacks only shows
        // later, when GetSprite returns none.
        if (!loadedSheets.contains(sheetName)) loadedSheets[sheetName] = ReadSheet(sheetName);
    } else if (Engine::Picture::Find(Folder + name)) {
        // `sheetName` is empty here, which puts the sprite in the nameless sheet, where GetSprite
        // looks by default.
        loadedSheets[sheetName][name] = Engine::Sprite::Svg(Folder + name);
    } else {
        Engine::LogError(Engine::Format("Can not load sprite from resources: \"{0}\"", name));
    }
}

std::optional<Engine::Sprite> GetSprite(const std::string& name, const std::string& sheetName) {
    const auto sheet = loadedSheets.find(sheetName);
    if (sheet == loadedSheets.end()) return std::nullopt;
    const auto found = sheet->second.find(name);
    // The caller gets a copy, which outlasts ResetLoadedSprites.
    return found == sheet->second.end() ? std::nullopt : std::optional(found->second);
}

void ResetLoadedSprites() { loadedSheets.erase(""); }

} // namespace GameCore::SpriteLoader
