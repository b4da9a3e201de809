/*
 * Applies visibility and sprites to widgets, and registers a comparer for sprites while static
 * objects are initialised.
 */
#include "reactive/bindings/ReactiveUI.h"

#include <functional>

namespace Quillmoss {
namespace {

class SpriteComparer final : public IComparer<Engine::Sprite> {
public:
    bool Equals(const Engine::Sprite& a, const Engine::Sprite& b) const override { return a == b; }
    std::size_t GetHashCode(const Engine::Sprite& sprite) const override {
        // Pictures and icons that join to the same text share a hash, as "ab" with "c" and "a"
        // with "bc", so a match still needs Equals.
        return std::hash<std::string>()(sprite.picture + sprite.icon);
    }
};

const bool isRegistered = (Comparers::AddModule({ComparerAttribute::Of<SpriteComparer>()}), true);

} // namespace

void SetActiveSafe(const Engine::Handle<Engine::SceneObject>& object, bool active) {
    if (object) SetActiveFast(object, active);
}

void SetActiveSafe(const Engine::Handle<Engine::Component>& component, bool active) {
    if (component) SetActiveSafe(component->object(), active);
}

void SetActiveFast(const Engine::Handle<Engine::SceneObject>& object, bool active) {
    // Skips the write when the object already has the wanted state.
    if (object->active() != active) object->active(active);
}

void SetSprite(const Engine::Handle<Engine::Image>& image, const Engine::Sprite& sprite) {
    if (image) image->sprite(sprite);
}

} // namespace Quillmoss
