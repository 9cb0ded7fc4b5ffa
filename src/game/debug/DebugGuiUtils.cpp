/*
 * Converts units and rows into pixels and draws the menu widgets with them through
 * Engine::DebugGui. Sizes and styles are worked out from the current screen size in each call, so
 * a resized window needs no refresh. Callers must therefore not keep a style or a size from one
 * frame to the next.
 */
#include "game/debug/DebugGuiUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Camera.h"
#include "runtime/Text.h"

namespace Rerorod {

using Engine::DebugGui;

// On a screen 1080 pixels high, 0.3 rows are 13.5 pixels, cut to 13 and multiplied to 15.6. At a
// height of 720 the same font would come to 10.8, so the lower limit of 15 applies.
static float FontSize(float rows) {
    constexpr float lineHeight = 1.2f;  // the GUI measures a font by its lines
    constexpr float smallestLegible = 15;
    return std::max(std::trunc(DebugGuiUtils::RelativeHeight(rows)) * lineHeight, smallestLegible);
}

static bool SizedButton(const std::string& text, DebugGuiUtils::Style style, Engine::Vector2 size) {
    style.Size = size;
    return DebugGui::Get().Button(text, style);
}

static void SizedLabel(std::string text, bool bold, float height) {
    // Exactly these four marks are removed; other tags, or the same ones in capitals, stay in the
    // text.
    for (const char* mark : {"<b>", "</b>", "<i>", "</i>"}) text = Runtime::ReplaceAll(text, mark, "");
    DebugGuiUtils::Style style = bold ? DebugGuiUtils::BoldLabelStyle() : DebugGuiUtils::LabelStyle();
    style.Size.Y = height;
    DebugGui::Get().Label(text, style);
}

float DebugGuiUtils::RelativeWidth(float units) {
    // The shorter side counts, so on 1920 by 1080 a unit is 33.75 pixels and 32 units span 1080 of
    // the 1920.
    return std::min(Engine::ScreenSize().X, Engine::ScreenSize().Y) * units / 32;
}

float DebugGuiUtils::RelativeHeight(float rows) {
    // Rows follow the height alone, unlike units: 45 pixels each at a height of 1080.
    return Engine::ScreenSize().Y * rows / 24;
}

DebugGuiUtils::Style DebugGuiUtils::ButtonStyle() {
    return {.FontSize = FontSize(0.4f)};
}

DebugGuiUtils::Style DebugGuiUtils::BoldButtonStyle() {
    return {.FontSize = FontSize(0.5f), .Bold = true, .Color = Engine::Color{0.2f, 0.2f, 0.3f, 1}};
}

DebugGuiUtils::Style DebugGuiUtils::LabelStyle() {
    return {.FontSize = FontSize(0.3f)};
}

DebugGuiUtils::Style DebugGuiUtils::BoldLabelStyle() {
    return {.FontSize = FontSize(0.4f), .Bold = true};
}

void DebugGuiUtils::AreaScope(const Engine::Rect& area, const std::function<void()>& content) {
    DebugGui::Get().Area({RelativeWidth(area.X), RelativeHeight(area.Y), RelativeWidth(area.Width),
                          RelativeHeight(area.Height)},
                         content);
}

void DebugGuiUtils::VerticalScope(float width, const std::function<void()>& content) {
    DebugGui::Get().Column(RelativeWidth(width), content);
}

static constexpr float TabWidth = 8;  // units

Engine::Vector2 DebugGuiUtils::TabSize() {
    return {RelativeWidth(TabWidth), RelativeHeight(ButtonHeight)};
}

void DebugGuiUtils::Tab(int index, const std::function<void()>& content) {
    // Tab 0 begins at the left edge and tab 1 at 8 units. DebugTapCatcher covers TabCount of these
    // places, so an index must stay below that for its button to be shielded.
    AreaScope({TabWidth * static_cast<float>(index), 0, TabWidth, ButtonHeight}, content);
}

void DebugGuiUtils::Panel(const std::string& name, Engine::Vector2& scrollPos,
                          const std::function<void()>& header, const std::function<void()>& content) {
    const Engine::Vector2 screen = Engine::ScreenSize();
    // The margin is a twentieth of the shorter side. On 1920 by 1080 it is 54 pixels, which leaves
    // a width of 972, centred with its left edge at 474.
    const float margin = RelativeWidth(32) * 0.05f;
    const float width = RelativeWidth(32) - 2 * margin;
    DebugGui::Get().Area({(screen.X - width) / 2, margin, width, screen.Y * 0.9f}, [&] {
        // Drawn outside the scrolled part, so that the button that closes the menu does not scroll
        // away.
        header();
        DebugGui::Get().Scroll(name, scrollPos, content);
    });
}

bool DebugGuiUtils::Button(const std::string& text, bool bold, bool expandWidth, float relativeHeight) {
    // A width of -1 takes the room that is left, and 0 leaves it to the text.
    return SizedButton(text, GetButtonStyle(bold),
                       {expandWidth ? -1.0f : 0.0f, RelativeHeight(relativeHeight)});
}

bool DebugGuiUtils::ButtonExtendable(const std::string& text, bool bold) {
    return SizedButton(text, GetButtonStyle(bold), {-1, -1});
}

void DebugGuiUtils::Label(const std::string& text, bool bold) {
    SizedLabel(text, bold, RelativeHeight(1));
}

void DebugGuiUtils::LabelExtendable(const std::string& text, bool bold) {
    SizedLabel(text, bold, 0);
}

bool DebugGuiUtils::TextFieldWithButton(std::string& fieldText, const std::string& buttonText,
                                        bool boldButton) {
    DebugGui& gui = DebugGui::Get();
    // Two units of padding are added to the caption, within limits. On 1920 by 1080 a caption of
    // 100 pixels would need 167.5 and gets the least width, 337.5.
    const float buttonWidth =
        std::clamp(gui.TextWidth(buttonText, GetButtonStyle(boldButton)) + RelativeWidth(2),
                   RelativeWidth(10), RelativeWidth(20));
    const Style field{.FontSize = std::nearbyint(RelativeHeight(0.7f)),
                      .Size = {-buttonWidth, RelativeHeight(1)}};
    bool isClicked = false;
    gui.Row([&] {
        fieldText = gui.TextField(buttonText, fieldText, field);
        // Button expands by default, so it fills what the field has left of the row.
        isClicked = Button(buttonText, boldButton);
    });
    return isClicked;
}

int DebugGuiUtils::SelectionGrid(int selected, const std::vector<std::string>& content, int itemsInRow) {
    // An open menu has 28 units; the scroll bar and the gaps take the rest.
    const Engine::Vector2 size(RelativeWidth(25) / static_cast<float>(itemsInRow), RelativeHeight(1));
    // itemsInRow must be above zero, as the width is divided by it and the loop below advances by
    // it. Seven items in rows of three start rows at 0, 3 and 6, the last with a single button.
    const int count = static_cast<int>(content.size());
    int result = selected;
    for (int first = 0; first < count; first += itemsInRow) {
        DebugGui::Get().Row([&] {
            for (int i = first; i < std::min(first + itemsInRow, count); ++i) {
                const std::string& text = content[static_cast<size_t>(i)];
                // Brackets follow the selection passed in, so they move to a clicked item only
                // when the caller hands back the result in the next frame.
                if (SizedButton(i == selected ? "[" + text + "]" : text, ButtonStyle(), size)) result = i;
            }
        });
    }
    return result;
}

}  // namespace Rerorod
