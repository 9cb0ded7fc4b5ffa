#pragma once

#include "game/debug/DebugElements.h"

namespace Rerorod {

class GameState;

/// What a field takes. No cheat sees another number, so that none reaches a save.
struct NumberRange {
    double Least = 0;
    double Most = 0;
};

/// The base of all groups of cheats, with a word for each kind of row. A group keeps nothing of the game: its
/// rows ask the controllers each time, as a cheat may have replaced them. A field that cannot use its text
/// does nothing, and says below itself what it needs.
class CheatsGroup : public BaseDebugGroup {
protected:
    using Condition = DebugElement::Condition;
    using TextAction = std::function<void(const std::string&)>;

    static constexpr int32_t MaxAmount = 1'000'000;
    /// The source of coins and cups, for analytics.
    static constexpr const char* CurrencySource = "cheats";

    static GameState& State();
    /// The game builds its screens and menus anew, from what a cheat has changed.
    static void GoEntryPoint();

    void AddLabel(DebugText text, Condition isVisible = {});
    void AddButton(DebugText text, std::function<void()> action, Condition isVisible = {});
    void AddChoice(std::vector<std::string> items, const std::string& selected, int itemsInRow,
                   TextAction action);
    void AddTextField(std::string label, TextAction action, std::string initial = {});
    /// The action says whether it could use the text.
    void AddCheckedField(std::string label, std::string need, std::function<bool(const std::string&)> action,
                         std::string initial = {}, Condition isVisible = {});
    void AddIntegerField(std::string label, NumberRange range, std::function<void(int32_t)> action,
                         std::string initial = {}, Condition isVisible = {});
    void AddDecimalField(std::string label, NumberRange range, std::function<void(double)> action,
                         std::string initial = {});
    template <class Group>
    void AddGroup(const char* label) {
        AddFolded(label, std::make_shared<Group>());
    }

private:
    void AddFolded(const char* label, std::shared_ptr<IDebugElement> group);
};

}  // namespace Rerorod
