#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/state/StateController.h"

namespace QL {
struct GetEntitiesEntityData;
}

namespace Rerorod {

struct CompensationsControllerState;

/// Hands out what the support desk has put into the player's profile in the cloud:
///
///     {"RewardItemInfos": [{"Name": "Soft", "Type": "Currency", "Value": 100}], "FakePurchase": false}
///
/// The id of each is saved with its rewards, so that one which the cloud failed to delete is not given again.
class CompensationsController : public StateController<CompensationsControllerState> {
public:
    static constexpr const char* EntityType = "Compensation";
    /// Seconds of real time after a fetch that succeeded.
    static constexpr float MinIntervalBetweenBraincloudCommunications = 600;

    explicit CompensationsController(GameState& owner);
    ~CompensationsController() override;

    /// Fetches and grants what is new, unless that is under way or was done lately. Failures are logged.
    Engine::Task<> UpdateCompensationsAsync(Engine::CancellationToken cancellationToken);
    const std::vector<std::string>& ReceivedCompensationEntityIds() const;

    void Reset() override;

private:
    bool IsFetchDue() const;
    bool IsReceived(const QL::GetEntitiesEntityData& entity) const;
    void GrantNew(const std::vector<QL::GetEntitiesEntityData>& entities);
    /// A compensation that holds nothing is left alone.
    void Grant(const QL::GetEntitiesEntityData& entity);

    bool _braincloudRequestInProgress = false;
    std::optional<double> _lastFinishedBraincloudCommunicationTime;
};

}  // namespace Rerorod
