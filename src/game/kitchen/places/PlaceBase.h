#pragma once

#include <optional>

#include "game/kitchen/places/PlaceCommonBase.h"
#include "game/kitchen/rules/ILoseByLimitFixable.h"

namespace Rerorod {

struct HoleScreenState;
class KitchenKnightEffect;
class TrashFoodEffect;

/// What the events of places carry.
class IPlace {
public:
    virtual ~IPlace() = default;

    virtual const PlaceInfo& Info() const = 0;
    virtual FoodList FoodModels() const = 0;
    virtual bool IsEmpty() const = 0;
    virtual bool AbleToThrowToTrash() const = 0;
    virtual bool ContainsBurnt() const = 0;
    virtual void FreePlace(bool callEvent) = 0;
    virtual void ReceiveFoods(const FoodList& foods, bool isFlyingFood) = 0;
    virtual bool CanCombine(const FoodList& foods) const = 0;
    virtual void ThrowToTrash() = 0;
};

/// A place that tells the whole kitchen what arrives and leaves, and whose content can be thrown away.
class PlaceBase : public PlaceCommonViewBase, public IPlace, public ILoseByLimitFixable {
public:
    /// Count as little as plates, buns and pans do when the place is asked whether it holds enough to throw
    /// away.
    FoodList AdditionalIgnoredFoodsForTrash;
    // May be missing
    Engine::Ref<KitchenKnightEffect> RoyalKnightEffect;
    Engine::Ref<Rerorod::TrashFoodEffect> TrashFoodEffect;

    const PlaceInfo& Info() const override { return PlaceCommonBase::Info(); }
    FoodList FoodModels() const override { return Info().FoodModels(); }
    bool IsEmpty() const override { return PlaceCommonBase::IsEmpty(); }
    bool ContainsBurnt() const override { return Info().ContainsBurnt(); }
    bool ContainsOnlyReady() const { return !ContainsBurnt() && !Info().ContainsRaw(); }
    bool ContainsFood(const FoodModel& food) const { return Info().ContainsFood(food); }

    using PlaceCommonBase::CanCombine;
    bool CanCombine(const FoodList& foods) const override { return PlaceCommonBase::CanCombine(foods); }
    void ReceiveFoods(const FoodList& foods, bool isFlyingFood = false) override {
        PlaceCommonBase::ReceiveFoods(foods, isFlyingFood);
    }
    void FreePlace(bool callEvent) override { PlaceCommonBase::FreePlace(callEvent); }

    /// True when at least two foods that count lie here.
    bool IsThrowableDish() const;
    bool AbleToThrowToTrash() const override { return ContainsBurnt() || IsThrowableDish(); }
    /// With an effect that takes a moment; what has changed meanwhile stays.
    void ThrowToTrash() override;
    void FixLoseByLimit(LevelLimitType) override {}

    /// For a tutorial that points at the place.
    HoleScreenState GetHoleScreenState() const;

    void Init(LevelStarter& starter) override;

protected:
    void OnFoodAdd(const FoodList& foods) override;
    void OnFreePlace(const FoodList& foods) override;

private:
    void OnTrashMoment();
    void Trash();

    std::optional<int32_t> _versionToTrash;
};

}  // namespace Rerorod
