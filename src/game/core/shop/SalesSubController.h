#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"

namespace QL {
class CdnResourcesManager;
class ResourcePack;
}  // namespace QL

namespace Rerorod {

class PurchasesConfig;
struct PurchaseInfo;
struct PurchaseViewInfo;
struct PurchasesControllerState;
struct SaleState;

/// Runs the timed offers: starts them in free slots, ends those that may not stay, and tells which can be
/// seen, how long they last and which open by themselves. Who may get which sale is up to SaleRules.
///
/// A one-time offer is a sale that never runs: it takes no slot, and lasts as long as its window is open.
/// Sales of one group take turns, and share the record of when they last ran.
class SalesSubController {
public:
    static constexpr const char* CachedSaleResourceFormat = "{0}/Sales/Cached/{1}";

    /// How many lines of a list one message in the log takes.
    int32_t LinesPerMessage = 50;

    explicit SalesSubController(std::shared_ptr<PurchasesControllerState> state);
    ~SalesSubController();

    void RefreshState(std::shared_ptr<PurchasesControllerState> state) { _state = std::move(state); }
    /// Lets the windows of all running sales open by themselves again.
    void ResetSalesSessionInfo();
    /// Must be called before all operations that follow.
    void TryRefreshConfig(std::shared_ptr<const PurchasesConfig> config);
    void UpdateSales();
    void Deinit();

    const PurchasesControllerState& State() const { return *_state; }
    const PurchasesConfig& Config() const { return *_config; }

    // What a record says
    /// Null when there is none.
    std::shared_ptr<const PurchaseInfo> GetSaleInfo(const std::string& name) const;
    const PurchaseViewInfo* GetSaleViewInfo(const PurchaseInfo& sale) const;
    bool IsFinite(const std::string& name) const;
    bool IsOneTimeOffer(const std::string& name) const;
    static const std::string& GetGroup(const PurchaseInfo& sale);
    static bool HasEndDate(const PurchaseInfo& sale);
    static Runtime::DateTime GetStartTime(const PurchaseInfo& sale);
    static Runtime::DateTime GetEndTime(const PurchaseInfo& sale);
    static bool IsInfoExists(const PurchaseInfo* sale) { return sale != nullptr; }
    static bool IsIapSale(const PurchaseInfo& sale);
    static bool IsRepeatableSale(const PurchaseInfo& sale);
    static bool IsRepeatableByLevelSale(const PurchaseInfo& sale);

    // Showing
    std::vector<std::string> GetVisibleSales() const;
    void TryMakePendingSalesVisible(SaleShowTrigger trigger);
    /// The best sale first; at most one is a one-time offer.
    std::vector<std::string> GetAllSalesAvailableToAutoOpen(
        const std::vector<SaleShowTrigger>& triggers) const;
    /// Zero for a sale that does not run.
    QL::TimeDelta GetLeftSaleTime(const std::string& name) const;
    void AddOneTimeOfferToShownState(const PurchaseInfo& sale);
    void OnOneTimeOfferClosed() { _lastOneTimeOfferWatchCounter = 0; }

    // Buying
    /// The sale goes on for as long as the result lives: the player is paying for it.
    std::shared_ptr<const std::string> HoldBack(const std::string& name);
    void TryIncreaseSaleAdWatchCounter(const std::string& name);
    /// -1 for a sale that does not run.
    int32_t GetSaleAdWatchCounter(const std::string& name) const;
    void OnPurchasedSale(const std::string& name);
    int32_t GetSalePurchaseCountInAllCategories(const PurchaseInfo& sale) const;
    void IncrementLevelsSinceLastPurchase();
    void ResetLevelsSinceLastPurchase();

    // From where the pause before the group's next run counts
    void RegisterSaleEndTime(const std::string& name);
    void RegisterSaleEndLevel(const std::string& name);

    // Pictures
    bool AreResourcesReady(const PurchaseInfo& sale) const;
    /// Null until they are on the device.
    std::shared_ptr<const QL::ResourcePack> GetSaleResources(const std::string& name) const;
    /// The packs of pictures that are wanted: for the sales that run or will soon.
    std::vector<std::string> GetResourcePackIds() const;
    Engine::Task<> ProcessDownloadedResources(Engine::CancellationToken cancellation);
    void ReloadCachedResourcesInfo();

private:
    using Sale = std::shared_ptr<const PurchaseInfo>;
    using Sales = std::vector<Sale>;
    using Slots = std::set<int32_t>;

    void CleanNonLoopData();

    Slots GetAllFreeSlots() const;
    void TryRemoveUnavailableSales();
    void RemoveActiveSaleState(std::string name, std::string_view reason);
    void TryStartNewSales(const Slots& prioritySlots);
    Sale FindSaleToStart(const Slots& slots) const;
    Sale GetSaleToStartInSlot(int32_t slot) const;

    /// The name of the check that fails; empty when none does.
    std::string CheckAutoOpen(const PurchaseInfo& sale, const std::vector<SaleShowTrigger>& triggers) const;
    bool IsAutoOpenConditionsOk(const PurchaseInfo& sale, const SaleState& state) const;
    bool IsSaleNearby(const PurchaseInfo& sale) const;

    SaleState* FindState(const std::string& name) const;
    Sale GetSaleToRegister(const std::string& name) const;
    void LogLines(const char* format, const std::vector<std::string>& lines) const;

    std::shared_ptr<PurchasesControllerState> _state;
    std::shared_ptr<const PurchasesConfig> _config;
    std::shared_ptr<QL::CdnResourcesManager> _resourcesManager;
    Sales _regularSaleInfos;
    Sales _oneTimeSales;
    int32_t _lastOneTimeOfferWatchCounter = 0;
    std::weak_ptr<const std::string> _heldBack;
};

}  // namespace Rerorod
