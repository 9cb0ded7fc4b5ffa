#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// Views of a food in a visitor's order, where it is smaller, turned or moved. Lists have an entry for each
/// level of the food's upgrade.

class SpriteOrderViewBase : public SpriteViewBase<IOrderViewBase> {
public:
    /// The number of foods places the picture, through Offsets, and Offset does not count.
    bool UseNewOffsets = false;
    std::vector<FoodOffset> Offsets;
    Engine::Vector3 Offset;
    float Scale = 1;
    /// Degrees, however the bubble is turned.
    float Rotation = 0;

    void ShowOrder(FoodController& food, const FoodControllers& foods) override;

protected:
    virtual SpriteAsset CurrentSprite(const FoodControllers& foods) const = 0;
};

class SpriteOrderView : public SpriteOrderViewBase {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

private:
    std::string ComponentName() const override { return "SpriteOrderView"; }
    SpriteAsset CurrentSprite(const FoodControllers&) const override { return LevelSprite(LevelSprites); }
};

/// A picture for each set of foods.
class SpriteOrderDependView : public SpriteOrderViewBase {
public:
    std::vector<FoodDependedSpriteView> DependedSpriteViews;

private:
    std::string ComponentName() const override { return "SpriteOrderDependView"; }
    SpriteAsset CurrentSprite(const FoodControllers& foods) const override {
        return SpriteFor(DependedSpriteViews, foods);
    }
};

/// A change of place, turn and size, on top of what an object has.
struct TransformInfo {
    Engine::Vector3 Position;
    float Rotation = 0;
    float Scale = 1;
};

/// Draws nothing: it adjusts its own object until it is hidden.
template <class Interface>
class TransformViewBase : public Engine::Component, public Interface {
public:
    std::vector<TransformInfo> LevelTransforms;

    void Hide() override {
        if (_unadjusted) Take(*_unadjusted);
        _unadjusted.reset();
    }
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

protected:
    /// In place of an adjustment that is in force.
    void Adjust(const FoodController& food) {
        Hide();
        const Engine::Transform& own = Owner().Transform;
        const Pose pose{own.GetLocalPosition(), own.Rotation, own.LocalScale};
        const TransformInfo change = AtLevel(LevelTransforms, food.CurUpgradeLevel());
        Take({pose.Position + change.Position, pose.Rotation + change.Rotation, pose.Scale * change.Scale});
        _unadjusted = pose;
    }

private:
    struct Pose {
        Engine::Vector3 Position;
        float Rotation;
        Engine::Vector3 Scale;
    };

    void Take(const Pose& pose) {
        Engine::Transform& own = Owner().Transform;
        own.SetLocalPosition(pose.Position);
        own.Rotation = pose.Rotation;
        own.LocalScale = pose.Scale;
    }

    std::optional<Pose> _unadjusted;
};

class TransformOrderView : public TransformViewBase<IOrderViewBase> {
public:
    void ShowOrder(FoodController& food, const FoodControllers&) override { Adjust(food); }
};

}  // namespace Rerorod
