#pragma once

#include <cstdint>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "ql/docs/TimeDelta.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class LocaleTextDynamic;
class TextWrapper;
struct EndlessEnergyChanged;
struct EndlessEnergyTick;
struct EnergyChanged;
struct EnergyTick;

/// Shows the player's lives and when the next one comes, and leads to the lives window. Where levels cost no
/// lives, it hides.
class HealthUI : public FlyingRewardTarget, public IRewardCounterUi {
public:
    static constexpr const char* FullHealthLocaleId = "UI.Meta.MaxHealth";

    Engine::Ref<Engine::SceneObject> PlusIcon;
    Engine::Ref<TextWrapper> EnergyText;
    Engine::Ref<LocaleTextDynamic> TimerText;
    /// Lives above the maximum.
    Engine::Ref<Engine::SceneObject> OverLimitLivesRoot;
    Engine::Ref<TextWrapper> OverLimitLivesText;
    Engine::Ref<Engine::SceneObject> EndlessIcon;

    void Init() override;

    void SetupCounterAnimation(RewardItemType type, int32_t changeAmount) override;
    void StartAnimation(RewardItemType type) override;
    void StartCounterAnimation(RewardItemType) override {}

private:
    void UpdateView();
    void UpdateTimerText();
    void OpenLivesWindow();
    void OnEnergyChanged(const EnergyChanged& event);
    void OnEndlessEnergyChanged(const EndlessEnergyChanged& event);
    void OnEnergyTick(const EnergyTick&) { UpdateTimerText(); }
    void OnEndlessEnergyTick(const EndlessEnergyTick&) { UpdateTimerText(); }

    Engine::Sequence _pulse;
    // While a reward flies here, things are shown as they were before the last changes.
    bool _showPreviousValues = false;
    int32_t _deltaEnergy = 0;
    QL::TimeDelta _deltaEndlessEnergy;
    bool _wasEndless = false;
};

}  // namespace Rerorod
