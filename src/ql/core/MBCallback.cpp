#include "ql/core/MBCallback.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Console.h"

namespace QL {

void MBCallback::Add(Callbacks& callbacks, Runtime::Action action) {
    callbacks.push_back(std::make_shared<const Runtime::Action>(std::move(action)));
}

void MBCallback::Remove(Callbacks& callbacks, const Runtime::Action& action) {
    const auto found =
        std::ranges::find_if(callbacks, [&](const auto& callback) { return *callback == action; });
    if (found != callbacks.end()) callbacks.erase(found);
}

void MBCallback::Call(const Callbacks& callbacks) {
    // One of them may end the holder, and its last step then runs inside this one.
    static Callbacks spare;  // memory for the next step's copy
    Callbacks called = std::exchange(spare, {});
    called = callbacks;
    for (const auto& callback : called) {
        if (*callback) Engine::Guard([&] { (*callback)(); });
    }
    called.clear();
    spare = std::move(called);
}

}  // namespace QL
