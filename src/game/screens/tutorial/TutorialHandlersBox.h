#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Rerorod {

class BaseTutorialHandler;

/// All scripted tutorials of the game, for the time of one scene.
class TutorialHandlersBox {
public:
    TutorialHandlersBox();

    void AddTutorialHandler(const std::shared_ptr<BaseTutorialHandler>& handler);
    // Null when there is none.
    BaseTutorialHandler* FindHandler(const std::string& name, const std::string& restaurant) const;
    BaseTutorialHandler* ActiveHandler() const;

    void DeInitTutorials();
    /// Empties the box, too.
    void DeInit();

private:
    std::vector<std::shared_ptr<BaseTutorialHandler>> _handlers;
};

}  // namespace Rerorod
