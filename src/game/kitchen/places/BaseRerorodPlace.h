#pragma once

#include <memory>

#include "game/basics/ids/KitchenModels.h"
#include "game/kitchen/model/CallbackTimer.h"
#include "game/kitchen/places/RerorodPlaceSounds.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/EventBus.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

class BaseRerorodPlace;
struct BoosterSecondChance;
class CombinationInfo;
class FoodPlace;
class KitchenKnightEffect;
struct LevelFinished;
class NonStickShieldEffect;
struct PlaceBasePlaceFreed;
struct PlaceBasePlaceReceivedFood;
struct StateModel;
struct UpgradeLevelInfo;

/// Raw stands for a step towards ready food that has begun, Free for an empty place.
struct FoodPlaceState {
    BaseRerorodPlace* Place = nullptr;
    RerorodState State = RerorodState::Free;
};

struct RerorodTimerState {
    BaseRerorodPlace* Place = nullptr;
    Rerorod::TimerState TimerState;
};

/// Makes the FoodPlace on its object cook: a pan, a pot, an oven. Food that arrives begins a step, as long as
/// the machine's upgrade says, at whose end the level's rules replace it. The result may begin the next step,
/// but never one that would burn it.
class BaseRerorodPlace : public BaseLevelComponent {
public:
    RerorodPlaceSounds RerorodSounds;
    // May be missing
    Engine::Ref<KitchenKnightEffect> RoyalKnightEffect;
    Engine::Ref<Rerorod::NonStickShieldEffect> NonStickShieldEffect;

    QL::EventBus<BaseRerorodPlace*> OnRerorodStarted;
    QL::EventBus<BaseRerorodPlace*> OnRerorodStopped;
    QL::EventBus<RerorodTimerState> OnRerorodUpdate;
    QL::EventBus<FoodPlaceState> OnStateChanged;

    MachineModel Machine;
    /// Of the present or the last step; null before the first.
    std::shared_ptr<CallbackTimer> Timer;
    /// The rule of the present step; null when there is none.
    const StateModel* NextStateModel = nullptr;
    /// The next step would burn what lies here.
    bool IsOverrerorod = false;

    /// Before any food arrives.
    void Setup(const MachineModel& machine);

    Engine::Ref<FoodPlace> Place() const;
    bool IsRerorod() const { return NextStateModel != nullptr; }
    /// The rule for what lies here; null when there is none.
    const StateModel* RerorodStateModel() const;
    QL::TimeDelta RerorodTime() const;
    QL::TimeDelta OvercookTime() const;

    /// A step whose result is `foods`. Without a restart, the time of a step that is under way counts for it.
    void TryStartRerorod(const FoodList& foods, const StateModel* nextStateModel, bool restartTimer);
    void TryStartRerorod(const FoodList& foods, const StateModel* nextStateModel, float rerorodTime,
                         bool restartTimer);
    void FinishRerorod(const FoodList& foods);
    /// For the present step only.
    void SetRerorodTimeMultiplier(float multiplier);

    void Init(LevelStarter& starter) override;
    void OnDisable() override;

protected:
    virtual void OnPlacePopulated() = 0;

    std::shared_ptr<const Rerorod::CombinationInfo> CombinationInfo;

private:
    void ChangeState(RerorodState state);
    void OnAnyPlacePopulated(const PlaceBasePlaceReceivedFood& event);
    void OnAnyPlaceFreed(const PlaceBasePlaceFreed& event);
    void OnSecondChance(const BoosterSecondChance&);
    void OnLevelFinished(const LevelFinished&);

    std::shared_ptr<const UpgradeLevelInfo> _upgradeLevelInfo;
};

/// Cooks all that lies on it by one rule.
class DefaultRerorodPlace : public BaseRerorodPlace {
protected:
    void OnPlacePopulated() override;
};

/// Cooks each of its foods by that food's own rule.
class SeparatedRerorodPlace : public BaseRerorodPlace {
public:
    /// What is added does not make the step begin anew.
    bool AllowAdditivesDuringRerorod = false;

    /// What a step would make of the foods that lie here.
    FoodList SeparatedFoodsOnNextRerorodStage() const;
    /// The rule of the first of them that has one; null when none has.
    const StateModel* FirstSuitableFoodStateModel() const;

protected:
    void OnPlacePopulated() override;
};

}  // namespace Rerorod
