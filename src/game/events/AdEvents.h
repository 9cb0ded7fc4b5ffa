#pragma once

#include <string>

#include "game/basics/enums/PurchaseEnums.h"
#include "ql/json/JsonValue.h"

namespace Quenlor {
struct AdError;
}

namespace Rerorod {

/// An advertisement has ended, or a banner was shown.
struct AdvertisementWatched {
    std::string Source;
    AdType PlacementType{};
    QL::JsonValue ImpressionData;  // an object, or null
    bool IsInternal = false;
    const Quenlor::AdError* Error = nullptr;  // why there was none from outside
};

/// The room that screens leave for the banner may have to change.
struct BannerStateChanged {
    bool IsVisible = false;
};

struct ThirdPartyBannerVisibilityChanged {
    bool IsVisible = false;
};

}  // namespace Rerorod
