/*
 * Borrows a timer view from a pool while a place cooks, and gives it back when cooking starts
 * anew, stops or changes state. The view is fetched by the first update that needs it, not at the
 * start. TimersPools must be set before PostInit, which uses it at once.
 */
#include "game/kitchen/places/RerorodTimerHolder.h"

#include "game/kitchen/model/CombinationInfo.h"
#include "game/kitchen/pools/TimerPoolsHolder.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RerorodTimerHolder, "Rerorod.Kitchen.Timer.RerorodTimerHolder") {
    type.base<BaseLevelComponent>();
    type.member("Rerorod", &RerorodTimerHolder::Rerorod);
}

void RerorodTimerHolder::PostInit(LevelStarter&) {
    // The search goes by the holder's position in the hierarchy, so it must come before SetParent
    // moves the holder away.
    if (!Rerorod) TryFindIRerorod();
    Owner().SetParent(TimersPools->ParentForControllers);
    if (!Rerorod) return;
    Rerorod->OnRerorodStarted.Subscribe(this, {this, &RerorodTimerHolder::OnStarted});
    Rerorod->OnRerorodUpdate.Subscribe(this, {this, &RerorodTimerHolder::OnUpdate});
    Rerorod->OnRerorodStopped.Subscribe(this, {this, &RerorodTimerHolder::OnStopped});
    Rerorod->OnStateChanged.Subscribe(this, {this, &RerorodTimerHolder::OnStateChanged});
}

void RerorodTimerHolder::TryFindIRerorod() {
    Rerorod = Owner().GetComponentInParent<BaseRerorodPlace>();
    if (!Rerorod && Owner().Parent()) Rerorod = Owner().Parent()->GetComponentInChildren<BaseRerorodPlace>();
}

RerorodTimerView& RerorodTimerHolder::View() {
    if (!_rerorodTimerView) _rerorodTimerView = TimersPools->GetTimer(_type, &Owner());
    return *_rerorodTimerView;
}

void RerorodTimerHolder::ReturnToPool() {
    if (_rerorodTimerView) _rerorodTimerView->ReturnToPool();
    _rerorodTimerView = nullptr;
}

void RerorodTimerHolder::OnStarted(BaseRerorodPlace* place) {
    _type = place->NextStateModel ? place->NextStateModel->TimerType : TimerType::Regular;
    // View reads the type only when it holds no timer, so the old one must go back before the new
    // type can show.
    ReturnToPool();
}

void RerorodTimerHolder::OnUpdate(const RerorodTimerState& state) {
    View().UpdateProgressBar(state.TimerState.NormalizedTime());
}

}  // namespace Rerorod
