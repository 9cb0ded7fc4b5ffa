#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/SceneEnums.h"

namespace Rerorod {

class WindowHelperHolder;

struct PopupsRequestArgs {
    /// Cancelled when the main screen is left.
    Engine::CancellationToken Token;
    PopupTrigger Trigger = PopupTrigger::Unknown;
    /// Only to see whether there is anything to show: nobody is to hear of it.
    bool IsPreview = false;
};

/// One kind of window that the main screen opens by itself. The config names it, and says when its turn is.
class PopupHandler {
public:
    /// Shows one popup, and ends when that is done. It is kept until then.
    using Request = std::function<Engine::Task<>()>;

    virtual ~PopupHandler() = default;
    virtual std::string HandlerName() const = 0;
    /// Also asked only to see whether there is anything to show: it must open nothing.
    virtual std::vector<Request> GetRequests(const PopupsRequestArgs& args) = 0;

protected:
    /// Null outside the main screen.
    static std::shared_ptr<Rerorod::WindowHelperHolder> WindowHelperHolder();
    /// The queue waits for a window, and does not care how it ended.
    static Engine::Task<> UntilClosed(Engine::Task<bool> window);
};

}  // namespace Rerorod
