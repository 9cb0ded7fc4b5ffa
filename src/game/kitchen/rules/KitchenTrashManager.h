#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

class FoodPlace;

struct TrashEffectParams {
    /// Seconds from the start of the effect until the food is gone.
    float ActualRemovalDelay = 0.5f;
    /// How fast the effect plays.
    float OnSpotTimeMultiplier = 2;

    // For the button that offers the action, which is the kitchen's own to bring.
    float ActionDelay = -3;
    float UiEffectTimeMultiplier = 1;
};

/// Throws away, all at once, the food that nobody has ordered.
class KitchenTrashManager : public BaseManager {
public:
    KitchenTrashManager() { Name = "KitchenTrashManager"; }

    TrashEffectParams EffectParams;
    int32_t UsedTimes = 0;

    /// Those that were there when it was first asked.
    const std::vector<Engine::Ref<FoodPlace>>& Places();
    /// Its food may be thrown away, and nobody wants it, not even cooked.
    static bool IsBadPlace(const FoodPlace& place);
    bool HasBadPlaces() { return !BadPlaces().empty(); }
    void RemoveBadFood();
    static void TrashFood(const std::vector<Engine::Ref<FoodPlace>>& places);

private:
    std::vector<Engine::Ref<FoodPlace>> BadPlaces();

    std::optional<std::vector<Engine::Ref<FoodPlace>>> _places;
};

}  // namespace Rerorod
