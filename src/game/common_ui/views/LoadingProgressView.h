#pragma once

#include "engine/objects/Component.h"
#include "ql/core/CustomTimer.h"

namespace Rerorod {

class ProgressBar;
struct LoadingProgressChanged;

/// Shows how far the loading of a scene is. When nothing happens for long, the bar creeps on by itself, so
/// that players do not take the game for dead; it never goes back and never arrives too early.
class LoadingProgressView : public Engine::Component {
public:
    static constexpr float MaxFakeProgress = 0.99f;

    Engine::Ref<Rerorod::ProgressBar> ProgressBar;
    // Seconds
    float DelayBeforeFakeProgressStart = 10;
    float DelayBetweenIncrementProgress = 2;

    void Init();
    void Deinit();

    float GetProgress() const { return _progressInView; }
    void SetProgress(float progress);
    void SetActive(bool isActive);

    void OnFrame() override;

private:
    void OnLoadingProgressChanged(const LoadingProgressChanged& event);
    void WaitForNews();

    QL::CustomTimer _timer{0};
    bool _isInited = false;
    float _progressInView = 0;
};

}  // namespace Rerorod
