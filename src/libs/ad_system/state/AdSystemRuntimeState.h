#pragma once

#include <string>

#include "libs/ad_system/AdConfig.h"
#include "libs/ad_system/state/TimedRequest.h"
#include "runtime/OrderedMap.h"

namespace Quenlor {

enum class FileKind : int32_t { Image, Video };

/// A file that the downloaded config names.
struct RemoteResourceState {
    std::string FileName;
    Quenlor::FileKind FileKind = Quenlor::FileKind::Image;
    /// It lies in the cache and is sound, or came with the app.
    bool Ready = false;
    /// Seconds until the next attempt.
    float DownloadTimer = 0;
    TimedRequest Request = {};
    std::string LatestError = {};
};

/// What the ad system has found out since its start.
struct AdSystemRuntimeState {
    /// By a creative's id, whether its files could be loaded when it was last tried.
    using Usability = Runtime::OrderedMap<std::string, bool>;

    Usability InterstitialState;
    Usability RewardedState;
    /// By file name, in the order of their downloads.
    Runtime::OrderedMap<std::string, Quenlor::RemoteResourceState> RemoteResourceState;
    /// By address, how often a file has come that was not sound, or found no room.
    Runtime::OrderedMap<std::string, int> UnsoundDownloads;
    bool WaitInternetBecameReachable = false;
    float DownloadRemoteConfigTimer = 0;
    bool ShouldLoadRemoteConfig = false;
    /// The last request for a config brought one.
    bool IsRemoteConfigLoaded = false;
    TimedRequest RemoteConfigRequest;
};

/// Shared by the parts of the ad system, which look into it anew each time.
struct AdSystemRuntimeStateHolder {
    /// A rewarded creative that has failed stays marked until the next start.
    void UseConfig(AdConfig config) {
        Config = std::move(config);
        State.InterstitialState.Clear();
    }

    AdSystemRuntimeState State;
    AdConfig Config;
    /// The one that came with the app.
    AdConfig FallbackConfig;
};

}  // namespace Quenlor
