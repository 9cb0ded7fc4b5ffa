#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/kitchen/model/FoodController.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

/// For a food that is meant to be unseen: one without any view counts as a mistake.
class EmptyFoodView : public FoodViewBase<ImageWrapper, Engine::Image> {
public:
    void ShowFood(FoodController&) override {}
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

private:
    std::string ComponentName() const override { return {}; }
};

}  // namespace Rerorod
