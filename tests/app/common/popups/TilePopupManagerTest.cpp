/*
 * Checks how tiles take turns on the screen: one at a time, in the order in which they were added,
 * for about three and a half seconds each. Add creates a tile and queues it; the handle it returns
 * turns false when the tile is destroyed, which is how the tests see that its turn is over.
 */
#include "app/common/popups/FrameworkFixture.h"
#include "app/common/popups/SampleTile.h"

namespace GameCore::UI {
namespace {

// Differs from SampleTile in its class alone, to show that RemovePopups goes by the exact class.
class OtherTile final : public SampleTile {};

class TilePopupManagerTest : public FrameworkFixture {
protected:
    template <class Tile = SampleTile>
    Engine::Handle<Tile> Add() {
        const auto tile =
            Engine::Template::Load("ui/Toast").Instantiate(root->camera())->template Add<Tile>();
        tiles->AddPopup(tile);
        return tile;
    }
};

TEST_F(TilePopupManagerTest, TilesPileUpWhileInactiveAndStaleOnesAreSkipped) {
    tiles->IsActive(false);
    const auto first = Add(), stale = Add(), last = Add();
    stale->isActual = false;
    ui.Wait(5);
    EXPECT_FALSE(ui.IsShown("Toast"));

    tiles->IsActive(true);
    // The turn of "first" ends between 3.4 and 3.6 seconds. "last" follows directly, since "stale"
    // is dropped without getting a turn.
    ui.Wait(3.4);
    EXPECT_TRUE(first->works() && first->isToast);
    EXPECT_FALSE(last->works());
    ui.Wait(0.2);
    EXPECT_FALSE(first);
    EXPECT_FALSE(stale);
    EXPECT_TRUE(last->works());
}

TEST_F(TilePopupManagerTest, ADialogFreezesTheDisplay) {
    const auto tile = Add();
    ui.Wait(2);
    popups->InitializeSimpleDialog(PopupType::SimpleDialog);
    ui.Wait(5);
    popups->CloseNonPriorityPopupDialogs();
    // The tile has been displayed for 2 + 1.4 = 3.4 seconds by now; the 5 seconds behind the
    // dialog don't count.
    ui.Wait(1.4);
    EXPECT_TRUE(tile);
    ui.Wait(0.3);
    EXPECT_FALSE(tile);
}

TEST_F(TilePopupManagerTest, ATapTheTileItselfAndDeactivationEachEndADisplay) {
    const auto tapped = Add(), closing = Add(), cutOff = Add(), waiting = Add();
    ui.Wait(0.3);
    ui.Tap("Tiles/card");
    // Each ending brings up the next tile, so the three causes hit three different tiles, and the
    // fourth is kept for later.
    closing->OnForceClose.Raise();
    tiles->IsActive(false);
    ui.Frame();
    EXPECT_FALSE(tapped || closing || cutOff);
    EXPECT_FALSE(waiting->works());
}

TEST_F(TilePopupManagerTest, RemovingAClassKeepsItsSubclasses) {
    tiles->IsActive(false);
    const auto removed = Add();
    const auto kept = Add<OtherTile>();
    tiles->RemovePopups<SampleTile>();
    tiles->IsActive(true);
    ui.Frame();
    EXPECT_FALSE(removed);
    EXPECT_TRUE(kept->works());
}

TEST_F(TilePopupManagerTest, RemovingAClassEndsTheDisplayOfItsTile) {
    const auto removed = Add();
    const auto next = Add<OtherTile>();
    ui.Wait(1);
    // Here the tile is already on display, so its removal must also let the next one start.
    tiles->RemovePopups<SampleTile>();
    ui.Frame();
    EXPECT_FALSE(removed);
    EXPECT_TRUE(next->works());
}

} // namespace
} // namespace GameCore::UI
