#pragma once

#include <cstdint>
#include <string>

#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/SoundId.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class AnimatedCounter;
struct CurrencyChanged;
struct MetaScreenSelected;
struct RewardItemShown;

/// Shows the player's coins or cups, counts to the new amount when that changes, and leads to the shop. While
/// rewards are on their way it waits for them.
class CurrencyUI : public FlyingRewardTarget, public IRewardCounterUi {
public:
    Rerorod::CurrencyType CurrencyType = Rerorod::CurrencyType::Unknown;
    // Both may be missing.
    Engine::Ref<Engine::SceneObject> PlusIcon;
    Engine::Ref<Engine::SceneObject> BackgroundPatch;
    bool NeedToRedirectToShop = true;
    /// In a window, which calls ManualInit and Deinit itself.
    bool DisableBaseInit = false;
    std::string SourceForShop = "undefined";
    /// How the icon pops when a coin lands.
    Engine::Ease TargetScaleEase = Engine::Curve::Constant(1);
    float TargetAnimDuration = 0.05f;
    bool PlayAddCurrencySound = false;
    SoundId CoinCounterSound{"Coin_Count", "Common"};

    void Init() override;
    void ManualInit();
    void Deinit();
    int32_t CurrentValue() const;
    void SetInteractable(bool enable) override;

    void SetupCounterAnimation(RewardItemType type, int32_t changeAmount) override;
    void StartAnimation(RewardItemType type) override;
    void StartCounterAnimation(RewardItemType type) override;
    void OnFlyingItemAcquired() override;

private:
    AnimatedCounter& Counter() const;
    void ShowAtOnce(int32_t value);
    void CountTo(int32_t value);
    void OpenShop();
    void OnCurrencyChanged(const CurrencyChanged& event);
    void OnRewardItemShown(const RewardItemShown&) { ShowAtOnce(CurrentValue()); }
    void OnMetaScreenSelected(const MetaScreenSelected&) { ShowAtOnce(CurrentValue()); }

    Engine::Sequence _pop;
};

}  // namespace Rerorod
