#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/SoundId.h"
#include "game/core/windows/BaseUI.h"
#include "game/screens/room/MetaScreenType.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class UiRewardCollectEffect;
struct RewardItemInfo;

/// A counter that keeps its old number until a reward has visibly arrived.
class IRewardCounterUi {
public:
    virtual ~IRewardCounterUi() = default;

    /// Shows what there was before the reward.
    virtual void SetupCounterAnimation(RewardItemType type, int32_t changeAmount) = 0;
    /// An item of a reward window has landed.
    virtual void StartAnimation(RewardItemType type) = 0;
    /// The first of the icons that fly over the main screen has landed: time to count up.
    virtual void StartCounterAnimation(RewardItemType type) = 0;
};

struct RewardAcceptanceInfo {
    RewardItemType RewardType = RewardItemType::Unknown;
    Rerorod::CurrencyType CurrencyType = Rerorod::CurrencyType::Unknown;

    bool IsCurrency() const { return RewardType == RewardItemType::Currency; }
};

/// The base of all on the screen that rewards fly to. It takes the kinds that it lists, while its page of the
/// main screen is in front.
class FlyingRewardTarget : public BaseUI {
public:
    /// Where they land.
    Engine::Ref<Engine::SceneObject> RewardTarget;
    /// May be missing.
    Engine::Ref<UiRewardCollectEffect> RewardCollectEffect;
    SoundId RewardCollectSound{"Flying_Reward", "Common"};
    std::vector<RewardAcceptanceInfo> SupportedRewardTypes;
    MetaScreenType ParentMetaScreen = MetaScreenType::Main;
    /// The bar that it slides with, when it does not slide itself.
    Engine::Ref<BaseUI> ExternalPositionController;

    bool IsSuitableTarget(const RewardItemInfo& info) const override;
    /// Where rewards will land once it has slid in.
    Engine::Vector3 RewardTargetPosition() const;

    /// For each icon that lands.
    virtual void OnFlyingItemAcquired() {}
    void PlayRewardItemCollectedEffect();
    void OnAllRewardsCollected();

protected:
    void PlayLandingPunch();

private:
    Engine::Tween _punch;
};

}  // namespace Rerorod
