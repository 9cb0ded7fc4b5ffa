#pragma once

#include <optional>
#include <vector>

#include "game/kitchen/model/FoodController.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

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
