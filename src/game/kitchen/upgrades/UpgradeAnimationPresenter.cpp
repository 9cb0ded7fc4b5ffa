/*
 * Shows the level of an upgrade on the owner's skeleton by picking an entry of LevelValues. Init,
 * ChangeUpgrade and Reset all go through SetCurLevel, which limits the index and calls the virtual
 * UpdateAnimation. The base class plays the entry as an animation and UpgradeSkinPresenter puts it
 * on as a skin.
 */
#include "game/kitchen/upgrades/UpgradeAnimationPresenter.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeAnimationPresenter, "Rerorod.Kitchen.Upgrades.UpgradeAnimationPresenter") {
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &UpgradeAnimationPresenter::Upgrade);
    type.member("LoopAnimation", &UpgradeAnimationPresenter::LoopAnimation);
    type.member("LevelValues", &UpgradeAnimationPresenter::LevelValues);
}

DESCRIBE(UpgradeSkinPresenter, "Rerorod.Kitchen.Upgrades.UpgradeSkinPresenter") {
    type.base<UpgradeAnimationPresenter>();
}

void UpgradeAnimationPresenter::Init(LevelStarter&) {
    SetCurLevel(CurrentUpgradeLevel(Upgrade.Name, -1));
}

// A level past the end is logged and shown as the last one: with three values, level 5 becomes
// index 2. An empty list shows nothing. Otherwise the owner must carry a SkeletonAnimationWrapper,
// since it is dereferenced untested.
void UpgradeAnimationPresenter::SetCurLevel(int32_t level) {
    const auto count = static_cast<int32_t>(LevelValues.size());
    if (level >= count)
        QL::Log::TraceError(RerorodLogTag::Behaviour, &Owner(),
                            "There is no animation for level _currlevel;");
    _curLevel = std::min(level, count - 1);
    if (count > 0) UpdateAnimation(*Owner().GetComponent<SkeletonAnimationWrapper>());
}

std::string UpgradeAnimationPresenter::CurrentValue() const {
    return AtLevel(LevelValues, _curLevel);
}

void UpgradeAnimationPresenter::ChangeUpgrade() {
    // Steps round the list: with three values 0, 1, 2 and then 0 again.
    SetCurLevel(_curLevel + 1 < std::ssize(LevelValues) ? _curLevel + 1 : 0);
}

void UpgradeAnimationPresenter::Reset() {
    SetCurLevel(0);
}

void UpgradeAnimationPresenter::UpdateAnimation(SkeletonAnimationWrapper& skeleton) {
    skeleton.PlayAnimation(CurrentValue(), LoopAnimation);
}

void UpgradeSkinPresenter::UpdateAnimation(SkeletonAnimationWrapper& skeleton) {
    skeleton.SetupSkin(CurrentValue());
}

}  // namespace Rerorod
