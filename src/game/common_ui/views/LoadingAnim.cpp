/*
 * Counts down an optional delay frame by frame, then calls back and hides the object. Without a
 * running delay, OnFrame does nothing.
 */
#include "game/common_ui/views/LoadingAnim.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"

namespace Rerorod {

DESCRIBE(LoadingAnim, "Rerorod.Common.UI.LoadingAnim") {
    type.base<Engine::Component>();
}

// A second call starts the full time again and replaces the callback, which is then never called.
void LoadingAnim::StartDelayedClose(std::function<void()> onDelayCompleted) {
    _leftTime = DelayedCloseSec;
    _onDelayCompletedCallback = std::move(onDelayCompleted);
}

void LoadingAnim::Cancel() {
    _leftTime.reset();
    _onDelayCompletedCallback = nullptr;
}

void LoadingAnim::Close() {
    Cancel();
    Owner().SetActive(false);
}

void LoadingAnim::OnFrame() {
    if (!_leftTime) return;
    *_leftTime -= Engine::Clock::Get().FrameTime;
    if (*_leftTime > 0) return;
    // The field is emptied before the call, and the object is hidden only after it.
    if (const auto callback = std::exchange(_onDelayCompletedCallback, nullptr)) callback();
    Close();
}

}  // namespace Rerorod
