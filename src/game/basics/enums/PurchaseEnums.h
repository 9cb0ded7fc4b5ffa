/*
 * Enumerations that classify what the shop offers, how an offer looks, when a sale appears and why
 * a purchase failed. They fix the numbers that the descriptions in the source file leave out.
 */
#pragma once

#include <cstdint>

/// Offers of the shop, and advertisements.
namespace Rerorod {

// Unknown is -1, so counting goes on from HardPack at 0 up to Sale at 8.
enum class PurchaseType : int32_t {
    Unknown = -1,
    HardPack,
    RegularBundle,
    StarterPack,
    SaleBundle,
    EventBundle,
    HiddenPack,
    SoftPack,
    NoAdsPack,
    Sale
};
// A zeroed value means Shop, not Unknown.
enum class PlacementType : int32_t { Unknown = -1, Shop, MomentOfNeed, LimitedOffer, StarterPack, NoAdsPack };
enum class PackSize : int32_t { Unknown = -1, Small, Medium, Large, Huge };
enum class HeaderType : int32_t { Unknown = -1, Orange, Green, Blue };
enum class LabelType : int32_t { Unknown = -1, Nothing, BestValue, MostPopular };
enum class OfferRewardTextType : int32_t { Enabled, Disabled, DisabledWhenSingleIAP };
/// Bits: a sale may be shown on several occasions.
enum class SaleShowTrigger : int32_t { None = 0, Meta = 1, LevelLost = 2, LevelWon = 4 };
// Here Unknown is an ordinary last value, 10, not -1, so a reason inserted before it changes its
// number.
enum class PurchaseFailReason : int32_t {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    PurchaseDeferred,
    YooMoneyPurchaseCancelledByFocus,
    YooMoneyPurchaseRequestStatusFailedByFocus,
    Unknown
};
// Unknown stands last but is -1; zero is RewardedVideo.
enum class AdType : int32_t { RewardedVideo, Interstitial, Banner, Unknown = -1 };

}  // namespace Rerorod
