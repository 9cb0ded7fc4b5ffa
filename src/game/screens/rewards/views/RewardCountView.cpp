/*
 * Turns a reward's info into the text of one count view, or hides the view. Setup drives it: the
 * virtual CheckInfo decides whether the reward fits, the virtual SetupText writes the number, and
 * SetActive shows or hides the object. Subclasses replace one of the two virtual steps and leave
 * the rest to Setup.
 */
#include "game/screens/rewards/views/RewardCountView.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/basics/text/TextSpriteHelper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardItemInfoUtils.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(RewardCountView, "Rerorod.Common.UI.RewardCountView") {
    type.base<BaseCountView>();
    type.member("RewardItemTypes", &RewardCountView::RewardItemTypes);
}

DESCRIBE(RewardCountViewFormatted, "Rerorod.Common.UI.RewardCountViewFormatted") {
    type.base<RewardCountView>();
}

DESCRIBE(BoosterPartCountView, "Rerorod.Common.UI.BoosterPartCountView") {
    type.base<RewardCountView>();
}

DESCRIBE(PrestigeCountView, "Rerorod.Common.UI.PrestigeCountView") {
    type.base<RewardCountView>();
}

DESCRIBE(TimeCountView, "Rerorod.Common.UI.TimeCountView") {
    type.base<RewardCountView>();
    type.member("ChangeSizeDelta", &TimeCountView::ChangeSizeDelta);
    type.member("EndlessSizeDelta", &TimeCountView::EndlessSizeDelta);
    type.member("DefaultSizeDelta", &TimeCountView::DefaultSizeDelta);
}

void RewardCountView::Setup(const RewardItemInfo& info) {
    // A reward that does not fit leaves the old text as it is, since the view is hidden anyway.
    // Value wins when it is not 0; otherwise whole minutes of Duration are written, so an hour and
    // a half gives 90.
    const bool fits = CheckInfo(info);
    // What the game itself gives for a time may tell only its duration.
    if (fits)
        SetupText(info.Value != 0 ? info.Value : Runtime::TruncateToInt32(info.Duration.Span.TotalMinutes()));
    SetActive(fits);
}

bool RewardCountView::CheckInfo(const RewardItemInfo& info) const {
    return std::ranges::count(RewardItemTypes, info.Type) > 0;
}

// The flag and the object's active state change together here. Switching the object directly would
// leave IsShown, and with it RewardItemView::ActiveCountView, out of date.
void RewardCountView::SetActive(bool active) {
    _isShown = active;
    Owner().SetActive(active);
}

Engine::Ref<AnimatedCounter> RewardCountView::AnimatedCounter() const {
    // The class name is qualified because inside this class the bare name means the method.
    return Owner().GetComponent<Rerorod::AnimatedCounter>();
}

void BoosterPartCountView::SetupText(int32_t value) {
    // Replaces whatever CountFormat held, before the base method gets the number.
    CountFormat = TextSpriteHelper::BoosterPart + " x {0}";
    RewardCountView::SetupText(value);
}

// RewardItemTypes plays no part here, so filling that list does not change what this view accepts.
bool PrestigeCountView::CheckInfo(const RewardItemInfo& info) const {
    return RewardItemInfoUtils::IsPrestigeCurrencyInfo(info);
}

void TimeCountView::SetupText(int32_t value) {
    constexpr int32_t MinutesOfAYear = 365 * 24 * 60;
    RewardCountView::SetupText(value);
    // The limit is 525600 minutes: exactly that many still count as a time, 525601 do not.
    const bool isEndless = value > MinutesOfAYear;
    if (ChangeSizeDelta) Owner().Transform.SizeDelta = isEndless ? EndlessSizeDelta : DefaultSizeDelta;
    if (!Text) return;
    const QL::TimeDelta time(Runtime::TimeSpan::FromMinutes(value));
    // Takes the place of the plain number that the base call wrote.
    Text->SetupText(isEndless ? GameState::Instance().LocaleController->Translate("Windows.SaleWindow.NoAds")
                              : TimeDeltaExtensions::GetTimeString(time, 2, TimePrecision::Minutes));
}

}  // namespace Rerorod
