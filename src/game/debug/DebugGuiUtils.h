#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/debug/DebugGui.h"

namespace Rerorod {

/// The widgets of testers' menus, in sizes that suit every screen: 24 rows make its height, and 32 units its
/// width, of which a screen that is wider than high gives only a square. Rows, columns and lists are those of
/// Engine::DebugGui.
struct DebugGuiUtils {
    using Style = Engine::DebugGui::Look;

    static constexpr int TabCount = 2;
    /// Rows
    static constexpr float ButtonHeight = 0.75f;

    static float RelativeWidth(float units);
    static float RelativeHeight(float rows);

    static Style ButtonStyle();
    /// On a darker ground, like a heading.
    static Style BoldButtonStyle();
    static Style GetButtonStyle(bool bold) { return bold ? BoldButtonStyle() : ButtonStyle(); }
    static Style LabelStyle();
    static Style BoldLabelStyle();

    /// A part of the screen, in units and rows from its upper left corner.
    static void AreaScope(const Engine::Rect& area, const std::function<void()>& content);
    /// A column of so many units; without them, of all that are left.
    static void VerticalScope(float width, const std::function<void()>& content);
    /// Pixels
    static Engine::Vector2 TabSize();
    /// One of the places along the screen's upper edge, from the left, for the button that opens a menu.
    static void Tab(int index, const std::function<void()>& content);
    /// Most of the screen, for an open menu. Its content scrolls below the header, which stays in reach.
    static void Panel(const std::string& name, Engine::Vector2& scrollPos,
                      const std::function<void()>& header, const std::function<void()>& content);

    // True when it was clicked.
    static bool Button(const std::string& text, bool bold = false, bool expandWidth = true,
                       float relativeHeight = 1);
    /// Takes all the room that is left.
    static bool ButtonExtendable(const std::string& text, bool bold = false);

    // Marks of emphasis, <b> and <i>, are left out.
    /// At least a row high.
    static void Label(const std::string& text, bool bold = false);
    /// As high as its lines.
    static void LabelExtendable(const std::string& text, bool bold = false);

    /// One row; the text takes what is typed. True when the button was clicked. The field bears the button's
    /// name.
    static bool TextFieldWithButton(std::string& fieldText, const std::string& buttonText,
                                    bool boldButton = false);
    /// Buttons in rows of so many, the selected one in brackets. Gives the one that is selected now.
    static int SelectionGrid(int selected, const std::vector<std::string>& content, int itemsInRow);
};

}  // namespace Rerorod
