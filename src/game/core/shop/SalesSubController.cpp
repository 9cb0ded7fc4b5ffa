#include "game/core/shop/SalesSubController.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/shop/HighLoadSaleLogger.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/shop/SaleRules.h"
#include "game/core/shop/SalesCdnResourcesNames.h"
#include "game/core/shop/SalesExternalInfoProvider.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/log/LogType.h"
#include "ql/packs/CdnResourcesExternalSettings.h"
#include "ql/packs/CdnResourcesManager.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

using Outside = SalesExternalInfoProvider;

namespace {

constexpr const char* IgnoredSalesFormat = "Ignored sales. Part {0}:\n{1}";
constexpr const char* ChosenSalesFormat = "good sales to start. Part {0}:\n{1}";

using SaleList = std::vector<std::shared_ptr<const PurchaseInfo>>;

template <class... Args>
void TraceSales(std::string_view pattern, const Args&... args) {
    QL::Log::TraceFormat(RerorodLogTag::SalesManagement, pattern, args...);
}

void TraceSalesError(const std::string& message) {
    QL::Log::TraceError(RerorodLogTag::SalesManagement, message);
}

std::string IgnoredLine(const PurchaseInfo& sale, const std::string& rule) {
    return sale.Name + " - failed " + rule;
}

std::vector<std::string> NamesOf(const SaleList& sales) {
    std::vector<std::string> names;
    for (const auto& sale : sales) names.push_back(sale->Name);
    return names;
}

bool HasHigherPriority(const PurchaseInfo& a, const PurchaseInfo& b) {
    return a.SalePriority > b.SalePriority;
}

/// A group is a ladder of prices: the player gets the lowest rung that is not beneath them.
bool HasLowerPriceCap(const PurchaseInfo& a, const PurchaseInfo& b) {
    return a.IsIapOffer() ? a.MaxPricePurchase < b.MaxPricePurchase
                          : a.MaxAdPricePurchase < b.MaxAdPricePurchase;
}

/// One of each group, the highest priority first.
SaleList BestOfGroups(const SaleList& sales, bool (*isBetter)(const PurchaseInfo&, const PurchaseInfo&)) {
    SaleList best;
    for (const auto& sale : sales) {
        const auto rival =
            std::ranges::find(best, SalesSubController::GetGroup(*sale),
                              [](const auto& other) { return SalesSubController::GetGroup(*other); });
        if (rival == best.end())
            best.push_back(sale);
        else if (isBetter(*sale, **rival))
            *rival = sale;
    }
    std::ranges::stable_sort(best, [](const auto& a, const auto& b) { return HasHigherPriority(*a, *b); });
    return best;
}

bool IsVisible(const SaleState& state) {
    return !Outside::UseManualSaleViewTrigger() || state.SaleShownDate != Runtime::DateTime::MinValue();
}

}  // namespace

SalesSubController::SalesSubController(std::shared_ptr<PurchasesControllerState> state)
    : _state(std::move(state)) {
    const QL::CdnResourcesExternalSettings settings{
        .ResourceNames = SalesCdnResourcesNames::AllResourcesNames,
        .BaseResourcesDownloadUrlGetter = Outside::GetCdnSalesResourcesUrl,
        .LogCallback = [](QL::LogType, std::string_view) {},
        .EmbeddedResourcePathFormat = "Sales/{0}",
        .CachedResourcePathFormat = CachedSaleResourceFormat};
    _resourcesManager =
        std::make_shared<QL::CdnResourcesManager>([this] { return GetResourcePackIds(); }, settings);
}

SalesSubController::~SalesSubController() = default;

void SalesSubController::Deinit() {
    _resourcesManager->Deinit();
}

void SalesSubController::ResetSalesSessionInfo() {
    for (SaleState& state : _state->ActiveSales) state.ResetSessionState();
}

void SalesSubController::TryRefreshConfig(std::shared_ptr<const PurchasesConfig> config) {
    _config = std::move(config);
    _regularSaleInfos.clear();
    _oneTimeSales.clear();
    TraceSales("Refreshing sales...");
    CleanNonLoopData();

    std::vector<std::string> ignored;
    for (const Sale& sale : _config->Purchases) {
        const CheckResult result = SaleRules(*this).IsPossibleToStartSaleAtAll(*sale);
        if (result.IsOk)
            (sale->IsOneTimeOffer ? _oneTimeSales : _regularSaleInfos).push_back(sale);
        else
            ignored.push_back(IgnoredLine(*sale, result.FailReason));
    }
    LogLines(IgnoredSalesFormat, ignored);
    TraceSales(
        "Refresh completed. Imported from config {0} => Valid sales count {1}. Valid OTF count: {2}. "
        "Ignored: {3}",
        _config->Purchases.size(), _regularSaleInfos.size(), _oneTimeSales.size(), ignored.size());
    _resourcesManager->RefreshResourcesDownloads();
}

void SalesSubController::CleanNonLoopData() {
    for (const auto& [name, records] : _config->PurchasesByNames()) {
        if (IsRepeatableSale(*records.front()) || IsRepeatableByLevelSale(*records.front())) continue;
        _state->SaleEndLevel.Remove(name);
        _state->SaleEndTime.Remove(name);
        _state->ShownSales.Remove(name);
    }
}

// Records

SalesSubController::Sale SalesSubController::GetSaleInfo(const std::string& name) const {
    const Sales* records = _config->PurchasesByNames().Find(name);
    return records ? records->front() : nullptr;
}

const PurchaseViewInfo* SalesSubController::GetSaleViewInfo(const PurchaseInfo& sale) const {
    return sale.Views.empty() ? nullptr : _config->FindViewWithName(sale.Views.front().Name);
}

bool SalesSubController::IsFinite(const std::string& name) const {
    const Sale sale = GetSaleInfo(name);
    return sale && (sale->Duration != PurchaseInfo::InfiniteDuration || HasEndDate(*sale));
}

bool SalesSubController::IsOneTimeOffer(const std::string& name) const {
    const Sale sale = GetSaleInfo(name);
    return sale && sale->IsOneTimeOffer;
}

const std::string& SalesSubController::GetGroup(const PurchaseInfo& sale) {
    return sale.GroupId.empty() ? sale.Name : sale.GroupId;
}

bool SalesSubController::HasEndDate(const PurchaseInfo& sale) {
    return sale.End != PurchaseInfo::IgnoreEndDate;
}

static Runtime::DateTime SaleDateToUtc(const PurchaseInfo& sale, Runtime::DateTime date) {
    return sale.IsLocalTime ? Runtime::DateTime(date.Ticks).ToUniversalTime() : date;
}

Runtime::DateTime SalesSubController::GetStartTime(const PurchaseInfo& sale) {
    return SaleDateToUtc(sale, sale.Start);
}

Runtime::DateTime SalesSubController::GetEndTime(const PurchaseInfo& sale) {
    return SaleDateToUtc(sale, sale.End);
}

bool SalesSubController::IsIapSale(const PurchaseInfo& sale) {
    return sale.IsIapOffer();
}

bool SalesSubController::IsRepeatableSale(const PurchaseInfo& sale) {
    return !sale.LoopTimeout.IsZero();
}

bool SalesSubController::IsRepeatableByLevelSale(const PurchaseInfo& sale) {
    return sale.LoopLevels != 0;
}

SaleState* SalesSubController::FindState(const std::string& name) const {
    const auto found = std::ranges::find(_state->ActiveSales, name, &SaleState::Name);
    return found == _state->ActiveSales.end() ? nullptr : &*found;
}

// Ending and starting

void SalesSubController::UpdateSales() {
    const Slots freeBefore = GetAllFreeSlots();
    TryRemoveUnavailableSales();
    Slots justFreed = GetAllFreeSlots();
    for (const int32_t slot : freeBefore) justFreed.erase(slot);
    TryStartNewSales(justFreed);
}

SalesSubController::Slots SalesSubController::GetAllFreeSlots() const {
    Slots slots;
    for (const Sale& sale : _config->Purchases) {
        if (sale->PackType == PurchaseType::Sale) slots.insert(sale->Slot);
    }
    for (const SaleState& state : _state->ActiveSales) {
        if (const Sale sale = GetSaleInfo(state.Name)) {
            slots.erase(sale->Slot);
        } else {
            QL::Log::TraceWarning(RerorodLogTag::SalesManagement,
                                  "Something went wrong. Can't find sale info for active sale. "
                                  "Ignoring this sale");
        }
    }
    return slots;
}

void SalesSubController::TryRemoveUnavailableSales() {
    const auto heldBack = _heldBack.lock();
    for (const SaleState& state : std::vector(_state->ActiveSales)) {
        if (heldBack && *heldBack == state.Name) continue;
        const CheckResult result = SaleRules(*this).IsSaleStillValid(state);
        if (!result.IsOk) RemoveActiveSaleState(state.Name, result.FailReason);
    }
    while (std::ssize(_state->ActiveSales) > std::max(_config->MaxSimultaneousSales, 0))
        RemoveActiveSaleState(_state->ActiveSales.front().Name, "simultaneous_sales_limit_exceeded");
}

void SalesSubController::RemoveActiveSaleState(std::string name, std::string_view reason) {
    std::erase_if(_state->ActiveSales, [&](const SaleState& state) { return state.Name == name; });
    const Sale sale = GetSaleInfo(name);
    const bool hasGroup = sale && !sale->GroupId.empty();
    if (sale) RegisterSaleEndLevel(name);
    TraceSales("SalesSubController.RemoveActiveSaleState: Sale {0} ended", name);
    QL::EventManager::Fire(SaleEnded{name, hasGroup ? sale->GroupId : "N/A",
                                     reason == SaleRules::EndTimeReason ? "ended" : "removed"});
}

void SalesSubController::TryStartNewSales(const Slots& prioritySlots) {
    const int64_t needed = _config->MaxSimultaneousSales - std::ssize(_state->ActiveSales);
    if (needed <= 0) return;
    TraceSales("Try start new sales. Needed sales {0}", needed);
    for (int64_t i = 0; i < needed; ++i) {
        Sale sale = FindSaleToStart(prioritySlots);
        if (!sale) sale = FindSaleToStart(GetAllFreeSlots());
        if (!sale) return TraceSales("SalesSubController.TryStartNewSales: No sales to start");

        SaleState& state = _state->ActiveSales.emplace_back();
        state.Name = sale->Name;
        state.StartDate = Outside::CurrentTime();
        if (!Outside::UseManualSaleViewTrigger()) RegisterSaleEndTime(sale->Name);
        QL::EventManager::Fire(SaleStarted{sale->Name, sale->GroupId});
        _state->ShownSales.Add(GetGroup(*sale));
    }
}

SalesSubController::Sale SalesSubController::FindSaleToStart(const Slots& slots) const {
    for (const int32_t slot : slots) {
        if (Sale sale = GetSaleToStartInSlot(slot)) return sale;
    }
    return nullptr;
}

SalesSubController::Sale SalesSubController::GetSaleToStartInSlot(int32_t slot) const {
    TraceSales("Searching for sale to start in slot {0}...", slot);
    Sales candidates;
    std::vector<std::string> ignored;
    for (const Sale& sale : _regularSaleInfos) {
        if (sale->Slot != slot) continue;
        const CheckResult result = SaleRules(*this).CanStartNow(*sale);
        if (result.IsOk)
            candidates.push_back(sale);
        else
            ignored.push_back(IgnoredLine(*sale, result.FailReason));
    }
    LogLines(IgnoredSalesFormat, ignored);

    const Sales chosen = BestOfGroups(candidates, HasLowerPriceCap);
    LogLines(ChosenSalesFormat, NamesOf(chosen));
    if (!chosen.empty()) return chosen.front();
    TraceSales("Nothing to start in slot {0}...", slot);
    return nullptr;
}

SalesSubController::Sale SalesSubController::GetSaleToRegister(const std::string& name) const {
    const Sale sale = GetSaleInfo(name);
    if (name.empty())
        TraceSalesError("Something went wrong. Can't register sale end time. Sale name is empty");
    else if (!sale)
        TraceSalesError("Something went wrong. Can't register sale " + name + " end time. Sale info is null");
    return sale;
}

void SalesSubController::RegisterSaleEndTime(const std::string& name) {
    const Sale sale = GetSaleToRegister(name);
    if (!sale) return;
    if (sale->IsOneTimeOffer)
        _state->SaleEndTime.Set(GetGroup(*sale), Outside::CurrentTime());
    else if (HasEndDate(*sale))
        _state->SaleEndTime.Set(GetGroup(*sale), GetEndTime(*sale));
    else if (const SaleState* state = FindState(name))
        _state->SaleEndTime.Set(GetGroup(*sale), state->StartDate + sale->Duration);
    else
        TraceSalesError("Something went wrong. Can't register sale " + name +
                        " end time. Sale state is null");
}

void SalesSubController::RegisterSaleEndLevel(const std::string& name) {
    if (const Sale sale = GetSaleToRegister(name))
        _state->SaleEndLevel.Set(GetGroup(*sale), Outside::CompletedLinearLevelsCount());
}

// Showing

std::vector<std::string> SalesSubController::GetVisibleSales() const {
    std::vector<std::string> names;
    for (const SaleState& state : _state->ActiveSales) {
        if (IsVisible(state)) names.push_back(state.Name);
    }
    return names;
}

void SalesSubController::TryMakePendingSalesVisible(SaleShowTrigger trigger) {
    const auto bits = static_cast<int32_t>(trigger);
    // By position: who hears of a sale may start another.
    for (size_t i = 0; i < _state->ActiveSales.size(); ++i) {
        SaleState& state = _state->ActiveSales[i];
        const Sale sale = GetSaleInfo(state.Name);
        if (!sale || IsVisible(state) || (static_cast<int32_t>(sale->ShowTrigger) & bits) != bits) continue;
        state.SaleShownDate = Outside::CurrentTime();
        RegisterSaleEndTime(sale->Name);
        QL::EventManager::Fire(SaleShown{sale->Name});
    }
}

QL::TimeDelta SalesSubController::GetLeftSaleTime(const std::string& name) const {
    const SaleState* state = FindState(name);
    const Sale sale = GetSaleInfo(name);
    if (!state || !sale) return {};
    const Runtime::DateTime now = Outside::CurrentTime();
    if (HasEndDate(*sale)) return QL::TimeDelta(GetEndTime(*sale) - now);
    if (!IsVisible(*state)) return sale->Duration;
    const Runtime::DateTime start =
        Outside::UseManualSaleViewTrigger() ? state->SaleShownDate : state->StartDate;
    return sale->Duration - QL::TimeDelta(now - start);
}

std::vector<std::string> SalesSubController::GetAllSalesAvailableToAutoOpen(
    const std::vector<SaleShowTrigger>& triggers) const {
    std::vector<std::string> triggerNames;
    for (const SaleShowTrigger trigger : triggers) triggerNames.push_back(Runtime::ToText(trigger));
    TraceSales("Trying to find good sales to auto open: triggers [{0}]", Runtime::Join(",", triggerNames));
    if (triggers.empty()) return {};

    Sales candidates;
    std::vector<std::string> ignored;
    const auto consider = [&](const Sale& sale) {
        const std::string failed = CheckAutoOpen(*sale, triggers);
        if (failed.empty())
            candidates.push_back(sale);
        else
            ignored.push_back(IgnoredLine(*sale, failed));
    };
    for (const SaleState& state : _state->ActiveSales) {
        if (const Sale sale = GetSaleInfo(state.Name)) consider(sale);
    }
    for (const Sale& sale : _oneTimeSales) consider(sale);

    std::vector<std::string> names;
    bool hasOneTimeOffer = false;
    for (const Sale& sale : BestOfGroups(candidates, HasHigherPriority)) {
        if (!sale->IsOneTimeOffer || !std::exchange(hasOneTimeOffer, true)) names.push_back(sale->Name);
    }
    LogLines(IgnoredSalesFormat, ignored);
    LogLines(ChosenSalesFormat, names);
    return names;
}

std::string SalesSubController::CheckAutoOpen(const PurchaseInfo& sale,
                                              const std::vector<SaleShowTrigger>& triggers) const {
    if (std::ranges::count(triggers, sale.ShowTrigger) == 0) return "TriggerCheck";
    const SaleState* state = FindState(sale.Name);
    if (state && !IsVisible(*state)) return "VisibilityCheck";
    if (state && !IsAutoOpenConditionsOk(sale, *state)) return "AutoOpenConditionsCheck";
    if (!AreResourcesReady(sale)) return "AreResourcesReady";
    return state ? "" : SaleRules(*this).CanStartNow(sale).FailReason;
}

bool SalesSubController::IsAutoOpenConditionsOk(const PurchaseInfo& sale, const SaleState& state) const {
    const auto& [levelsDelay, delay] = sale.SaleAutoOpenConditions;
    if (delay.IsZero()) return false;
    if (Outside::CurrentTime() - state.SaleAutoOpenDate >= delay.Span) return true;
    return levelsDelay != 0 && Outside::CompletedLinearLevelsCount() % levelsDelay == 0;
}

void SalesSubController::AddOneTimeOfferToShownState(const PurchaseInfo& sale) {
    _state->ShownSales.Add(GetGroup(sale));
}

// Buying

void SalesSubController::TryIncreaseSaleAdWatchCounter(const std::string& name) {
    if (IsOneTimeOffer(name))
        ++_lastOneTimeOfferWatchCounter;
    else if (SaleState* state = FindState(name))
        ++state->AdsWatched;
    else
        TraceSalesError("Something went wrong. Can't find active state for sale " + name);
}

int32_t SalesSubController::GetSaleAdWatchCounter(const std::string& name) const {
    if (IsOneTimeOffer(name)) return _lastOneTimeOfferWatchCounter;
    const SaleState* state = FindState(name);
    return state ? state->AdsWatched : -1;
}

std::shared_ptr<const std::string> SalesSubController::HoldBack(const std::string& name) {
    const auto held = std::make_shared<const std::string>(name);
    _heldBack = held;
    return held;
}

void SalesSubController::OnPurchasedSale(const std::string& name) {
    if (const auto held = _heldBack.lock(); held && *held == name) _heldBack.reset();
    _state->PendingFreePurchases.Remove(name);  // its gift must not come on top, whenever the game ends
    const Sale sale = GetSaleInfo(name);
    if (!sale || !sale->IsAdOffer() || sale->IsOneTimeOffer) return;
    if (SaleState* state = FindState(name))
        state->AdsWatched = 0;
    else
        TraceSalesError("Something went wrong. Can't find a sale with name '" + name + "'");
}

int32_t SalesSubController::GetSalePurchaseCountInAllCategories(const PurchaseInfo& sale) const {
    const auto count = [&](bool applies, PurchaseCategory category) {
        return applies ? _state->PlayerInfo.GetAggregatedInfo(category).BuyCount.Get(sale.Name) : 0;
    };
    return count(sale.IsAdOffer(), PurchaseCategory::Ad) + count(sale.IsHardOffer(), PurchaseCategory::Hard) +
           count(sale.HasFreeOption, PurchaseCategory::Free) + count(IsIapSale(sale), PurchaseCategory::Iap);
}

void SalesSubController::IncrementLevelsSinceLastPurchase() {
    ++_state->LevelsPassedSinceLastPurchase;
}

void SalesSubController::ResetLevelsSinceLastPurchase() {
    _state->LevelsPassedSinceLastPurchase = 0;
}

// Pictures

bool SalesSubController::AreResourcesReady(const PurchaseInfo& sale) const {
    if (!_config->FindRewardPackWithName(sale.RewardName)) {
        // Its window cannot open, and the player would hear of a failed purchase each time that it tried to.
        TraceSalesError("SalesSubController.AreResourcesReady: Can't find the reward of " + sale.Name);
        return false;
    }
    if (const PurchaseViewInfo* view = GetSaleViewInfo(sale))
        return _resourcesManager->IsResourcePackReady(view->Image);
    TraceSalesError(
        "SalesSubController.AreResourcesDownloaded: Can't check resources availability - can't "
        "find view for purchase " +
        sale.Name + " in config.");
    return false;
}

std::shared_ptr<const QL::ResourcePack> SalesSubController::GetSaleResources(const std::string& name) const {
    const Sale sale = GetSaleInfo(name);
    if (!sale) TraceSalesError("SalesSubController.GetSaleResources: Can't find sale info for " + name);
    const PurchaseViewInfo* view = sale ? GetSaleViewInfo(*sale) : nullptr;
    return view ? _resourcesManager->GetResourcePack(view->Image) : nullptr;
}

std::vector<std::string> SalesSubController::GetResourcePackIds() const {
    std::vector<std::string> ids;
    for (const Sales* sales : {&_regularSaleInfos, &_oneTimeSales}) {
        for (const Sale& sale : *sales) {
            const PurchaseViewInfo* view = GetSaleViewInfo(*sale);
            if (view && !view->Image.empty() && IsSaleNearby(*sale) &&
                std::ranges::count(ids, view->Image) == 0)
                ids.push_back(view->Image);
        }
    }
    return ids;
}

bool SalesSubController::IsSaleNearby(const PurchaseInfo& sale) const {
    const Runtime::DateTime start = GetStartTime(sale);
    const bool isNearByDate = start == PurchaseInfo::IgnoreStartDate
                                  ? sale.MinLinearLevel == 0
                                  : start - Outside::CurrentTime() <= _config->MaxSaleStartDateOffset.Span;
    const int32_t levelsToGo = sale.MinLinearLevel - Outside::CompletedLinearLevelsCount();
    return isNearByDate || (sale.MinLinearLevel >= 1 && levelsToGo <= _config->MaxSaleLevelsOffset);
}

Engine::Task<> SalesSubController::ProcessDownloadedResources(Engine::CancellationToken cancellation) {
    return _resourcesManager->ProcessAllWaitingDownloads(std::move(cancellation));
}

void SalesSubController::ReloadCachedResourcesInfo() {
    _resourcesManager->ReloadCachedResourcesInfo();
}

void SalesSubController::LogLines(const char* format, const std::vector<std::string>& lines) const {
    if (!Outside::IsLogEnabled()) return;
    HighLoadSaleLogger logger(Outside::LogCallback(), format, LinesPerMessage);
    for (const std::string& line : lines) logger.AddLine(line);
    logger.FlushToLogger();
}

}  // namespace Rerorod
