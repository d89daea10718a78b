/*
 * Checks which object hears of a touch and in what order the notices come. Touches are played
 * through the fixture's Tap, Press, MoveFinger, Release and Drag; buttons write their names into a
 * shared string and Witness components note each event they get. Both records are emptied when
 * read, so an expectation covers only what happened since the last reading, and a bare call to
 * Told throws away what doesn't matter.
 */
#include "engine/ui/button.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/touch_area.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

/// Writes down everything that it is told.
struct Witness : Component,
                 IPointerEnter,
                 IPointerExit,
                 IPointerDown,
                 IPointerUp,
                 IPointerClick,
                 IBeginDrag,
                 IDrag,
                 IEndDrag,
                 IDrop {
    std::string told;
    void OnPointerEnter(PointerData&) override { told += "enter "; }
    void OnPointerExit(PointerData&) override { told += "exit "; }
    void OnPointerDown(PointerData&) override { told += "down "; }
    void OnPointerUp(PointerData&) override { told += "up "; }
    void OnPointerClick(PointerData&) override { told += "click "; }
    void OnBeginDrag(PointerData&) override { told += "begin "; }
    void OnDrag(PointerData&) override { told += "drag "; }
    void OnEndDrag(PointerData&) override { told += "end "; }
    void OnDrop(PointerData& pointer) override { told += "drop:" + pointer.dragged->name + " "; }
    // Leaves an empty string behind, so that the next check starts afresh.
    std::string Told() { return std::exchange(told, ""); }
};

class PointersTest : public ScreenTest {
protected:
    Object& AddButton(Object& parent, std::string name, float x, float y, float width, float height) {
        Object& object = AddImage(parent, name, x, y, width, height);
        object.Add<Button>().click.Add([this, name] { clicks += name + " "; });
        return object;
    }
    std::string Clicks() { return std::exchange(clicks, ""); }
    std::string clicks;
};

TEST_F(PointersTest, ATouchGoesToWhatIsOnTop) {
    Object& below = AddButton(canvas, "Below", 100, 100, 200, 200);
    // Overlaps the first button between x = 200 and 300. As the later child it lies on top there,
    // which is why 250 finds it and 150 doesn't.
    Object& above = AddButton(canvas, "Above", 200, 100, 200, 200);
    Tap({150, 150});
    EXPECT_EQ(Clicks(), "Below ");
    Tap({250, 150});
    EXPECT_EQ(Clicks(), "Above ");
    EXPECT_TRUE(app->pointers.IsOverUi());
    // The touch that has ended still counts as over the UI until the next step.
    Step();
    EXPECT_FALSE(app->pointers.IsOverUi());

    CanvasGroup* group = &above.Add<CanvasGroup>();
    group->blocksTouches = false;
    Tap({250, 150});
    EXPECT_EQ(Clicks(), "Below ");
    group->blocksTouches = true;
    // Unlike blocksTouches = false, this keeps the group in the way: the touch stops at it and
    // doesn't reach the button below.
    group->interactable = false;
    Tap({250, 150});
    EXPECT_EQ(Clicks(), "") << "it lies there and can't be pressed";
    above.Get<Image>()->isHitTarget = false;
    Tap({250, 150});
    EXPECT_EQ(Clicks(), "Below ");
    below.Get<Button>()->interactable = false;
    Tap({250, 150});
    EXPECT_EQ(Clicks(), "");
    below.SetActive(false);
    Tap({150, 150});
    EXPECT_FALSE(app->pointers.IsOverUi());

    above.Get<Image>()->isHitTarget = true;
    // A scale of 0 can't be inverted, so a hit test that maps the touch into the object has to
    // reject this case, or a point far away could seem to be inside.
    above.SetLocalScale(0); // as it is when it begins to appear
    Tap({600, 900});
    EXPECT_FALSE(app->pointers.IsOverUi()) << "it isn't everywhere";
}

TEST_F(PointersTest, WhatAMaskHidesCantBePressed) {
    Object& window = AddBox(canvas, "Window", 0, 0, 200, 200);
    window.Add<RectMask>();
    AddButton(window, "Inside", 150, 0, 200, 100);
    Tap({180, 50});
    EXPECT_EQ(Clicks(), "Inside ");
    // Within the button, which reaches to x = 350, but beyond the mask's edge at 200.
    Tap({220, 50});
    EXPECT_EQ(Clicks(), "");
}

TEST_F(PointersTest, AClickNeedsTheSameThingAtBothEnds) {
    Object& panel = AddImage(canvas, "Panel", 0, 0, 400, 400);
    auto& witness = panel.Add<Witness>();
    Object& button = AddButton(panel, "Button", 100, 100, 100, 100);
    AddImage(button, "Label", 20, 20, 50, 50);

    Press({130, 130}); // on the label
    EXPECT_EQ(witness.Told(), "enter ") << "the button has the press";
    // Off the label, which ends at 170, yet still on the button. The click is judged by the object
    // that took the press, not by the topmost image at either end.
    Release({190, 190});
    EXPECT_EQ(Clicks(), "Button ");
    EXPECT_EQ(witness.Told(), "exit ");

    Press({130, 130});
    Release({300, 300});
    EXPECT_EQ(Clicks(), "");
    Press({130, 130});
    app->input.CancelAll();
    Step();
    EXPECT_EQ(Clicks(), "");
    witness.Told();

    Tap({300, 300});
    EXPECT_EQ(witness.Told(), "enter down up click exit ");
}

TEST_F(PointersTest, ADragTakesThePressAway) {
    Object& card = AddImage(canvas, "Card", 0, 0, 400, 400);
    auto& witness = card.Add<Witness>();
    AddButton(card, "Button", 100, 100, 200, 100);
    Object& slot = AddImage(canvas, "Slot", 0, 800, 400, 400);
    auto& target = slot.Add<Witness>();

    Press({150, 150});
    // Seven units are too few for a drag, so the press survives and ends in a click; the 40 units
    // further down are enough.
    MoveFinger({150, 150}, {157, 150}, 1);
    Release({157, 150});
    EXPECT_EQ(Clicks(), "Button ") << "a finger trembles";
    witness.Told();

    Press({150, 150});
    MoveFinger({150, 150}, {190, 150}, 1);
    // There is no "down", since the button took the press. The button doesn't handle drags, so the
    // card around it gets this one, and the button loses its click.
    EXPECT_EQ(witness.Told(), "enter begin drag ");
    Release({190, 150});
    EXPECT_EQ(Clicks(), "");
    witness.Told();

    // The card ends at y = 400, so the finger has left it by the time the drag begins, and "exit"
    // comes before "begin". The drop names the card, which is what is dragged, and not the button
    // where the finger went down.
    Drag({150, 150}, {150, 1000}, 2);
    EXPECT_EQ(target.Told(), "enter drop:Card exit ");
    EXPECT_EQ(witness.Told(), "enter exit begin drag drag end ");
}

TEST_F(PointersTest, ATriggerTakesOnlyWhatIsBound) {
    Object& panel = AddImage(canvas, "Panel", 0, 0, 400, 400);
    auto& witness = panel.Add<Witness>();
    Object& button = AddButton(panel, "Button", 0, 0, 400, 400);
    auto& trigger = button.Add<EventTrigger>();
    // Only this event is bound. If the trigger also claimed the unbound ones, the drag below would
    // end at the button and the panel would never hear of it.
    trigger.up.Add([this](PointerData&) { clicks += "up "; });
    Tap({100, 100});
    EXPECT_EQ(Clicks(), "up Button ") << "letting go is told before the click";
    witness.Told();
    Drag({100, 100}, {200, 100}, 1);
    EXPECT_NE(witness.Told().find("begin"), std::string::npos) << "the drag goes on to the panel";
}

TEST_F(PointersTest, TheWorldIsTouchedWhereNoCanvasIs) {
    Object& place = scene.Add("Place"); // the view is 4.5 x 8 around 0 0, so a unit has 160 pixels
    auto& area = place.Add<TouchArea>();
    auto& witness = place.Add<Witness>();
    place.SetPosition({1, 0, 0});
    // One unit right of the middle: 360 + 160 = 520.
    Tap({520, 640});
    EXPECT_EQ(witness.Told(), "enter down up click exit ");
    EXPECT_FALSE(app->pointers.IsOverUi());
    AddImage(canvas, "Cover", 360, 600, 200, 200);
    // The same point as before, but an image on the canvas now lies over it and comes before the
    // world.
    Tap({520, 640});
    EXPECT_EQ(witness.Told(), "");

    struct Case {
        AreaShape shape;
        Vec2 point;
        bool inside;
    };
    area.radius = 1;
    area.size = {2, 1};
    area.points = {{0, 0}, {1, 0}, {1, 1}, {0.5f, 0.2f}, {0, 1}};
    // The points are in the world, while the shapes lie around the place at 1 0. The box spans x
    // from 0 to 2 and y from -0.5 to 0.5. For the circle, 0.6 0.6 is 0.85 from the middle and 0.8
    // 0.8 is 1.13. The polygon has a notch down to 0.2 at its middle, so 0.5 0.5 is outside
    // although it is within the outer bounds.
    for (const Case& each :
         {Case{AreaShape::Box, {1.9f, 0.4f}, true}, Case{AreaShape::Box, {1.9f, 0.6f}, false},
          Case{AreaShape::Circle, {1.6f, 0.6f}, true}, Case{AreaShape::Circle, {1.8f, 0.8f}, false},
          Case{AreaShape::Polygon, {1.1f, 0.5f}, true}, Case{AreaShape::Polygon, {1.5f, 0.5f}, false}}) {
        area.shape = each.shape;
        EXPECT_EQ(area.Contains(each.point), each.inside) << int(each.shape) << " " << each.point.x;
    }
    // The polygon holds this point, as the loop has just shown, so only the disabling can keep At
    // from finding it.
    area.SetEnabled(false);
    EXPECT_FALSE(TouchArea::At({1.1f, 0.5f}));
}

TEST_F(PointersTest, AButtonThatVanishesUnderTheFingerHarmsNobody) {
    Object& first = AddButton(canvas, "First", 0, 0, 100, 100);
    // Runs after the handler that notes the name, and destroys the button while its own click is
    // still being told.
    first.Get<Button>()->click.Add([&] { first.Destroy(); });
    Tap({50, 50});
    Object& second = AddButton(canvas, "Second", 0, 0, 100, 100);
    Press({50, 50});
    // Goes between press and release, so the release has to cope with a pressed object that no
    // longer exists; neither a click nor a line in the log may come of it.
    second.Destroy();
    Step();
    Release({50, 50});
    EXPECT_EQ(Clicks(), "First ");
    EXPECT_TRUE(log.lines.empty()) << testing::PrintToString(log.lines);
}

} // namespace
} // namespace orbrush
