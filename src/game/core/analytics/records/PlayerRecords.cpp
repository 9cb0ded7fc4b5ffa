/*
 * Gives the two rating enums their described names and builds the event for the rating dialog,
 * whose type depends on the store when the dialog is native.
 */
#include "game/core/analytics/records/PlayerRecords.h"

#include "game/basics/Configs.h"
#include "runtime/Describe.h"

namespace Rerorod {

// These lists repeat the constants of the header in the same order, so a change to either enum has
// to be made in both places.
DESCRIBE_ENUM(Rating, "Rerorod.Analytics.Amplitude.Events.Rating", Good, Bad, Skipped, NativeUnknown)
DESCRIBE_ENUM(CanShowRateWindowResult, "Rerorod.Analytics.Amplitude.Events.CanShowRateWindowResult", CanShow,
              SkipNoInternet, SkipNotFinishedLevelOnFirstTime, SkipAlreadyRated,
              SkipNotFilledProgressRequirements, SkipNotEnoughLevelsBetweenRateWindowCalls, SkipNotEnough,
              SkipUnknownReason, SkipFeatureDisabled, NoAvailableTrigger, DifferentTriggerType)

static const char* NativeRateDialogType() {
    // Any platform that is neither iOS nor Google ends up as "unknown".
    if (Configs::IsIos()) return "IOS";
    return Configs::IsGoogle() ? "GP" : "unknown";
}

RateDialogEvent::RateDialogEvent(bool isNative, Rating rating, RateDialogueTriggerType trigger,
                                 const QL::AnalyticsValue& id)
    : IAnalyticsEvent{"rate_window",
                      {{"type", isNative ? NativeRateDialogType() : "ingame"},
                       {"rating", rating},
                       {"trigger", trigger},
                       {"rate_id", id}}} {}

}  // namespace Rerorod
