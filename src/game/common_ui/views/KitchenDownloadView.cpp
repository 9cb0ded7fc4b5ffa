/*
 * Ties a progress bar and a cancel button to the events of a running download. Init subscribes and
 * shows the object; progress events then feed the bar. A progress of 1 or a failed load leads to
 * Deinit, which hides the object and unsubscribes.
 */
#include "game/common_ui/views/KitchenDownloadView.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/DownloadingProgressBar.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

using QL::EventManager;

DESCRIBE(KitchenDownloadView, "Rerorod.Common.KitchenDownloadView") {
    type.base<Engine::Component>();
    type.member("DownloadingProgressBar", &KitchenDownloadView::DownloadingProgressBar);
    type.member("CancelButton", &KitchenDownloadView::CancelButton);
}

void KitchenDownloadView::Init(uint64_t totalDownload, Runtime::Action cancel) {
    EventManager::Subscribe<LoadingProgressChanged>(this, {this, &KitchenDownloadView::OnProgressChanged});
    EventManager::Subscribe<LoadFailed>(this, {this, &KitchenDownloadView::OnLoadFailed});
    DownloadingProgressBar->Setup(0, totalDownload);
    // Replaces the listener of an earlier Init, so that one tap does not run old cancel actions as
    // well. The button does not call Deinit itself.
    CancelButton->RemoveAllAndAddListener(std::move(cancel));
    Owner().SetActive(true);
}

void KitchenDownloadView::Deinit() {
    Owner().SetActive(false);
    EventManager::Unsubscribe<LoadingProgressChanged>({this, &KitchenDownloadView::OnProgressChanged});
    EventManager::Unsubscribe<LoadFailed>({this, &KitchenDownloadView::OnLoadFailed});
}

void KitchenDownloadView::OnProgressChanged(const LoadingProgressChanged& event) {
    DownloadingProgressBar->Setup(event.BundleDownloadProgress, event.DownloadSize);
    // Deinit unsubscribes while this very event is being delivered.
    if (event.BundleDownloadProgress >= 1) Deinit();
}

}  // namespace Rerorod
