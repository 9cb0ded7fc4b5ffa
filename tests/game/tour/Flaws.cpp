/*
 * Finds visible faults by building the draw list anew and judging what is in it. FindFlaws goes
 * through the drawn items once: texts and pictures are judged on the spot, while the areas that
 * catch taps are gathered per button and judged after the loop, because several graphics can
 * belong to one button. The cells of a crossword are looked up in the world instead. Sizes of
 * texts and buttons are measured in pixels and divided by the scale of the canvas, so the limits
 * do not depend on the screen's resolution.
 */
#include "Flaws.h"

#include <algorithm>
#include <cmath>
#include <regex>

#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/input/PointerHandlers.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Image.h"
#include "engine/ui/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "game/screens/crossword/grid/WordsArea.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "runtime/Format.h"

namespace {

using Engine::Rect;
using Engine::SceneObject;
using Engine::Vector2;
using Drawn = Engine::DrawList::Item;
using Flaws = std::vector<std::string>;

// In units of the canvas
constexpr float SmallestText = 46;
constexpr Vector2 SmallestButton{165, 165};
constexpr Vector2 SmallestKey{135, 190};
/// For rounding, and for what breathes.
constexpr float Leeway = 0.97f;

// Gives 1 for an object outside a canvas, which is then judged in plain pixels.
float PixelsPerUnit(const SceneObject& object) {
    const auto canvas = Engine::Canvas::Of(object);
    return canvas ? canvas->ScaleFactor() : 1;
}

// Takes two opposite corners in either order, so a mirrored object gets no negative size: (5, 1)
// and (2, 7) give x 2, y 1, width 3 and height 6.
Rect Between(Vector2 a, Vector2 b) {
    return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::abs(a.X - b.X), std::abs(a.Y - b.Y)};
}

Vector2 PixelOf(const SceneObject& object, Vector2 point) {
    return Engine::WorldToScreen(object, object.Transform.ToWorld(point));
}

/// How much larger than its own numbers say the object is drawn.
float ScaleOf(const SceneObject& object) {
    // Two points 100 units apart are followed to the screen, so the scales of all parents count,
    // and the length of the step stays right for turned objects. At scale 0.5 and 2 pixels per
    // unit the step is 100 pixels: 100 / 100 / 2 = 0.5.
    const Vector2 step = PixelOf(object, {0, 100}) - PixelOf(object, {0, 0});
    return std::hypot(step.X, step.Y) / 100 / PixelsPerUnit(object);
}

bool IsRaw(const std::string& text) {
    // Finds dashes and slashes left as fillers, a placeholder such as {0}, a key such as
    // Windows.Shop.Title at the start, and an underscore between small letters. The key needs two
    // dots, so "End.Next" passes.
    static const std::regex raw(R"(---|///|\{\d|^\w+\.\w+\.[A-Za-z]|[a-z]_[a-z])");
    return std::regex_search(text, raw);
}

/// The typeface leaves much room around its lines, so only the letters themselves must stay inside.
bool Fits(Engine::Text& text) {
    const Engine::TextLayout& layout = text.Layout();
    if (!layout.IsOverflowing) return true;
    // Where the text may not run over its place, an overflow counts at once; otherwise the letters
    // are measured.
    if (text.Overflow != Engine::TextOverflow::Overflow) return false;
    const float height =
        layout.Lines.front().BaseLine - layout.Lines.back().BaseLine + 0.75f * layout.FontSize;
    const Rect area = text.Owner().Transform.GetRect();
    return layout.Size.X * Leeway <= area.Width && height * Leeway <= area.Height;
}

void CheckText(Engine::Text& text, Flaws& flaws) {
    if (text.Layout().Glyphs.Vertices.empty()) return;
    const auto report = [&](const std::string& flaw) {
        flaws.push_back(Runtime::Format("{0}: '{1}' {2}", text.Owner().Path(), text.Value, flaw));
    };
    std::string shown;
    float smallest = text.Layout().FontSize;
    for (const Engine::TextCharacter& character : text.Layout().Characters) {
        // Other characters become '?', which none of the patterns for raw text can match.
        shown += character.Code < 128 ? static_cast<char>(character.Code) : '?';
        // One small visible character is enough to make the whole text too small; hidden ones do
        // not count.
        if (character.IsVisible) smallest = std::min(smallest, character.FontSize);
    }
    if (IsRaw(shown)) report("is raw");
    if (!Fits(text)) report("does not fit");
    const float size = smallest * ScaleOf(text.Owner());
    // A size of 0 belongs to an object scaled down to nothing and is passed over. The limit is 46
    // * 0.97 = 44.62.
    if (size > 0 && size < SmallestText * Leeway) report(Runtime::Format("has size {0:F0}", size));
}

bool ShowsSubstitute(Engine::Graphic& graphic) {
    const auto isSubstitute = [](const auto& sprite) {
        return sprite && sprite->Texture == Engine::Texture::Substitute();
    };
    // A missing sprite is not a substitute. A text is judged by the sprites set between its
    // letters, and other kinds of graphic pass.
    if (const auto* image = dynamic_cast<Engine::Image*>(&graphic)) return isSubstitute(image->Sprite);
    if (const auto* image = dynamic_cast<Engine::SpriteRenderer*>(&graphic))
        return isSubstitute(image->Sprite);
    auto* text = dynamic_cast<Engine::Text*>(&graphic);
    return text && std::ranges::any_of(text->Layout().Sprites, isSubstitute, &Engine::InlineSprite::Sprite);
}

/// The pixels on which a button answers.
struct TouchArea {
    Engine::Ref<SceneObject> Button;
    Rect Pixels;
    // Set when the button's first graphic is clipped, as in a list that scrolls. Such a button may
    // leave the safe area.
    bool IsInList = false;
};

void AddTouchArea(const Drawn& drawn, std::vector<TouchArea>& areas) {
    SceneObject& object = drawn.Graphic->Owner();
    const auto button = Engine::FindHandler<Engine::IPointerClick>(&object);
    if (!button) return;
    const Rect rect = object.Transform.GetRect();
    const Engine::Borders& padding = drawn.Graphic->RaycastPadding;
    // Padding above 0 shrinks the area and padding below 0 widens it: a graphic 100 wide with -20
    // on the left and right answers on 140.
    const Rect pixels = Between(PixelOf(object, rect.Min() + Vector2{padding.Left, padding.Bottom}),
                                PixelOf(object, rect.Max() - Vector2{padding.Right, padding.Top}));
    const auto known = std::ranges::find(areas, button, &TouchArea::Button);
    if (known == areas.end()) return areas.push_back({button, pixels, drawn.Clip.has_value()});
    const Rect old = known->Pixels;
    // The area grows to the box around all graphics of the button, gaps included: 0 to 50 and 80
    // to 120 become 0 to 120.
    known->Pixels = Between({std::min(old.XMin(), pixels.XMin()), std::min(old.YMin(), pixels.YMin())},
                            {std::max(old.XMax(), pixels.XMax()), std::max(old.YMax(), pixels.YMax())});
}

void CheckGrid(Flaws& flaws) {
    const auto grid = Engine::World::Get().FindComponent<Rerorod::WordsArea>();
    if (!grid) return;
    const Rect area = grid->Owner().Transform.WorldRect();
    for (const auto& cell : grid->Owner().GetComponentsInChildren<Rerorod::RidoLetterItem>()) {
        const Rect own = cell->Owner().Transform.WorldRect();
        // A cell may stick out by 3 percent of its size, and the first that goes further ends the
        // check, so a grid is reported once.
        const Vector2 slack = own.Size() * (1 - Leeway);
        if (!area.Contains(own.Min() + slack) || !area.Contains(own.Max() - slack))
            return flaws.push_back("The grid leaves its sheet");
    }
}

void CheckButton(const TouchArea& area, Flaws& flaws) {
    SceneObject& button = *area.Button;
    const auto report = [&](const std::string& flaw) {
        if (Engine::CanClickAt(button)) flaws.push_back(button.Path() + " " + flaw);
    };
    // Cells are as large as their puzzle lets them be.
    if (button.GetComponentInParent<Rerorod::LetterItem>() || button.GetComponent<Rerorod::RidoLetterItem>())
        return;

    const Vector2 size = area.Pixels.Size() / PixelsPerUnit(button);
    const Vector2 least = button.GetComponentInParent<Rerorod::Keyboard>() ? SmallestKey : SmallestButton;
    // With the leeway a button needs 160.05 units each way, so 200 x 120 fails by its height.
    if (size.X < least.X * Leeway || size.Y < least.Y * Leeway)
        report(Runtime::Format("answers on {0:F0} x {1:F0}", size.X, size.Y));

    const Rect safe = Engine::Device::Shared().Profile.Screen.SafeArea;
    // What is taller than half the safe area counts as a backdrop, which may reach the edges of
    // the screen.
    const bool isBackdrop = area.Pixels.Height > safe.Height / 2;
    // The button's own rectangle is used, not its touch area, so padding may reach past the edge.
    const Rect own = button.Transform.GetRect();
    const bool isSafe = safe.Contains(PixelOf(button, own.Min()) + Vector2{1, 1}) &&
                        safe.Contains(PixelOf(button, own.Max()) - Vector2{1, 1});
    if (!isSafe && !isBackdrop && !area.IsInList) report("leaves the safe area");
}

}  // namespace

std::vector<std::string> FindFlaws() {
    Engine::DrawList list;
    list.Build(Engine::World::Get());
    Flaws flaws;
    std::vector<TouchArea> areas;
    for (const Drawn& drawn : list.Items()) {
        Engine::Graphic& graphic = *drawn.Graphic;
        // Comes before the test for opacity, because a graphic that can hardly be seen may still
        // be what answers the finger.
        if (graphic.RaycastTarget && drawn.CatchesTaps) AddTouchArea(drawn, areas);
        if (drawn.Opacity * graphic.Color.A < 0.9f) continue;  // on its way in or out
        if (auto* text = dynamic_cast<Engine::Text*>(&graphic)) CheckText(*text, flaws);
        if (ShowsSubstitute(graphic)) flaws.push_back(graphic.Owner().Path() + " is a substitute");
    }
    for (const TouchArea& area : areas) CheckButton(area, flaws);
    CheckGrid(flaws);
    return flaws;
}
