#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// What testers' menus are made of. A menu is a tree of elements, built once. Each frame lays it out anew and
/// tells the elements what was clicked and typed, so that a click acts in the frame in which it is drawn.
namespace Rerorod {

class IDebugElement {
public:
    IDebugElement() = default;
    IDebugElement(const IDebugElement&) = delete;
    virtual ~IDebugElement() = default;

    /// Whether it is drawn at present.
    virtual bool IsVisible() const { return true; }
    virtual void Apply() = 0;
    /// Gives back what the element subscribed to or made.
    virtual void Deinit() {}
};

/// A text that stays, or one that is asked for in every frame.
class DebugText {
public:
    DebugText(std::string text) : _get([text = std::move(text)] { return text; }) {}
    DebugText(const char* text) : DebugText(std::string(text)) {}
    template <class Getter>
        requires std::is_invocable_r_v<std::string, Getter>
    DebugText(Getter getter) : _get(std::move(getter)) {}

    /// The other text when there is none.
    std::string GetOr(const char* missing) const;

private:
    std::function<std::string()> _get;
};

class FoldableGroupHolder;

/// Elements below each other. A menu's groups derive from it, and fill the list in their constructor.
class BaseDebugGroup : public IDebugElement {
public:
    std::vector<std::shared_ptr<IDebugElement>> ChildElements;

    void Apply() override;
    void Deinit() override;

    /// What folds the whole menu; null for all but its top group.
    FoldableGroupHolder* RootNode() const { return _rootNode; }
    void SetupRootNode(FoldableGroupHolder& rootNode) { _rootNode = &rootNode; }

protected:
    template <class Element, class... Arguments>
    void Add(Arguments&&... arguments) {
        ChildElements.push_back(std::make_shared<Element>(std::forward<Arguments>(arguments)...));
    }

private:
    FoldableGroupHolder* _rootNode = nullptr;  // which owns this group
};

/// Leaves and buttons can be hidden for a time by a condition.
class DebugElement : public IDebugElement {
public:
    using Condition = std::function<bool()>;

    explicit DebugElement(Condition isVisible) : _isVisible(std::move(isVisible)) {}
    bool IsVisible() const override { return !_isVisible || _isVisible(); }

private:
    Condition _isVisible;
};

class DebugButton : public DebugElement {
public:
    DebugButton(DebugText text, std::function<void()> action, Condition isVisible = {});
    void Apply() override;

private:
    DebugText _buttonText;
    std::function<void()> _action;
};

/// A line that says something.
class DebugTextField : public DebugElement {
public:
    explicit DebugTextField(DebugText text, Condition isVisible = {});
    void Apply() override;

private:
    DebugText _text;
};

/// A line to type in, and a button that does something with it.
class DebugTextFieldWithButton : public DebugElement {
public:
    DebugTextFieldWithButton(std::string buttonText, std::function<void(const std::string&)> action,
                             std::string initFieldValue = {}, Condition isVisible = {});
    void Apply() override;

private:
    std::string _buttonText;
    std::function<void(const std::string&)> _action;
    std::string _fieldValue;
};

/// One choice among several.
class DebugSelectionGrid : public IDebugElement {
public:
    /// An item that is not in the list selects none.
    DebugSelectionGrid(std::vector<std::string> allItems, const std::string& selectedItem, int itemsInRow,
                       std::function<void(const std::string&)> onSelectionChangedAction);
    void Apply() override;

private:
    const std::vector<std::string> _allItems;
    const int _itemsInRow;
    const std::function<void(const std::string&)> _onSelectionChangedAction;
    int _selectedItemIndex;
};

/// A button that unfolds another element below it, and folds it up again.
class FoldableGroupHolder : public IDebugElement {
public:
    FoldableGroupHolder(DebugText text, std::shared_ptr<IDebugElement> subElement);

    bool IsExpanded() const { return _isExpanded; }
    void Apply() override;
    void Deinit() override;

    // The two halves of Apply, for whoever lays them out apart.
    void ApplyButton();
    void ApplyContent();

private:
    DebugText _text;
    std::shared_ptr<IDebugElement> _debugElement;
    bool _isExpanded = false;
};

}  // namespace Rerorod
