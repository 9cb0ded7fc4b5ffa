#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "runtime/Delegate.h"

namespace QL {

/// Lets plain objects take part in the frames of a component, which owns the holder and calls its steps. Who
/// is added twice is called twice. Each callback is guarded: one that fails does not keep the others from
/// their turn.
class MBCallback {
public:
    void AddUpdateCallback(Runtime::Action action) { Add(_updateCallbacks, std::move(action)); }
    /// Takes one addition back. Whoever is removed during a frame is still called in it.
    void RemoveUpdateCallback(const Runtime::Action& action) { Remove(_updateCallbacks, action); }
    void AddDestroyCallback(Runtime::Action action) { Add(_destroyCallbacks, std::move(action)); }
    /// For menus that draw themselves anew in every frame.
    void AddOnGuiCallback(Runtime::Action action) { Add(_onGuiCallbacks, std::move(action)); }
    void RemoveOnGuiCallback(const Runtime::Action& action) { Remove(_onGuiCallbacks, action); }

    void Update() { Call(_updateCallbacks); }
    void Destroy() { Call(_destroyCallbacks); }
    void OnGui() { Call(_onGuiCallbacks); }

private:
    // Shared, so that each step has a cheap copy to walk through.
    using Callbacks = std::vector<std::shared_ptr<const Runtime::Action>>;
    static void Add(Callbacks& callbacks, Runtime::Action action);
    static void Remove(Callbacks& callbacks, const Runtime::Action& action);
    static void Call(const Callbacks& callbacks);

    Callbacks _updateCallbacks;
    Callbacks _destroyCallbacks;
    Callbacks _onGuiCallbacks;
};

}  // namespace QL
