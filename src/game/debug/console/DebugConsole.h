#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Console.h"
#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

class IDebugElement;
class IDebugOptionsGroup;

/// One entry of the debug console. Its widget does what the option is for.
struct OptionDefinition {
    std::string Name;
    std::string Category;
    int32_t SortPriority = 0;
    std::shared_ptr<IDebugElement> Widget;
};

/// A panel for testers, behind a button beside that of the cheats, in every scene. It lists the options that
/// were added to it, by category and then by priority, and the latest lines of the log. The cheats and the
/// banner make way for it.
class DebugConsole final : public QL::SingleBehaviour<DebugConsole> {
public:
    using Option = std::shared_ptr<const OptionDefinition>;
    static constexpr size_t KeptLines = 50;

    void SetPanelVisible(bool isVisible);

    void AddOption(Option option);
    void RemoveOption(const Option& option) { std::erase(_options, option); }
    /// The groups that have made themselves known; they add their options themselves.
    const std::vector<const IDebugOptionsGroup*>& OptionContainers() const { return _containers; }
    void AddOptionContainer(const IDebugOptionsGroup* container) { _containers.push_back(container); }
    void RemoveOptionContainer(const IDebugOptionsGroup* container) { std::erase(_containers, container); }

    void OnDestroy() override;

protected:
    void Init() override;

private:
    void Draw();
    void DrawOptions() const;
    void DrawLog();
    void Remember(const Engine::ConsoleLine& line);

    bool _isPanelVisible = false;
    Engine::Vector2 _scrollPos;
    std::vector<Option> _options;
    std::vector<const IDebugOptionsGroup*> _containers;
    std::mutex _linesMutex;                  // any thread logs
    std::deque<Engine::ConsoleLine> _lines;  // the latest first
};

}  // namespace Rerorod
