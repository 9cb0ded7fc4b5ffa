#pragma once

#include <memory>

#include "game/core/state/BaseManager.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct PurchaseInfo;

/// Decides when to offer freedom from ads, and which pack. The packs form a ladder: each serves up to a
/// level. None is offered before the player can meet an ad that it would remove.
class NoAdsOfferManager : public BaseManager {
public:
    /// Null beyond the ladder's last rung.
    std::shared_ptr<const PurchaseInfo> GetCurrentNoAdsInfo() const;
    bool HasNoAdsOffer() const { return GetCurrentNoAdsInfo() != nullptr; }
    /// The player owns it for good.
    bool HasEndlessNoAdsOffer() const;
    int32_t MinLevelWithNoAdAffectedPlacement() const;
    /// Whether the shop and the main screen show the offer.
    bool IsNoAdsOfferAvailableOnMeta() const;

    Runtime::DateTime LastShownDate() const;
    /// True when the offer has not opened by itself for long enough.
    bool IsPlacementAvailableToShow() const;
    bool NeedToAutoShowOffer() const;
    bool IsFirstShowWithEcpm() const;
};

}  // namespace Rerorod
