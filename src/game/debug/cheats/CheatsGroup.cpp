/*
 * Gives cheat groups their rows by adding elements from DebugElements as children. Number fields
 * pass through WithNumber, which parses and checks the text, and then AddCheckedField, which turns
 * a refusal into a notice below the field.
 */
#include "game/debug/cheats/CheatsGroup.h"

#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

template <class Number>
static std::function<bool(const std::string&)> WithNumber(NumberRange range,
                                                          std::function<void(Number)> action) {
    // Both ends of the range are allowed: from 1 to 10, the number 10 runs the action, while 11 is
    // refused without calling it. The result tells whether the number fitted, not whether the
    // action achieved anything.
    return [range, action = std::move(action)](const std::string& text) {
        const std::optional<Number> number = Runtime::ParseLenient<Number>(text);
        const bool fits = number && *number >= range.Least && *number <= range.Most;  // NaN does not
        if (fits) action(*number);
        return fits;
    };
}

GameState& CheatsGroup::State() {
    return GameState::Instance();
}

void CheatsGroup::GoEntryPoint() {
    OrvantaContext::Instance().LoadingService->GoEntryPoint();
}

void CheatsGroup::AddLabel(DebugText text, Condition isVisible) {
    Add<DebugTextField>(std::move(text), std::move(isVisible));
}

void CheatsGroup::AddButton(DebugText text, std::function<void()> action, Condition isVisible) {
    Add<DebugButton>(std::move(text), std::move(action), std::move(isVisible));
}

void CheatsGroup::AddChoice(std::vector<std::string> items, const std::string& selected, int itemsInRow,
                            TextAction action) {
    Add<DebugSelectionGrid>(std::move(items), selected, itemsInRow, std::move(action));
}

void CheatsGroup::AddTextField(std::string label, TextAction action, std::string initial) {
    Add<DebugTextFieldWithButton>(std::move(label), std::move(action), std::move(initial));
}

void CheatsGroup::AddCheckedField(std::string label, std::string need,
                                  std::function<bool(const std::string&)> action, std::string initial,
                                  Condition isVisible) {
    // The field writes this flag and the label reads it. They are separate elements with their own
    // copies of the captures, so the flag has to be shared.
    const auto isRefused = std::make_shared<bool>(false);
    Add<DebugTextFieldWithButton>(
        std::move(label), [=](const std::string& text) { *isRefused = !action(text); }, std::move(initial),
        isVisible);
    // Hidden until a text is refused, then shown until the button is clicked with one that is
    // accepted; typing alone does not clear it. The field's own condition is checked as well, so
    // that the notice never stands without its field.
    AddLabel("This needs " + need + ".", [=] { return *isRefused && (!isVisible || isVisible()); });
}

void CheatsGroup::AddIntegerField(std::string label, NumberRange range, std::function<void(int32_t)> action,
                                  std::string initial, Condition isVisible) {
    // The action's parameter decides what WithNumber parses: int32_t here, double in
    // AddDecimalField.
    AddCheckedField(std::move(label),
                    Runtime::Format("a whole number from {0} to {1}", range.Least, range.Most),
                    WithNumber(range, std::move(action)), std::move(initial), std::move(isVisible));
}

void CheatsGroup::AddDecimalField(std::string label, NumberRange range, std::function<void(double)> action,
                                  std::string initial) {
    AddCheckedField(std::move(label), Runtime::Format("a number from {0} to {1}", range.Least, range.Most),
                    WithNumber(range, std::move(action)), std::move(initial));
}

void CheatsGroup::AddFolded(const char* label, std::shared_ptr<IDebugElement> group) {
    // The group is already built at this point, although its fold starts closed, so its
    // constructor runs even if nobody opens it.
    Add<FoldableGroupHolder>(label, std::move(group));
}

}  // namespace Rerorod
