#pragma once

#include <functional>
#include <optional>

#include "engine/objects/Component.h"

namespace Rerorod {

/// Turns while the player waits. On demand it gives up by itself after a while.
class LoadingAnim : public Engine::Component {
public:
    static constexpr float DelayedCloseSec = 15;

    /// In DelayedCloseSec from now the callback is called, and the object hides.
    void StartDelayedClose(std::function<void()> onDelayCompleted);
    bool IsDelayRunning() const { return _leftTime.has_value(); }
    /// Calls the delayed close off: the animation goes on turning.
    void Cancel();
    void Close();

    void OnFrame() override;

private:
    std::optional<float> _leftTime;
    std::function<void()> _onDelayCompletedCallback;
};

}  // namespace Rerorod
