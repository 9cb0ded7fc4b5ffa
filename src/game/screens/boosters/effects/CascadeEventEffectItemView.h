#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class EventItemIconView;
struct LevelFinished;

/// The event's token on its way from an opened cell to the counter. It reports its arrival exactly once, at
/// the latest when the level ends.
class CascadeEventEffectItemView : public Engine::Component {
public:
    Engine::Ref<Rerorod::EventItemIconView> EventItemIconView;
    float MoveDuration = 0.3f;
    float ScaleDuration = 0.1f;
    float ScalePower = 0.1f;
    Engine::Ease CurveX;
    Engine::Ease CurveY;

    /// Positions are points of the world.
    void StartSequence(Engine::Vector3 startPosition, Engine::Vector3 endPosition,
                       std::function<void()> onEnd);
    /// Gives the view back to its pool.
    void Deinit();

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLevelFinished(const LevelFinished& event);
    void Arrive();

    Engine::Sequence _sequence;
    std::function<void()> _onEnd;
};

}  // namespace Rerorod
