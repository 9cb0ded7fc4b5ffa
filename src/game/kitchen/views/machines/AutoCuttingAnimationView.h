#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/basics/ids/KitchenModels.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/common_ui/pool/SimplePool.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class AutoCuttingMechanic;
struct OnPauseChanged;

/// A cutter at a turning spit. With each cut the blade moves once, the side of the spit that faces it gets
/// deeper marks, and pieces fall. The marks are gone when their side has been round.
class AutoCuttingAnimationView : public BaseLevelComponent {
public:
    enum class CutterAnimationType : int32_t { Idle, Work };
    struct CutterAnimationData {
        std::string AnimationIdle;
        std::string AnimationWork;

        const std::string& GetAnimationName(CutterAnimationType type) const {
            return type == CutterAnimationType::Work ? AnimationWork : AnimationIdle;
        }
    };
    struct CutSkinGroup {
        std::vector<std::string> SkinNames;
    };

    Engine::Ref<Rerorod::AutoCuttingMechanic> AutoCuttingMechanic;

    // The blade
    UpgradeModel CutterUpgrade;
    Engine::Ref<SkeletonAnimationWrapper> CutterSkeletonAnimation;
    /// By the upgrade's level.
    std::vector<CutterAnimationData> CutterAnimations;

    // The spit. Times are seconds.
    std::vector<Engine::Ref<SkeletonAnimationWrapper>> CutPartsAnimation;
    /// One for each side, each with an animation set.
    std::vector<Engine::Ref<SkeletonAnimationWrapper>> CutMarksAnimation;
    std::vector<CutSkinGroup> CutMarksSkins;
    /// How far the first side's animation has run at the start, and how much further each next one.
    float CutMarksInitialAppearanceDelay = 2;
    float CutMarksAnimationStartDelay = 5;
    std::string CutMarksEmptySkinName;
    /// For each cut.
    int32_t CutMarksSkinAmount = 0;
    float CutPartsSwitchInterval = 5;

    // The pieces
    Engine::Ref<SkeletonAnimationWrapper> PieceTemplate;
    Engine::Ref<Engine::SceneObject> PieceStartFallingTransform;
    Engine::Ref<Engine::SceneObject> PieceFallTargetTransform;
    /// So many fall with each cut.
    int32_t InitialPiecesPoolSize = 3;
    std::vector<std::string> PieceSkinNames;
    std::string PieceFallAnimationName;
    float PieceFallDuration = 0.5f;
    /// How far they stray: left and down, right and up.
    float PieceSpawnAndFallOffsetMin = 100;
    float PieceSpawnAndFallOffsetMax = 100;

    int32_t RunOrder() const override { return 200; }
    void Init(LevelStarter&) override;

private:
    void ChooseCutterAnimations();
    void SetupCutMarks();
    void SwitchCutMarkElement();
    void OnCutInitialized();
    void ChangeCutSkin();
    void SpawnPiece();
    void OnGamePause(const OnPauseChanged& event);

    CutterAnimationData _currentCutterAnimationData;
    size_t _activeCutMarkElementIndex = 0;
    int32_t _currentCutMarkSkinIndex = 0;
    Engine::Sequence _cuttingSequence;
    Engine::Sequence _marksChangingSequence;
    Engine::Ref<SimplePool<SkeletonAnimationWrapper>> _piecesPool;
};

}  // namespace Rerorod
