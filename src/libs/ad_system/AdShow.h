#pragma once

#include <functional>
#include <optional>
#include <string>

#include "libs/ad_system/AdError.h"
#include "ql/json/JsonValue.h"

namespace Quenlor {

/// Analytics get the names. They are numbered otherwise than the game's kinds of ads.
enum class AdType : int32_t { Interstitial, RewardedVideo };

/// Why an ad was, or was not, one of the maker's.
enum class AdNetworkState : int32_t {
    UNKNOWN,
    FEATURE_FLAG_DISABLED,
    NO_INTERNET_REACHABLE,
    IRONSOURCE_TURN,
    AD_NETWORK_TURN,
    IRONSOURCE_UNAVAILABLE,
    PLAYER_IS_WHALE
};

/// One attempt to show an ad, from the request to its report.
struct AdShow {
    AdType Type = AdType::Interstitial;
    std::string PlacementName = {};
    bool TrackInHistory = false;
    bool IsThirdPartyAdsAvailable = false;
    std::optional<AdError> Error = {};
    /// What the caller wants added to the report; may be empty.
    std::function<QL::JsonValue::Object()> EventProperties = {};

    /// The second and last attempt, with a picture that came with the app.
    bool IsFallbackConfigUsed = false;
    /// An interstitial that earns the reward of a video.
    bool AsRewardedVideoFallback = false;

    bool IsOfflineWatch = false;
    bool IsAdNetworkTurn = false;
    Quenlor::AdNetworkState AdNetworkState = Quenlor::AdNetworkState::UNKNOWN;
};

}  // namespace Quenlor
