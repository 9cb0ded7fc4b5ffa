/*
 * Leads a teapot through a queue of steps: up, a pour, a move and a pour for each further cup, and
 * down. One deque holds the steps to come and another the cups, and they must agree: the pours
 * still queued stand in the same order as the cups. MoveToNextStep takes the next step when an
 * animation ends or, between cups, when the movement ends. Init must run before a cup is added, as
 * it chooses the look, measures the animations and notes the place to return to.
 */
#include "game/kitchen/views/pouring/ComplexPouringAnimationBehaviour.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "game/common_ui/GraphicsOrderer.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/machines/RerorodAnimation.h"
#include "game/kitchen/views/pouring/ComplexDrinkCupAnimation.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ComplexPouringAnimationBehaviour::PouringAnimationData,
         "Rerorod.Kitchen.Views.ComplexPouringAnimationBehaviour.PouringAnimationData") {
    type.member("RaiseAnimationName",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::RaiseAnimationName);
    type.member("PourAnimationName",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::PourAnimationName);
    type.member("LowerAnimationName",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::LowerAnimationName);
    type.member("CupStartEndAnimTime",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::CupStartEndAnimTime);
    type.member("PourAnimOffset", &ComplexPouringAnimationBehaviour::PouringAnimationData::PourAnimOffset);
    type.member("GraphicsOrderer", &ComplexPouringAnimationBehaviour::PouringAnimationData::GraphicsOrderer);
    type.member("InitialOrderIndex",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::InitialOrderIndex);
    type.member("OrderIndexStep", &ComplexPouringAnimationBehaviour::PouringAnimationData::OrderIndexStep);
    type.member("TeapotMoveDownTimescale",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::TeapotMoveDownTimescale);
    type.member("RaiseAnimationEase",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::RaiseAnimationEase);
    type.member("LowerAnimationEase",
                &ComplexPouringAnimationBehaviour::PouringAnimationData::LowerAnimationEase);
}

DESCRIBE(ComplexPouringAnimationBehaviour, "Rerorod.Kitchen.Views.ComplexPouringAnimationBehaviour") {
    type.base<Engine::Component>();
    type.member("Animation", &ComplexPouringAnimationBehaviour::Animation);
    type.member("AdaptiveAnimationSpeed", &ComplexPouringAnimationBehaviour::AdaptiveAnimationSpeed);
    type.member("CupsAnimWrappers", &ComplexPouringAnimationBehaviour::CupsAnimWrappers);
    type.member("Upgrade", &ComplexPouringAnimationBehaviour::Upgrade);
    type.member("TeapotAnimationUpgrade", &ComplexPouringAnimationBehaviour::TeapotAnimationUpgrade);
    type.member("TeapotAnimations", &ComplexPouringAnimationBehaviour::TeapotAnimations);
    type.member("RaiseBeforeMovingToCup", &ComplexPouringAnimationBehaviour::RaiseBeforeMovingToCup);
    type.member("RaisePoint", &ComplexPouringAnimationBehaviour::RaisePoint);
    type.member("RaiseBetweenCups", &ComplexPouringAnimationBehaviour::RaiseBetweenCups);
    type.member("RaiseBetweenCupsPoint", &ComplexPouringAnimationBehaviour::RaiseBetweenCupsPoint);
}

/// Seconds at time scale 1.
static float ExpectedTime(PouringAnimationType step) {
    // A single cup takes 0.2 + 0.5 = 0.7 seconds up to the way down, and each further cup adds 0.1
    // + 0.5 = 0.6.
    switch (step) {
        case PouringAnimationType::TeapotUp:
            return 0.2f;
        case PouringAnimationType::MoveToNextCup:
            return 0.1f;
        case PouringAnimationType::PourDrink:
            return 0.5f;
        case PouringAnimationType::TeapotDown:
            return 0.2f;
    }
    return 0;
}

void ComplexPouringAnimationBehaviour::Init(float pouringDuration) {
    if (TeapotAnimationUpgrade.IsEmpty()) TeapotAnimationUpgrade = Upgrade;
    _look = AtLevel(TeapotAnimations, CurrentUpgradeLevel(TeapotAnimationUpgrade.Name));
    // The offset is later added to world positions, so it has to carry the owner's scale.
    _pourAnimOffset = _look.PourAnimOffset * Owner().Transform.LossyScale().X;
    // LowerTeapot comes back to this point, so the teapot must be at rest when Init runs.
    _startPosition = Owner().Transform.GetPosition();
    _pouringDuration = pouringDuration;

    float pourTime = ExpectedTime(Step::PourDrink);
    if (AdaptiveAnimationSpeed) {
        // The length is read from the animation that is set at the moment, so each one is set up
        // in turn. A pour animation of 1 second, planned for 0.5, gets a local scale of 2. The
        // move between cups has no animation and is not measured.
        const auto measure = [this](Step step, const std::string& animation) {
            Animation->SetupAnimation(animation);
            _animLocalTimescales[step] = TimeScaleToFit(Animation->GetMaxTime(), ExpectedTime(step));
        };
        measure(Step::TeapotUp, _look.RaiseAnimationName);
        measure(Step::TeapotDown, _look.LowerAnimationName);
        measure(Step::PourDrink, _look.PourAnimationName);
    } else {
        // Lengths are divided by this scale, so zero or less is replaced by 1.
        _timescale = Animation->PlayingTimeScale() > 0 ? Animation->PlayingTimeScale() : 1;
        Animation->SetupAnimation(_look.PourAnimationName);
        Animation->SetupTimeScale(_timescale);
        pourTime = CurrentAnimationLength();
    }
    for (const auto& cup : CupsAnimWrappers) cup->Init(_look.CupStartEndAnimTime, pourTime);

    Animation->ClearTracks();  // or what was only measured would be mixed into the pose at rest
    Animation->SetupAnimation(_look.RaiseAnimationName);
    Animation->SetupPause(true);
    // From here on, the end of an animation brings the next step.
    Animation->OnCompleteAnimation.Subscribe(this, {this, &ComplexPouringAnimationBehaviour::MoveToNextStep});
}

void ComplexPouringAnimationBehaviour::AddCupToFill(int32_t cupIndex) {
    Cup(cupIndex).Reset();
    _isPlaying = true;
    // The cup must be queued before MoveToNextStep, because the way up already aims at the front
    // of the queue.
    _cupsToFill.push_back(cupIndex);
    // No steps are left when the teapot rests, but also while it is on its way down. A cup added
    // then begins a new round at once.
    if (_animationSteps.empty()) {
        _animationSteps = {Step::TeapotUp, Step::PourDrink, Step::TeapotDown};
        MoveToNextStep();
    } else {
        // The new steps go in front of the final way down. During the first raise, pour and down
        // become pour, move, pour and down.
        _animationSteps.insert(_animationSteps.end() - 1, {Step::MoveToNextCup, Step::PourDrink});
    }
    if (AdaptiveAnimationSpeed) RecalculateTimescale();
}

void ComplexPouringAnimationBehaviour::RecalculateTimescale() {
    const float length = Animation->GetMaxTime();
    // An animation without length counts as finished, which avoids a division by zero.
    const float progress = length > 0 ? std::min(Animation->GetCurrentTime() / length, 1.0f) : 1;
    // Adds the rest of the present step to the queued ones. The way down is taken off because it
    // is in the queue, but the drink should be ready when it begins. A cup added halfway through
    // another's pour gives 0.25 + 0.1 + 0.5 + 0.2 - 0.2 = 0.85 seconds. If the drink takes 1.7,
    // the scale becomes 0.5.
    float remaining = (1 - progress) * ExpectedTime(_currentAnimStep) - ExpectedTime(Step::TeapotDown);
    for (const Step step : _animationSteps) remaining += ExpectedTime(step);
    _timescale = TimeScaleToFit(remaining, _pouringDuration);
    Animation->SetupTimeScale(_timescale);
}

void ComplexPouringAnimationBehaviour::RemoveCupToFill(int32_t cupIndex) {
    const auto queued = std::ranges::find(_cupsToFill, cupIndex);
    const bool isQueued = queued != _cupsToFill.end();
    // The teapot is on its way to this cup. The tween is killed so that its end can't bring a
    // second step, and the cup goes together with its pour, which is now the front step. With cups
    // 1 and 2 waiting, removing 1 leaves move, pour and down for cup 2.
    if (_currentAnimStep == Step::MoveToNextCup && isQueued && queued == _cupsToFill.begin()) {
        _tween.Kill();
        _cupsToFill.pop_front();
        _animationSteps.pop_front();
        MoveToNextStep();
    } else if (_currentAnimStep == Step::PourDrink && _currentCupIndex == cupIndex) {
        // This cup and its step left the queues when the pour began, so there is nothing to take
        // out of them.
        Animation->RewindToEndFrame();
        Cup(cupIndex).Reset();
    } else if (isQueued) {
        // The number of cups ahead equals the number of pours ahead. It is counted before the
        // erase, which makes the iterator invalid.
        RemoveQueuedPour(queued - _cupsToFill.begin());
        _cupsToFill.erase(queued);
    }
}

void ComplexPouringAnimationBehaviour::RemoveQueuedPour(std::ptrdiff_t poursBefore) {
    for (auto step = _animationSteps.begin(); step != _animationSteps.end(); ++step) {
        // The count goes down only at pours, as the first condition passes over other steps before
        // it is reached.
        if (*step != Step::PourDrink || poursBefore-- > 0) continue;
        // A pour goes together with the move that leads to it. From pour, move, pour and down,
        // removing the second pour leaves pour and down. The first pour has no move before it, so
        // removing that one leaves move, pour and down, and the teapot still travels to the next
        // cup.
        const bool followsMove = step != _animationSteps.begin() && *(step - 1) == Step::MoveToNextCup;
        _animationSteps.erase(followsMove ? step - 1 : step, step + 1);
        return;
    }
}

void ComplexPouringAnimationBehaviour::StopPouring() {
    for (const auto& cup : CupsAnimWrappers) cup->Reset();
    _cupsToFill.clear();
    // Replaces whatever was planned, so the teapot turns back even in the middle of a pour.
    _animationSteps = {Step::TeapotDown};
    MoveToNextStep();
}

void ComplexPouringAnimationBehaviour::SetPause(bool isPaused) {
    // Without the second condition, the end of a pause would set a resting teapot in motion.
    Animation->SetupPause(isPaused || !_isPlaying);
    for (const auto& cup : CupsAnimWrappers) cup->SetPause(isPaused);
    isPaused ? _tween.Pause() : _tween.Play();
}

void ComplexPouringAnimationBehaviour::MoveToNextStep() {
    // After the way down nothing is left, and the cleared flag keeps the animation still until a
    // cup is added.
    _isPlaying = !_animationSteps.empty();
    if (!_isPlaying) return;
    _currentAnimStep = _animationSteps.front();
    _animationSteps.pop_front();
    if (AdaptiveAnimationSpeed) {
        const auto measured = _animLocalTimescales.find(_currentAnimStep);
        // A step that was not measured runs at 1, so that it doesn't inherit the scale of the step
        // before.
        _localTimescale = measured != _animLocalTimescales.end() ? measured->second : 1;
        Animation->Animation()->Skeleton().TimeScale = _localTimescale;
    }
    // A movement gets its length when its step begins, while a cup added later can still speed up
    // the animation. The animation may then end first, so the rest of the movement is finished
    // here before another starts.
    _tween.Complete(false);
    switch (_currentAnimStep) {
        case Step::TeapotUp:
            RaiseTeapot();
            break;
        case Step::MoveToNextCup:
            MoveToNextCup();
            break;
        case Step::PourDrink:
            PourDrink();
            break;
        case Step::TeapotDown:
            LowerTeapot();
            break;
    }
    // Fired after the step's own method, so a pour already reports its new cup, while a move still
    // reports the cup it leaves.
    OnAnimationStepChanged.Fire({_currentAnimStep, _currentCupIndex});
}

void ComplexPouringAnimationBehaviour::RaiseTeapot() {
    PlayAnimation(_look.RaiseAnimationName);
    _tween =
        MoveOverRaisePoint(TargetCupPosition(), CurrentAnimationLength()).SetEase(_look.RaiseAnimationEase);
    OrderTeapotAtCup(0);
}

/// The only step that ends with its move; the others end with their animations.
void ComplexPouringAnimationBehaviour::MoveToNextCup() {
    // The local scale has no part here, as no animation is played. At a scale of 0.5 the move
    // takes 0.2 seconds.
    const float seconds = ExpectedTime(Step::MoveToNextCup) / _timescale;
    if (RaiseBetweenCups) {
        // The cup's number is copied into the callback, so later changes to the queue don't affect
        // where the teapot is sorted.
        _tween = Engine::MoveAlong(
            Owner(), {RaiseBetweenCupsPoint->Transform.GetPosition(), TargetCupPosition()}, seconds,
            Engine::PathKind::CatmullRom, Engine::Space::World, [this, cup = _cupsToFill.front()](int point) {
                if (point == 0) OrderTeapotAtCup(cup);
            });
    } else {
        _tween = Engine::MoveTo(Owner(), TargetCupPosition(), seconds).SetEase(Engine::Ease::InOutQuad);
    }
    _tween.OnComplete([this] { MoveToNextStep(); });
}

void ComplexPouringAnimationBehaviour::PourDrink() {
    PlayAnimation(_look.PourAnimationName);
    // Leaving the queue here is what lets RemoveCupToFill tell a cup being filled from one that
    // waits. The queue must not be empty.
    _currentCupIndex = _cupsToFill.front();
    _cupsToFill.pop_front();
    Cup(_currentCupIndex).SetTimescale(_timescale);
    Cup(_currentCupIndex).Play();
}

void ComplexPouringAnimationBehaviour::LowerTeapot() {
    PlayAnimation(_look.LowerAnimationName);
    // A lowering of 0.4 seconds with a share of 0.5 brings the teapot home in 0.2, and the
    // animation plays on in place.
    _tween = MoveOverRaisePoint(_startPosition, CurrentAnimationLength() * _look.TeapotMoveDownTimescale)
                 .SetEase(_look.LowerAnimationEase);
}

void ComplexPouringAnimationBehaviour::PlayAnimation(const std::string& name) {
    Animation->SetupAnimation(name);
    Animation->SetupPause(false);
}

Engine::Tween ComplexPouringAnimationBehaviour::MoveOverRaisePoint(Engine::Vector3 end, float seconds) {
    if (!RaiseBeforeMovingToCup) return Engine::MoveTo(Owner(), end, seconds);
    return Engine::MoveAlong(Owner(), {RaisePoint->Transform.GetPosition(), end}, seconds);
}

void ComplexPouringAnimationBehaviour::OrderTeapotAtCup(int32_t cupIndex) {
    if (!_look.GraphicsOrderer) return;
    // With an initial index of 10 and a step of 5, cup 2 gives 20.
    _look.GraphicsOrderer->StartIndex = _look.InitialOrderIndex + cupIndex * _look.OrderIndexStep;
    _look.GraphicsOrderer->ReorderSprites();
}

float ComplexPouringAnimationBehaviour::CurrentAnimationLength() const {
    // Both scales act together: 1 second at 0.5 and 2 still lasts 1 second. It describes the
    // animation now set, so it must be called after PlayAnimation.
    return Animation->GetMaxTime() / _timescale / _localTimescale;
}

Engine::Vector3 ComplexPouringAnimationBehaviour::TargetCupPosition() const {
    // Needs a waiting cup, so it serves the raise and the move but not the way down.
    return Cup(_cupsToFill.front()).Owner().Transform.GetPosition() + _pourAnimOffset;
}

ComplexDrinkCupAnimation& ComplexPouringAnimationBehaviour::Cup(int32_t index) const {
    // An index outside the list throws, and so does a negative one, which turns into a huge
    // unsigned number.
    return *CupsAnimWrappers.at(static_cast<size_t>(index));
}

}  // namespace Rerorod
