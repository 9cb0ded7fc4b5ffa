/*
 * Describes the rules that pick a player's variant of the A/B test document, with one member of
 * the root for each kind of rule. The records hold what the document says as texts and a level,
 * and do no matching themselves.
 */
#include "game/config/abtests/AbTestConfigSelectorConfig.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(PayerAbTestConfigSelectionInfo,
         "Rerorod.KelvaroConfigs.Config.Main.PayerAbTestConfigSelectionInfo") {
    type.member("CountryCode", &PayerAbTestConfigSelectionInfo::CountryCode).config("country_code");
    type.member("CurrentRestaurantConfigVariant",
                &PayerAbTestConfigSelectionInfo::CurrentRestaurantConfigVariant)
        .config("current_restaurant_variant", {.mode = AlwaysUseDefaultValue});
    type.member("NextRestaurantConfigVariant", &PayerAbTestConfigSelectionInfo::NextRestaurantConfigVariant)
        .config("next_restaurant_variant", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(AnrDevicesConfigsInfo, "Rerorod.KelvaroConfigs.Config.Main.AnrDevicesConfigsInfo") {
    type.member("AffectedDevices", &AnrDevicesConfigsInfo::AffectedDevices)
        .config("device_name", {.parent = "affected_devices"});
    type.member("ConfigVariant", &AnrDevicesConfigsInfo::ConfigVariant)
        .config("config_variant", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(UaCampaignInfo, "Rerorod.KelvaroConfigs.Config.Main.UaCampaignInfo") {
    type.config("af_campaign");
    // Several campaign names share this one text, so "a;b" has to be split at the ";" before names
    // are compared.
    type.member("ValuesRaw", &UaCampaignInfo::ValuesRaw).config("values");
    type.member("ConfigVariant", &UaCampaignInfo::ConfigVariant)
        .config("config_variant", {.mode = AlwaysUseDefaultValue});
    // At the default of 0 the campaign must have been known by the very first level.
    type.member("MaxLevelProgress", &UaCampaignInfo::MaxLevelProgress)
        .config("max_level_progress", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(FallbackConfigsInfo, "Rerorod.KelvaroConfigs.Config.Main.FallbackConfigsInfo") {
    type.member("CountryCode", &FallbackConfigsInfo::CountryCode).config("country_code");
    type.member("FallbackConfigVariant", &FallbackConfigsInfo::FallbackConfigVariant)
        .config("variant", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(AbTestConfigSelectorConfig, "Rerorod.KelvaroConfigs.Config.Main.AbTestConfigSelectorConfig") {
    type.config("root");
    // Payers and non-payers both call their entries "country_config"; the parents tell the two
    // lists apart, and their entries are different records. The positions 0 to 3 match the order
    // in which the rules are tried, so a new rule should keep the two in step.
    type.member("PayerSelectionInfo", &AbTestConfigSelectorConfig::PayerSelectionInfo)
        .config("country_config", {.parent = "payers", .position = 0});
    type.member("AnrDevicesConfigsInfo", &AbTestConfigSelectorConfig::AnrDevicesConfigsInfo)
        .config("anr", {.position = 1});
    type.member("AfCampaignInfos", &AbTestConfigSelectorConfig::AfCampaignInfos)
        .config("ua_campaign", {.parent = "ua_campaigns", .position = 2});
    type.member("NonPayersConfigsInfo", &AbTestConfigSelectorConfig::NonPayersConfigsInfo)
        .config("country_config", {.parent = "non_payers", .position = 3});
}

}  // namespace Rerorod
