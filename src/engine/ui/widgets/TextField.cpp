/*
 * Edits a line of text by key strokes and clicks, and holds it as UTF-32, so that the caret and
 * the anchor count code points. Select makes the former field end its editing and takes over the
 * keyboard; from then on OnFrame hands the strokes to Apply until EndEdit. Every change of the
 * text goes through Replace, which puts something else between the anchor and the caret. So
 * removing means marking first, then replacing with nothing.
 */
#include "engine/ui/widgets/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Device.h"
#include "engine/input/WindowEvents.h"
#include "engine/tasks/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/Text.h"

namespace Engine {

DESCRIBE(TextField, "Engine.TextField") {
    type.base<Selectable>();
    type.member("TextComponent", &TextField::TextComponent);
    type.member("Placeholder", &TextField::Placeholder);
    type.member("CharacterLimit", &TextField::CharacterLimit);
    type.property("Text", &TextField::GetText, &TextField::SetText);
}

namespace {
Ref<TextField> edited;  // the keyboard has one reader
}

std::string TextField::GetText() const {
    return Runtime::ToUtf8(_text);
}

void TextField::SetText(std::string text) {
    // Marks the whole old text, so that Replace swaps it out under the same limit and filter as
    // typed text.
    _anchor = 0;
    _caret = _text.size();
    Replace(Runtime::ToUtf32(text));
}

void TextField::Select() {
    if (IsEditing() || !IsRunning() || !IsInteractable()) return;
    // The other field has to end first: its EndEdit empties the shared reference, and would wipe
    // out the new reader if it came later.
    if (edited) edited->EndEdit();
    edited = this;
    IsSelected = true;
    _oldText = GetText();
    MoveCaret(0, false);
    MoveCaret(_text.size(), true);
    ShowKeyboard(true);
    EditBegan.Call(_oldText);
}

void TextField::EndEdit() {
    if (!IsEditing()) return;
    // Cleared before the listeners are called, so that an EndEdit from one of them returns at
    // once.
    IsSelected = false;
    edited = nullptr;
    ShowKeyboard(false);
    ShowCaret();
    EditEnded.Call(GetText());
}

void TextField::OnEnable() {
    Selectable::OnEnable();
    Show();
}

void TextField::OnDisable() {
    Selectable::OnDisable();
    EndEdit();
}

void TextField::OnFrame() {
    Selectable::OnFrame();
    if (!IsEditing()) return;
    // OnPointerDown sets the flag, which tells a press on this field from one elsewhere.
    const bool isElsewhere = Input::Get().Primary().WentDown && !_wasPressed;
    _wasPressed = false;
    if (isElsewhere || !IsInteractable()) return EndEdit();
    for (const KeyStroke& stroke : Input::Get().KeyStrokes()) {
        // A stroke such as Enter may end the editing, and those after it must then leave the text
        // alone.
        if (IsEditing()) Apply(stroke);
    }
    ShowCaret();
}

void TextField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    _wasPressed = true;
}

void TextField::OnPointerClick(const PointerEvent& event) {
    if (!IsEditing()) return Select();
    if (!TextComponent) return;
    const SceneObject& object = TextComponent->Owner();
    const float x = object.Transform.ToLocal(ScreenToWorld(object, event.Position)).X;
    // The caret goes to the nearer side of a letter: if one begins at 10 and the next at 20, a
    // click at 14 lands before it and one at 16 behind it.
    size_t place = 0;
    while (place < _text.size() && (LeftOf(place) + LeftOf(place + 1)) / 2 < x) ++place;
    MoveCaret(place, false);
}

void TextField::Apply(const KeyStroke& stroke) {
    const bool hasMark = _caret != _anchor;
    switch (stroke.Key) {
        case Key::Enter:
            return EndEdit();
        case Key::Back:
            // Comes before EndEdit, so that EditEnded reports the restored text.
            SetText(_oldText);
            Input::Get().Take(Key::Back);  // the window stays
            return EndEdit();
        case Key::Left:
            // Without Shift, an arrow key only drops the mark and goes to its edge: with 2 to 5
            // marked, Left leads to 2 and Right to 5.
            if (hasMark && !stroke.Shift) return MoveCaret(std::min(_caret, _anchor), false);
            // Subtracts nothing at 0, where the unsigned place would wrap round to a huge one and
            // MoveCaret would cut it to the end of the text. Going right needs no such care,
            // thanks to that cut.
            return MoveCaret(_caret - (_caret > 0), stroke.Shift);
        case Key::Right:
            if (hasMark && !stroke.Shift) return MoveCaret(std::max(_caret, _anchor), false);
            return MoveCaret(_caret + 1, stroke.Shift);
        case Key::Home:
            return MoveCaret(0, stroke.Shift);
        case Key::End:
            return MoveCaret(_text.size(), stroke.Shift);
        case Key::Backspace:
            // Marks the letter before the caret for Replace to remove. At the start of the text
            // the mark stays empty and nothing changes.
            if (!hasMark) MoveCaret(_caret - (_caret > 0), true);
            return Replace(U"");
        case Key::Delete:
            if (!hasMark) MoveCaret(_caret + 1, true);
            return Replace(U"");
        case Key::SelectAll:
            MoveCaret(0, false);
            return MoveCaret(_text.size(), true);
        case Key::Copy:
        case Key::Cut:
            if (!hasMark) return;
            Device::Shared().SetClipboard(Runtime::ToUtf8(Marked()));
            if (stroke.Key == Key::Cut) Replace(U"");
            return;
        case Key::Count:
            return Replace(Runtime::ToUtf32(stroke.Text));
    }
}

void TextField::MoveCaret(size_t place, bool extendsMark) {
    _caret = std::min(place, _text.size());
    if (!extendsMark) _anchor = _caret;
    _caretMoved = Clock::Get().RealTime;
}

std::u32string TextField::Marked() const {
    return _text.substr(std::min(_caret, _anchor), std::max(_caret, _anchor) - std::min(_caret, _anchor));
}

/// Puts text in place of what is marked, as much of it as the field may hold.
void TextField::Replace(std::u32string_view text) {
    std::u32string added(text);
    // Control characters go, line breaks among them, which keeps the text to one line.
    std::erase_if(added, [](char32_t c) { return c < U' ' || c == 0x7f; });
    const size_t start = std::min(_caret, _anchor), marked = Marked().size();
    if (CharacterLimit > 0) {
        const size_t limit = static_cast<size_t>(CharacterLimit), kept = _text.size() - marked;
        // What is not marked stays and uses up the limit: with a limit of 10 and 8 kept, 2 more
        // fit. The inner minimum gives 0 when the kept text is already longer than the limit,
        // instead of an unsigned wrap.
        added.resize(std::min(added.size(), limit - std::min(limit, kept)));
    }
    const std::u32string before = _text;
    _text.replace(start, marked, added);
    _caret = _anchor = start + added.size();
    if (_text == before) return;
    Show();
    Changed.Call(GetText());
}

void TextField::Show() {
    if (TextComponent) {
        TextComponent->Value = GetText();
        // LeftOf looks letters up in the layout by their place in the text, so the two must match
        // one for one.
        TextComponent->RichText = false;
    }
    if (Placeholder) Placeholder->SetEnabled(_text.empty());
}

// Needs a TextComponent, which both callers check first. A place behind the last letter gives that
// letter's right edge.
float TextField::LeftOf(size_t place) const {
    const TextLayout& layout = TextComponent->Layout();
    if (place < layout.Characters.size()) return layout.Characters[place].Left;
    if (!layout.Characters.empty()) return layout.Characters.back().Right;
    // An empty text begins where its alignment says.
    const Rect area = TextComponent->Owner().Transform.GetRect();
    const HorizontalAlignment alignment = TextComponent->Horizontal;
    if (alignment == HorizontalAlignment::Center) return area.Center().X;
    return alignment == HorizontalAlignment::Right ? area.XMax() : area.XMin();
}

/// A thin line, or an area over the marked text.
void TextField::ShowCaret() {
    if (!TextComponent) return;
    if (!_caretImage) {
        _caretImage = SceneObject::Create("Caret", &TextComponent->Owner())->AddComponent<Image>();
        _caretImage->RaycastTarget = false;
    }
    const double age = Clock::Get().RealTime - _caretMoved;
    const bool hasMark = _caret != _anchor;
    // The caret is seen in the first half of each second since MoveCaret last ran: at an age of
    // 2.3 it shows, at 2.7 it does not. A mark does not blink.
    _caretImage->SetEnabled(IsEditing() && (hasMark || std::fmod(age, 1.0) < 0.5));
    _caretImage->Color = TextComponent->Color.WithAlpha(hasMark ? 0.3f : 1);

    const float left = LeftOf(std::min(_caret, _anchor)), right = LeftOf(std::max(_caret, _anchor));
    const float height = TextComponent->Layout().FontSize * 1.2f;
    // With nothing marked, left and right are equal and the minimum makes the line: font size 20
    // gives a height of 24 and a width of 1.2.
    const float width = std::max(right - left, height / 20);
    const Rect area = TextComponent->Owner().Transform.GetRect();
    Transform& transform = _caretImage->Owner().Transform;
    transform.SetSize({width, height});
    transform.SetLocalPosition({left + width / 2, area.Center().Y});
}

}  // namespace Engine
