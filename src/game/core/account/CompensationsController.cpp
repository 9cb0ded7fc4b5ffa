#include "game/core/account/CompensationsController.h"

#include <algorithm>

#include "engine/tasks/Clock.h"
#include "game/basics/Guarded.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/account/CompensationsControllerState.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/json/IJsonSerializer.h"

namespace Rerorod {

using QL::BrainCloudAuthService;

struct CompensationData {
    std::vector<RewardItemInfo> RewardItemInfos;
    /// Makes the player count as a payer.
    bool FakePurchase = false;
};

DESCRIBE(CompensationData, "Rerorod.Core.Controller.CompensationData") {
    type.member("RewardItemInfos", &CompensationData::RewardItemInfos);
    type.member("FakePurchase", &CompensationData::FakePurchase);
}

CompensationsController::CompensationsController(GameState& owner) : StateController(owner) {}
CompensationsController::~CompensationsController() = default;

void CompensationsController::Reset() {
    StateController::Reset();
    _lastFinishedBraincloudCommunicationTime.reset();
}

const std::vector<std::string>& CompensationsController::ReceivedCompensationEntityIds() const {
    return _state->ReceivedCompensationEntityIds;
}

/// A save that is about to be replaced would take the gift with it.
bool CompensationsController::IsFetchDue() const {
    const std::optional<double>& last = _lastFinishedBraincloudCommunicationTime;
    return Owner.DefsController->FeaturesInfo()->BraincloudCompensations &&
           (!last || Engine::Clock::Get().RealTime - *last >= MinIntervalBetweenBraincloudCommunications) &&
           BrainCloudAuthService::IsAuthenticated() &&
           BrainCloudAuthService::StateDataToReplace().IsEmpty() &&
           !BrainCloudAuthService::NeedResetState() && !Owner.IsFromFuture;
}

Engine::Task<> CompensationsController::UpdateCompensationsAsync(
    Engine::CancellationToken cancellationToken) {
    if (_braincloudRequestInProgress || !IsFetchDue()) co_return;
    const std::string profileId = BrainCloudAuthService::ProfileId();
    const auto request = BrainCloudAuthService::GetEntitiesByType(EntityType, cancellationToken);
    _braincloudRequestInProgress = true;
    const auto answer = co_await request;
    _braincloudRequestInProgress = false;
    if (!answer.first.IsSuccess() || Owner.CompensationsController != this || !IsFetchDue()) co_return;

    _lastFinishedBraincloudCommunicationTime = Engine::Clock::Get().RealTime;
    const auto& entities = answer.second->entities;
    if (!entities || entities->empty() || profileId != BrainCloudAuthService::ProfileId()) co_return;
    GrantNew(*entities);
    // The cloud keeps them for as long as the save does not.
    if (!Owner.SaveGlobalOnly()) co_return;
    for (const QL::GetEntitiesEntityData& entity : *entities) {
        if (IsReceived(entity)) BrainCloudAuthService::DeleteEntity(entity.entityId).Forget();
    }
}

bool CompensationsController::IsReceived(const QL::GetEntitiesEntityData& entity) const {
    return std::ranges::count(ReceivedCompensationEntityIds(), entity.entityId) > 0;
}

void CompensationsController::GrantNew(const std::vector<QL::GetEntitiesEntityData>& entities) {
    const UnsaveGroup group = Owner.BeginGroupSave();
    for (const QL::GetEntitiesEntityData& entity : entities) {
        Guarded([&] {
            if (!IsReceived(entity)) Grant(entity);
        });
    }
}

void CompensationsController::Grant(const QL::GetEntitiesEntityData& entity) {
    CompensationData data;
    if (!entity.data.IsNull())
        OrvantaContext::Instance().JsonSerializer->PopulateFromToken(data, entity.data);
    if (data.RewardItemInfos.empty() && !data.FakePurchase) return;

    _state->ReceivedCompensationEntityIds.push_back(entity.entityId);
    for (RewardItemInfo& reward : data.RewardItemInfos) reward.OnAfterParsing();
    Owner.RewardsController->AddPendingRewards(data.RewardItemInfos, "bc_compensation",
                                               RewardsTrack::BrainCloudCompensations);
    if (data.FakePurchase) Owner.PurchasesController->AddFakePurchase("compensation", "compensation", 0.01f);
}

}  // namespace Rerorod
