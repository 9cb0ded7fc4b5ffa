/*
 * Tells the JSON serializer which fields the ad configuration has and under which keys, and reads
 * a whole configuration from text. The descriptions nest as the structs do, so one call in `Parse`
 * fills the rules and the lists of creatives together. The strings are the keys of the file:
 * changing one changes the format that is read, even if the field keeps its name.
 */
#include "libs/ad_system/AdConfig.h"

#include "ql/json/ObjectJsonSerializer.h"

namespace Quenlor {

DESCRIBE(AdRulesShowSettings, "Quenlor.AdSystem.Config.AdRulesShowSettings") {
    type.member("NextShowCount", &AdRulesShowSettings::NextShowCount);
    type.member("DailyLimit", &AdRulesShowSettings::DailyLimit);
    type.member("WeeklyLimit", &AdRulesShowSettings::WeeklyLimit);
}

DESCRIBE(AdCommonRules, "Quenlor.AdSystem.Config.AdCommonRules") {
    type.member("FirstShowCount", &AdCommonRules::FirstShowCount);
    type.member("Normal", &AdCommonRules::Normal);
    type.member("Paying", &AdCommonRules::Paying);
}

DESCRIBE(InterstitialRules, "Quenlor.AdSystem.Config.InterstitialRules") {
    // Brings in the fields of the common rules, so that their keys are described in one place for
    // both kinds of ads.
    type.base<AdCommonRules>();
    type.member("CloseButtonShowDelay", &InterstitialRules::CloseButtonShowDelay);
}

DESCRIBE(RewardRules, "Quenlor.AdSystem.Config.RewardRules") {
    type.base<AdCommonRules>();
    type.member("FallbackShowDelay", &RewardRules::FallbackShowDelay);
}

DESCRIBE(AdCommonConfig, "Quenlor.AdSystem.Config.AdCommonConfig") {
    type.member("Id", &AdCommonConfig::Id);
    type.member("AppId", &AdCommonConfig::AppId);
    type.member("AppIcon", &AdCommonConfig::AppIcon);
    type.member("AppTitle", &AdCommonConfig::AppTitle);
    type.member("AppDescription", &AdCommonConfig::AppDescription);
    type.member("Image", &AdCommonConfig::Image);
    type.member("Video", &AdCommonConfig::Video);
    type.member("Url", &AdCommonConfig::Url);
}

DESCRIBE(AdConfig, "Quenlor.AdSystem.Config.AdConfig") {
    type.member("Version", &AdConfig::Version);
    type.member("WhaleRevenue", &AdConfig::WhaleRevenue);
    type.member("InterstitialRules", &AdConfig::InterstitialRules);
    type.member("RewardedRules", &AdConfig::RewardedRules);
    type.member("Interstitials", &AdConfig::Interstitials);
    type.member("RewardedVideos", &AdConfig::RewardedVideos);
}

AdConfig AdConfig::Parse(std::string_view json) {
    const QL::ObjectJsonSerializer serializer;
    AdConfig config;
    // Fills an object that already holds the defaults from the header.
    serializer.PopulateFromToken(config, serializer.ToJsonObject(json));
    // Whatever the file says, a rewarded video leaves here without a picture, so later code can
    // rely on that field being empty.
    for (AdCommonConfig& rewarded : config.RewardedVideos) rewarded.Image.clear();
    return config;
}

}  // namespace Quenlor
