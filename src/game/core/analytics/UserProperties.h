/*
 * Gathers the property names as compile-time text, so that a misspelt name fails to compile
 * instead of creating a new property. The constants are plain character pointers: compare them by
 * content, for instance through std::string, as == between two of them compares addresses.
 * Changing a text starts a new property under the new name, while what was sent before stays under
 * the old one.
 */
#pragma once

namespace Rerorod {

/// The names of what the game tells about its player with every event.
struct UserProperties {
    // Constant and text differ here, so search for both when tracing a property. The same goes for
    // KitchenConfigName, which is sent as "balance", and PrestigeCurrency, sent as "cups_count".
    static constexpr const char* GameplayType = "level_type";
    static constexpr const char* TotalLevelCount = "progress_level";
    static constexpr const char* LinearLevelCount = "linear_progress_level";
    static constexpr const char* CurTheme = "cur_theme";
    static constexpr const char* CurThemeLevel = "cur_theme_level";
    static constexpr const char* CurEpisodeName = "cur_episode_name";
    static constexpr const char* CurEpisodeLevel = "cur_episode_level";
    static constexpr const char* KitchenConfigName = "balance";
    static constexpr const char* PrestigeMode = "prestige_mode";
    static constexpr const char* PrestigeRound = "prestige_number";
    // Easily confused with the next one: this text is "prestige_levels_played", the other
    // "progress_prestige_level".
    static constexpr const char* PrestigeTotalLevels = "prestige_levels_played";
    static constexpr const char* ProgressPrestigeLevels = "progress_prestige_level";
    static constexpr const char* TotalCascadeEventPoint = "total_cascade_event_points";

    static constexpr const char* SoftCurrency = "soft_currency";
    static constexpr const char* HardCurrency = "hard_currency";
    static constexpr const char* PrestigeCurrency = "cups_count";
    static constexpr const char* Energy = "energy_total";
    static constexpr const char* BoostersInHard = "boosters_in_hard";
    static constexpr const char* UpgradeShopAvailableItems = "upgrade_shop_available_items";
    static constexpr const char* UpgradeShopRecommendedItems = "upgrade_shop_recommended_items";
    static constexpr const char* UpgradeShopBoughtItems = "upgrade_shop_bought_items";
    static constexpr const char* DoublePurchaseEnabled = "double_purchase_enabled";

    static constexpr const char* ConfigVersion = "config_version";
    static constexpr const char* StartConfigVersion = "start_config_version";
    static constexpr const char* AbTestConfigVariant = "ab_test_config_variant";
    static constexpr const char* UaCampaign = "ua_campaign";

    static constexpr const char* PromoEnabled = "promo_enabled";
    static constexpr const char* BannerEnabled = "banner_enabled";
    static constexpr const char* BannerWatchedCount = "banner_watched";
    static constexpr const char* PlayerEcpm = "player_ecpm";
    static constexpr const char* AdConfig = "ad_config";

    // CustomCrashlyticsLogger::UserIdKey holds the same text in a constant of its own, so a change
    // here does not reach the crash reports.
    static constexpr const char* UserId = "user_id";
    static constexpr const char* AmazonUserId = "amazon_user_id";
    // Crash reports carry a key of their own for this, "bc_id", so the two sides are not joined by
    // name.
    static constexpr const char* BrainCloudId = "braincloud_id";
    static constexpr const char* BrainCloudLoginStatus = "braincloud_login_status";
    static constexpr const char* Authenticated = "authenticated";
    static constexpr const char* InGameCountryCode = "ingame_country_code";
    static constexpr const char* Language = "language";

    static constexpr const char* DevicePlatform = "device_platform";
    static constexpr const char* SystemTotalRam = "system_total_ram";
    static constexpr const char* InternetConnection = "internet_connection";
    static constexpr const char* AspectRatio = "aspect_ratio";
    // Width, height and the combined resolution are three separate properties; setting one leaves
    // the others as they were.
    static constexpr const char* ResolutionW = "resolution_width";
    static constexpr const char* ResolutionH = "resolution_height";
    static constexpr const char* Resolution = "resolution";
    static constexpr const char* AnrDevice = "is_anr_device";
};

}  // namespace Rerorod
