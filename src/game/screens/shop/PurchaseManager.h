#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

class CommonWindowsHelper;
struct PurchaseInfo;
struct PurchaseStateUpdated;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// What the shop's screens need of the purchases: lists of packs, their prices, the start of a purchase and
/// the windows that follow it. What was bought and no window has shown within a moment, it shows wherever the
/// player is. It also watches the time in which a first purchase counts twice, and fires
/// DoublePurchaseStarted and DoublePurchaseEnded.
class PurchaseManager : public BaseManager {
public:
    using Offer = std::shared_ptr<const PurchaseInfo>;

    explicit PurchaseManager(std::shared_ptr<CommonWindowsHelper> windowsHelper);
    void DeInit() override;

    Offer GetPurchaseInfoByName(const std::string& name) const;
    const RewardPackInfo* GetRewardPackForPurchase(const Offer& purchase) const;
    const PurchaseViewInfo* GetViewForPurchase(const Offer& purchase) const;
    const PurchaseViewInfo* GetFirstViewForPurchase(const Offer& purchase) const;
    /// "Buy" while the store has named no price.
    std::string GetPriceString(const std::string& purchaseName) const;

    std::vector<Offer> GetAllNoAdsPurchaseInfo() const;
    std::vector<Offer> GetAllBundles(bool sortPacks) const;
    /// The packs with at least so many coins, sorted by price.
    std::vector<Offer> GetCurrencyPacks(int32_t minCount, int32_t maxCount) const;
    std::vector<Offer> GetBestCurrencyPacks(int32_t maxCount) const;
    std::vector<Offer> GetBestBundles(int32_t maxCount) const;

    /// The player is told when it cannot start.
    bool TryPurchaseItem(const std::string& itemName);
    void ShowPurchaseResultWindow(bool success, PurchaseFailReason failReason,
                                  std::function<void()> hideAction);

    /// The time starts once, when the player first sees the shop or a sale.
    static void RegisterDoublePurchaseStart();

    /// Opens the sale's window on the player's wish.
    void TryShowSaleWindow(const std::string& saleName);
    /// Opens the sale's window on the game's own account.
    Engine::Task<> ShowSaleWindow(std::string saleName, Engine::CancellationToken token);

private:
    static void TryInitDoublePurchaseTimer();
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);

    std::shared_ptr<CommonWindowsHelper> _windowsHelper;
    Engine::CancellationSource _life;
};

}  // namespace Rerorod
