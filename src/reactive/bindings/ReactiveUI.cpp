#include "reactive/bindings/ReactiveUI.h"

namespace Quillmoss {

void SetActiveSafe(const Engine::Handle<Engine::SceneObject>& object, bool active) {
    if (object) SetActiveFast(object, active);
}

void SetActiveSafe(const Engine::Handle<Engine::Component>& component, bool active) {
    if (component) SetActiveSafe(component->object(), active);
}

void SetActiveFast(const Engine::Handle<Engine::SceneObject>& object, bool active) {
    if (object->active() != active) object->active(active);
}

void SetSprite(const Engine::Handle<Engine::Image>& image, const Engine::Sprite& sprite) {
    if (image) image->sprite(sprite);
}

} // namespace Quillmoss
