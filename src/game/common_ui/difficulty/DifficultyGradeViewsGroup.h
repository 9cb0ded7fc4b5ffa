#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/common_ui/difficulty/BaseDifficultyGradeView.h"

namespace Rerorod {

/// Sets up many views as one. One that fails is logged, and does not keep the others from their turn.
class DifficultyGradeViewsGroup : public BaseDifficultyGradeView {
public:
    std::vector<Engine::Ref<BaseDifficultyGradeView>> Views;
    /// The grade that a preview shows.
    DifficultyGrade SelectedDifficulty{};

    void Setup(DifficultyGrade grade) override;
    void DeInit() override;

    // For those who make scenes
    /// Lists all views below the group, hidden ones included.
    void FindDifficultyGradeViews();
    void ActivateSelectedView() { Setup(SelectedDifficulty); }

    /// A template that lists no views means all that there are.
    void Validate() override;
};

}  // namespace Rerorod
