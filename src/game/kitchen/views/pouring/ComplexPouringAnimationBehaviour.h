#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/basics/ids/KitchenModels.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

class ComplexDrinkCupAnimation;
class GraphicsOrderer;

enum class PouringAnimationType : int32_t { TeapotUp, MoveToNextCup, PourDrink, TeapotDown };

struct PouringAnimationStepInfo {
    PouringAnimationType Type{};
    /// Of the last pour that has begun.
    int32_t CupIndex = 0;
};

/// A teapot that serves a queue of cups. It rises over the first, pours, moves on while others wait, and goes
/// back to its place. With adaptive speed, all but the way back takes as long as the drink does.
class ComplexPouringAnimationBehaviour : public Engine::Component {
public:
    /// The teapot at one level of its upgrade.
    struct PouringAnimationData {
        std::string RaiseAnimationName;
        std::string PourAnimationName;
        std::string LowerAnimationName;
        /// The shares of a pour at which the cup begins to fill, and is full.
        Engine::Vector2 CupStartEndAnimTime;
        /// From the cup.
        Engine::Vector3 PourAnimOffset;
        /// May be missing. Its start index goes up by a step for each cup.
        Engine::Ref<Rerorod::GraphicsOrderer> GraphicsOrderer;
        int32_t InitialOrderIndex = 0;
        int32_t OrderIndexStep = 0;
        /// The share of the lowering in which it moves.
        float TeapotMoveDownTimescale = 0.5f;
        Engine::Ease RaiseAnimationEase = Engine::Ease::InOutQuad;
        Engine::Ease LowerAnimationEase = Engine::Ease::InOutQuad;
    };

    Engine::Ref<SkeletonAnimationWrapper> Animation;
    bool AdaptiveAnimationSpeed = false;
    std::vector<Engine::Ref<ComplexDrinkCupAnimation>> CupsAnimWrappers;
    /// The machine's. It chooses the teapot too, unless that has one of its own.
    UpgradeModel Upgrade;
    UpgradeModel TeapotAnimationUpgrade;
    std::vector<PouringAnimationData> TeapotAnimations;
    // Points that it passes on its ways, which are straight otherwise
    bool RaiseBeforeMovingToCup = false;
    Engine::Ref<Engine::SceneObject> RaisePoint;
    bool RaiseBetweenCups = false;
    Engine::Ref<Engine::SceneObject> RaiseBetweenCupsPoint;

    /// A step has begun.
    QL::EventBus<PouringAnimationStepInfo> OnAnimationStepChanged;

    void Init(float pouringDuration);
    void AddCupToFill(int32_t cupIndex);
    void RemoveCupToFill(int32_t cupIndex);
    /// Empties the cups, and sends the teapot home.
    void StopPouring();
    void SetPause(bool isPaused);

private:
    using Step = PouringAnimationType;

    void MoveToNextStep();
    void RaiseTeapot();
    void MoveToNextCup();
    void PourDrink();
    void LowerTeapot();

    void PlayAnimation(const std::string& name);
    Engine::Tween MoveOverRaisePoint(Engine::Vector3 end, float seconds);
    void OrderTeapotAtCup(int32_t cupIndex);
    void RecalculateTimescale();
    void RemoveQueuedPour(std::ptrdiff_t poursBefore);
    float CurrentAnimationLength() const;
    Engine::Vector3 TargetCupPosition() const;
    ComplexDrinkCupAnimation& Cup(int32_t index) const;

    PouringAnimationData _look;
    std::deque<Step> _animationSteps;  // still to come; the last is always the way down
    std::deque<int32_t> _cupsToFill;
    std::map<Step, float> _animLocalTimescales;
    Step _currentAnimStep = Step::TeapotDown;
    int32_t _currentCupIndex = 0;
    bool _isPlaying = false;
    float _timescale = 1;
    float _localTimescale = 1;
    float _pouringDuration = 0;
    Engine::Vector3 _startPosition;
    Engine::Vector3 _pourAnimOffset;
    Engine::Tween _tween;
};

}  // namespace Rerorod
