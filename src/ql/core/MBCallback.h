#pragma once

#include <memory>
#include <vector>

#include "runtime/Delegate.h"

namespace QL {

/// Lets plain objects take part in the frames of a component, which owns the holder and calls its steps. Who
/// is added twice is called twice. Each callback is guarded: one that fails does not keep the others from
/// their turn.
class MBCallback {
public:
    void AddUpdateCallback(Runtime::Action action);
    /// Takes one addition back. Whoever is removed during a frame is still called in it.
    void RemoveUpdateCallback(const Runtime::Action& action);
    void AddDestroyCallback(Runtime::Action action);

    void Update() { Call(_updateCallbacks); }
    void Destroy() { Call(_destroyCallbacks); }

private:
    // Shared, so that each step has a cheap copy to walk through.
    using Callbacks = std::vector<std::shared_ptr<const Runtime::Action>>;
    static void Call(const Callbacks& callbacks);

    Callbacks _updateCallbacks;
    Callbacks _destroyCallbacks;
};

}  // namespace QL
