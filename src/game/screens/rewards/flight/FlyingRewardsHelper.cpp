#include "game/screens/rewards/flight/FlyingRewardsHelper.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

#include "engine/objects/SceneObject.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UiManager.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/RewardItemViewsHolder.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Rerorod {

DESCRIBE(FlyingRewardsHelper, "Rerorod.Common.UI.FlyingRewardsHelper") {
    type.base<Engine::Component>();
}

static Engine::Vector2 RandomPointInUnitCircle() {
    Runtime::Random& random = Runtime::Random::Shared();
    const float radius = std::sqrt(random.Range(0, 1));
    const float angle = random.Range(0, 2 * std::numbers::pi_v<float>);
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

Engine::Ref<FlyingRewardTarget> FlyingRewardsHelper::GetRewardTarget(const RewardItemInfo& info) {
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!ui) return nullptr;
    auto targets = ui->GetUiForReward(info);
    std::ranges::stable_partition(targets, [](const auto& target) { return target->IsRunning(); });
    return targets.empty() ? nullptr : dynamic_cast<FlyingRewardTarget*>(targets.front().Get());
}

std::vector<Engine::Vector3> FlyingRewardsHelper::GetRandomizedPath(Engine::Vector3 start,
                                                                    Engine::Vector3 end, float variation) {
    constexpr Engine::Vector3 Front(0, 0, FlightDepth);
    const Engine::Vector3 bend = RandomPointInUnitCircle() * ((end - start).Length() * variation);
    return {start + Front, (start + end) / 2 + bend + Front * 2, end + Front};
}

RewardItemType FlyingRewardsHelper::ConvertToFlyingRewardType(RewardItemType type) {
    if (type == RewardItemType::EndlessEnergy) return RewardItemType::Energy;
    return type == RewardItemType::EndlessBooster ? RewardItemType::Booster : type;
}

Engine::Ref<BaseRewardItemView> FlyingRewardsHelper::SpawnFlyIcon(const RewardItemInfo& info,
                                                                  Engine::Vector3 basePosition,
                                                                  float maxVariation) {
    const Engine::Ref<RewardItemViewsHolder> holder = Owner().GetComponent<RewardItemViewsHolder>();
    holder->Init(RewardItem(std::make_shared<RewardItemInfo>(info)));
    if (holder->ActiveItems.empty()) return nullptr;
    const Engine::Ref<BaseRewardItemView> view = holder->ActiveItems.back();
    view->Owner().Transform.SetPosition(basePosition +
                                        Engine::Vector3(RandomPointInUnitCircle() * maxVariation, 130));
    return view;
}

}  // namespace Rerorod
