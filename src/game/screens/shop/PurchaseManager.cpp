#include "game/screens/shop/PurchaseManager.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/rewards/RewardTitleInfo.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

namespace {

// Dollars that a player who never paid is taken to be ready to spend
constexpr float DefaultCoinPackPrice = 4.5f;
constexpr float DefaultBundlePrice = 6;

PurchasesController& ManagedPurchases() {
    return *GameState::Instance().PurchasesController;
}

void SortOffersByPrice(std::vector<PurchaseManager::Offer>& offers, bool isDescending) {
    std::ranges::stable_sort(offers, [isDescending](const auto& a, const auto& b) {
        return isDescending ? a->Price > b->Price : a->Price < b->Price;
    });
}

/// A payment may come through when no window waits for it any more, or while the scenes change.
Engine::Task<> ShowLateGoods(Engine::CancellationToken token) {
    constexpr double TimeForOtherWindows = 1;
    const auto areWaiting = [] {
        return GameState::Instance().RewardsController->HasPendingRewards(RewardsTrack::AllPurchases);
    };
    do {
        const bool isHere = co_await Engine::RealSeconds(TimeForOtherWindows, token);
        if (!isHere) co_return;
        if (!OrvantaContext::Instance().LoadingService->LoadingInProcess())
            CommonWindowsHelper::TryShowCommonRewardWindow({}, RewardsTrack::AllPurchases,
                                                           &RewardTitleInfo::PurchaseResult);
    } while (areWaiting());
}

struct DoublePurchaseTimer {
    Engine::CancellationSource Source;
};

Engine::Task<> AnnounceDoublePurchaseEnd(float seconds, Engine::CancellationToken token) {
    const bool isTimeUp = co_await Engine::Seconds(seconds, token);
    if (isTimeUp) QL::EventManager::Fire(DoublePurchaseEnded{});
}

}  // namespace

PurchaseManager::PurchaseManager(std::shared_ptr<CommonWindowsHelper> windowsHelper)
    : _windowsHelper(std::move(windowsHelper)) {
    Name = "PurchaseManager";
    TryInitDoublePurchaseTimer();
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &PurchaseManager::OnPurchaseStateUpdated});
    ShowLateGoods(_life.Token()).Forget();
}

void PurchaseManager::DeInit() {
    _life.Cancel();
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &PurchaseManager::OnPurchaseStateUpdated});
}

void PurchaseManager::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (event.IsSuccess) ShowLateGoods(_life.Token()).Forget();
}

PurchaseManager::Offer PurchaseManager::GetPurchaseInfoByName(const std::string& name) const {
    return name.empty() ? nullptr : ManagedPurchases().GetPurchaseInfo(name);
}

const RewardPackInfo* PurchaseManager::GetRewardPackForPurchase(const Offer& purchase) const {
    return ManagedPurchases().GetRewardPackForPurchase(purchase);
}

const PurchaseViewInfo* PurchaseManager::GetViewForPurchase(const Offer& purchase) const {
    return ManagedPurchases().GetViewForPurchase(purchase);
}

const PurchaseViewInfo* PurchaseManager::GetFirstViewForPurchase(const Offer& purchase) const {
    return ManagedPurchases().GetFirstViewForPurchase(purchase);
}

std::string PurchaseManager::GetPriceString(const std::string& purchaseName) const {
    const std::string price = ManagedPurchases().GetPriceString(purchaseName);
    return price.empty()
               ? GameState::Instance().LocaleController->Translate("Windows.ShopWindow.BuyButtonDefault")
               : price;
}

std::vector<PurchaseManager::Offer> PurchaseManager::GetAllNoAdsPurchaseInfo() const {
    return ManagedPurchases().GetPurchaseInfosByType(PurchaseType::NoAdsPack);
}

std::vector<PurchaseManager::Offer> PurchaseManager::GetAllBundles(bool sortPacks) const {
    std::vector<Offer> bundles = ManagedPurchases().GetPurchaseInfosByType(PurchaseType::RegularBundle);
    std::erase_if(bundles, [this](const Offer& bundle) { return !GetRewardPackForPurchase(bundle); });
    if (sortPacks) SortOffersByPrice(bundles, true);
    return bundles;
}

std::vector<PurchaseManager::Offer> PurchaseManager::GetCurrencyPacks(int32_t minCount,
                                                                      int32_t maxCount) const {
    std::vector<Offer> packs;
    for (const Offer& offer : ManagedPurchases().GetPurchaseInfosByType(PurchaseType::SoftPack)) {
        const RewardPackInfo* rewards = GetRewardPackForPurchase(offer);
        if (!rewards || rewards->SoftCurrencyCount() < minCount) continue;
        packs.push_back(offer);
        if (std::ssize(packs) >= maxCount) break;
    }
    SortOffersByPrice(packs, ManagedPurchases().SortPriceByDescending());
    return packs;
}

std::vector<PurchaseManager::Offer> PurchaseManager::GetBestCurrencyPacks(int32_t maxCount) const {
    return ManagedPurchases().GetBestOfferPacks(PurchaseType::SoftPack, maxCount, DefaultCoinPackPrice);
}

std::vector<PurchaseManager::Offer> PurchaseManager::GetBestBundles(int32_t maxCount) const {
    return ManagedPurchases().GetBestOfferPacks(PurchaseType::RegularBundle, maxCount, DefaultBundlePrice);
}

bool PurchaseManager::TryPurchaseItem(const std::string& itemName) {
    if (ManagedPurchases().TryStartPurchase(itemName)) return true;
    _windowsHelper->TryShowPurchaseFailedWindow(PurchaseFailReason::PurchasingUnavailable);
    return false;
}

void PurchaseManager::ShowPurchaseResultWindow(bool success, PurchaseFailReason failReason,
                                               std::function<void()> hideAction) {
    if (success)
        CommonWindowsHelper::TryShowCommonRewardWindow(std::move(hideAction), RewardsTrack::AllPurchases,
                                                       &RewardTitleInfo::PurchaseResult);
    else
        _windowsHelper->TryShowPurchaseFailedWindow(failReason);
}

void PurchaseManager::RegisterDoublePurchaseStart() {
    if (ManagedPurchases().IsDoubleFirstPurchaseStarted()) return;
    ManagedPurchases().RegisterDoublePurchasePeriodStart();
    if (!ManagedPurchases().IsDoubleFirstPurchaseStarted()) return;  // not for beginners
    TryInitDoublePurchaseTimer();
    QL::EventManager::Fire(DoublePurchaseStarted{});
}

/// The timer outlives the scene, for the time may run out between two. The next scene's takes its place.
void PurchaseManager::TryInitDoublePurchaseTimer() {
    if (!ManagedPurchases().IsDoubleFirstPurchaseActive()) return;
    Engine::CancellationSource& timer = Engine::World::Get().Part<DoublePurchaseTimer>().Source;
    std::exchange(timer, {}).Cancel();
    AnnounceDoublePurchaseEnd(ManagedPurchases().LeftDoublePurchaseTime().Sec(), timer.Token()).Forget();
}

void PurchaseManager::TryShowSaleWindow(const std::string& saleName) {
    if (const Offer sale = ManagedPurchases().GetSaleInfo(saleName))
        _windowsHelper->RunSaleWindowFlow(sale, "player").Forget();
}

Engine::Task<> PurchaseManager::ShowSaleWindow(std::string saleName, Engine::CancellationToken token) {
    std::vector<SaleState>& sales = ManagedPurchases().ActiveSalesStates();
    if (const auto sale = std::ranges::find(sales, saleName, &SaleState::Name); sale != sales.end())
        sale->SaleAutoOpenDate = GameState::Instance().TimeController->InterpolatedTime();
    const auto flow =
        _windowsHelper->RunSaleWindowFlow(ManagedPurchases().GetSaleInfo(saleName), "auto", token);
    co_await flow;
}

}  // namespace Rerorod
