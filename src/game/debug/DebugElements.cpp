/*
 * Runs the tree of menu elements. Groups and folds pass Apply and Deinit down, while leaves draw a
 * widget through DebugGuiUtils and run their action within the same call when it reports a click.
 * What must outlast a frame, such as typed text, the selected index or an open fold, is kept in
 * the element and handed to the widget anew each time.
 */
#include "game/debug/DebugElements.h"

#include <algorithm>

#include "engine/debug/DebugGui.h"
#include "game/debug/DebugGuiUtils.h"
#include "runtime/Format.h"

namespace Rerorod {

static constexpr const char* NoButtonName = "no name button";
static constexpr const char* NoText = "no text";

std::string DebugText::GetOr(const char* missing) const {
    std::string text = _get();
    return text.empty() ? missing : text;
}

void BaseDebugGroup::Apply() {
    const auto elements = ChildElements;  // a click may make the group list others
    for (const auto& element : elements) {
        // Visibility is asked just before the element is drawn, so a click on an earlier row can
        // already show or hide this one.
        if (element->IsVisible()) element->Apply();
    }
}

void BaseDebugGroup::Deinit() {
    // Hidden elements are included, as they may have subscribed to something while they were
    // visible.
    for (const auto& element : ChildElements) element->Deinit();
}

DebugButton::DebugButton(DebugText text, std::function<void()> action, Condition isVisible)
    : DebugElement(std::move(isVisible)), _buttonText(std::move(text)), _action(std::move(action)) {}

void DebugButton::Apply() {
    // Without an action the button is still drawn, and a click on it does nothing.
    if (DebugGuiUtils::Button(_buttonText.GetOr(NoButtonName), false, true, DebugGuiUtils::ButtonHeight) &&
        _action)
        _action();
}

DebugTextField::DebugTextField(DebugText text, Condition isVisible)
    : DebugElement(std::move(isVisible)), _text(std::move(text)) {}

void DebugTextField::Apply() {
    DebugGuiUtils::LabelExtendable(_text.GetOr(NoText));
}

// An empty caption is replaced once, here, because it is a fixed string; DebugButton has to check
// in each frame, as its text may come from a getter.
DebugTextFieldWithButton::DebugTextFieldWithButton(std::string buttonText,
                                                   std::function<void(const std::string&)> action,
                                                   std::string initFieldValue, Condition isVisible)
    : DebugElement(std::move(isVisible)),
      _buttonText(buttonText.empty() ? NoButtonName : std::move(buttonText)),
      _action(std::move(action)),
      _fieldValue(std::move(initFieldValue)) {}

void DebugTextFieldWithButton::Apply() {
    // The widget edits _fieldValue in place before it reports the click, so the action gets what
    // was typed up to this frame.
    if (DebugGuiUtils::TextFieldWithButton(_fieldValue, _buttonText) && _action) _action(_fieldValue);
}

DebugSelectionGrid::DebugSelectionGrid(std::vector<std::string> allItems, const std::string& selectedItem,
                                       int itemsInRow,
                                       std::function<void(const std::string&)> onSelectionChangedAction)
    : _allItems(std::move(allItems)),
      _itemsInRow(itemsInRow),
      _onSelectionChangedAction(std::move(onSelectionChangedAction)) {
    const auto selected = std::ranges::find(_allItems, selectedItem);
    // The first match counts if an item is listed twice. Among a, b and c, selecting b gives 1,
    // and an unknown item gives -1, which equals no index and so puts no item in brackets.
    _selectedItemIndex = selected == _allItems.end() ? -1 : static_cast<int>(selected - _allItems.begin());
}

void DebugSelectionGrid::Apply() {
    const int selected = DebugGuiUtils::SelectionGrid(_selectedItemIndex, _allItems, _itemsInRow);
    // Clicking the item that is already selected ends here too, so the action hears of changes
    // only. With nothing selected and no click, this also keeps -1 from reaching the list access
    // below.
    if (selected == _selectedItemIndex) return;
    if (_onSelectionChangedAction) _onSelectionChangedAction(_allItems.at(static_cast<size_t>(selected)));
    _selectedItemIndex = selected;
}

FoldableGroupHolder::FoldableGroupHolder(DebugText text, std::shared_ptr<IDebugElement> subElement)
    : _text(std::move(text)), _debugElement(std::move(subElement)) {}

void FoldableGroupHolder::Apply() {
    // The button comes first, so a click on it unfolds or folds the content in the same frame.
    ApplyButton();
    ApplyContent();
}

void FoldableGroupHolder::ApplyButton() {
    // The label is made before the click is known, so its arrows turn one frame after the fold
    // does.
    const std::string label = Runtime::Format(_isExpanded ? "^ {0} ^" : "V {0} V", _text.GetOr(NoText));
    if (DebugGuiUtils::Button(label, /*bold*/ true, true, DebugGuiUtils::ButtonHeight))
        _isExpanded = !_isExpanded;
}

void FoldableGroupHolder::ApplyContent() {
    constexpr float margin = 20;  // pixels
    if (!_isExpanded || !_debugElement || !_debugElement->IsVisible()) return;
    Engine::DebugGui::Get().Space(margin);
    _debugElement->Apply();
    Engine::DebugGui::Get().Space(margin);
}

void FoldableGroupHolder::Deinit() {
    // Done whether or not the fold is open, since the content exists either way.
    if (_debugElement) _debugElement->Deinit();
}

}  // namespace Rerorod
