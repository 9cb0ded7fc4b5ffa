#include "game/debug/DebugGuiUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/debug/DebugGui.h"
#include "engine/ui/Camera.h"
#include "runtime/Text.h"

namespace Rerorod {

using Engine::DebugGui;

static float FontSize(float rows) {
    constexpr float lineHeight = 1.2f;  // the GUI measures a font by its lines
    return std::trunc(DebugGuiUtils::RelativeHeight(rows)) * lineHeight;
}

float DebugGuiUtils::RelativeWidth(float units) {
    return Engine::ScreenSize().X * units / 32;
}

float DebugGuiUtils::RelativeHeight(float rows) {
    return Engine::ScreenSize().Y * rows / 24;
}

void DebugGuiUtils::Tab(int index, const std::function<void()>& content) {
    const Engine::Vector2 size = Engine::ScreenSize() * TabSize;
    DebugGui::Get().Area({size.X * static_cast<float>(index), 0, size.X, size.Y}, content);
}

void DebugGuiUtils::Panel(const std::string& name, Engine::Vector2& scrollPos,
                          const std::function<void()>& content) {
    const Engine::Vector2 screen = Engine::ScreenSize();
    const float margin = screen.X * 0.05f;
    DebugGui::Get().Area({margin, margin, screen.X * 0.9f, screen.Y * 0.9f},
                         [&] { DebugGui::Get().Scroll(name, scrollPos, content); });
}

bool DebugGuiUtils::Button(const std::string& text, float rows) {
    return DebugGui::Get().Button(text, {.FontSize = FontSize(0.4f), .Size = {-1, RelativeHeight(rows)}});
}

void DebugGuiUtils::Label(std::string text) {
    for (const char* mark : {"<b>", "</b>", "<i>", "</i>"}) text = Runtime::ReplaceAll(text, mark, "");
    DebugGui::Get().Label(text, {.FontSize = FontSize(0.3f), .Size = {}});
}

bool DebugGuiUtils::TextFieldWithButton(std::string& fieldText, const std::string& buttonText) {
    bool isClicked = false;
    DebugGui::Get().Row([&] {
        const float buttonWidth =
            std::clamp(DebugGui::Get().TextWidth(buttonText, FontSize(0.4f)) + RelativeWidth(2),
                       RelativeWidth(10), RelativeWidth(20));
        fieldText = DebugGui::Get().TextField(
            buttonText, fieldText,
            {.FontSize = std::nearbyint(RelativeHeight(0.7f)), .Size = {-buttonWidth, RelativeHeight(1)}});
        isClicked = Button(buttonText);
    });
    return isClicked;
}

int DebugGuiUtils::SelectionGrid(int selected, const std::vector<std::string>& content, int itemsInRow) {
    // An open menu has 28 units; the scroll bar and the gaps take the rest.
    const float width = RelativeWidth(25) / static_cast<float>(itemsInRow);
    const int count = static_cast<int>(content.size());
    int result = selected;
    for (int first = 0; first < count; first += itemsInRow) {
        DebugGui::Get().Row([&] {
            for (int i = first; i < std::min(first + itemsInRow, count); ++i) {
                const std::string& text = content[static_cast<size_t>(i)];
                if (DebugGui::Get().Button(i == selected ? "[" + text + "]" : text,
                                           {.FontSize = FontSize(0.4f), .Size = {width, RelativeHeight(1)}}))
                    result = i;
            }
        });
    }
    return result;
}

}  // namespace Rerorod
