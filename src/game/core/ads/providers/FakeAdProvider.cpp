/*
 * Displays nothing: ShowAd fires AdvertisementWatched with empty impression data, then answers the
 * caller with success before it returns.
 */
#include "game/core/ads/providers/FakeAdProvider.h"

#include "game/events/AdEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void FakeAdProvider::ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                            const RewardItems&) {
    QL::EventManager::Fire(AdvertisementWatched{source, adType, QL::JsonValue::Object()});
    if (onFinish) onFinish(source, true);
}

}  // namespace Rerorod
