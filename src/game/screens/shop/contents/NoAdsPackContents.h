#pragma once

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardPackInfo.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct RewardPackInfo;

/// Shows of "no ads + something more" the parts that a pack has.
inline void ShowNoAdsPackContents(const RewardPackInfo& pack, Engine::SceneObject& noAds,
                                  Engine::SceneObject& plus, Engine::SceneObject& more) {
    const auto noAdsItems = std::ranges::count(pack.Rewards, RewardItemType::NoAds, &RewardItemInfo::Type);
    noAds.SetActive(noAdsItems > 0);
    more.SetActive(noAdsItems < std::ssize(pack.Rewards));
    plus.SetActive(noAds.IsActive() && more.IsActive());
}

}  // namespace Rerorod
