#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(BaseDifficultyGradeView, "Rerorod.Windows.Common.BaseDifficultyGradeView")
{ type.base<Engine::Component>(); }

DESCRIBE(DifficultyGradeViewsGroup, "Rerorod.Windows.Common.DifficultyGradeViewsGroup")
{
    type.base<BaseDifficultyGradeView>();
    type.member("Views", &DifficultyGradeViewsGroup::Views);
    type.member("SelectedDifficulty", &DifficultyGradeViewsGroup::SelectedDifficulty);
}

void DifficultyGradeViewsGroup::Setup(DifficultyGrade grade) {
    for (const auto& view : Views) {
        try {
            view->Setup(grade);
        } catch (...) {
            QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        }
    }
}

void DifficultyGradeViewsGroup::DeInit() {
    for (const auto& view : Views) view->DeInit();
}

void DifficultyGradeViewsGroup::FindDifficultyGradeViews() {
    Views = Owner().GetComponentsInChildren<BaseDifficultyGradeView>(Engine::Inactive::Include);
    std::erase(Views, this);
}

void DifficultyGradeViewsGroup::Validate() {
    if (Views.empty()) FindDifficultyGradeViews();
}

}  // namespace Rerorod
