#pragma once

#include <string>

#include "engine/input/Input.h"
#include "engine/ui/widgets/Listeners.h"
#include "engine/ui/widgets/Selectable.h"

namespace Engine {

class Image;
class Text;

/// One line of text that the player edits. A click begins the editing; the Enter key or a press anywhere else
/// ends it, the Back key too, but with the old text.
class TextField : public Selectable, public IPointerClick {
public:
    /// Shows the text.
    Ref<Text> TextComponent;
    /// Seen while the field is empty.
    Ref<Graphic> Placeholder;
    /// 0 means any number.
    int CharacterLimit = 0;

    Listeners<std::string> Changed;
    Listeners<std::string> EditBegan;
    Listeners<std::string> EditEnded;

    std::string GetText() const;
    void SetText(std::string text);

    /// Begins to edit, with the whole text marked.
    void Select();
    void EndEdit();
    bool IsEditing() const { return IsSelected; }

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void Apply(const KeyStroke& stroke);
    void MoveCaret(size_t place, bool extendsMark);
    void Replace(std::u32string_view text);
    std::u32string Marked() const;
    void Show();
    void ShowCaret();
    /// Where the letter at that place begins, in the text's own space.
    float LeftOf(size_t place) const;

    std::u32string _text;
    std::string _oldText;
    // What lies between them is marked.
    size_t _caret = 0;
    size_t _anchor = 0;
    double _caretMoved = 0;
    bool _wasPressed = false;
    Ref<Image> _caretImage;
};

}  // namespace Engine
