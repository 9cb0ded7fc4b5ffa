#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

class BaseRewardItemView;
class FlyingRewardTarget;
struct RewardItemInfo;

/// Finds where rewards fly to, and by which way. As a component beside a holder of views it makes single
/// icons.
class FlyingRewardsHelper : public Engine::Component {
public:
    /// How far in front of the rest a flight takes place.
    static constexpr float FlightDepth = 140;

    /// The first that takes the reward, if possible one that is to be seen; empty when none does.
    static Engine::Ref<FlyingRewardTarget> GetRewardTarget(const RewardItemInfo& info);
    static std::vector<Engine::Vector3> GetRandomizedPath(Engine::Vector3 start, Engine::Vector3 end,
                                                          float variation);
    /// What lasts for a time flies as its plain kind.
    static RewardItemType ConvertToFlyingRewardType(RewardItemType type);

    /// Somewhere near the position.
    Engine::Ref<BaseRewardItemView> SpawnFlyIcon(const RewardItemInfo& info, Engine::Vector3 basePosition,
                                                 float maxVariation);
};

}  // namespace Rerorod
