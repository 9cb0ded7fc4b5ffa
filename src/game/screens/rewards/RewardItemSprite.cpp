/*
 * Finds the picture for a reward by its type, partly among the loaded reward assets and partly
 * with the controllers of live events. It starts no loading of its own: the promise that it
 * returns is already settled. Callers can meet two kinds of failure, a rejection when the assets
 * are not there, and a resolved but empty picture when the reward has none.
 */
#include "game/screens/rewards/RewardItemSprite.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "runtime/Exception.h"

namespace Rerorod {

using RewardSprite = Engine::Asset<Engine::Sprite>;

static RewardSprite FindRewardSprite(const RewardAssetsHolder& assets, const RewardItem& item) {
    const GameState& state = GameState::Instance();
    // Both lookups run for any reward, whatever its type, so a null here is normal. Each pointer
    // is checked only in the cases that use it.
    const BoosterAsset* booster = assets.BoosterAssetsHolder->GetAssetByType(item.BoosterType);
    const CurrencyAsset* currency = assets.CurrencyAssetsHolder->GetAssetByType(item.CurrencyType);
    switch (item.RewardItemType()) {
        case RewardItemType::Booster:
            return booster ? booster->ActiveRewardSprite() : nullptr;
        // A counted booster and an endless one share an asset but show different pictures of it.
        case RewardItemType::EndlessBooster:
            return booster ? booster->Sprite : nullptr;
        case RewardItemType::Currency:
            return currency ? currency->Sprite : nullptr;
        case RewardItemType::Energy:
        case RewardItemType::EndlessEnergy:
            return assets.Energy;
        case RewardItemType::NoAds:
            return assets.NoAds;
        case RewardItemType::CascadeEvent:
            return state.CascadeEventController->GetEventSpriteFromResources("event_icon");
        case RewardItemType::Tournament:
            return state.TournamentController->GetEventSprite(
                TournamentEventCdnResourcesNames::EventWindowIcon);
        // A type without a case here counts as having no picture, which is not an error.
        default:
            return nullptr;
    }
}

Engine::Promise<RewardSprite> RewardItemSprite(const RewardItem& item) {
    using Promise = Engine::Promise<RewardSprite>;
    const Engine::Ref<Engine::SceneObject> holder =
        GameState::Instance().RewardsController->RewardAssetsHolder;
    if (!holder)
        return Promise::Rejected(Runtime::ExceptionPtr::Make<Runtime::Exception>("Reward assets not loaded"));
    // The holder object must carry a RewardAssetsHolder component, as it is used without a check.
    return Promise::Resolved(FindRewardSprite(*holder->GetComponent<RewardAssetsHolder>(), item));
}

}  // namespace Rerorod
