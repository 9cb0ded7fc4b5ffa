#pragma once

#include <cstdint>
#include <memory>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/ClientEnums.h"
#include "game/core/environment/RateDialogController.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

class MetaWindowsHelper;
struct RateDialogueTriggerInfo;

enum class CanShowRateWindowResult : int32_t;

/// Asks the player for a rating, in the way that the config names for the occasion: by the store's own
/// question, by the store's page, or by the game's window, which sends only happy players on. Whether it may
/// ask is the RateDialogController's matter.
class RateDialogManager : public BaseManager {
public:
    explicit RateDialogManager(std::shared_ptr<MetaWindowsHelper> windowsHelper);

    CanShowRateWindowResult CanShowRateDialog(RateDialogueTriggerType triggerType,
                                              bool countCurrentLevelAsCompleted) const;
    /// Whether the player was asked. The occasion is used up before that is known.
    Engine::Task<bool> TryShowRateDialogByTrigger(RateDialogueTriggerType triggerType,
                                                  Engine::CancellationToken token = {});
    /// Tells analytics why the player is not asked.
    static void ReportSkip(CanShowRateWindowResult reason, RateDialogueTriggerType triggerType);
    void ShowRateDialogFromSettings();
    void DebugShowRateWindow();

    void ShowStorePage();
    /// False on a platform without a store.
    bool TryShowNativeDialog(bool fallbackToStoreLink);

    // What the player answers in the game's windows.
    void OnGoodRate(const RateDialogueTriggerInfo& trigger);
    void OnBadReview(const RateDialogueTriggerInfo& trigger);
    void OnSkippedReview(const RateDialogueTriggerInfo& trigger);

private:
    Engine::Task<> RunGoogleReview(bool fallbackToStoreLink);
    void FinishNativeReview(bool success, bool fallbackToStoreLink);

    const std::shared_ptr<MetaWindowsHelper> _windowsHelper;
};

}  // namespace Rerorod
