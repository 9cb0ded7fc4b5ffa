/*
 * Turns reward descriptions into reward objects, answers questions about currency and money spent,
 * and gives the inventory controllers their constructors. Each constructor passes just the owning
 * GameState to its base; the other references are unnamed and not kept. The two queries read
 * straight from _state on every call, so nothing is cached here that could go stale. The
 * conversions touch no state: the list version calls the single one for each entry, then stamps
 * the source on what comes back.
 */
#include "game/core/controller/InventoryControllers.h"

#include "game/config/rewards/RewardItem.h"
#include "game/core/controller/state/InventoryStates.h"
#include "game/core/shop/PurchasesState.h"

namespace Rerorod {

CurrencyController::CurrencyController(GameState& owner) : StateController(owner) {}
// Defined here and not in the header, because the header only forward-declares the state struct.
CurrencyController::~CurrencyController() = default;

int32_t CurrencyController::GetCurrencyValue(CurrencyType type) const {
    return _state->Currencies.Get(type);
}

RewardsController::RewardsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
RewardsController::~RewardsController() = default;

std::shared_ptr<RewardItem> RewardsController::ConvertRewardInfoToRewardItem(
    std::shared_ptr<RewardItemInfo> rewardItemInfo) {
    // The description must not be null, since its type is read before anything else. The pointer
    // is then shared with the new item, not copied. A new reward type needs a case here, or it
    // ends in the default branch.
    switch (rewardItemInfo->Type) {
        case RewardItemType::Booster:
            return std::make_shared<BoosterRewardItem>(rewardItemInfo);
        case RewardItemType::Currency:
            return std::make_shared<CurrencyRewardItem>(rewardItemInfo);
        case RewardItemType::Energy:
            return std::make_shared<EnergyRewardItem>(rewardItemInfo);
        case RewardItemType::EndlessEnergy:
            return std::make_shared<EndlessEnergyRewardItem>(rewardItemInfo);
        case RewardItemType::NoAds:
            return std::make_shared<NoAdsPackRewardItem>(rewardItemInfo);
        case RewardItemType::EndlessBooster:
            return std::make_shared<EndlessBoosterRewardItem>(rewardItemInfo);
        case RewardItemType::CascadeEvent:
            return std::make_shared<CascadeEventRewardItem>(rewardItemInfo);
        case RewardItemType::Tournament:
            return std::make_shared<TournamentRewardItem>(rewardItemInfo);
        default:
            // Null, not an exception, so that the list conversion can skip an entry and go on with
            // the rest.
            return nullptr;
    }
}

std::vector<std::shared_ptr<RewardItem>> RewardsController::ConvertRewardInfosToRewardItems(
    const std::vector<RewardItemInfo>& rewardInfos, const std::string& source) {
    std::vector<std::shared_ptr<RewardItem>> items;
    for (const RewardItemInfo& info : rewardInfos) {
        // Each item gets its own shared copy of the description, so it does not depend on the
        // caller's vector, which may change or go away afterwards.
        const std::shared_ptr<RewardItem> item =
            ConvertRewardInfoToRewardItem(std::make_shared<RewardItemInfo>(info));
        // This has to come before Source is written, as there is no item to write to. With three
        // descriptions whose second type is unknown, the result holds two items, made from the
        // first and the third.
        if (!item) continue;
        item->Source = source;
        items.push_back(item);
    }
    return items;
}

BoostersController::BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&)
    : StateController(owner) {}
BoostersController::~BoostersController() = default;

RandomBoosterController::RandomBoosterController(GameState& owner, OrvantaContext&, ProgressController&,
                                                 BoostersController&)
    : StateController(owner) {}
RandomBoosterController::~RandomBoosterController() = default;

EnergyController::EnergyController(GameState& owner, DefsController&, TimeController&)
    : StateController(owner) {}
EnergyController::~EnergyController() = default;

PurchasesController::PurchasesController(GameState& owner, DefsController&) : StateController(owner) {}
PurchasesController::~PurchasesController() = default;

float PurchasesController::TotalMoneySpent() const {
    // The sum comes from the purchase record inside the state; this controller keeps no total of
    // its own.
    return _state->PlayerInfo.TotalMoneySpent();
}

CompensationsController::CompensationsController(GameState& owner) : StateController(owner) {}
CompensationsController::~CompensationsController() = default;

}  // namespace Rerorod
