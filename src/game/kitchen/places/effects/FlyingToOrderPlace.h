#pragma once

#include <optional>
#include <vector>

#include "game/kitchen/places/PlaceCommonBase.h"

namespace Rerorod {

class FlyingPlacePoolItem;
struct OnPauseChanged;

/// Carries a copy of a served dish in a bow to its order, and goes back to its pool. Nobody hears of what it
/// holds.
class FlyingToOrderPlace : public PlaceCommonViewBase {
public:
    static constexpr float FlyingDuration = 0.53f;  // seconds

    Engine::Ref<FlyingPlacePoolItem> PoolItem;

    /// The dish shrinks away on its flight, unless an ease gives its size another course from nothing to
    /// full.
    void FlyToOrderPlace(const FoodList& foods, const Engine::SceneObject& destination, float initialScale,
                         const std::optional<Engine::Ease>& customScaleEase = {});
    static std::vector<Engine::Vector3> ConstructPath(Engine::Vector3 start, Engine::Vector3 destination);

    void Init(LevelStarter& starter) override;

private:
    void OnGamePause(const OnPauseChanged& event);

    Engine::Sequence _sequence;
};

}  // namespace Rerorod
