/*
 * Routes one reward to the controller that keeps its kind, picking the amount or the time the item
 * carries. It chooses by RewardItemType alone and returns no result; what a controller throws
 * passes through to the caller, which has to deal with it. Boosters and currency also pass on the
 * item's Source, so that must be set beforehand.
 */
#include "game/core/rewards/ReceiveReward.h"

#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/IEndlessBoosterReceiver.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// Configs tell a time as a duration or as minutes.
static QL::TimeDelta TimeOf(const RewardItem& item) {
    // Minutes win when both are given: a Value of 30 means 30 minutes, and a Value of 0 falls back
    // to Duration.
    return item.Value() != 0 ? QL::TimeDelta(Runtime::TimeSpan::FromMinutes(item.Value())) : item.Duration();
}

// The time of an endless booster comes from Duration alone; Value is not consulted as it is in
// TimeOf.
static void ReceiveEndlessBooster(const RewardItem& item) {
    if (const auto manager = GameState::TryGetManager<IEndlessBoosterReceiver>())
        manager->AddEndlessBooster(item.BoosterType, item.Duration());
    else  // the time waits for a scene that can start it
        GameState::Instance().BoostersController->AddEndlessBooster(item.BoosterType, item.Duration(), false);
}

void ReceiveReward(const RewardItem& item) {
    const GameState& state = GameState::Instance();
    switch (item.RewardItemType()) {
        case RewardItemType::Booster:
            state.BoostersController->AddBoosters(item.BoosterType, item.Value(), item.Source);
            break;
        case RewardItemType::Currency:
            state.CurrencyController->AddCurrency(item.CurrencyType, item.Value(), item.Source);
            break;
        case RewardItemType::Energy:
            state.EnergyController->AddEnergyAmount(item.Value(), false, false, 0, "");
            break;
        case RewardItemType::EndlessEnergy:
            state.EnergyController->AddEndlessEnergy(TimeOf(item));
            break;
        case RewardItemType::NoAds:
            state.AdvertisementController->AddNoAdsTime(TimeOf(item));
            break;
        case RewardItemType::EndlessBooster:
            ReceiveEndlessBooster(item);
            break;
        case RewardItemType::CascadeEvent:
            state.CascadeEventController->AddPendingEventItems(item.Value());
            break;
        case RewardItemType::Tournament:
            state.TournamentController->AddPendingEventItems(item.Value());
            break;
        // Gives nothing and throws nothing, so the caller sees no difference from a reward
        // received.
        case RewardItemType::Unknown:
            break;
    }
}

}  // namespace Rerorod
