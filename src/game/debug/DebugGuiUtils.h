#pragma once

#include <string>
#include <vector>

namespace Rerorod {

/// The widgets of testers' menus, in sizes that suit every screen: 32 units make its width, 24 rows its
/// height.
struct DebugGuiUtils {
    static float RelativeWidth(float units);
    static float RelativeHeight(float rows);

    /// As wide as there is room. True when it was clicked.
    static bool Button(const std::string& text, float rows = 1);
    static void Label(const std::string& text);
    /// One row; the text takes what is typed. True when the button was clicked. The field bears the button's
    /// name.
    static bool TextFieldWithButton(std::string& fieldText, const std::string& buttonText);
    /// Buttons in rows of so many, the selected one in brackets. Gives the one that is selected now.
    static int SelectionGrid(int selected, const std::vector<std::string>& content, int itemsInRow);
};

}  // namespace Rerorod
