/*
 * Reports on the cascade event and pushes it on, for the most part straight through the event
 * manager, which CascadeEvent() fetches anew at each call. Finishing the event goes through the
 * controller instead. The two reports are built as text by static methods, and the labels are
 * given those methods rather than finished text.
 */
#include "game/debug/cheats/live_events/CascadeEventCheatsSubGroup.h"

#include "game/config/rewards/RewardPackInfo.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

// Both pointers are followed without a check, so the controller and its manager must exist before
// anything here calls this.
static QL::CascadeEventActiveEventManager& CascadeEvent() {
    return *GameState::Instance().CascadeEventController->ActiveEventManager();
}

CascadeEventCheatsSubGroup::CascadeEventCheatsSubGroup() {
    // Asks the manager at each call, so the entries that share this condition follow an event that
    // starts or ends after the group was built.
    const Condition isActive = [] { return CascadeEvent().HasActiveEvent(); };
    AddLabel([=] { return Format("Has active event: {0}", isActive()); });
    AddLabel(ActiveEventReport, isActive);
    AddIntegerField("Add Items", {0, MaxAmount},
                    [](int32_t count) { CascadeEvent().AddItemsToProgress(count); });
    AddButton(
        "Finish active event",
        [] { State().CascadeEventController->Cheat_FinishActiveEvent(QL::CascadeEventFinishReason::Cheat); },
        isActive);
    AddButton(
        "Reset active event progress", [] { CascadeEvent().CheatResetActiveEventProgress(); }, isActive);
    AddButton("Advance stage", [] { CascadeEvent().CheatAdvanceStage(); }, isActive);
    AddLabel(StartCheckReport);  // last, as it has a line for every event of the calendar
}

// Writes one line for each event of the last check, its id and then the reason. Without results
// only the heading is left.
std::string CascadeEventCheatsSubGroup::StartCheckReport() {
    std::string report = "Last update event start check results:\n";
    for (const QL::StartCheckResult& result : CascadeEvent().LastStartCheckResult())
        report += Format("{0}: {1}\n", result.EventId, result.Reason);
    return report;
}

std::string CascadeEventCheatsSubGroup::ActiveEventReport() {
    const QL::CascadeEventActiveEventManager& event = CascadeEvent();
    // Used twice below: printed as it is, and then as the key for the reward pack.
    const std::string rewardId = event.ActiveEventCurrentStageRewardId();
    std::string report = "Active Event Information:\n";
    report += Format("ID: {0}\n", event.ActiveEventId());
    report += Format("Stage Index: {0}\n", event.ActiveEventStageIndex());
    report += Format("End Time: {0}\n", event.ActiveEventEndTime());
    report += Format("Finish Reason: {0}\n\n", event.ActiveEventFinishReason());
    report += Format("Active Event Time Left: {0}\n", event.ActiveEventTimeLeft());
    report += Format("Can Complete Stage: {0}\n", event.CanCompleteStage());
    report += Format("Current Active Event Stage Reward ID: {0}\n\n", rewardId);
    report += "Current Active Event Stage Rewards:\n";
    // A completed event ends the report here, before the pack is looked up, so this sentence
    // stands where the rewards would be listed.
    if (event.IsActiveEventCompleted()) return report + "Current Active Event Was Completed\n";
    // If no pack is found for the id, the list under the heading stays empty.
    if (const RewardPackInfo* pack = State().CascadeEventController->GetRewardPackForEvent(rewardId)) {
        for (const RewardItemInfo& item : pack->Rewards)
            report += Format("{0}: {1}\n", item.Name, item.Value);
    }
    return report;
}

}  // namespace Rerorod
