#include "ql/core/MBCallback.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Console.h"

namespace QL {

void MBCallback::AddUpdateCallback(Runtime::Action action) {
    _updateCallbacks.push_back(std::make_shared<const Runtime::Action>(std::move(action)));
}

void MBCallback::RemoveUpdateCallback(const Runtime::Action& action) {
    const auto found = std::find_if(_updateCallbacks.begin(), _updateCallbacks.end(),
                                    [&](const auto& callback) { return *callback == action; });
    if (found != _updateCallbacks.end()) _updateCallbacks.erase(found);
}

void MBCallback::AddDestroyCallback(Runtime::Action action) {
    _destroyCallbacks.push_back(std::make_shared<const Runtime::Action>(std::move(action)));
}

void MBCallback::Call(const Callbacks& callbacks) {
    // One of them may end the holder, and its last step then runs inside this one.
    static Callbacks spare;  // memory for the next step's copy
    Callbacks called = std::exchange(spare, {});
    called = callbacks;
    for (const auto& callback : called) Engine::Guard([&] { (*callback)(); });
    called.clear();
    spare = std::move(called);
}

}  // namespace QL
