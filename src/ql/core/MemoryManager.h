#pragma once

#include <functional>
#include <vector>

#include "ql/core/SingleBehaviour.h"

namespace QL {

/// Frees memory that nobody uses any more: assets above all. That is slow work, so it is done at scene loads,
/// when the device runs short, and otherwise only when the last shortage is ten seconds past.
class MemoryManager final : public SingleBehaviour<MemoryManager> {
public:
    /// Called before memory is freed, so that caches can let go of theirs; `force` when it is urgent.
    void RegisterForBeforeMemoryWarning(std::function<void(bool force)> callback);

    bool IsCanFreeMemory(bool force) const;
    void OnBeforeMemoryWarning(bool force);
    /// False when it is too early.
    bool TrySafeClearMemory(bool force);
    void OnMemoryWarning();
    void OnLowMemory() override { OnMemoryWarning(); }

private:
    double _lastFreeTime = 0;
    std::vector<std::function<void(bool force)>> _beforeCallbacks;
};

}  // namespace QL
