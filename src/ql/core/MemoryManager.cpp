/*
 * Clears memory in two steps, registered callbacks and then unused assets, and lets unforced
 * requests through only when the last recorded warning is old enough.
 */
#include "ql/core/MemoryManager.h"

#include "engine/assets/Assets.h"
#include "ql/core/SafeCallWrapper.h"

namespace QL {

void MemoryManager::RegisterForBeforeMemoryWarning(std::function<void(bool force)> callback) {
    _beforeCallbacks.push_back(std::move(callback));
}

bool MemoryManager::IsCanFreeMemory(bool force) const {
    constexpr double maxFreeInterval = 10;
    // After a warning at second 100, unforced requests pass again from second 110; forced ones
    // pass at once.
    return Engine::Clock::Get().RealTime >= _lastFreeTime + (force ? 0 : maxFreeInterval);
}

void MemoryManager::OnBeforeMemoryWarning(bool force) {
    for (const auto& callback : std::vector(_beforeCallbacks))  // one may register another
        SafeCallWrapper::Call([&] { callback(force); }, "BeforeMemoryWarning");
}

bool MemoryManager::TrySafeClearMemory(bool force) {
    if (!IsCanFreeMemory(force)) return false;
    // Callbacks go first, so that assets they let go of can be released in the same pass.
    OnBeforeMemoryWarning(force);
    Engine::Assets::Get().ReleaseUnused();
    return true;
}

void MemoryManager::OnMemoryWarning() {
    // Only this path records the time, so an unforced clear does not hold back the next one.
    if (TrySafeClearMemory(true)) _lastFreeTime = Engine::Clock::Get().RealTime;
}

}  // namespace QL
