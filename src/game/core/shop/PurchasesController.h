#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace QL {
class ResourcePack;
}  // namespace QL

namespace QL::Store {
struct TransactionData;
}  // namespace QL::Store

namespace Rerorod {

class DefsController;
class GameState;
class IIapController;
class PurchasesConfig;
class SalesSubController;
class YooMoneyIapController;
enum class RewardItemType : int32_t;
struct CountryPurchaseConversionConfig;
struct LevelFinished;
struct LevelStarted;
struct PendingReward;
struct PurchaseInfo;
struct PurchaseViewInfo;
struct RewardPackInfo;
struct StateData;
struct UpdatedPurchaseState;

/// Everything that the player buys: the catalogue, payments, offers for coins, videos or nothing, and the
/// doubled first purchase. Money goes through one channel at a time, the platform's store or YooKassa,
/// whichever the store's currency calls for. What is paid is granted exactly once, as pending rewards of the
/// track AllPurchases, also when the game was ended in between; PurchaseStateUpdated tells the outcome.
class PurchasesController : public StateController<PurchasesControllerState> {
public:
    using Purchase = std::shared_ptr<const PurchaseInfo>;

    /// Seconds of real time.
    static constexpr float SaleUpdateInterval = 60;
    static constexpr const char* RubCurrencyCode = "RUB";

    /// Fired when the store's prices are known.
    QL::EventBus<> OnIapControllerReady;
    /// Null until the saves are loaded.
    std::shared_ptr<Rerorod::SalesSubController> SalesSubController;

    PurchasesController(GameState& owner, DefsController& defsController);
    ~PurchasesController() override;

    void Init() override;
    void PostLoad() override;
    void TryRefreshConfig() override;
    void Update() override;
    void Reset() override;

    // The catalogue. What is not there is null; views and packs live until the configs are refreshed.
    void UpdatePurchases();
    Purchase GetPurchaseInfo(const std::string& name) const;
    std::vector<Purchase> GetPurchaseInfosByType(PurchaseType type) const;
    /// The cheapest packs that cost at least what the player has paid before, in the order of the shop.
    std::vector<Purchase> GetBestOfferPacks(PurchaseType type, int32_t maxCount,
                                            float defaultMostExpensivePack) const;
    bool SortPriceByDescending() const;
    const PurchaseViewInfo* GetPurchaseViewByName(const std::string& viewName) const;
    /// The first of the purchase's views that is enabled.
    const PurchaseViewInfo* GetViewForPurchase(const Purchase& purchase) const;
    const PurchaseViewInfo* GetFirstViewForPurchase(const Purchase& purchase) const {
        return GetViewForPurchase(purchase);
    }
    const RewardPackInfo* GetRewardPackForPurchase(const Purchase& purchase) const;
    /// The store's own words, or else dollars; empty for an unknown purchase.
    std::string GetPriceString(const std::string& purchaseName) const;
    /// Empty until the store has told.
    std::string GetIsoCurrencyCode() const;
    /// The product's id in this store and the player's country.
    std::string GetFullProductId(const std::string& shortProductId) const;
    std::vector<std::string> GetAllProductIds() const;

    // Money
    /// True when the payment is on its way.
    bool TryStartPurchase(const std::string& purchaseName);
    /// Takes the channel's answer, however late it comes. True when what was paid for is the player's, be it
    /// since an earlier call.
    bool ProcessIapPurchase(const UpdatedPurchaseState& result);
    /// What a payment buys, though the configs may call it otherwise by now. Null while they do not tell.
    Purchase FindPaidPurchase(const QL::Store::TransactionData& transaction) const;
    /// It has been paid for, or may be approved yet, and has not reached the player.
    bool IsEndOfAdsOnItsWay() const;
    /// Records a payment that no store has seen, and gives nothing for it. The caller saves.
    void AddFakePurchase(const std::string& productId, const std::string& productName, float price);
    bool IsPayer() const;
    float TotalMoneySpent() const;

    // One save takes another's place. What was paid for in the one that goes comes along, unless the other
    // has it too: open payments stay open, and what was delivered is given once more.
    StateData WithPayments(const StateData& winner) const;
    void AddPaymentsOf(const StateData& loser);
    /// For a player who begins anew.
    StateData OpenPayments() const;

    // The channel
    std::string CurrentIapControllerName() const;
    bool IsYooMoneyActive() const;
    std::string AmazonUserId() const;
    static bool IsNetworkAvailable();
    void TryStartCheckCurrencyCode();
    void CheckCurrencyCode();

    // For testers; never on in production
    static bool SimulateRuStoreCountry();
    void SetSimulateRuStoreCountry(bool simulate);
    static bool SimulatePurchaseFail();
    static void SetSimulatePurchaseFail(bool simulate);

    // Offers without money: true when granted
    bool TryProcessAdSalePurchase(const std::string& purchaseName);
    bool TryProcessFreeSalePurchase(const std::string& purchaseName);
    bool TryProcessHardSalePurchase(const std::string& purchaseName, const std::string& source);
    /// A gift that was shown and not taken is granted at the next start.
    void SavePendingFreePurchase(const std::string& purchaseName);
    void RemoveFromPendingFreePurchases(const std::string& purchaseName);

    // For a while, once, the first purchase gives its rewards twice.
    void RegisterDoublePurchasePeriodStart();
    QL::TimeDelta DoubleFirstPurchasePeriod() const;
    bool IsDoubleFirstPurchaseStarted() const;
    bool IsDoubleFirstPurchaseActive() const;
    /// Negative when it is over.
    QL::TimeDelta LeftDoublePurchaseTime() const;

    // Sales
    std::vector<std::string> VisibleRegularSales() const;
    std::vector<SaleState>& ActiveSalesStates();
    Purchase GetSaleInfo(const std::string& saleName) const;
    std::shared_ptr<const QL::ResourcePack> GetSaleResources(const std::string& saleName) const;
    std::vector<std::string> GetAvailableToAutoOpenSales(const std::vector<SaleShowTrigger>& triggers) const;
    int32_t GetRemainingSalePurchasesCounter(const PurchaseInfo& purchaseInfo) const;
    int32_t GetSaleAdWatchCount(const std::string& saleName) const;
    bool IsFiniteSale(const std::string& saleName) const;
    bool IsOneTimeOffer(const std::string& saleName) const;
    QL::TimeDelta GetLeftSaleTime(const std::string& saleName) const;
    void TryShowNewRegularSales(SaleShowTrigger trigger);
    void TryIncreasedSaleAdWatchedCounter(const std::string& saleName);
    void AddOneTimeOfferToShownState(const PurchaseInfo& purchaseInfo);
    void TryForceUpdateSale();
    /// Deletes the downloaded pictures.
    void CleanUpCachedFiles();

private:
    void LoadConfigs();
    void ProcessForNewGameplay();
    void OnLevelStarted(const LevelStarted&);
    void OnLevelFinished(const LevelFinished&);
    void OnFocus(bool hasFocus);
    Runtime::DateTime Now() const;

    void InitIapController();
    void DeInitIapController();
    void AskAfterPagePayments();
    std::shared_ptr<YooMoneyIapController> MakePaymentPage();
    void TryRestartIap();
    Engine::Task<> WaitIapControllerReady();
    bool CanUseYooMoney() const;

    bool CanStartPurchase(const std::string& purchaseName);
    /// From whichever country the product was paid.
    Purchase FindPurchaseByProductId(const std::string& productId) const;
    void RemoveExpiredPendingPurchases();
    bool ProcessPayment(const UpdatedPurchaseState& result);
    void ProcessFailure(const UpdatedPurchaseState& result);
    /// What holds for a payment that begins now.
    PendingPurchaseInfo TermsOf(const PurchaseInfo& product) const;
    void Grant(const PurchaseInfo& product, const std::string& transactionId, PendingPurchaseInfo terms);
    void RecordPayment(PaymentInfo payment);
    std::vector<RewardItemInfo> RewardsOf(const PaymentInfo& payment) const;
    void CarryPayments(const PurchasesControllerState& from, PurchasesControllerState& to,
                       std::vector<PendingReward>& goods) const;
    void UpdateAnalyticsProps() const;

    void ProcessPendingFreePurchases();
    void ProcessNonIapSalePurchase(const Purchase& info, const std::string& rewardSource,
                                   const std::string& paymentWay, int32_t multiplier = 1);

    DefsController& _defsController;
    std::shared_ptr<const PurchasesConfig> _config;
    std::shared_ptr<const CountryPurchaseConversionConfig> _conversionConfig;
    Runtime::OrderedMap<std::string, Purchase> _activePurchases;
    double _lastSaleUpdateTime = 0;
    bool _isInLevel = false;
    bool _wasSalesSessionResetInfoCalled = false;

    std::shared_ptr<const std::string> _saleBeingPaid;  // holds its end back
    std::shared_ptr<IIapController> _iapController;
    /// While the store sells, what is open on the payment page is asked after all the same. May be null.
    std::shared_ptr<YooMoneyIapController> _openPaymentPage;
    Engine::CancellationSource _readyWait;
    QL::IntervalAsyncUpdater _checkCurrencyCodeUpdater;
};

}  // namespace Rerorod
