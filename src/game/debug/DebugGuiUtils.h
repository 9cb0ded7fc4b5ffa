#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/math/Vector.h"

namespace Rerorod {

/// The widgets of testers' menus, in sizes that suit every screen: 32 units make its width, 24 rows its
/// height.
struct DebugGuiUtils {
    static constexpr int TabCount = 2;
    /// As shares of the screen.
    static constexpr Engine::Vector2 TabSize{0.25f, 0.75f / 24};

    static float RelativeWidth(float units);
    static float RelativeHeight(float rows);

    /// One of the places along the screen's upper edge, from the left, for the button that opens a menu.
    static void Tab(int index, const std::function<void()>& content);
    /// Most of the screen, for an open menu; it scrolls.
    static void Panel(const std::string& name, Engine::Vector2& scrollPos,
                      const std::function<void()>& content);

    /// As wide as there is room. True when it was clicked.
    static bool Button(const std::string& text, float rows = 1);
    /// Marks of emphasis, <b> and <i>, are left out.
    static void Label(std::string text);
    /// One row; the text takes what is typed. True when the button was clicked. The field bears the button's
    /// name.
    static bool TextFieldWithButton(std::string& fieldText, const std::string& buttonText);
    /// Buttons in rows of so many, the selected one in brackets. Gives the one that is selected now.
    static int SelectionGrid(int selected, const std::vector<std::string>& content, int itemsInRow);
};

}  // namespace Rerorod
