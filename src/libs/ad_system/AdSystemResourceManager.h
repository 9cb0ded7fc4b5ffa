#pragma once

#include "libs/ad_system/CreativeFiles.h"
#include "libs/ad_system/state/AdSystemDeviceState.h"
#include "runtime/DateTime.h"

namespace Quenlor {

struct AdSystemSettings;

/// Brings the ad system its config and the files that the config names: first what came with the app, then
/// what the CDN has, and that again from time to time. What fails is tried again later. It does nothing by
/// itself: the system calls it in every frame.
class AdSystemResourceManager {
public:
    AdSystemResourceManager(const AdCommonSettings& commonSettings, const AdSystemSettings& systemSettings,
                            AdSystemRuntimeStateHolder& holder);

    /// Forgets the downloads, and begins with the built-in config.
    void Init();
    void UpdateRemoteConfigDownloadTimer(float seconds);
    void UpdateRemoteResourceDownloadTimers(float seconds);
    /// Deals with those that have ended.
    void FinishRequests();

    /// When it is due.
    void TryLoadRemoteConfig();
    /// Looks after one file that is due, so that no frame has many pictures to check.
    void TryLoadRemoteResources();
    /// The next attempt comes after that time, however long it was to wait.
    void AdvanceConfigRetryTimer(Runtime::TimeSpan interval);
    static void AdvanceResourceRetryTimer(RemoteResourceState& file, Runtime::TimeSpan interval);
    void TryAbortRemoteResourceDownload();
    /// Forgets all files, which ends their downloads.
    void ResetRemoteResources() { _state.RemoteResourceState.Clear(); }

    const CreativeFiles Files;

private:
    /// Empty when nothing may be downloaded.
    std::string RemoteUrl() const;

    void LoadEmbeddedConfig();
    bool TryApplyConfig(const std::string& json);
    void FinishConfigRequest(const Engine::HttpCall& call);
    bool TryApplyRemoteConfig(const Engine::HttpCall& call);
    void ScheduleRemoteResources();

    void TryLoadRemoteResource(RemoteResourceState& file);
    bool TryApplyRemoteResourceFromRequest(RemoteResourceState& file, const Engine::HttpCall& call) const;

    const AdCommonSettings& _commonSettings;
    const AdSystemSettings& _systemSettings;
    AdSystemRuntimeStateHolder& _holder;
    AdSystemRuntimeState& _state;
    AdSystemDeviceStateManager _deviceStateManager;
};

}  // namespace Quenlor
