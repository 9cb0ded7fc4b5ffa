/*
 * Lets a test set up purchases and sales, and follow what comes of them. Sale writes a purchase
 * entry, WithSales puts such entries into the config before the game starts, and PublishConfig
 * changes a config while it runs. The coin helpers read the live game state, where a reward may be
 * in the wallet already or still pending, and Heard collects events for as long as it lives.
 */
#pragma once

#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/rewards/RewardWindow.h"
#include "ql/core/EventManager.h"
#include "services/Services.h"
#include "services/store/StoreStandIn.h"
#include "support/Player.h"

using namespace Rerorod;

inline PurchasesController& Shop() {
    return *Player::State().PurchasesController;
}

inline Services::StoreStandIn& TestStore() {
    return Services::Script<Services::StoreStandIn>();
}

inline int32_t Wallet() {
    return Player::State().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
}

/// With those that wait to be shown.
inline int32_t AllCoins() {
    int32_t coins = Wallet();
    // Only pending rewards named "Soft" are added: 100 coins in the wallet, 50 pending and a
    // pending booster make 150.
    for (const RewardItemInfo& reward :
         Player::State().RewardsController->GetAllPendingRewardInfos(RewardsTrack::AllPurchases)) {
        if (reward.Name == "Soft") coins += reward.Value;
    }
    return coins;
}

inline int32_t CoinsOf(const std::string& purchase) {
    return Shop().GetRewardPackForPurchase(Shop().GetPurchaseInfo(purchase))->SoftCurrencyCount();
}

inline Progress WithCoins(int32_t coins, int wins = 3) {
    return Progress::AfterWins(wins).With([coins](GameState& state) {
        state.CurrencyController->SetCurrency(CurrencyType::Soft, coins, "test");
    });
}

inline void CollectRewards(Player& player) {
    player.WaitFor<RewardWindow>();
    player.Tap("RewardWindow/Collect");
    player.WaitUntil([&] { return !player.Find<RewardWindow>(); }, "the end of the rewards");
}

/// A sale with the pictures of one that ships.
inline std::string Sale(const std::string& name, const std::string& attributes,
                        const std::string& inside = "", const std::string& reward = "coins_1") {
    // Attributes and inner elements go in as written, so they must be valid XML. The values here
    // stand in single quotes, which WithSales relies on.
    return "<purchase pack_type='Sale' name='" + name + "' reward_name='" + reward + "' " + attributes +
           "><views><view name='weekly'/></views>" + inside + "</purchase>";
}

/// In place of those that ship.
inline Launch WithSales(const std::string& sales, std::vector<std::string> arguments = {}) {
    return {.Arguments = std::move(arguments), .Prepare = [sales] {
                // Matches double quotes only. Entries made by Sale use single quotes, so they keep
                // their type even if the edit runs over them.
                EditConfig("Main/PurchasesConfig", "pack_type=\"Sale\"", "pack_type=\"HiddenPack\"");
                EditConfig("Main/PurchasesConfig", "</purchases>", sales + "</purchases>");
            }};
}

/// A download that reaches the running game; see EditConfig.
inline void PublishConfig(const std::string& name, const std::string& text, const std::string& replacement) {
    // The order matters: the text changes first, then the loader drops its embedded configs, and
    // only then is the game asked to refresh.
    EditConfig(name, text, replacement);
    OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
    Player::State().TryRefreshConfigs();
}

/// Hears the events of one run of the game.
template <class Event>
struct Heard : std::vector<Event> {
    // Registers this object's address, and the destructor removes the same pair, so the object has
    // to stay where it was built.
    Heard() { QL::EventManager::Subscribe<Event>(this, {this, &Heard::Hear}); }
    ~Heard() { QL::EventManager::Unsubscribe<Event>({this, &Heard::Hear}); }
    // The base class depends on the template parameter, so push_back is found only through this.
    void Hear(const Event& event) { this->push_back(event); }
};
