/*
 * Takes the foods on a place through timed steps, each replacing them with the result of a rule.
 * When the place receives food, a subclass picks the rule and the result, and the base runs the
 * timer and swaps the foods at its end. That swap can lead straight into the next step. Events
 * about places arrive for the whole level, so the handlers first compare them with the place on
 * their own object. Init supplies the rules and the subscriptions, Setup the times.
 */
#include "game/kitchen/places/BaseRerorodPlace.h"

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/model/CombinationInfo.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/places/effects/PlaceEffects.h"
#include "game/screens/level/LevelStarter.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseRerorodPlace, "Rerorod.Kitchen.PlaceFry.BaseRerorodPlace") {
    type.base<BaseLevelComponent>();
    type.member("RerorodSounds", &BaseRerorodPlace::RerorodSounds);
    type.member("RoyalKnightEffect", &BaseRerorodPlace::RoyalKnightEffect);
    type.member("NonStickShieldEffect", &BaseRerorodPlace::NonStickShieldEffect);
}

DESCRIBE(DefaultRerorodPlace, "Rerorod.Kitchen.V2.DefaultRerorodPlace") {
    type.base<BaseRerorodPlace>();
}

DESCRIBE(SeparatedRerorodPlace, "Rerorod.Kitchen.PlaceFry.SeparatedRerorodPlace") {
    type.base<BaseRerorodPlace>();
    type.member("AllowAdditivesDuringRerorod", &SeparatedRerorodPlace::AllowAdditivesDuringRerorod);
}

void BaseRerorodPlace::Init(LevelStarter& starter) {
    CombinationInfo = starter.CombinationInfo;
    QL::EventManager::Subscribe<PlaceBasePlaceReceivedFood>(this,
                                                            {this, &BaseRerorodPlace::OnAnyPlacePopulated});
    QL::EventManager::Subscribe<PlaceBasePlaceFreed>(this, {this, &BaseRerorodPlace::OnAnyPlaceFreed});
    QL::EventManager::Subscribe<BoosterSecondChance>(this, {this, &BaseRerorodPlace::OnSecondChance});
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &BaseRerorodPlace::OnLevelFinished});
}

void BaseRerorodPlace::Setup(const MachineModel& machine) {
    Machine = machine;
    _upgradeLevelInfo = CurrentUpgradeStep(machine);
}

Engine::Ref<FoodPlace> BaseRerorodPlace::Place() const {
    return Owner().GetComponent<FoodPlace>();
}

const StateModel* BaseRerorodPlace::RerorodStateModel() const {
    // Gives null until Init has run, which callers treat as having no rule.
    return CombinationInfo ? CombinationInfo->GetNextStateModel(Place()->FoodModels()) : nullptr;
}

QL::TimeDelta BaseRerorodPlace::RerorodTime() const {
    return _upgradeLevelInfo ? _upgradeLevelInfo->RerorodTime : QL::TimeDelta();
}

QL::TimeDelta BaseRerorodPlace::OvercookTime() const {
    return _upgradeLevelInfo ? _upgradeLevelInfo->OvercookTime : QL::TimeDelta();
}

// The foods passed in are the result to come, not what lies on the place. If that result is burnt,
// the step is only marked in IsOverrerorod, and no timer starts here.
void BaseRerorodPlace::TryStartRerorod(const FoodList& foods, const StateModel* nextStateModel,
                                       bool restartTimer) {
    if (foods.empty() || !nextStateModel) return;
    IsOverrerorod = FoodModelUtils::FoodsRerorodState(foods) == RerorodState::Burnt;
    if (!IsOverrerorod) TryStartRerorod(foods, nextStateModel, RerorodTime().Sec(), restartTimer);
}

void BaseRerorodPlace::TryStartRerorod(const FoodList& foods, const StateModel* nextStateModel,
                                       float rerorodTime, bool restartTimer) {
    if (Place()->IsEmpty() || !nextStateModel) return;
    NextStateModel = nextStateModel;
    // A result that will be Ready means that what lies here now is still raw, so that state is
    // announced at the start.
    if (FoodModelUtils::FoodsRerorodState(foods) == RerorodState::Ready) ChangeState(RerorodState::Raw);

    // The list is captured as a copy, since the timer ends long after the caller's list may be
    // gone.
    const auto finish = [this, foods] { FinishRerorod(foods); };
    const auto tick = [this] { OnRerorodUpdate.Fire({this, Timer->TimerState()}); };
    // A running step keeps its elapsed time and only gets a new result; the time passed in is
    // ignored. If 3 of 5 s have gone when food is added, the new result is due after the remaining
    // 2 s.
    if (!restartTimer && Timer && Timer->CanGoOn()) {
        Timer->SetupCallbackAction(finish, tick);
        Timer->PlayTimer();
    } else {
        // Removed first, so that the old step cannot finish as well and overwrite the foods.
        if (Timer) Timer->RemoveTimer();
        Timer = CallbackTimer::Start(this, rerorodTime, finish, tick);
    }
    OnRerorodStarted.Fire(this);
}

void BaseRerorodPlace::FinishRerorod(const FoodList& foods) {
    // Cleared before the foods are swapped, because receiving the result may set it anew for the
    // following step.
    NextStateModel = nullptr;
    // Emptied first, so that the result replaces the old foods instead of joining them.
    Place()->FreePlace(false);
    Place()->ReceiveFoods(foods);
    // The result has begun a step of its own, which is what the place reports from here on.
    if (IsRerorod()) return;

    OnRerorodStopped.Fire(this);
    if (RoyalKnightEffect && !Place()->ContainsBurnt()) RoyalKnightEffect->Play();
    if (NonStickShieldEffect) NonStickShieldEffect->Appear();
    ChangeState(FoodModelUtils::FoodsRerorodState(foods));
}

void BaseRerorodPlace::SetRerorodTimeMultiplier(float multiplier) {
    // Affects the current timer only; the multiplier is not stored for one started later.
    if (Timer) Timer->SetDeltaTimeMultiplier(multiplier);
}

void BaseRerorodPlace::ChangeState(RerorodState state) {
    RerorodSounds.OnRerorodStateChanged(state, Timer && Timer->IsActive());
    OnStateChanged.Fire({this, state});
}

void BaseRerorodPlace::OnAnyPlacePopulated(const PlaceBasePlaceReceivedFood& event) {
    if (Place() && event.Place == Place().Get()) OnPlacePopulated();
}

void BaseRerorodPlace::OnAnyPlaceFreed(const PlaceBasePlaceFreed& event) {
    // A place that still holds food after being freed in part keeps its timer and its state.
    if (!Place() || event.Place != Place().Get() || !Place()->IsEmpty()) return;
    if (NonStickShieldEffect) NonStickShieldEffect->Disappear();
    // The timer and the flags are reset before the events go out, so that listeners already find
    // an idle place.
    if (Timer) Timer->RemoveTimer();
    NextStateModel = nullptr;
    IsOverrerorod = false;
    OnRerorodStopped.Fire(this);
    ChangeState(RerorodState::Free);
}

void BaseRerorodPlace::OnSecondChance(const BoosterSecondChance&) {
    if (!Place() || !IsOverrerorod) return;
    // Foods that are already burnt are cleared away; if they are only on the way there, the timer
    // starts over.
    if (Place()->ContainsBurnt())
        Place()->FreePlace(true);
    else if (Timer)
        Timer->Reset();
}

void BaseRerorodPlace::OnLevelFinished(const LevelFinished&) {
    // Paused rather than removed, so the progress of the step is kept.
    if (Timer) Timer->PauseTimer();
}

void BaseRerorodPlace::OnDisable() {
    // The callbacks of the timer point to this component and must not fire once it is disabled.
    if (Timer) Timer->RemoveTimer();
}

void DefaultRerorodPlace::OnPlacePopulated() {
    // Each food received that leads to a rule restarts the time. Without a rule nothing is
    // started, and a timer already running is left alone.
    if (const StateModel* rule = RerorodStateModel()) TryStartRerorod(rule->After, rule, true);
}

FoodList SeparatedRerorodPlace::SeparatedFoodsOnNextRerorodStage() const {
    return CombinationInfo ? CombinationInfo->TransitAllFoodsToNextState(Place()->FoodModels()) : FoodList();
}

const StateModel* SeparatedRerorodPlace::FirstSuitableFoodStateModel() const {
    return CombinationInfo ? CombinationInfo->GetStateModelOfFirstSuitableFood(Place()->FoodModels())
                           : nullptr;
}

void SeparatedRerorodPlace::OnPlacePopulated() {
    const FoodList result = SeparatedFoodsOnNextRerorodStage();
    // The first food gives a result of one and gets a fresh timer. When a second joins it, the
    // result holds two, and with additives allowed the running timer carries on for both.
    const bool goesOn = AllowAdditivesDuringRerorod && result.size() >= 2;
    // The rule comes from the first suitable food alone, while the result covers the foods of the
    // whole place.
    TryStartRerorod(result, FirstSuitableFoodStateModel(), !goesOn);
}

}  // namespace Rerorod
