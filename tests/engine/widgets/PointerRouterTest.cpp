/*
 * Follows pointer events from the input to the widget that gets them. A probe on each of two
 * widgets writes the events down as "name.event", and the tests send fingers, mouse and movement
 * keys and compare the protocol, order included. Input is only queued by the calls and is
 * delivered by the next frame, which is why the tests read the protocol through Events. Between
 * them they settle who is hit, who keeps a pointer, and when a release counts as a click.
 */
#include "engine/widgets/WidgetFixture.h"

namespace Engine {
namespace {

/// Writes down the pointer events of its object.
class PointerProbe final : public Component, public PointerListener {
public:
    // Keeps a reference, so the string must outlive the probe; here it is the fixture's record.
    explicit PointerProbe(std::string& protocol) : record(protocol) {}

    Vector2 lastDragPosition;

private:
    void Note(const std::string& event) { record += object()->name() + "." + event + " "; }
    void OnPress(const PointerEventData&) override { Note("press"); }
    void OnDragStart(const PointerEventData&) override { Note("start"); }
    void OnDrag(const PointerEventData& data) override {
        // Only drags carry the pointer's number, which tells fingers 0 and 1 from the movement
        // keys, which report as 100.
        Note("drag" + std::to_string(data.pointer));
        lastDragPosition = data.position;
    }
    void OnDragEnd(const PointerEventData&) override { Note("end"); }
    void OnRelease(const PointerEventData&) override { Note("release"); }
    void OnClick(const PointerEventData&) override { Note("click"); }
    void OnHover(bool isOver) override { Note(isOver ? "enter" : "leave"); }
    void OnScroll(float) override { Note("scroll"); }

    std::string& record;
};

class PointerRouterTest : public WidgetFixture {
protected:
    void ShowPair() {
        // Only a has a keyReach, so it is the one that answers the movement keys. The areas span
        // -400 to -200 and 200 to 400 and leave a gap between them.
        Show(R"(<Widget name="a" with="TouchArea" size="200" at="-300 0" keyReach="99"/>
                <Widget name="b" with="TouchArea" size="200" at="300 0"/>)");
        for (const char* const name : {"a", "b"}) The(name)->object()->Add<PointerProbe>(record);
    }
    void ShowAbove(const std::string& xml) { Template::Parse(xml).Instantiate(shown); }
    // The dialog covers the whole design area and lies above the pair by its depth. It has no
    // probe, so its own events don't appear in the protocol.
    void OpenDialog() { ShowAbove(R"(<Panel with="TouchArea" size="1920 1080" depth="1"/>)"); }
    std::string Events() {
        Frame();
        return Taken();
    }

    Input& input = stage.input();
    const Vector2 a = ScreenPoint({-300, 0});
    const Vector2 b = ScreenPoint({300, 0});
};

TEST_F(PointerRouterTest, HitsTheTopmostEnabledArea) {
    // Each case is hit at the screen centre. Later siblings and children lie on top unless a depth
    // says otherwise, and a depth inside one panel doesn't compete with another panel: 1 on the
    // panel beats 99 outside it. The small area at 40 is widened to 96 and so reaches from -8 to
    // 88, which includes the centre. The turned one stands upright and covers -50 to 250.
    const std::pair<std::string, std::string> cases[] = {
        {R"(<A name="first"/><A name="second"/>)", "second"},
        {R"(<A name="parent"><A name="child"/></A>)", "child"},
        {R"(<A name="deep" depth="1"/><A name="late"/>)", "deep"},
        {R"(<Panel depth="1"><A name="raised"/></Panel><A name="deep" depth="99"/>)", "raised"},
        {R"(<Panel depth="9"><A name="outer"/><Panel><A name="nested"/></Panel></Panel>)", "nested"},
        {R"(<A name="low"/><A name="off" TouchArea.enabled="false"/><A name="hidden" active="false"/>)",
         "low"},
        {R"(<A name="low"/><Image size="100" face="white"/><A name="flat" scale="0"/>)", "low"},
        {R"(<A name="low"/><Panel size="10" at="40 0" clips="true"><A name="clipped"/></Panel>)", "low"},
        {R"(<A name="small" size="10" at="40 0" atLeast="96"/>)", "small"},
        {R"(<A name="turned" size="300 10" at="0 100" turn="0 0 90"/>)", "turned"},
        {R"(<A name="aside" at="200 0"/>)", ""},
    };
    for (const auto& [xml, expected] : cases) {
        Show(R"(<Define name="A"><Widget with="TouchArea" size="100"/></Define>)" + xml);
        const auto hit = root->HitAt(ScreenPoint({}));
        EXPECT_EQ(hit ? hit->name() : "", expected) << xml;
    }
}

TEST_F(PointerRouterTest, EachFingerStaysWithWhatItPressed) {
    ShowPair();
    input.Press(0, a);
    input.Press(1, b);
    EXPECT_EQ(Events(), "a.press b.press ");
    input.Move(0, b);
    input.Move(1, b + Vector2{5, 0});
    // Finger 0 is now over b, yet a gets the drag, because a pointer belongs to what it pressed.
    // Finger 1 has moved by 5 pixels, too little to start a drag.
    EXPECT_EQ(Events(), "a.start a.drag0 ");
    input.Move(1, a);
    EXPECT_EQ(Events(), "b.start b.drag1 ");
    input.Release(0, b);
    input.Release(1, b);
    // A click needs a release over the pressed object. Finger 0 ends over b and gives a no click;
    // finger 1 returns to b and clicks in spite of its drag.
    EXPECT_EQ(Events(), "a.end a.release b.drag1 b.end b.release b.click ");
}

TEST_F(PointerRouterTest, APressEndsQuietlyWhenItsObjectIsDestroyed) {
    ShowPair();
    input.Press(0, a);
    The("a")->object()->Destroy();
    // The press is still delivered, since the object lives until the frame has run. The later
    // release finds nobody and is dropped without an event.
    EXPECT_EQ(Events(), "a.press ");
    input.Release(0, b);
    EXPECT_EQ(Events(), "");
}

TEST_F(PointerRouterTest, ACancelledTouchIsReleasedWithoutAClick) {
    ShowPair();
    input.Press(0, a);
    input.Press(1, b);
    Events();
    input.Move(0, a + Vector2{50, 0});
    EXPECT_EQ(Events(), "a.start a.drag0 ");
    input.CancelTouches();
    // Only the finger that was dragging gets an end before its release.
    EXPECT_EQ(Events(), "a.end a.release b.release ");
}

TEST_F(PointerRouterTest, ARestingFingerClicksWhatHasSlippedAwayButNotWhatADialogCovers) {
    ShowPair();
    input.Press(0, b);
    Events();
    // Moves b up so that it spans 100 to 300 and no longer lies under the finger, which has stayed
    // where it was. That still clicks, whereas a dialog opened over the widget prevents it.
    The("b")->transform().localPosition({300, 200, 0});
    input.Release(0, b);
    EXPECT_EQ(Events(), "b.release b.click ");

    input.Press(0, a);
    Events();
    OpenDialog();
    input.Release(0, a);
    EXPECT_EQ(Events(), "a.release ");
}

TEST_F(PointerRouterTest, TheMouseHoversAndScrolls) {
    ShowPair();
    input.Hover(a);
    EXPECT_EQ(Events(), "a.enter ");
    input.Hover(b);
    input.Scroll(1);
    EXPECT_EQ(Events(), "a.leave b.enter b.scroll ");

    OpenDialog();
    // An extra frame without any input: the hover must be worked out afresh each time, not just
    // when the mouse moves.
    Frame();
    EXPECT_EQ(Events(), "b.leave ") << "a mouse at rest notices what covers the widget";
}

TEST_F(PointerRouterTest, TheMovementKeysAreASecondFinger) {
    ShowPair();
    input.Press(0, b);
    input.PressKey(Key::D);
    EXPECT_EQ(Events(), "b.press a.press a.start a.drag100 ");
    input.PressKey(Key::Up);
    EXPECT_EQ(Events(), "a.drag100 ");
    // Two keys at once don't reach further than one: 99 / √2 is about 70 along each axis. As 99 is
    // less than the half size of 100, the pointer stays over a and its release clicks.
    EXPECT_LT(The<PointerProbe>("a")->lastDragPosition.Distance(a + Vector2{70, 70}), 0.5f);
    input.ReleaseKey(Key::D);
    input.ReleaseKey(Key::Up);
    EXPECT_EQ(Events(), "a.end a.release a.click ");
}

TEST_F(PointerRouterTest, ADialogStopsTheMovementKeysButASmallButtonDoesNot) {
    ShowPair();
    // Covers the centre of a but not all of the screen; the keys must still reach a beneath it.
    ShowAbove(R"(<Widget with="TouchArea" size="100" at="-300 0"/>)");
    input.PressKey(Key::D);
    EXPECT_EQ(Events(), "a.press a.start a.drag100 ");
    OpenDialog();
    EXPECT_EQ(Events(), "a.end a.release ");
}

TEST_F(PointerRouterTest, HeldKeysGiveWayToAFingerOnTheirAreaAndResumeAfterIt) {
    ShowPair();
    input.PressKey(Key::D);
    Events();
    input.Press(0, a);
    // The pointer of the keys is released completely before the finger's press arrives, so a never
    // has both at once.
    EXPECT_EQ(Events(), "a.end a.release a.click a.press ");
    input.Release(0, a);
    // D is still down, so the keys press anew as soon as the finger is gone, without another key
    // event.
    EXPECT_EQ(Events(), "a.release a.click a.press a.start a.drag100 ");
}

} // namespace
} // namespace Engine
