#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector.h"
#include "runtime/Delegate.h"

namespace Engine {

/// Plain menus over the game, for testers and developers. A menu is a function that names its buttons and
/// fields anew in every frame and acts on what they answer; nothing is kept between frames but what the menu
/// keeps itself. Menus draw themselves in FramePhase::Gui. Without a screen they run all the same, and a test
/// uses them by their labels.
class DebugGui {
public:
    /// The running game's.
    static DebugGui& Get();
    DebugGui();
    ~DebugGui();
    DebugGui(const DebugGui&) = delete;

    /// Called in every frame from now on.
    void AddMenu(Runtime::Action menu);
    void RemoveMenu(const Runtime::Action& menu);

    // For menus. Sizes are pixels; 0 takes what the text needs, a negative one all that is left.
    struct Look {
        float FontSize = 24;
        bool Bold = false;
        Vector2 Size = {};
        /// Of a button's ground or a label's letters, in place of the usual one.
        std::optional<Engine::Color> Color = {};
    };
    /// A text that is too long for it is written smaller.
    bool Button(const std::string& text, const Look& look);
    void Label(const std::string& text, const Look& look);
    /// The text after this frame's edits. The name tells fields apart; it is not shown.
    std::string TextField(const std::string& name, const std::string& text, const Look& look);
    void Space(float pixels);
    /// Takes its share of the room that its row, or else its area, had left in the last frame.
    void FlexibleSpace();
    float TextWidth(const std::string& text, const Look& look) const;

    /// What the content draws lies in a part of the screen (its Y counts from the top), below or beside each
    /// other, or in a list that scrolls. They end rightly when the content throws.
    void Area(const Rect& area, const std::function<void()>& content);
    void Row(const std::function<void()>& content);
    /// Without a width, all that is left.
    void Column(float width, const std::function<void()>& content);
    /// Each direction has a bar when something does not fit, or always. A finger drags the list itself up and
    /// down, too, and presses nothing by that.
    void Scroll(const std::string& name, Vector2& position, const std::function<void()>& content,
                bool alwaysShowHorizontal = false, bool alwaysShowVertical = false);

    // For tests: what was drawn in the last frame, and taps and typing that count in the next.
    bool IsShown(const std::string& label) const;
    const std::vector<std::string>& Texts() const { return _shown.Texts; }
    const std::vector<std::string>& Buttons() const { return _shown.Buttons; }
    /// The first button of that label, or a later one. Throws a KeyNotFoundException that lists what is there
    /// when there is none.
    void Click(const std::string& label, int skipped = 0);
    void Type(const std::string& name, std::string text);

private:
    struct Implementation;
    struct Style;
    struct Contents {
        std::vector<std::string> Texts;  // of all widgets
        std::vector<std::string> Buttons;
    };

    void RunFrame();
    float RightEnd() const;
    float WidthOf(const Look& look) const;
    void Require(const std::string& label) const;

    std::vector<Runtime::Action> _menus;
    Contents _shown;
    Contents _showing;
    std::string _clicked;
    int _skippedBeforeClick = 0;
    std::string _typedInto;
    std::string _typed;
    bool _isInRow = false;
    bool _wantsKeyboard = false;
    float _columnEnd = 0;  // from the area's left edge; 0 outside a column of fixed width
    std::unique_ptr<Implementation> _implementation;
};

}  // namespace Engine
