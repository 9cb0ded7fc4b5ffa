/*
 * Fills small views that pair a number with a picture: a level's limit, its goal, and the progress
 * towards that goal. LoseReasonsView puts two of them together for a lost level, the failed limit
 * from the given reason and the money goal from the running LevelProcessManager. Each Init writes
 * the values once, so a later change in the session does not show until it is called again.
 */
#include "game/screens/level/start/LoseReasonsView.h"

#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/assets/BaseAssetView.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(StartLevelWindowConstraintView, "Rerorod.Windows.Common.StartLevelWindowConstraintView") {
    type.base<Engine::Component>();
    type.member("ConstraintCount", &StartLevelWindowConstraintView::ConstraintCount);
    type.member("Icon", &StartLevelWindowConstraintView::Icon);
    type.member("Timer", &StartLevelWindowConstraintView::Timer);
    type.member("Visitors", &StartLevelWindowConstraintView::Visitors);
}

DESCRIBE(StartLevelWindowLevelGoalView, "Rerorod.Windows.Common.StartLevelWindowLevelGoalView") {
    type.base<Engine::Component>();
    type.member("TargetCount", &StartLevelWindowLevelGoalView::TargetCount);
    type.member("Icon", &StartLevelWindowLevelGoalView::Icon);
}

DESCRIBE(StartLevelWindowLevelGoalProgressView,
         "Rerorod.Windows.Common.StartLevelWindowLevelGoalProgressView") {
    // No members are listed, since both fields belong to the base type.
    type.base<StartLevelWindowLevelGoalView>();
}

DESCRIBE(LoseReasonsView, "Rerorod.Windows.Common.LoseReasonsView") {
    type.base<Engine::Component>();
    type.member("ProgressView", &LoseReasonsView::ProgressView);
    type.member("ConstraintView", &LoseReasonsView::ConstraintView);
}

void StartLevelWindowConstraintView::Init(const LevelInfo& levelInfo, LevelType levelType) {
    // What nothing overrides is as the config has it.
    const LevelParamsManager overrides(levelInfo.Id);
    // An override that is an empty list still counts as one and shows 0; the config's orders are
    // used only when there is no override at all.
    if (levelType == LevelType::Visitors)
        return InitView(Runtime::ToText(overrides.Orders.value_or(levelInfo.Orders).size()), Visitors);
    // For the timer zero means that nothing is overridden, so an override cannot set the time to
    // zero.
    const QL::TimeDelta time = overrides.Timer.IsZero() ? levelInfo.Time : overrides.Timer;
    // Whole seconds, with the rest cut off: 90500 milliseconds show as 90. Every level type other
    // than Visitors ends up here.
    InitView(Runtime::ToText(time.MsLong() / 1000), Timer);
}

void StartLevelWindowConstraintView::InitFailed(LevelLoseReason reason) {
    // Any reason other than Time gets the visitors' picture.
    InitView("x", reason == LevelLoseReason::Time ? Timer : Visitors);
}

void StartLevelWindowConstraintView::InitView(const std::string& text,
                                              const Engine::Asset<Engine::Sprite>& sprite) {
    ConstraintCount->Value = text;
    Icon->Sprite = sprite;
    // Has to follow the new sprite, since the size is taken from it and the two pictures may
    // differ.
    Icon->SetNativeSize();
}

void StartLevelWindowLevelGoalView::Init(LevelTarget target, int32_t targetCount) {
    TargetCount->Value = Runtime::ToText(targetCount);
    Icon->SetupSpriteByType(target);
}

// Hides the base's Init instead of overriding it, so a call through the base type would write the
// goal alone. Progress comes first: 250 of 300 reads "250/300".
void StartLevelWindowLevelGoalProgressView::Init(LevelTarget target, int32_t targetCount, int32_t progress) {
    TargetCount->Value = Runtime::Format("{0}/{1}", progress, targetCount);
    Icon->SetupSpriteByType(target);
}

void LoseReasonsView::Init(LevelLoseReason reason) {
    ConstraintView->InitFailed(reason);
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    const auto goal = session ? session->LevelTargetHandler : nullptr;
    // Without a session or a goal handler the view shows "0/0" instead of failing.
    ProgressView->Init(LevelTarget::money, goal ? goal->CurLevelTarget() : 0,
                       goal ? goal->CurLevelTargetProgress() : 0);
}

}  // namespace Rerorod
