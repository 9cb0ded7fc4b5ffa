/*
 * Describes the shop and advertisement enums to the runtime, each under its own dotted type name
 * and with its enumerators listed by name. SaleShowTrigger is described as flags, because its
 * values are bits that can be combined; the others hold one value at a time. The numbers stay in
 * the header alone.
 */
#include "game/basics/enums/PurchaseEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// An enumerator added in the header has to be added to its list here too, since the names are
// written out by hand.
DESCRIBE_ENUM(PurchaseType, "Rerorod.Core.Config.PurchaseType", Unknown, HardPack, RegularBundle, StarterPack,
              SaleBundle, EventBundle, HiddenPack, SoftPack, NoAdsPack, Sale)
DESCRIBE_ENUM(PlacementType, "Rerorod.Core.Config.PlacementType", Unknown, Shop, MomentOfNeed, LimitedOffer,
              StarterPack, NoAdsPack)
DESCRIBE_ENUM(PackSize, "Rerorod.Core.Config.PackSize", Unknown, Small, Medium, Large, Huge)
DESCRIBE_ENUM(HeaderType, "Rerorod.Core.Config.HeaderType", Unknown, Orange, Green, Blue)
DESCRIBE_ENUM(LabelType, "Rerorod.Core.Config.LabelType", Unknown, Nothing, BestValue, MostPopular)
DESCRIBE_ENUM(OfferRewardTextType, "Rerorod.Core.Common.OfferRewardTextType", Enabled, Disabled,
              DisabledWhenSingleIAP)
DESCRIBE_FLAGS(SaleShowTrigger, "Rerorod.Core.Config.SaleShowTrigger", None, Meta, LevelLost, LevelWon)
DESCRIBE_ENUM(PurchaseFailReason, "Rerorod.Core.Controller.PurchaseFailReason", PurchasingUnavailable,
              ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
              DuplicateTransaction, PurchaseDeferred, YooMoneyPurchaseCancelledByFocus,
              YooMoneyPurchaseRequestStatusFailedByFocus, Unknown)
DESCRIBE_ENUM(AdType, "Rerorod.Common.Enum.AdType", RewardedVideo, Interstitial, Banner, Unknown)

}  // namespace Rerorod
