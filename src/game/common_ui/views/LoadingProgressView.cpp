/*
 * Moves a bar by real progress events and, when they stay away, by small steps of its own. Init
 * subscribes and starts the timer; OnFrame takes the steps until Deinit. Both ways go through
 * SetProgress, so the value in view is what the next event is measured against.
 */
#include "game/common_ui/views/LoadingProgressView.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/views/ProgressBar.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(LoadingProgressView, "Rerorod.Common.UI.LoadingProgressView") {
    type.base<Engine::Component>();
    type.member("ProgressBar", &LoadingProgressView::ProgressBar);
    type.member("DelayBeforeFakeProgressStart", &LoadingProgressView::DelayBeforeFakeProgressStart);
    type.member("DelayBetweenIncrementProgress", &LoadingProgressView::DelayBetweenIncrementProgress);
}

void LoadingProgressView::Init() {
    QL::EventManager::Subscribe<LoadingProgressChanged>(
        this, {this, &LoadingProgressView::OnLoadingProgressChanged});
    WaitForNews();
    // Set directly, as the event handler would refuse to go back from an earlier run's value.
    SetProgress(0);
    _isInited = true;
}

void LoadingProgressView::Deinit() {
    QL::EventManager::Unsubscribe<LoadingProgressChanged>(
        {this, &LoadingProgressView::OnLoadingProgressChanged});
    _isInited = false;
}

void LoadingProgressView::SetProgress(float progress) {
    _progressInView = progress;
    ProgressBar->SetProgress(progress);
}

void LoadingProgressView::SetActive(bool isActive) {
    ProgressBar->Owner().SetActive(isActive);
}

void LoadingProgressView::OnFrame() {
    // Steps of one percent stop at MaxFakeProgress; only a call from outside or an event can fill
    // the bar.
    if (_isInited && _timer.DeltaTick() && _progressInView < MaxFakeProgress)
        SetProgress(std::min(_progressInView + 0.01f, MaxFakeProgress));
}

void LoadingProgressView::OnLoadingProgressChanged(const LoadingProgressChanged& event) {
    // The bar may have crept ahead: at 0.53 in view, a real 0.52 is dropped and does not restart
    // the wait either. An equal value does restart it.
    if (event.NormalizedProgress < _progressInView) return;
    WaitForNews();
    SetProgress(event.NormalizedProgress);
}

/// The first step comes when both delays are over.
void LoadingProgressView::WaitForNews() {
    // By default the timer starts at -10 and ticks at 2, which makes 12 s of silence before the
    // first step.
    _timer.Reset(-DelayBeforeFakeProgressStart, DelayBetweenIncrementProgress);
}

}  // namespace Rerorod
