#pragma once

#include "engine/objects/Component.h"
#include "runtime/Delegate.h"

namespace Rerorod {

class ButtonWrapper;
class DownloadingProgressBar;
struct LoadFailed;
struct LoadingProgressChanged;

/// Shows how far the download of a scene is, and lets the player give it up. It hides when the download ends.
class KitchenDownloadView : public Engine::Component {
public:
    Engine::Ref<Rerorod::DownloadingProgressBar> DownloadingProgressBar;
    Engine::Ref<ButtonWrapper> CancelButton;

    /// `cancel` brings the player back to where the game starts.
    void Init(uint64_t totalDownload, Runtime::Action cancel);
    void Deinit();

private:
    void OnProgressChanged(const LoadingProgressChanged& event);
    void OnLoadFailed(const LoadFailed&) { Deinit(); }
};

}  // namespace Rerorod
