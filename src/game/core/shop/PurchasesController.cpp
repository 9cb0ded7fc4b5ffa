#include "game/core/shop/PurchasesController.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <utility>

#include "engine/device/Device.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/shop/payments/IIapController.h"
#include "game/core/shop/payments/PurchaseAnalytics.h"
#include "game/core/shop/payments/PurchaseDataProvider.h"
#include "game/core/shop/payments/StoreIapController.h"
#include "game/core/shop/payments/YooMoneyIapController.h"
#include "game/core/shop/payments/YooMoneyWrapperExtensions.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "libs/store/TransactionData.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"
#include "ql/core/PlatformDetector.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"
#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Rerorod {

// The controller's life, and money. What can be bought stands in PurchasesCatalogue.cpp, offers that cost no
// money in PurchasesOffers.cpp, what becomes of payments when the save is another in PurchasesOfSaves.cpp.

namespace {

constexpr const char* SimulateRuStoreCountryKey = "PurchasesController.SimulateRuStoreCountry";
constexpr const char* SimulatePurchaseFailKey = "PurchasesController.SimulatePurchaseFail";
constexpr int PendingPurchaseDays = 14;
// The store tells of an approval, but not of a refusal.
constexpr int DeferralDays = 1;
constexpr size_t GrantedTransactionsKept = 50;
constexpr double Never = -std::numeric_limits<double>::infinity();

// These are logged, never thrown.
struct PendingPurchaseInfoNotFoundException : Runtime::Exception {
    using Exception::Exception;
};
struct PendingPurchaseRemoveInfoException : Runtime::Exception {
    using Exception::Exception;
};
struct PurchaseStartFailedInternallyException : Runtime::Exception {
    using Exception::Exception;
};
struct PurchaseStartFailedExternallyException : Runtime::Exception {
    using Exception::Exception;
};

template <class E>
void ReportPurchaseFault(const std::string& message) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<E>(message), true);
}

void ReportUnasked(const QL::Store::TransactionData& transaction) {
    ReportPurchaseFault<PendingPurchaseInfoNotFoundException>("Can't find pending info for purchase " +
                                                              transaction.ProductId);
}

void ReportUnknown(const PendingPurchaseInfo& pending) {
    ReportPurchaseFault<Runtime::Exception>("Purchase failed. Info not found for " + pending.PurchaseName);
}

/// The store's results name the product, those of YooKassa the purchase. Of several the latest counts.
auto FindPending(std::vector<PendingPurchaseInfo>& pending, const QL::Store::TransactionData& transaction) {
    const auto latestFirst = std::views::reverse(pending);
    auto found = std::ranges::find(latestFirst, transaction.PurchaseName, &PendingPurchaseInfo::PurchaseName);
    if (found == latestFirst.end())
        found = std::ranges::find(latestFirst, transaction.ProductId, &PendingPurchaseInfo::FullProductId);
    return found == latestFirst.end() ? pending.end() : std::prev(found.base());
}

}  // namespace

PurchasesController::PurchasesController(GameState& owner, DefsController& defsController)
    : StateController(owner),
      _defsController(defsController),
      _iapController(std::make_shared<StoreIapController>()),
      _checkCurrencyCodeUpdater([this] { CheckCurrencyCode(); }, 1) {}

PurchasesController::~PurchasesController() {
    _readyWait.Cancel();
}

void PurchasesController::Init() {
    LoadConfigs();
    QL::EventManager::Subscribe<LevelStarted>(this, {this, &PurchasesController::OnLevelStarted});
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &PurchasesController::OnLevelFinished});
    QL::EngineContext::Instance().OnFocus.Subscribe(this, {this, &PurchasesController::OnFocus});
}

void PurchasesController::LoadConfigs() {
    RerorodConfigLoader& configs = *OrvantaContext::Instance().ConfigsLoader;
    _config = configs.GetLatest<PurchasesConfig>();
    _conversionConfig = configs.GetLatest<CountryPurchaseConversionConfig>();
    if (!_config) _config = std::make_shared<PurchasesConfig>();
    if (!_conversionConfig) _conversionConfig = std::make_shared<CountryPurchaseConversionConfig>();
    ProcessForNewGameplay();
}

void PurchasesController::PostLoad() {
    StateController::PostLoad();
    SalesSubController = std::make_shared<Rerorod::SalesSubController>(_state);
    if (!std::exchange(_wasSalesSessionResetInfoCalled, true)) SalesSubController->ResetSalesSessionInfo();
    RemoveExpiredPendingPurchases();
    SalesSubController->TryRefreshConfig(_config);
    UpdatePurchases();
    UpdateAnalyticsProps();
    ProcessPendingFreePurchases();
    InitIapController();
    TryStartCheckCurrencyCode();
}

void PurchasesController::TryRefreshConfig() {
    LoadConfigs();
    if (SalesSubController) SalesSubController->TryRefreshConfig(_config);
    if (_iapController->IsReady()) {
        _iapController->StartProductsRefresh();
        WaitIapControllerReady().Forget();
    } else if (IsNetworkAvailable()) {
        TryRestartIap();
    }
    _lastSaleUpdateTime = Never;
}

void PurchasesController::Update() {
    if (_isInLevel || Engine::Clock::Get().RealTime - _lastSaleUpdateTime <= SaleUpdateInterval) return;
    const bool areConfigsNew = _lastSaleUpdateTime == Never;  // the store is asked for their products already
    UpdatePurchases();
    if (!areConfigsNew && IsNetworkAvailable() && !_iapController->IsReady()) TryRestartIap();
}

void PurchasesController::Reset() {
    StateController::Reset();
    DeInitIapController();
    if (SalesSubController) SalesSubController->Deinit();
    QL::EventManager::Unsubscribe<LevelStarted>({this, &PurchasesController::OnLevelStarted});
    QL::EventManager::Unsubscribe<LevelFinished>({this, &PurchasesController::OnLevelFinished});
    if (const auto engine = QL::EngineContext::SafeInstance())
        engine->OnFocus.Unsubscribe({this, &PurchasesController::OnFocus});
    _checkCurrencyCodeUpdater.Stop();
    _readyWait.Cancel();
}

void PurchasesController::OnLevelStarted(const LevelStarted&) {
    _isInLevel = true;
}

void PurchasesController::OnLevelFinished(const LevelFinished&) {
    _isInLevel = false;
    SalesSubController->IncrementLevelsSinceLastPurchase();
    UpdatePurchases();
}

void PurchasesController::OnFocus(bool hasFocus) {
    if (!hasFocus) return;
    UpdatePurchases();
    TryShowNewRegularSales(SaleShowTrigger::Meta);
}

Runtime::DateTime PurchasesController::Now() const {
    return Owner.TimeController->InterpolatedTime();
}

// The channel

void PurchasesController::InitIapController() {
    _iapController->Init(std::make_shared<PurchaseDataProvider>(*this),
                         std::bind_front(&PurchasesController::ProcessIapPurchase, this));
    AskAfterPagePayments();
    WaitIapControllerReady().Forget();
}

void PurchasesController::DeInitIapController() {
    _iapController->DeInit();
    if (const auto page = std::exchange(_openPaymentPage, nullptr)) page->DeInit();
}

void PurchasesController::AskAfterPagePayments() {
    if (IsYooMoneyActive() || _openPaymentPage || _state->YooMoneyPendingTransactions.IsEmpty()) return;
    _openPaymentPage = MakePaymentPage();
    _openPaymentPage->AskAfterOpenPayments(std::make_shared<PurchaseDataProvider>(*this),
                                           std::bind_front(&PurchasesController::ProcessIapPurchase, this));
}

std::shared_ptr<YooMoneyIapController> PurchasesController::MakePaymentPage() {
    return std::make_shared<YooMoneyIapController>(
        LogInitializer::LogCallback(QL::LogTag::IAP),
        [this]() -> auto& { return _state->YooMoneyPendingTransactions; });
}

void PurchasesController::TryRestartIap() {
    _iapController->TryRestartWrapper();
    WaitIapControllerReady().Forget();
}

Engine::Task<> PurchasesController::WaitIapControllerReady() {
    std::exchange(_readyWait, {}).Cancel();
    const Engine::CancellationToken token = _readyWait.Token();
    while (!_iapController->IsReady()) {
        const bool isWanted = co_await Engine::NextFrame(token);
        if (!isWanted) co_return;
    }
    OnIapControllerReady.Fire();
}

bool PurchasesController::CanUseYooMoney() const {
    return _defsController.FeaturesInfo()->YooMoney && Configs::IsGoogle() &&
           !Configs::Current().YooMoneyApiUrl.empty();
}

void PurchasesController::TryStartCheckCurrencyCode() {
    if (CanUseYooMoney() && !_checkCurrencyCodeUpdater.IsActive()) _checkCurrencyCodeUpdater.Start();
}

void PurchasesController::CheckCurrencyCode() {
    if (!_iapController->IsReady() || _iapController->IsPaying()) return;
    const std::string currency = GetIsoCurrencyCode();
    if (currency.empty()) return;
    const bool wantsYooMoney = (currency == RubCurrencyCode || SimulateRuStoreCountry()) && CanUseYooMoney();
    if (wantsYooMoney == IsYooMoneyActive()) return;

    DeInitIapController();
    if (wantsYooMoney)
        _iapController = MakePaymentPage();
    else
        _iapController = std::make_shared<StoreIapController>();
    InitIapController();
}

std::string PurchasesController::CurrentIapControllerName() const {
    const IIapController& channel = *_iapController;
    return Runtime::ShortTypeName(typeid(channel));
}

bool PurchasesController::IsYooMoneyActive() const {
    return dynamic_cast<const YooMoneyIapController*>(_iapController.get()) != nullptr;
}

std::string PurchasesController::AmazonUserId() const {
    const auto* store = dynamic_cast<const StoreIapController*>(_iapController.get());
    return store ? store->AmazonUserId() : "";
}

bool PurchasesController::IsNetworkAvailable() {
    return QL::NetworkReachabilityDetector::GetNetworkReachability() !=
           Engine::NetworkReachability::NotReachable;
}

bool PurchasesController::SimulateRuStoreCountry() {
    return !Configs::IsProd() && OrvantaContext::DeviceStorage().GetBool(SimulateRuStoreCountryKey);
}

void PurchasesController::SetSimulateRuStoreCountry(bool simulate) {
    OrvantaContext::DeviceStorage().SetBool(SimulateRuStoreCountryKey, simulate);
    TryStartCheckCurrencyCode();
}

bool PurchasesController::SimulatePurchaseFail() {
    return !Configs::IsProd() && OrvantaContext::DeviceStorage().GetBool(SimulatePurchaseFailKey);
}

void PurchasesController::SetSimulatePurchaseFail(bool simulate) {
    OrvantaContext::DeviceStorage().SetBool(SimulatePurchaseFailKey, simulate);
}

// Payments

bool PurchasesController::CanStartPurchase(const std::string& purchaseName) {
    const std::string place = "PurchasesController.TryStartPurchase: ";
    if (!IsNetworkAvailable()) {
        QL::Log::TraceError(QL::LogTag::IAP, place + "failed (no internet connection)");
    } else if (purchaseName.empty()) {
        ReportPurchaseFault<PurchaseStartFailedInternallyException>(place + "failed (purchaseName is empty)");
    } else if (!GetPurchaseInfo(purchaseName)) {
        ReportPurchaseFault<PurchaseStartFailedInternallyException>(place + "info not found for purchase " +
                                                                    purchaseName);
    } else if (!_iapController->IsReady()) {
        TryRestartIap();
        ReportPurchaseFault<PurchaseStartFailedExternallyException>(
            place + "IAP controller can't start purchase " + purchaseName + " - controller not ready");
    } else {
        return true;
    }
    return false;
}

bool PurchasesController::TryStartPurchase(const std::string& purchaseName) {
    if (!CanStartPurchase(purchaseName)) return false;
    PendingPurchaseInfo terms = TermsOf(*GetPurchaseInfo(purchaseName));
    const std::string& fullProductId = terms.FullProductId;
    const std::vector<PendingPurchaseInfo> openBefore = _state->PendingPurchases;
    // A payment page that opens once more gives what the shop says now, and twice if either tap was to.
    std::vector<PendingPurchaseInfo>& taps = _state->PendingPurchases;
    const auto earlier = std::ranges::find(taps, purchaseName, &PendingPurchaseInfo::PurchaseName);
    const bool isPageOpen = IsYooMoneyActive() && _state->YooMoneyPendingTransactions.Contains(purchaseName);
    if (isPageOpen && earlier != taps.end()) {
        terms.IsDoubled |= earlier->IsDoubled;
        taps.erase(earlier);
    }
    taps.push_back(terms);
    Owner.Save(true);

    const PurchaseStart start =
        _iapController->StartPurchase(fullProductId, purchaseName, SimulatePurchaseFail());
    if (start.IsStarted) {
        _saleBeingPaid = SalesSubController->HoldBack(purchaseName);
        return true;
    }
    _state->PendingPurchases = openBefore;
    Owner.Save(true);
    ReportPurchaseFault<PurchaseStartFailedInternallyException>(Runtime::Format(
        "PurchasesController.TryStartPurchase: IAP failed right after start. Purchase {0}. Error {1}",
        purchaseName, start.Reason));
    return false;
}

PendingPurchaseInfo PurchasesController::TermsOf(const PurchaseInfo& product) const {
    const RewardPackInfo* pack = _config->FindRewardPackWithName(product.RewardName);
    return {.FullProductId = GetFullProductId(product.ShortProductId),
            .PurchaseName = product.Name,
            .TriggerDate = Now(),
            .Rewards = pack ? pack->Rewards : std::vector<RewardItemInfo>(),
            .IsDoubled = IsDoubleFirstPurchaseActive()};
}

PurchasesController::Purchase PurchasesController::FindPaidPurchase(
    const QL::Store::TransactionData& transaction) const {
    const auto pending = FindPending(_state->PendingPurchases, transaction);
    const bool isPending = pending != _state->PendingPurchases.end();
    const Purchase named = GetPurchaseInfo(isPending ? pending->PurchaseName : transaction.PurchaseName);
    const std::string& productId =
        isPending && transaction.ProductId.empty() ? pending->FullProductId : transaction.ProductId;
    const Purchase sold = FindPurchaseByProductId(productId);
    // Several purchases may share a product, and a name may have passed to another one.
    const bool isNameRight =
        named && (!sold || _conversionConfig->IsSoldAs(named->ShortProductId, productId));
    return isNameRight && GetRewardPackForPurchase(named) ? named : sold;
}

bool PurchasesController::ProcessIapPurchase(const UpdatedPurchaseState& result) {
    if (result.IsSuccess) return ProcessPayment(result);
    ProcessFailure(result);
    return false;
}

bool PurchasesController::ProcessPayment(const UpdatedPurchaseState& result) {
    const QL::Store::TransactionData& transaction = result.TransactionData;
    const auto pending = FindPending(_state->PendingPurchases, transaction);
    const bool wasPending = pending != _state->PendingPurchases.end();
    if (QL::BrainCloudAuthService::NeedResetState()) {
        // The player has signed out. The payment stays open for the save that begins next, which may have to
        // wait for a better disk: a window that waits for the payment is told once.
        if (wasPending && !std::exchange(pending->IsDeferred, true))
            QL::EventManager::Fire(
                PurchaseStateUpdated{nullptr, false, PurchaseFailReason::PurchaseDeferred});
        return false;
    }
    if (std::ranges::count(_state->GrantedTransactions, transaction.TransactionId) > 0) {
        // It may be the only answer that a new purchase of the same product gets, and a window waits for one.
        if (wasPending)
            QL::EventManager::Fire(PurchaseStateUpdated{GetPurchaseInfo(pending->PurchaseName), false,
                                                        PurchaseFailReason::DuplicateTransaction});
        return true;
    }
    const Purchase product = FindPaidPurchase(transaction);
    if (!product && !wasPending) {
        ReportUnasked(transaction);
        return false;
    }
    if (!product) {
        // The configs may tell again what it was: until then it stays pending, by the name that it has here.
        ReportUnknown(*pending);
        QL::EventManager::Fire(PurchaseStateUpdated{nullptr, false, PurchaseFailReason::PurchaseDeferred});
        return false;
    }

    {
        // What is paid is owed, also when the game no longer remembers having asked for it.
        const UnsaveGroup group = Owner.BeginGroupSave();
        const PendingPurchaseInfo terms = wasPending ? *pending : PendingPurchaseInfo();
        if (wasPending) _state->PendingPurchases.erase(pending);
        Grant(*product, transaction.TransactionId, terms);
    }
    const auto report = [&] {
        const bool isOfPage =
            !FindOrder(_state->YooMoneyPendingTransactions, transaction.TransactionId).empty();
        LogPurchaseToAnalytics(transaction, *product, GetRewardPackForPurchase(product), isOfPage);
        UpdateAnalyticsProps();
    };
    QL::SafeCallWrapper::Call(report, "PurchasesController.LogPurchaseToAnalytics");
    QL::EventManager::Fire(DoublePurchaseEnded{});
    QL::EventManager::Fire(PurchaseStateUpdated{product, true, result.FailReason});
    return true;
}

void PurchasesController::ProcessFailure(const UpdatedPurchaseState& result) {
    const auto pending = FindPending(_state->PendingPurchases, result.TransactionData);
    if (pending == _state->PendingPurchases.end()) return ReportUnasked(result.TransactionData);
    const Purchase product = GetPurchaseInfo(pending->PurchaseName);
    if (result.IsFinal()) {
        if (!product) ReportUnknown(*pending);
        _state->PendingPurchases.erase(pending);
        Owner.Save(true);
    } else if (result.FailReason == PurchaseFailReason::PurchaseDeferred) {
        pending->IsDeferred = true;
        Owner.Save(true);
    }
    QL::EventManager::Fire(PurchaseStateUpdated{product, false, result.FailReason});
}

void PurchasesController::Grant(const PurchaseInfo& product, const std::string& transactionId,
                                PendingPurchaseInfo terms) {
    std::vector<std::string>& granted = _state->GrantedTransactions;
    if (!transactionId.empty()) granted.push_back(transactionId);
    if (granted.size() > GrantedTransactionsKept) granted.erase(granted.begin());

    SalesSubController->OnPurchasedSale(product.Name);
    if (terms.Rewards.empty()) terms = TermsOf(product);  // nobody has written down how it began
    Owner.RewardsController->AddPendingRewards(terms.Rewards, "iap", RewardsTrack::AllPurchases);
    if (terms.IsDoubled) {
        Owner.RewardsController->AddPendingRewards(terms.Rewards, "iap_double_reward",
                                                   RewardsTrack::AllPurchases);
        // Only one can be the first.
        for (PendingPurchaseInfo& other : _state->PendingPurchases) other.IsDoubled = false;
    }
    RecordPayment({.ProductId = product.ShortProductId,
                   .PurchaseName = product.Name,
                   .Price = product.Price,
                   .TransactionId = transactionId,
                   .Rewards = MultiplyRewards(terms.Rewards, terms.IsDoubled ? 2 : 1)});
}

void PurchasesController::RecordPayment(PaymentInfo payment) {
    payment.Timestamp = Now();
    _state->PlayerInfo.AddPurchase(std::move(payment));
    // First, or a sale that wants a pause after a purchase would start right after this one.
    SalesSubController->ResetLevelsSinceLastPurchase();
    UpdatePurchases();
}

void PurchasesController::AddFakePurchase(const std::string& productId, const std::string& productName,
                                          float price) {
    RecordPayment({.ProductId = productId, .PurchaseName = productName, .Price = price});
    UpdateAnalyticsProps();
    LogFakePurchaseToAnalytics(productId, price);
    QL::EventManager::Fire(PurchaseStateUpdated{nullptr, true, PurchaseFailReason::Unknown});
}

bool PurchasesController::IsEndOfAdsOnItsWay() const {
    const auto isEndless = [](const RewardItemInfo& item) {
        return item.Type == RewardItemType::NoAds &&
               item.Duration.Span.TotalDays() > AdvertisementController::EndlessNoAdsThresholdDays;
    };
    const auto holds = [&](const auto& goods) { return std::ranges::any_of(goods, isEndless); };
    return holds(Owner.RewardsController->GetAllPendingRewardInfos(RewardsTrack::AllPurchases)) ||
           std::ranges::any_of(_state->PendingPurchases, [&](const PendingPurchaseInfo& pending) {
               const bool mayCome = Now() - pending.TriggerDate < Runtime::TimeSpan::FromDays(DeferralDays);
               return pending.IsDeferred && mayCome && holds(pending.Rewards);
           });
}

void PurchasesController::RemoveExpiredPendingPurchases() {
    std::erase_if(_state->PendingPurchases, [now = Now()](const PendingPurchaseInfo& pending) {
        const Runtime::TimeSpan age = now - pending.TriggerDate;
        if (age <= Runtime::TimeSpan::FromDays(PendingPurchaseDays)) return false;
        ReportPurchaseFault<PendingPurchaseRemoveInfoException>(Runtime::Format(
            "Something went wrong. Purchase {0} waits {1} days already. Most likely it was cancelled. "
            "This pending purchase will be removed. Current time {2}. Trigger time {3}",
            pending.PurchaseName, age.Days(), now, pending.TriggerDate));
        return true;
    });
}

void PurchasesController::UpdateAnalyticsProps() const {
    GameAnalytics::Facade().UpdatePurchases(static_cast<int32_t>(_state->PlayerInfo.Purchases.size()),
                                            TotalMoneySpent());
}

bool PurchasesController::IsPayer() const {
    return _state->PlayerInfo.IsPayer();
}

float PurchasesController::TotalMoneySpent() const {
    return _state->PlayerInfo.TotalMoneySpent();
}

}  // namespace Rerorod
