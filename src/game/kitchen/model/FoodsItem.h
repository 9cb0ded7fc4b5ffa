#pragma once

#include <memory>
#include <string>

#include "game/kitchen/model/FoodController.h"

namespace Rerorod {

/// What lies on one place, or makes up one item of an order, in the order in which it came.
struct FoodsItem {
    FoodControllers Foods;

    bool IsEmpty() const { return Foods.empty(); }
    FoodList FoodModels() const { return ModelsOf(Foods); }
    /// The kitchen has a name for it.
    bool IsValidDish() const;
    /// As sets of names.
    bool Equals(const FoodList& foods) const;
    bool Equals(const FoodsItem& other) const { return Equals(other.FoodModels()); }
    void Clear() { Foods.clear(); }
    std::string ToString() const;
};

/// A look at the content of a place. Copies follow the place.
struct PlaceInfo {
    std::shared_ptr<Rerorod::FoodsItem> FoodsItem = std::make_shared<Rerorod::FoodsItem>();

    bool IsEmpty() const { return FoodsItem->IsEmpty(); }
    FoodList FoodModels() const { return FoodsItem->FoodModels(); }
    bool ContainsBurnt() const;
    bool ContainsRaw() const;
    bool ContainsFood(const FoodModel& food) const;
    /// No food lies on a place twice.
    bool AbleToCombine(const FoodModel& food) const { return !ContainsFood(food); }
    bool AbleToCombine(const FoodList& foods) const;
};

}  // namespace Rerorod
