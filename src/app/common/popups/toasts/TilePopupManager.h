#pragma once

#include "backend/common/MonoSingleton.h"

#include <deque>
#include <typeinfo>

namespace GameCore::UI {

class ITilePopup;
class UITilePopupPanel;

/// Shows toast tiles one after another on the panel beside it. None appears over a popup window.
class TilePopupManager final : public MonoSingleton<TilePopupManager> {
public:
    static const Engine::FieldTable fields;

    /// Takes over the tile's view: hides it until its turn, and destroys it afterwards.
    void AddPopup(const Engine::Handle<ITilePopup>& popup);
    /// While false, tiles pile up; the one on display is dropped.
    void IsActive(bool v);
    /// Drops the tiles whose class is exactly T, also the one on display.
    template <class T>
    void RemovePopups() {
        RemovePopups(typeid(T));
    }

private:
    void onCreate() override;
    void onFrame() override { CheckCurrentPopup(); }

    void RemovePopups(const std::type_info& type);
    void CheckCurrentPopup();

    Engine::Handle<UITilePopupPanel> container;
    std::deque<Engine::Handle<ITilePopup>> tilePopups; // those that wait
    Engine::Handle<ITilePopup> currentPopup;           // the last one that was shown
    bool isActive = true;
};

} // namespace GameCore::UI
