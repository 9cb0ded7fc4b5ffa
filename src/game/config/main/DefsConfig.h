#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/PurchaseEnums.h"
#include "game/config/BaseConfig.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct AvatarsInfo;
struct BalanceInfo;
struct BoostersInfo;
struct BrainCloudLoginInfo;
struct EnergyInfo;
struct LevelFontInfo;
struct NotificationsInfo;
struct PopupSchedulingInfo;
struct RateDialogInfo;

struct CommonInfo {
    QL::TimeDelta NetworkCheckInterval;
    std::string StoreLinkApple;
    std::string StoreLinkGoogle;
    std::string StoreLinkAmazon;
    std::string StoreLinkMicrosoft;
    float GetItButtonAnimationTime = 0;
    QL::TimeDelta LoginTimeout;
    /// Before that many finished regular levels wrong letters are not counted.
    int32_t MistakesMinLevel = 0;
    int32_t RevivePrice = 0;
};

/// What can be switched on and off in games that players have already installed.
struct FeaturesInfo {
    bool CustomAnalytics = false;
    bool Advertisement = false;
    bool AdSystem = false;
    bool AdNetwork = false;
    bool RateDialog = false;
    bool Notifications = false;
    bool CrossPromoAvailable = false;
    Rerorod::OfferRewardTextType OfferRewardTextType = Rerorod::OfferRewardTextType::Enabled;
    bool AnonymousLogin = false;
    bool FacebookLogin = false;
    bool GoogleLogin = false;
    bool AppleLogin = false;
    bool UniversalLoginQaOnly = false;
    bool BraincloudProfanityCheck = false;
    bool BraincloudCompensations = false;
    bool ShowAdsOffersInShop = false;
    bool YooMoney = false;
    bool ShowLoseWarning = false;
    bool GpgsAutologinEnabled = false;
    /// Flying rewards block the main screen only while they move an event's progress.
    bool MetaRewardPartialAnimationSkipAllowed = false;
    /// A sale's icon comes when the sale is shown, not already when it starts.
    bool UseManualSaleViewTrigger = false;
    bool ShowInterstitialBeforeReplay = false;
    bool LetterHighlight = false;
    bool Vibration = false;
    bool ShowInterstitialInsteadOfReward = false;
    /// Crosswords in place of phrases.
    bool NewGameplay = false;
};

struct AttWindowInfo {
    /// Explains the system's question about tracking before the system asks it.
    bool ShowWindow = false;
};

/// The game's general settings, one section for each area. All sections are always there: one that the
/// document lacks holds its defaults.
struct DefsConfig : BaseConfig {
    DefsConfig();

    std::shared_ptr<const Rerorod::CommonInfo> CommonInfo;
    std::shared_ptr<const Rerorod::PopupSchedulingInfo> PopupSchedulingInfo;
    std::shared_ptr<const Rerorod::FeaturesInfo> FeaturesInfo;
    std::shared_ptr<const BalanceInfo> Balance;
    std::vector<std::shared_ptr<const RateDialogInfo>> RateDialogInfos;
    std::shared_ptr<const Rerorod::EnergyInfo> EnergyInfo;
    std::shared_ptr<const Rerorod::NotificationsInfo> NotificationsInfo;
    std::shared_ptr<const Rerorod::BoostersInfo> BoostersInfo;
    std::shared_ptr<const Rerorod::AttWindowInfo> AttWindowInfo;
    std::shared_ptr<const Rerorod::BrainCloudLoginInfo> BrainCloudLoginInfo;
    std::shared_ptr<const Rerorod::AvatarsInfo> AvatarsInfo;
    std::shared_ptr<const Rerorod::LevelFontInfo> LevelFontInfo;
};

}  // namespace Rerorod
