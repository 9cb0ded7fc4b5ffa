/*
 * Runs the visitors of one seat with pooled views and reused movers. SpawnVisitor takes a view
 * from the pool and has the single come-in mover walk it in; ReturnBack hands that view to a
 * come-out mover, which gives it back to the pool at the end. Come-out movers are added when none
 * is idle, so several visitors can leave while the next one arrives. _currentVisitor is the one
 * coming or seated, not one who is leaving.
 */
#include "game/kitchen/visitors/VisitorController.h"

#include <utility>

#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/kitchen/visitors/BaseVisitorMover.h"
#include "game/kitchen/visitors/VisitorComeInMover.h"
#include "game/kitchen/visitors/VisitorComeOutMover.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorController, "Rerorod.Kitchen.Visitor.VisitorController") {
    type.base<BaseLevelComponent>();
    type.member("MoveYDistance", &VisitorController::MoveYDistance);
    type.member("ComeInStepCount", &VisitorController::ComeInStepCount);
    type.member("ComeOutStepCount", &VisitorController::ComeOutStepCount);
    type.member("WalkEase", &VisitorController::WalkEase);
    type.member("WalkDuration", &VisitorController::WalkDuration);
}

template <class Mover>
Engine::Ref<BaseVisitorMover> VisitorController::AddMover(const char* name, int32_t stepCount,
                                                          float distance) {
    const Engine::Ref<BaseVisitorMover> mover =
        Engine::SceneObject::Create(name, &Owner())->AddComponent<Mover>();
    mover->Init(stepCount, MoveYDistance, distance, WalkEase);
    // Pausing, resuming and the time scale go through _movers, so a mover left out of it would
    // walk on during a pause.
    return _movers.emplace_back(mover);
}

BaseVisitorMover& VisitorController::ComeInMover() {
    if (!_comeInMover)
        _comeInMover = AddMover<VisitorComeInMover>("[ComeInMover]", ComeInStepCount, DistanceStart);
    return *_comeInMover;
}

BaseVisitorMover& VisitorController::ComeOutMover() {
    for (const Engine::Ref<BaseVisitorMover>& mover : _movers) {
        // A paused walk counts as busy, so its visitor is not dropped for a new one.
        if (mover != _comeInMover && !mover->IsBusy()) return *mover;
    }
    return *AddMover<VisitorComeOutMover>("[ComeOutMover]", ComeOutStepCount, DistanceEnd);
}

Engine::Promise<> VisitorController::SpawnVisitor(PoolVisitorView& pool, bool force) {
    // A visitor still here goes straight to the pool; one who is walking out is no longer current
    // and goes on.
    ResetCurrentVisitor();
    _currentVisitor = pool.GetItem(&ComeInMover().Owner(), true);
    _currentVisitor->Owner().SetActive(false);

    SpawnPromise = {};
    const float startX = Owner().Transform.GetLocalPosition().X + (Left ? -DistanceStart : DistanceStart);
    // The callback keeps its own walk's promise, so a late end cannot settle the promise of a
    // newer spawn.
    ComeInMover().Play({startX, 0}, *_currentVisitor, Left, force ? 0 : WalkDuration,
                       [arrival = SpawnPromise] { arrival.Resolve(); });
    Show();
    return SpawnPromise;
}

void VisitorController::ShowEmotion(VisitorEmotionType type) {
    if (_currentVisitor && _currentVisitor->View()) _currentVisitor->View()->ShowEmotion(type, Left);
}

void VisitorController::ReturnBack() {
    // Cleared first, so that a second call does nothing and ResetCurrentVisitor cannot return this
    // visitor as well.
    const Engine::Ref<VisitorViewPoolItem> visitor = std::exchange(_currentVisitor, nullptr);
    if (!visitor) return;
    // One who is sent away while walking in turns on the spot.
    ComeInMover().Stop();
    // The way out begins where the way in stopped, which is X 0 for a visitor who had arrived.
    ComeOutMover().Play(ComeInMover().Owner().Transform.GetLocalPosition(), *visitor, Left, WalkDuration,
                        [visitor] { visitor->ReturnToPool(); });
}

void VisitorController::ResetCurrentVisitor() {
    if (_currentVisitor) std::exchange(_currentVisitor, nullptr)->ReturnToPool();
}

void VisitorController::PauseWalkAnimation() {
    for (const Engine::Ref<BaseVisitorMover>& mover : _movers) mover->Pause();
}

void VisitorController::ResumeWalkAnimation() {
    for (const Engine::Ref<BaseVisitorMover>& mover : _movers) mover->Resume();
}

void VisitorController::OnFrame() {
    for (const Engine::Ref<BaseVisitorMover>& mover : _movers)
        mover->SetupTimeScale(GameState::Instance().PauseController->CurTimeScale());
}

}  // namespace Rerorod
