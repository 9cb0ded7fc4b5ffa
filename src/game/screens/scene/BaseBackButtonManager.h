#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

/// Answers the device's back key in one scene: it closes the window on top, and leaves to the scene what
/// happens when there is none. During a tutorial the key does nothing.
class BaseBackButtonManager : public BaseManager {
public:
    BaseBackButtonManager();
    ~BaseBackButtonManager() override { _watch.Cancel(); }
    void DeInit() override { _watch.Cancel(); }

    /// For buttons that stand in for the key.
    void ForceGoBack() { TryGoToBack(); }
    /// True when the press was used up, if only by a window that stays.
    virtual bool TryGoToBack();

private:
    static Engine::Task<> WatchKey(BaseBackButtonManager* manager, Engine::CancellationToken token);

    Engine::CancellationSource _watch;
};

}  // namespace Rerorod
