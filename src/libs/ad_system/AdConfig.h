#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// What "adconfig.json" says: which creatives there are, and how often a player gets to see them. The keys
/// are the names of the fields.
namespace Quenlor {

/// A negative limit is none.
struct AdRulesShowSettings {
    /// Every so-manyth ad is one of the maker's, once one was watched today.
    int32_t NextShowCount = 5;
    int32_t DailyLimit = 5;
    int32_t WeeklyLimit = 20;
};

struct AdCommonRules {
    /// The so-manyth ad of a day is the maker's first.
    int32_t FirstShowCount = 3;
    AdRulesShowSettings Normal;
    AdRulesShowSettings Paying;
};

struct InterstitialRules : AdCommonRules {
    float CloseButtonShowDelay = 5;
};

struct RewardRules : AdCommonRules {
    /// Seconds until a picture that stands in for a video can be closed.
    float FallbackShowDelay = 30;
};

/// One creative. Its files go by their names, with extension.
struct AdCommonConfig {
    std::string Id;
    std::string AppId;
    std::string AppIcon;
    std::string AppTitle;
    std::string AppDescription;
    /// Only interstitials have one.
    std::string Image;
    std::string Video;
    std::string Url;
};

struct AdConfig {
    /// Throws a JsonException.
    static AdConfig Parse(std::string_view json);

    std::string Version;
    /// Who has spent more sees only the maker's ads, and without limit. Negative: nobody.
    float WhaleRevenue = -1;
    Quenlor::InterstitialRules InterstitialRules;
    RewardRules RewardedRules;
    std::vector<AdCommonConfig> Interstitials;
    std::vector<AdCommonConfig> RewardedVideos;
};

}  // namespace Quenlor
