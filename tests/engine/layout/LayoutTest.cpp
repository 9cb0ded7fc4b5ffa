/*
 * Checks the layout components by building small object trees, letting them run and comparing
 * where the children end up. Make builds a plain object of a given size, and Place turns a child's
 * position into a rect counted from the parent's upper left corner, so expected values read
 * downwards. Layouts run either through a step of the world or at once through Layout::RebuildNow,
 * and several tests depend on which of the two was used.
 */
#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "engine/ui/layout/CellLayout.h"
#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayout.h"

using namespace Engine;

namespace {

Ref<SceneObject> Make(Vector2 size, const Ref<SceneObject>& parent = nullptr) {
    const Ref<SceneObject> object = SceneObject::Create("object", parent);
    object->Transform.SetSize(size);
    return object;
}

/// From the parent's upper left corner, downwards.
Rect Place(const Ref<SceneObject>& child) {
    // Both rects are relative to their own object's pivot, and the child's local position leads
    // from one pivot to the other, so the result holds for any pivot. With centred pivots in a 500
    // by 120 parent, a 30 by 40 child at (-225, 20) gives x = -225 - 15 + 250 = 10 and y = 60 - 20
    // - 20 = 20.
    const Rect own = child->Transform.GetRect(), outer = child->Parent()->Transform.GetRect();
    const Vector2 pivot = child->Transform.GetLocalPosition();
    return {pivot.X + own.XMin() - outer.XMin(), outer.YMax() - pivot.Y - own.YMax(), own.Width, own.Height};
}

}  // namespace

// At width 500, padding and spacing leave 475. Equal cells are 237.5 wide, so a 30 wide child is
// inset by 103.75 and starts at 113.75. With controlled widths the first gets its preferred 200
// and the second 50 plus the remaining 225. At width 225 there are 200 to share: the minimums take
// 150, and the other 50 are half of what the first lacks to its preferred size, so it gets 150. At
// width 50 both keep their minimums and run over the edge.
TEST_CASE("a row hands out its room") {
    struct Case {
        std::string What;
        float Width;
        bool Control;
        bool Expand;
        Alignment Where;
        std::vector<Rect> Places;
    };
    // Two objects: 100 to 200 wide; 50 wide, with the only flexible share. Both are 40 high as they stand.
    const Case cases[] = {
        {"own sizes", 500, false, false, Alignment::UpperLeft, {{10, 20, 30, 40}, {45, 20, 30, 40}}},
        {"to the right, below",
         500,
         false,
         false,
         Alignment::LowerRight,
         {{425, 60, 30, 40}, {460, 60, 30, 40}}},
        {"own sizes in wide cells",
         500,
         false,
         true,
         Alignment::MiddleCenter,
         {{113.75f, 40, 30, 40}, {356.25f, 40, 30, 40}}},
        {"the flexible one takes the rest",
         500,
         true,
         false,
         Alignment::UpperLeft,
         {{10, 20, 200, 40}, {215, 20, 275, 40}}},
        {"half way to the preferred size",
         225,
         true,
         false,
         Alignment::UpperLeft,
         {{10, 20, 150, 40}, {165, 20, 50, 40}}},
        {"too little room", 50, true, false, Alignment::UpperLeft, {{10, 20, 100, 40}, {115, 20, 50, 40}}},
    };
    for (const Case& test : cases) {
        CAPTURE(test.What);
        World world;
        const Ref<SceneObject> row = Make({test.Width, 120});
        const Ref<HorizontalLayout> layout = row->AddComponent<HorizontalLayout>();
        layout->Padding = {.Left = 10, .Bottom = 20, .Right = 10, .Top = 20};
        layout->Spacing = 5;
        layout->ControlChildWidth = test.Control;
        layout->ExpandChildWidth = test.Expand;
        layout->ChildAlignment = test.Where;
        // The order of creation is the order in the row. The hidden object stands between the two
        // measured ones, so if it took up room, the second would start at 80 instead of 45.
        const Ref<SceneObject> a = Make({30, 40}, row), hidden = Make({30, 40}, row), b = Make({30, 40}, row),
                               ignored = Make({30, 40}, row);
        const Ref<LayoutElement> first = a->AddComponent<LayoutElement>();
        first->MinWidth = 100;
        first->PreferredWidth = 200;
        const Ref<LayoutElement> second = b->AddComponent<LayoutElement>();
        second->MinWidth = 50;
        second->FlexibleWidth = 1;
        hidden->SetActive(false);
        ignored->AddComponent<LayoutElement>()->IgnoreLayout = true;

        world.Step();
        CHECK(Place(a).ToString() == test.Places[0].ToString());
        CHECK(Place(b).ToString() == test.Places[1].ToString());
        // An ignored child must not be moved at all, so it is still at the origin where it was
        // made.
        CHECK(ignored->Transform.GetLocalPosition() == Vector3());
    }
}

TEST_CASE("a layout moves things only when it has something new to say") {
    World world;
    const Ref<SceneObject> column = Make({100, 300});
    const Ref<VerticalLayout> layout = column->AddComponent<VerticalLayout>();
    const Ref<SceneObject> a = Make({100, 50}, column), b = Make({100, 50}, column);
    world.Step();
    CHECK(Place(b).Y == 50);

    b->Transform.AnchoredPosition.Y -= 7;  // an animation
    // The step must leave the shifted child alone, as nothing the layout depends on has changed.
    // If it placed its children in every frame, no animation could move them.
    world.Step();
    CHECK(Place(b).Y == 57);
    // An explicit rebuild places the children even without a change, which overrides the shift.
    Layout::RebuildNow(column);
    CHECK(Place(b).Y == 50);

    a->Transform.SetHeight(80);
    world.Step();
    CHECK(Place(b).Y == 80);
    b->SetAsFirstSibling();
    world.Step();
    CHECK(Place(a).Y == 50);
    // No step follows, so the place has to hold through the anchoring alone: resizing the column
    // keeps the child 50 below its upper edge.
    column->Transform.SetSize({200, 500});  // places count from the corner
    CHECK(Place(a).Y == 50);

    // While the layout is disabled, neither the new height nor the hidden sibling moves anything.
    // Once it is enabled again and rebuilt, the hidden child takes no room and the other one moves
    // up to 0.
    layout->SetEnabled(false);
    a->Transform.SetHeight(10);
    b->SetActive(false);
    world.Step();
    CHECK(Place(b).Y == 0);
    layout->SetEnabled(true);
    Layout::RebuildNow(column);
    CHECK(Place(a).Y == 0);
}

TEST_CASE("what holds others fits them in one pass") {
    World world;
    const Ref<SceneObject> list = Make({300, 10});
    const Ref<VerticalLayout> layout = list->AddComponent<VerticalLayout>();
    layout->Spacing = 10;
    list->AddComponent<ContentSizeFitter>()->VerticalFit = FitMode::Preferred;
    std::vector<Ref<SceneObject>> rows;
    // The first row holds one object of 40 by 20, the second three of 40 by 60. Both rows start
    // with no size, so the list can't know its height before they have been fitted.
    for (const int items : {1, 3}) {
        const Ref<SceneObject> row = rows.emplace_back(Make({0, 0}, list));
        row->AddComponent<HorizontalLayout>();
        const Ref<ContentSizeFitter> fitter = row->AddComponent<ContentSizeFitter>();
        fitter->HorizontalFit = fitter->VerticalFit = FitMode::Preferred;
        for (int i = 0; i < items; ++i) Make({40, 20.0f * static_cast<float>(items)}, row);
    }
    // A single call has to settle both levels: the rows become 40 by 20 and 120 by 60, then the
    // list becomes 20 + 10 + 60 = 90 high. No step follows that could correct a stale size.
    Layout::RebuildNow(list);
    CHECK(list->Transform.GetSize() == Vector2{300, 90});
    CHECK(Place(rows[0]) == Rect{0, 0, 40, 20});
    CHECK(Place(rows[1]) == Rect{0, 30, 120, 60});
    CHECK(Place(rows[1]->Child(2)) == Rect{80, 0, 40, 60});
}

TEST_CASE("grids and tables") {
    World world;
    const auto fill = [](const Ref<SceneObject>& parent) {
        std::vector<Ref<SceneObject>> cells;
        for (int i = 0; i < 5; ++i) cells.push_back(Make({1, 1}, parent));
        return cells;
    };
    const Ref<SceneObject> gridObject = Make({320, 500}), tableObject = Make({400, 500});
    const Ref<GridLayout> grid = gridObject->AddComponent<GridLayout>();
    grid->Spacing = {10, 20};
    gridObject->AddComponent<ContentSizeFitter>()->VerticalFit = FitMode::Preferred;
    const auto cells = fill(gridObject);

    const Ref<TableLayout> table = tableObject->AddComponent<TableLayout>();
    table->ColumnWidths = {100, 50};
    table->MinRowHeight = 30;
    table->ChildAlignment = Alignment::UpperCenter;
    const auto entries = fill(tableObject);
    entries[2]->AddComponent<LayoutElement>()->PreferredHeight = 70;

    world.Step();
    // Three cells of 100 and two gaps of 10 fill the width of 320, so a full row must not wrap
    // early. The fifth cell falls into the second row at 100 + 20 = 120, and the fitted height is
    // 2 * 100 + 20 = 220.
    CHECK(Place(cells[2]) == Rect{220, 0, 100, 100});  // three fit exactly
    CHECK(Place(cells[4]) == Rect{110, 120, 100, 100});
    CHECK(gridObject->Transform.GetSize().Y == 220);
    // The columns take 150 of 400, so centring starts them at 125 and the second one at 225. The
    // preferred height of 70 raises the whole second row, its neighbour included, while the other
    // rows keep the minimum of 30.
    CHECK(Place(entries[1]) == Rect{225, 0, 50, 30});
    CHECK(Place(entries[3]) == Rect{225, 30, 50, 70});
    CHECK(Place(entries[4]) == Rect{125, 100, 100, 30});

    grid->ColumnCount = 2;
    // With no columns left the table has nothing to divide its entries by. The step still has to
    // return, and the grid beside it has to pick up its new column count.
    table->ColumnWidths.clear();  // nowhere to put anything
    world.Step();
    CHECK(Place(cells[2]) == Rect{0, 120, 100, 100});
}

TEST_CASE("proportions are kept") {
    World world;
    const Ref<SceneObject> room = Make({400, 100});
    const Ref<SceneObject> picture = Make({80, 80}, room);
    const Ref<AspectFitter> fitter = picture->AddComponent<AspectFitter>();
    fitter->AspectRatio = 2;
    const std::pair<AspectMode, Vector2> cases[] = {
        {AspectMode::WidthControlsHeight, {80, 40}},
        {AspectMode::HeightControlsWidth, {160, 80}},
        {AspectMode::FitInParent, {200, 100}},
        {AspectMode::EnvelopeParent, {400, 200}},
    };
    for (const auto& [mode, size] : cases) {
        // Each mode starts from the same square, because the size left by the mode before would
        // otherwise feed into the next one. From 80 by 40, for example, controlling the width by
        // the height would give 80 again instead of 160.
        picture->Transform.SetSize({80, 80});
        fitter->Mode = mode;
        world.Step();
        CHECK(picture->Transform.GetSize() == size);
    }
}
