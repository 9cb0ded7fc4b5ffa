#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/ClientEnums.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/environment/RateDialogControllerState.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class GameState;
struct RateDialogControllerState;
enum class CanShowRateWindowResult : int32_t;

/// Decides whether the game may ask for a rating, and on which occasion of the config. It asks only a player
/// who has just won at the first try, once for each occasion, and never again after an answer.
class RateDialogController : public StateController<RateDialogControllerState> {
public:
    explicit RateDialogController(GameState& owner);
    ~RateDialogController() override;

    bool IsFeatureEnabled() const;
    bool IsRated() const;
    /// The config's occasions to ask, as far as they are meant for this platform.
    const std::vector<RateDialogueTriggerInfo>& AllTriggers() const { return _triggers; }
    /// The store's page where reviews are written.
    std::string Link() const;

    CanShowRateWindowResult CanShowRateDialog(RateDialogueTriggerType type,
                                              bool countCurrentLevelAsCompleted) const;
    /// The first occasion that has not been used and is reached with so many won levels; without a number,
    /// with the player's.
    std::optional<RateDialogueTriggerInfo> GetSuitableTriggerInfo(RateDialogueTriggerType type,
                                                                  std::optional<int32_t> progress = {}) const;
    /// The last occasion that the player has reached, used or not.
    std::optional<RateDialogueTriggerInfo> GetCurrentSettingsTriggerInfo() const;
    void RegisterRateWindowShowRequest(const std::string& triggerId);
    bool NeedToIgnoreWindowShow() const;

    void MarkAsRated();
    void OpenStoreForRating() const;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

private:
    std::vector<RateDialogueTriggerInfo> _triggers;
};

}  // namespace Rerorod
