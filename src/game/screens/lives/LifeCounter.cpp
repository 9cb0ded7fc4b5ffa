#include "game/screens/lives/LifeCounter.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(LifeCounter, "Rerorod.Common.UI.LifeCounter") {
    type.base<Engine::Component>();
    type.member("LivesCounter", &LifeCounter::LivesCounter);
    type.member("LivesCounterRoot", &LifeCounter::LivesCounterRoot);
    type.member("EndlessLivesCounterRoot", &LifeCounter::EndlessLivesCounterRoot);
    type.member("EndlessLivesTimeText", &LifeCounter::EndlessLivesTimeText);
    type.member("AddXToCounter", &LifeCounter::AddXToCounter);
}

void LifeCounter::Init(const std::vector<RewardItemInfo>& rewards) {
    const RewardItemInfo* endless = GetRewardItem(rewards, RewardItemType::EndlessEnergy);
    const RewardItemInfo* lives = GetRewardItem(rewards, RewardItemType::Energy);
    Owner().SetActive(endless || lives);
    if (!endless && !lives) return;

    EndlessLivesCounterRoot->SetActive(endless != nullptr);
    if (LivesCounterRoot) LivesCounterRoot->SetActive(!endless);
    LivesCounter->Value = endless ? "" : Runtime::Format(AddXToCounter ? "x{0}" : "{0}", lives->Value);
    if (endless) EndlessLivesTimeText->Value = TimeDeltaExtensions::GetTimeString(endless->Duration);
}

}  // namespace Rerorod
