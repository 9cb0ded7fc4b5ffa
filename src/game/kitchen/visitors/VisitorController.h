#pragma once

#include <vector>

#include "engine/motion/Ease.h"
#include "engine/tasks/Promise.h"
#include "game/basics/enums/KitchenEnums.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class BaseVisitorMover;
class PoolVisitorView;
class VisitorViewPoolItem;

/// The figure at one seat. It walks a visitor in, shows the mood, and walks the visitor out again; the next
/// one may come meanwhile. Walks stop and speed up with the game.
class VisitorController : public BaseLevelComponent {
public:
    static constexpr float DistanceStart = 1700;
    static constexpr float DistanceEnd = 2500;

    /// The height of a step.
    float MoveYDistance = 50;
    int32_t ComeInStepCount = 2;
    int32_t ComeOutStepCount = 2;
    Engine::Ease WalkEase = Engine::Ease::Linear;
    float WalkDuration = 3;  // seconds

    /// The seat is in the left half; its visitors come from there.
    bool Left = false;
    /// Pending while a visitor walks in.
    Engine::Promise<> SpawnPromise = Engine::Promise<>::Resolved();

    /// With `force` the walk takes no time.
    Engine::Promise<> SpawnVisitor(PoolVisitorView& pool, bool force);
    void ShowEmotion(VisitorEmotionType type);
    void ReturnBack();
    /// Back to the pool without a walk.
    void ResetCurrentVisitor();

    void PauseWalkAnimation();
    void ResumeWalkAnimation();

    void PostInit(LevelStarter&) override { Hide(); }
    void OnFrame() override;

private:
    template <class Mover>
    Engine::Ref<BaseVisitorMover> AddMover(const char* name, int32_t stepCount, float distance);
    BaseVisitorMover& ComeInMover();
    BaseVisitorMover& ComeOutMover();

    Engine::Ref<VisitorViewPoolItem> _currentVisitor;
    Engine::Ref<BaseVisitorMover> _comeInMover;
    std::vector<Engine::Ref<BaseVisitorMover>> _movers;  // of both kinds
};

}  // namespace Rerorod
