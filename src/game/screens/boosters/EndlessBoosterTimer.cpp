/*
 * Writes a booster's free time into a text in two ways. Setup shows the live time and follows tick
 * events, while SetupStaticTimer shows a reward's fixed duration and subscribes to nothing. Both
 * hide the object first if there is no time to show, and both format through SetupTime.
 */
#include "game/screens/boosters/EndlessBoosterTimer.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndlessBoosterTimer, "Rerorod.Common.UI.EndlessBoosterTimer") {
    type.base<Engine::Component>();
    type.member("Text", &EndlessBoosterTimer::Text);
}

void EndlessBoosterTimer::Setup(BoosterType type) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    Owner().SetActive(boosters && boosters->IsEndlessBooster(type));
    // A missing manager has already made the object inactive, so this return also protects the
    // uses of boosters below.
    if (!Owner().IsActive()) return;
    _boosterType = type;
    SetupTime(boosters->GetEndlessBoosterTimeDelta(type));
    QL::EventManager::Subscribe<EndlessBoosterTick>(this, {this, &EndlessBoosterTimer::OnTick});
}

void EndlessBoosterTimer::SetupStaticTimer(const RewardItemInfo* reward) {
    // A null reward or one of another type hides the timer, and reward is then not read.
    Owner().SetActive(reward && reward->Type == RewardItemType::EndlessBooster);
    if (Owner().IsActive()) SetupTime(reward->Duration);
}

void EndlessBoosterTimer::SetupTime(QL::TimeDelta timeDelta) {
    Text->SetupText(timeDelta.IsZero() ? "∞" : PrettyTimer(timeDelta));
}

std::string EndlessBoosterTimer::PrettyTimer(QL::TimeDelta timeDelta) {
    return TimeDeltaExtensions::GetTimeString(timeDelta);
}

void EndlessBoosterTimer::OnTick(const EndlessBoosterTick& tick) {
    // Ticks arrive for other boosters too, so only those for this timer's type may change the
    // text.
    if (tick.BoosterType == _boosterType) SetupTime(tick.TimeDelta);
}

}  // namespace Rerorod
