#include "game/config/main/DefsConfig.h"

#include "game/config/account/LoginInfos.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/config/levels/LevelFontInfo.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/config/popups/PopupInfos.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CommonInfo, "Rerorod.KelvaroConfigs.Config.Main.CommonInfo") {
    type.config("common");
    type.member("NetworkCheckInterval", &CommonInfo::NetworkCheckInterval)
        .config("network_check_interval", {.format = "cmplx"});
    type.member("StoreLinkApple", &CommonInfo::StoreLinkApple).config("store_link_apple");
    type.member("StoreLinkGoogle", &CommonInfo::StoreLinkGoogle).config("store_link_google");
    type.member("StoreLinkAmazon", &CommonInfo::StoreLinkAmazon).config("store_link_amazon");
    type.member("StoreLinkMicrosoft", &CommonInfo::StoreLinkMicrosoft).config("store_link_microsoft");
    type.member("GetItButtonAnimationTime", &CommonInfo::GetItButtonAnimationTime)
        .config("get_it_button_animation_sec");
    type.member("LoginTimeout", &CommonInfo::LoginTimeout).config("login_timeout", {.format = "cmplx"});
    type.member("MistakesMinLevel", &CommonInfo::MistakesMinLevel).config("mistakes_min_level");
    type.member("RevivePrice", &CommonInfo::RevivePrice).config("revive_price");
}

DESCRIBE(FeaturesInfo, "Rerorod.KelvaroConfigs.Config.Main.FeaturesInfo") {
    type.config("features");
    type.member("CustomAnalytics", &FeaturesInfo::CustomAnalytics).config("custom_analytics");
    type.member("Advertisement", &FeaturesInfo::Advertisement).config("advertisement");
    type.member("AdSystem", &FeaturesInfo::AdSystem).config("ad_system");
    type.member("AdNetwork", &FeaturesInfo::AdNetwork).config("ad_network");
    type.member("RateDialog", &FeaturesInfo::RateDialog).config("rate_dialog");
    type.member("Notifications", &FeaturesInfo::Notifications).config("notifications");
    type.member("CrossPromoAvailable", &FeaturesInfo::CrossPromoAvailable).config("cross_promo");
    type.member("OfferRewardTextType", &FeaturesInfo::OfferRewardTextType).config("offer_reward_text");
    type.member("AnonymousLogin", &FeaturesInfo::AnonymousLogin).config("anonymous_login");
    type.member("FacebookLogin", &FeaturesInfo::FacebookLogin).config("facebook_login");
    type.member("GoogleLogin", &FeaturesInfo::GoogleLogin).config("google_login");
    type.member("AppleLogin", &FeaturesInfo::AppleLogin).config("apple_login");
    type.member("UniversalLoginQaOnly", &FeaturesInfo::UniversalLoginQaOnly)
        .config("universal_login_qa_only");
    type.member("BraincloudProfanityCheck", &FeaturesInfo::BraincloudProfanityCheck)
        .config("braincloud_profanity_check");
    type.member("BraincloudCompensations", &FeaturesInfo::BraincloudCompensations)
        .config("braincloud_compensations");
    type.member("ShowAdsOffersInShop", &FeaturesInfo::ShowAdsOffersInShop).config("show_ads_offers_in_shop");
    type.member("YooMoney", &FeaturesInfo::YooMoney).config("yoo_money");
    type.member("ShowLoseWarning", &FeaturesInfo::ShowLoseWarning).config("lose_items_warning");
    type.member("GpgsAutologinEnabled", &FeaturesInfo::GpgsAutologinEnabled)
        .config("braincloud_autologin_with_gpgs");
    type.member("MetaRewardPartialAnimationSkipAllowed", &FeaturesInfo::MetaRewardPartialAnimationSkipAllowed)
        .config("meta_reward_animation_skipping");
    type.member("UseManualSaleViewTrigger", &FeaturesInfo::UseManualSaleViewTrigger)
        .config("use_manual_sale_view_trigger");
    type.member("ShowInterstitialBeforeReplay", &FeaturesInfo::ShowInterstitialBeforeReplay)
        .config("inter_before_replay");
    type.member("LetterHighlight", &FeaturesInfo::LetterHighlight).config("letter_highlight");
    type.member("Vibration", &FeaturesInfo::Vibration).config("vibration");
    type.member("ShowInterstitialInsteadOfReward", &FeaturesInfo::ShowInterstitialInsteadOfReward)
        .config("show_interstitial_instead_of_reward");
    type.member("NewGameplay", &FeaturesInfo::NewGameplay).config("new_gameplay");
}

DESCRIBE(AttWindowInfo, "Rerorod.KelvaroConfigs.Config.Main.AttWindowInfo") {
    type.config("att_window_view_info");
    type.member("ShowWindow", &AttWindowInfo::ShowWindow).config("show_window");
}

DESCRIBE(DefsConfig, "Rerorod.KelvaroConfigs.Config.Main.DefsConfig") {
    type.config("root");
    type.note(
        QL::RequiredParts{{"common/@revive_price", "features", "balance/boosters_params", "boosters/booster",
                           "energy/@max_energy", "energy/@add_energy_time", "energy/@add_energy_amount",
                           "energy/@restore_all_lives_price", "avatars/avatar", "level_font/font_size"}});
    type.member("CommonInfo", &DefsConfig::CommonInfo).config("common");
    type.member("PopupSchedulingInfo", &DefsConfig::PopupSchedulingInfo).config("popups");
    type.member("FeaturesInfo", &DefsConfig::FeaturesInfo).config("features");
    type.member("Balance", &DefsConfig::Balance).config("balance");
    type.member("RateDialogInfos", &DefsConfig::RateDialogInfos)
        .config("rate_dialog", {.parent = "rate_dialogs"});
    type.member("EnergyInfo", &DefsConfig::EnergyInfo).config("energy");
    type.member("NotificationsInfo", &DefsConfig::NotificationsInfo).config("notifications");
    type.member("BoostersInfo", &DefsConfig::BoostersInfo).config("boosters");
    type.member("AttWindowInfo", &DefsConfig::AttWindowInfo).config("att_window");
    type.member("BrainCloudLoginInfo", &DefsConfig::BrainCloudLoginInfo).config("braincloud_login");
    type.member("AvatarsInfo", &DefsConfig::AvatarsInfo).config("avatars");
    type.member("LevelFontInfo", &DefsConfig::LevelFontInfo).config("level_font");
}

template <class... Sections>
static void MakeSections(std::shared_ptr<const Sections>&... sections) {
    ((sections = std::make_shared<const Sections>()), ...);
}

DefsConfig::DefsConfig() {
    MakeSections(CommonInfo, PopupSchedulingInfo, FeaturesInfo, Balance, EnergyInfo, NotificationsInfo,
                 BoostersInfo, AttWindowInfo, BrainCloudLoginInfo, AvatarsInfo, LevelFontInfo);
}

}  // namespace Rerorod
