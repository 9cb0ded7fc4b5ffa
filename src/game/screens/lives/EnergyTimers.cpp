#include "game/screens/lives/EnergyTimers.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EnergyTimerUI, "Rerorod.Room.UI.EnergyTimerUI") {
    type.base<Engine::Component>();
}

DESCRIBE(EndlessEnergyTimer, "Rerorod.Room.UI.EndlessEnergyTimer") {
    type.base<Engine::Component>();
}

static void ShowTimeBelow(const Engine::SceneObject& object, QL::TimeDelta time) {
    object.GetComponentInChildren<TextWrapper>(Engine::Inactive::Include)
        ->SetupText(TimeDeltaExtensions::GetTimeString(time));
}

void EnergyTimerUI::Init() {
    OnTick({GameState::Instance().EnergyController->GetDeliveryTimeDelta()});
    QL::EventManager::Subscribe<EnergyTick>(this, {this, &EnergyTimerUI::OnTick});
}

void EnergyTimerUI::OnTick(const EnergyTick& tick) {
    ShowTimeBelow(Owner(), tick.TimeDelta);
}

void EndlessEnergyTimer::Init() {
    SetupCounterAnimation(_heldBack);
    QL::EventManager::Subscribe<EndlessEnergyTick>(this, {this, &EndlessEnergyTimer::OnTick});
}

void EndlessEnergyTimer::SetupCounterAnimation(QL::TimeDelta heldBack) {
    _heldBack = heldBack;
    OnTick({GameState::Instance().EnergyController->GetEndlessEnergyDelta()});
}

void EndlessEnergyTimer::OnTick(const EndlessEnergyTick& tick) {
    ShowTimeBelow(Owner(), tick.TimeDelta - _heldBack);
}

}  // namespace Rerorod
