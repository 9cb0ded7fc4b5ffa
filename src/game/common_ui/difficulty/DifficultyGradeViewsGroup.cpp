/*
 * Passes a grade or a DeInit on to a list of views, so that a whole group can stand where one view
 * is expected. Views comes from the scene's data, or from a search below the owner when that list
 * is empty.
 */
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/Guarded.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseDifficultyGradeView, "Rerorod.Windows.Common.BaseDifficultyGradeView") {
    type.base<Engine::Component>();
}

DESCRIBE(DifficultyGradeViewsGroup, "Rerorod.Windows.Common.DifficultyGradeViewsGroup") {
    type.base<BaseDifficultyGradeView>();
    type.member("Views", &DifficultyGradeViewsGroup::Views);
    type.member("SelectedDifficulty", &DifficultyGradeViewsGroup::SelectedDifficulty);
}

void DifficultyGradeViewsGroup::Setup(DifficultyGrade grade) {
    for (const auto& view : Views) Guarded([&] { view->Setup(grade); });
}

void DifficultyGradeViewsGroup::DeInit() {
    for (const auto& view : Views) view->DeInit();
}

void DifficultyGradeViewsGroup::FindDifficultyGradeViews() {
    Views = Owner().GetComponentsInChildren<BaseDifficultyGradeView>(Engine::Inactive::Include);
    // The group is a view as well, so the search can find it; left in the list, Setup would call
    // itself without end.
    std::erase(Views, this);
}

void DifficultyGradeViewsGroup::Validate() {
    // A list that has entries is left alone, so a choice made by hand survives.
    if (Views.empty()) FindDifficultyGradeViews();
}

}  // namespace Rerorod
