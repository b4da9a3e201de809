#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"

namespace Engine {
class Widget;
}

namespace GameCore::UI {

class ITilePopup;

/// Fades one tile in, holds it and fades it out. Its time stands still while a dialog is queued. A tile with
/// the title lies over the resource bar, any other below it.
class UITilePopupPanel final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    bool isShowing() const;
    void Show(ITilePopup& popup);
    /// Ends the display and destroys the tile.
    void Hide();
    /// The same, and notifies `OnTileShown`.
    void Stop();

    Engine::Handlers<> OnTileShown;

private:
    void onCreate() override;
    void onFrame() override;

    Engine::Handle<Engine::Widget> card; // holds the title and the tile
    Engine::Handle<Engine::Widget> title;
    Engine::Handle<Engine::SceneObject> resourceBar; // keeps its place free
    float fadeInDuration = 0;
    float showDuration = 0;
    float fadeOutDuration = 0;

    Engine::Handle<Engine::SceneObject> tileGO;
    float elapsed = 0;
};

} // namespace GameCore::UI
