/*
 * Plays a cutter at work on a turning spit. Init ties the view to the mechanic's cut event and to
 * the pause event, picks the blade's animations and starts a repeating sequence that moves the
 * active side on. Each cut starts the blade and a second sequence, which marks the active side and
 * drops the pieces at its end. The two sequences meet in _activeCutMarkElementIndex, which picks
 * the side, and _currentCutMarkSkinIndex, which picks the next mark on it.
 */
#include "game/kitchen/views/machines/AutoCuttingAnimationView.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/mechanics/AutoCuttingMechanic.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/views/UpgradeLevels.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/machines/RerorodAnimation.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Rerorod {

DESCRIBE(AutoCuttingAnimationView::CutterAnimationData,
         "Rerorod.Kitchen.Views.AutoCuttingAnimationView.CutterAnimationData") {
    type.member("AnimationIdle", &AutoCuttingAnimationView::CutterAnimationData::AnimationIdle);
    type.member("AnimationWork", &AutoCuttingAnimationView::CutterAnimationData::AnimationWork);
}

DESCRIBE(AutoCuttingAnimationView::CutSkinGroup,
         "Rerorod.Kitchen.Views.AutoCuttingAnimationView.CutSkinGroup") {
    type.member("SkinNames", &AutoCuttingAnimationView::CutSkinGroup::SkinNames);
}

DESCRIBE(AutoCuttingAnimationView, "Rerorod.Kitchen.Views.AutoCuttingAnimationView") {
    type.base<BaseLevelComponent>();
    type.member("AutoCuttingMechanic", &AutoCuttingAnimationView::AutoCuttingMechanic);
    type.member("CutterUpgrade", &AutoCuttingAnimationView::CutterUpgrade);
    type.member("CutterSkeletonAnimation", &AutoCuttingAnimationView::CutterSkeletonAnimation);
    type.member("CutterAnimations", &AutoCuttingAnimationView::CutterAnimations);
    type.member("CutPartsAnimation", &AutoCuttingAnimationView::CutPartsAnimation);
    type.member("CutMarksAnimation", &AutoCuttingAnimationView::CutMarksAnimation);
    type.member("CutMarksSkins", &AutoCuttingAnimationView::CutMarksSkins);
    type.member("CutMarksInitialAppearanceDelay", &AutoCuttingAnimationView::CutMarksInitialAppearanceDelay);
    type.member("CutMarksAnimationStartDelay", &AutoCuttingAnimationView::CutMarksAnimationStartDelay);
    type.member("CutMarksEmptySkinName", &AutoCuttingAnimationView::CutMarksEmptySkinName);
    type.member("CutMarksSkinAmount", &AutoCuttingAnimationView::CutMarksSkinAmount);
    type.member("CutPartsSwitchInterval", &AutoCuttingAnimationView::CutPartsSwitchInterval);
    type.member("PieceTemplate", &AutoCuttingAnimationView::PieceTemplate);
    type.member("PieceStartFallingTransform", &AutoCuttingAnimationView::PieceStartFallingTransform);
    type.member("PieceFallTargetTransform", &AutoCuttingAnimationView::PieceFallTargetTransform);
    type.member("InitialPiecesPoolSize", &AutoCuttingAnimationView::InitialPiecesPoolSize);
    type.member("PieceSkinNames", &AutoCuttingAnimationView::PieceSkinNames);
    type.member("PieceFallAnimationName", &AutoCuttingAnimationView::PieceFallAnimationName);
    type.member("PieceFallDuration", &AutoCuttingAnimationView::PieceFallDuration);
    type.member("PieceSpawnAndFallOffsetMin", &AutoCuttingAnimationView::PieceSpawnAndFallOffsetMin);
    type.member("PieceSpawnAndFallOffsetMax", &AutoCuttingAnimationView::PieceSpawnAndFallOffsetMax);
}

// Seconds. Only the blade has this floor: for a cut of 0.1 it is fitted to 0.2, while the marks
// are timed from 0.1.
static constexpr float shortestBladeStroke = 0.2f;

void AutoCuttingAnimationView::Init(LevelStarter&) {
    AutoCuttingMechanic->OnCutInitialized.Subscribe(this,
                                                    {this, &AutoCuttingAnimationView::OnCutInitialized});
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &AutoCuttingAnimationView::OnGamePause});
    ChooseCutterAnimations();
    SetupCutMarks();
    _piecesPool = Owner().AddComponent<SimplePool<SkeletonAnimationWrapper>>();
    _piecesPool->ObjectToPool = PieceTemplate;
    _piecesPool->SpawnRoot = &Owner();
    _piecesPool->InitialAmount = InitialPiecesPoolSize;
}

void AutoCuttingAnimationView::ChooseCutterAnimations() {
    const int32_t level = CurrentUpgradeLevel(CutterUpgrade.Name, -1);
    // Three entries accept levels 0 to 2. A level outside is logged, and the lookup below still
    // runs with it.
    if (level < 0 || level >= std::ssize(CutterAnimations))
        QL::Log::TraceErrorFormat(RerorodLogTag::Room,
                                  "[AnimationCuttingView] Unsupported cutter level '{0}' for upgrade '{1}'.",
                                  level, CutterUpgrade.Name);
    _currentCutterAnimationData = AtLevel(CutterAnimations, level);
}

void AutoCuttingAnimationView::SetupCutMarks() {
    // With the defaults, 2 and 5, the sides start at 2, 7 and 12 seconds, so with animations of
    // equal length a later side ends its turn sooner.
    float headStart = CutMarksInitialAppearanceDelay;
    for (const auto& marks : CutMarksAnimation) {
        if (Engine::Skeleton::Entry* turn = marks->Animation()->Skeleton().Current()) {
            turn->SetTime(headStart);
            turn->OnComplete = [marks, skin = CutMarksEmptySkinName] { marks->SetupSkin(skin); };
        }
        // Also runs for a side without an animation, so the sides after it keep their places.
        headStart += CutMarksAnimationStartDelay;
    }
    // Side 0 then stays the active one. This also keeps SwitchCutMarkElement from an empty list,
    // where its index would wrap around.
    if (CutMarksAnimation.empty() || CutPartsSwitchInterval <= 0) return;
    _cuttingSequence = TweenHelper::CreateSequence(this);
    // The wait comes before the switch, so side 0 has a full interval first.
    _cuttingSequence.AppendInterval(CutPartsSwitchInterval)
        .AppendCallback([this] { SwitchCutMarkElement(); })
        .SetLoops(-1);
}

// Goes backward through the sides, as later ones have the longer head start by default: with
// three, 0, 2, 1, 0. The index is unsigned, so 0 is replaced by the size before the decrement.
void AutoCuttingAnimationView::SwitchCutMarkElement() {
    if (_activeCutMarkElementIndex == 0) _activeCutMarkElementIndex = CutMarksAnimation.size();
    --_activeCutMarkElementIndex;
    _currentCutMarkSkinIndex = 0;
}

void AutoCuttingAnimationView::OnCutInitialized() {
    const float cuttingTime = AutoCuttingMechanic->CuttingTime();
    CutterSkeletonAnimation->SetupAnimation(
        _currentCutterAnimationData.GetAnimationName(CutterAnimationType::Work));
    CutterSkeletonAnimation->SetupTimeScale(
        TimeScaleToFit(CutterSkeletonAnimation->GetMaxTime(), std::max(cuttingTime, shortestBladeStroke)));

    // Takes the place of the last cut's sequence, so that two cuts do not step the marks at once.
    _marksChangingSequence = TweenHelper::ReplaceSequence(this, _marksChangingSequence);
    // Before the time scale, the waits add up to half the cutting time: 4 marks in 2 seconds give
    // 4 waits of 0.25. With no marks the loop does not run, so nothing is divided by 0.
    for (int32_t round = 0; round < CutMarksSkinAmount; ++round) {
        _marksChangingSequence.AppendCallback([this] { ChangeCutSkin(); })
            .AppendInterval(cuttingTime / static_cast<float>(2 * CutMarksSkinAmount));
    }
    _marksChangingSequence.SetTimeScale(TimeScaleToFit(1, cuttingTime)).OnComplete([this] {
        for (int32_t i = 0; i < InitialPiecesPoolSize; ++i) SpawnPiece();
    });
}

void AutoCuttingAnimationView::ChangeCutSkin() {
    // Once a side has all its marks, further cuts leave them as they are until the next switch. A
    // side past the end of CutMarksSkins gets none.
    if (_currentCutMarkSkinIndex >= CutMarksSkinAmount || _activeCutMarkElementIndex >= CutMarksSkins.size())
        return;
    const std::string skin =
        NameAtExactLevel(CutMarksSkins[_activeCutMarkElementIndex].SkinNames, _currentCutMarkSkinIndex);
    // The index stays, so the same mark is tried again at the next call.
    if (skin.empty()) return;
    CutMarksAnimation.at(_activeCutMarkElementIndex)->SetupSkin(skin);
    ++_currentCutMarkSkinIndex;
}

void AutoCuttingAnimationView::SpawnPiece() {
    Runtime::Random& random = Runtime::Random::Shared();
    const auto somewhereNear = [&](Engine::Vector3 point) {
        const auto stray = [&] {
            // The minimum is a distance and is negated here: 100 and 100 allow -100 to 100. Each
            // call draws anew, so the two axes stray independently.
            return random.Range(-PieceSpawnAndFallOffsetMin, PieceSpawnAndFallOffsetMax);
        };
        return point + Engine::Vector3{stray(), stray()};
    };
    const Engine::Vector3 start = PieceStartFallingTransform->Transform.GetPosition();
    const Engine::Vector2 target = PieceFallTargetTransform->Transform.GetPosition();

    const Engine::Ref<SkeletonAnimationWrapper> piece = _piecesPool->GetItem();
    piece->Show();
    piece->Owner().Transform.SetPosition(start);
    if (!PieceSkinNames.empty())
        piece->SetupSkin(AtLevel(PieceSkinNames, random.Next(static_cast<int32_t>(PieceSkinNames.size()))));
    piece->SetupAnimation(PieceFallAnimationName);
    // Both ends of the path stray separately. InSine starts slowly and speeds up, as a fall does.
    Engine::MoveAlong(piece->Owner(), {somewhereNear(start), somewhereNear(target)}, PieceFallDuration)
        .SetEase(Engine::Ease::InSine)
        .OnComplete([piece] { piece->Hide(); });
}

/// A cut that has begun goes on.
void AutoCuttingAnimationView::OnGamePause(const OnPauseChanged& event) {
    for (const auto& part : CutPartsAnimation) part->SetupPause(event.IsPaused);
    // The switching has to stop together with the turning marks, or the active side would drift
    // from the one at the blade.
    event.IsPaused ? _cuttingSequence.Pause() : _cuttingSequence.Play();
    for (const auto& marks : CutMarksAnimation)
        marks->Animation()->Skeleton().TimeScale = event.IsPaused ? 0 : 1;
}

}  // namespace Rerorod
