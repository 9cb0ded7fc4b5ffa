#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "ql/log/LogCallbacks.h"

namespace Quenlor {

/// Gives the plain objects of an ad library a start and frames. It sits on an object of its own, which
/// outlasts all scenes; whoever made it destroys that object before the subscribers go. A callback that
/// throws is reported and does not keep the others from their turn.
class AdTicker : public Engine::Component {
public:
    using Callback = std::function<void()>;

    static Engine::Ref<AdTicker> Create(std::string objectName, QL::LogExceptionCallback logException);

    /// Once, before the first frame; too late from then on.
    void ExecuteOnStart(Callback callback) { _onStart.push_back(std::move(callback)); }
    /// In every frame from the next one on.
    void SubscribeForUpdate(Callback callback) { _newOnFrame.push_back(std::move(callback)); }

    void OnStart() override;
    void OnFrame() override;

private:
    void CallAll(const std::vector<Callback>& callbacks) const;

    QL::LogExceptionCallback _logException;
    std::vector<Callback> _onStart;
    std::vector<Callback> _onFrame;
    std::vector<Callback> _newOnFrame;
};

}  // namespace Quenlor
