/*
 * Joins the booster stock, the current level and the booster windows behind one set of calls.
 * Using a booster goes from TryUseBooster, which settles whether it is free or paid from the
 * stock, to ActivateBooster, which adds it to the level and announces it; DeactivateBooster is the
 * way back, also for timers. An updater started in the constructor reports and ends endless
 * boosters until DeInit. The manager itself holds the running timers, the boosters that are
 * endless for this level and the preselected ones. Recommendations come from the first table row
 * that fits.
 */
#include "game/screens/boosters/BoosterManager.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/basics/RandomExtension.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/boosters/BoostersRecommendationsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/scene/BaseLevelManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

/// What recommendations take a level for that names no difficulty, as crosswords do not.
constexpr int32_t UnknownLevelDifficulty = -2;

BoostersController& BoosterStock() {
    return *GameState::Instance().BoostersController;
}

LevelController& BoostedLevel() {
    return *GameState::Instance().LevelController;
}

bool IsPostLevelBooster(BoosterType type) {
    return BoosterTypeExtensions::GetBoosterCategory(type) == BoosterCategory::PostLevel;
}

// Takes no payment: the price goes to the analytics record alone.
void AddBoughtBoosters(BoosterType type, int32_t amount, int32_t price) {
    BoosterStock().AddBoosters(type, amount, "shop");
    GameAnalytics::Facade().LogEvent(BoosterPurchased(type, static_cast<float>(amount), price));
}

bool RecommendationApplies(const BoosterRecommendation& row, int32_t difficulty, bool isLostLevel) {
    // Both ends belong to the range: for 1 to 3, a difficulty of 3 fits and 4 does not. An unknown
    // difficulty of -2 fits just those rows whose minimum is -2 or lower.
    if (difficulty < row.MinDifficulty || difficulty > row.MaxDifficulty) return false;
    if (row.OnlyOnLevelFail && !isLostLevel) return false;
    for (const auto& [type, isOwned] : row.RequiredBoostersStates) {
        // Asks the stock, not the manager's HasBooster, so being endless for this level does not
        // by itself make a booster owned here.
        if (BoosterStock().HasBooster(type) != isOwned) return false;
    }
    return true;
}

}  // namespace

TempBoosterTimer::TempBoosterTimer(std::function<void(BoosterType)> onBoosterEnd, BoosterType boosterType,
                                   float time)
    : TemporaryBoosterType(boosterType) {
    Run(std::move(onBoosterEnd), boosterType, time, _cancellation.Token()).Forget();
}

// Static, with its arguments taken by value, because the timer may be destroyed while this waits.
// The callback even causes that itself: DeactivateBooster removes the timer from the list, and the
// copies held by the coroutine outlive it.
Engine::Task<> TempBoosterTimer::Run(std::function<void(BoosterType)> onBoosterEnd, BoosterType boosterType,
                                     float time, Engine::CancellationToken token) {
    const bool isTimeUp = co_await Engine::Seconds(time, token);
    // A wait that was cancelled must not end the booster, as whoever removed the timer has already
    // dealt with it.
    if (isTimeUp) onBoosterEnd(boosterType);
}

BoosterManager::BoosterManager(std::shared_ptr<CommonWindowsHelper> windowsHelper)
    : _windowsHelper(std::move(windowsHelper)), _intervalAsyncUpdater([this] { CheckEndlessBoosters(); }) {
    Name = "BoosterManager: room";
    _intervalAsyncUpdater.Start();
}

// The cast selects the other constructor; without it this one would delegate to itself. The name
// is set again afterwards because the other constructor has already written its own.
BoosterManager::BoosterManager(const std::shared_ptr<KitchenWindowsHelper>& windowsHelper)
    : BoosterManager(std::static_pointer_cast<CommonWindowsHelper>(windowsHelper)) {
    Name = "BoosterManager: kitchen";
}

void BoosterManager::DeInit() {
    // The updater's callback holds a bare pointer to this manager, so it is stopped here.
    _intervalAsyncUpdater.Stop();
    // Destroying the timers cancels them. Their boosters are not deactivated and no
    // BoosterDeactivated is fired for them.
    _tempBoostersTimer.clear();
}

std::vector<BoosterInfo> BoosterManager::AllBoosters() const {
    return BoosterStock().BoosterInfos();
}

bool BoosterManager::IsBoosterUnlocked(BoosterType type) const {
    return BoosterStock().IsBoosterUnlocked(type);
}

int32_t BoosterManager::GetBoosterAmount(BoosterType type) const {
    return BoosterStock().GetBoosterAmount(type);
}

bool BoosterManager::HasBooster(BoosterType type) const {
    return BoosterStock().HasBooster(type) || IsEndlessBooster(type);
}

bool BoosterManager::IsPostLevelBoosterFree() const {
    // With two free ones, used counts of 0 and 1 pass and the third use has to be paid.
    return BoosterStock().UsedPostLevelBoosters() <
           GameState::Instance().DefsController->BoostersInfo()->FreePostLevelBoostersCount;
}

float BoosterManager::PotentialTipsMultiplierFromRoyalCalmBooster() const {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.RoyalLevel.TipsMultiplier;
}

bool BoosterManager::CanRoyalCalmBoosterEnableTips() const {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.RoyalLevel.ForceEnableTips;
}

bool BoosterManager::IsBoosterActive(const std::vector<BoosterType>& types) const {
    return std::ranges::any_of(types, [](BoosterType type) { return BoostedLevel().IsBoosterActive(type); });
}

bool BoosterManager::TryUseBooster(BoosterType type) {
    // Checked before anything is spent, so that a booster already at work costs nothing.
    if (BoostedLevel().IsBoosterActive(type)) return false;
    if (IsEndlessBooster(type) || (IsPostLevelBooster(type) && IsPostLevelBoosterFree()))
        return UseFreeBooster(type);
    // The stock is charged first, and if that fails the booster is not activated.
    return BoosterStock().TrySpendBoosterParts(type) && ActivateBooster(type, true);
}

bool BoosterManager::ActivateBooster(BoosterType type, bool isPurchasedBooster) {
    // Repeated from TryUseBooster because free and temporary boosters come here without passing
    // through it.
    if (type == BoosterType::None || BoostedLevel().IsBoosterActive(type)) return false;
    // Free and paid uses both count, so the free ones are used up first. IsPostLevelBoosterFree
    // has to be asked before this step, as TryUseBooster does.
    if (IsPostLevelBooster(type))
        BoosterStock().SetUsedPostLevelBoosters(BoosterStock().UsedPostLevelBoosters() + 1);
    // Added before the event, so that a listener asking the level finds the booster active.
    BoostedLevel().SafeAddActiveBooster(type, isPurchasedBooster);
    QL::EventManager::Fire(BoosterActivated{isPurchasedBooster, type});
    // A clue has done its work when it is announced, and may be used again.
    if (type == BoosterType::LetterClue) BoostedLevel().RemoveBooster(type);
    return true;
}

void BoosterManager::DeactivateBooster(BoosterType type) {
    // Makes a second call harmless: the event is fired once for each activation that ends.
    if (!BoostedLevel().IsBoosterActive(type)) return;
    // A timer left behind would later end a new activation of the same type.
    _tempBoostersTimer.remove_if(
        [type](const TempBoosterTimer& timer) { return timer.TemporaryBoosterType == type; });
    BoostedLevel().RemoveBooster(type);
    QL::EventManager::Fire(BoosterDeactivated{type});
}

void BoosterManager::ActivateTemporaryBooster(BoosterType type, QL::TimeDelta time) {
    // If the booster is already active, no timer starts, and the running activation is neither
    // extended nor given an end.
    if (UseFreeBooster(type)) StartBoosterTimer(type, time);
}

void BoosterManager::StartBoosterTimer(BoosterType type, QL::TimeDelta boosterTime) {
    // Built in place in a list, because a timer can be neither copied nor moved.
    _tempBoostersTimer.emplace_back([this](BoosterType ended) { DeactivateBooster(ended); }, type,
                                    boosterTime.Sec());
}

void BoosterManager::RegisterFreeBoosterForNextReplay(const std::vector<BoosterType>& types) {
    for (const BoosterType type : types) {
        // Two records are needed: the stock makes the booster free in the next replay, and
        // PreSelectedBoosters makes the window select it.
        BoosterStock().NextReplayFreeBoosters.Add(type);
        PreSelectedBoosters.Add(type);
    }
}

void BoosterManager::ShowBoosterWindow(BoosterType type, bool momentOfNeed) const {
    if (_windowsHelper) _windowsHelper->TryShowBoosterWindow(type, momentOfNeed);
}

int32_t BoosterManager::GetBoosterPackPrice(BoosterType type, bool isMomentOfNeed) const {
    const std::optional<BoosterInfo> info = BoosterStock().GetBoosterInfo(type);
    if (!info) return 0;
    // A moment-of-need price of 0 means there is none: with 100 as the normal price, the result is
    // 100 in both cases. An unknown booster costs 0.
    return isMomentOfNeed && info->MomentOfNeedPrice > 0 ? info->MomentOfNeedPrice : info->BoosterPrice;
}

int32_t BoosterManager::GetBoosterPackCount(BoosterType type, bool momentOfNeed) const {
    // Counts at least one booster before the bonus, also when the stock has no info for the type.
    return TryIncreaseBoosterAmountByBonus(type, std::max(GetBoostersAmountToBuy(type, momentOfNeed), 1));
}

int32_t BoosterManager::GetBoostersAmountToBuy(BoosterType type, bool momentOfNeed) const {
    const std::optional<BoosterInfo> info = BoosterStock().GetBoosterInfo(type);
    return info ? info->GetPackCount(momentOfNeed) : 0;
}

int32_t BoosterManager::TryIncreaseBoosterAmountByBonus(BoosterType type, int32_t amount) const {
    // The bonus is for letter clues, and needs a clue bonus whose endless time is running; one
    // that is endless just for this level does not count.
    if (type != BoosterType::LetterClue || !IsEndlessBoosterActive(BoosterType::ClueBonus)) return amount;
    const auto balance = GameState::Instance().DefsController->BalanceInfo();
    // A multiplier below 1 never shrinks the pack: 5 clues give 10 with a multiplier of 2 and stay
    // 5 with 0.
    return amount * std::max(balance->BoosterParams.ClueBonus.AdditionalCluesMultiplier, 1);
}

void BoosterManager::AddBooster(BoosterType type, bool momentOfNeed) {
    // The bonus raises the amount but not the price that is recorded.
    AddBoughtBoosters(type, TryIncreaseBoosterAmountByBonus(type, GetBoostersAmountToBuy(type, momentOfNeed)),
                      GetBoosterPackPrice(type, momentOfNeed));
}

void BoosterManager::AddSingleBooster(BoosterType type) {
    AddBoughtBoosters(type, 1, BoosterStock().GetSingleBoosterPrice(type));
}

void BoosterManager::AddEndlessBooster(BoosterType type, Runtime::TimeSpan timeSpan) {
    // The tutorial is looked up under the booster type's name as text.
    const bool isKnown = IsBoosterUnlocked(type) &&
                         GameState::Instance().TutorialsController->IsCommonTutorialShownOrPassedByLevel(
                             Runtime::ToText(type));
    BoosterStock().AddEndlessBooster(type, timeSpan, isKnown);
}

void BoosterManager::UpdateEndlessBoosterUnlock(BoosterType type) {
    // A tutorial may count as passed long before its booster can be used.
    if (IsBoosterUnlocked(type)) BoosterStock().UpdateEndlessUnlocks(type);
}

void BoosterManager::SetBoosterAsEndlessForCurrentLevel(BoosterType type) {
    _endlessBoostersOnLevel.Add(type);
    // The amount stays as it was; the event tells listeners to look again.
    QL::EventManager::Fire(
        BoosterAmountChanged{type, GetBoosterAmount(type), 0, "activated_temporary_endless_booster"});
}

bool BoosterManager::IsEndlessBooster(BoosterType type) const {
    return IsTutorialBoosterLevel(type) || IsEndlessBoosterActive(type);
}

bool BoosterManager::IsEndlessBoosterActive(BoosterType type) const {
    return BoosterStock().IsEndlessBoosterActive(type);
}

bool BoosterManager::IsEndlessBoosterPending(BoosterType type) const {
    return BoosterStock().IsEndlessBoosterPending(type);
}

bool BoosterManager::IsEndlessBoosterActiveOrPending(BoosterType type) const {
    return IsEndlessBooster(type) || IsEndlessBoosterPending(type);
}

// For a running booster this is the time to its end, otherwise the pending time. A booster that is
// endless for this level alone has no end time and takes the pending branch.
QL::TimeDelta BoosterManager::GetEndlessBoosterTimeDelta(BoosterType type) const {
    if (!IsEndlessBoosterActive(type))
        return QL::TimeDelta(BoosterStock().GetEndlessBoosterPendingTime(type));
    return QL::TimeDelta(
        std::max(BoosterStock().GetEndlessBoosterEndTime(type) - CurrentTime(), Runtime::TimeSpan::Zero()));
}

Runtime::DateTime BoosterManager::CurrentTime() const {
    return GameState::Instance().TimeController->InterpolatedTime();
}

void BoosterManager::CheckEndlessBoosters() {
    for (const BoosterType type : BoosterStock().GetBoosterTypes()) {
        if (!IsEndlessBoosterActive(type)) continue;
        // Time that came between two scenes is pending, and would end together with the one that runs.
        UpdateEndlessBoosterUnlock(type);
        const QL::TimeDelta left = GetEndlessBoosterTimeDelta(type);
        // Fired before the booster is completed, so listeners get a last tick with zero.
        QL::EventManager::Fire(EndlessBoosterTick{type, left});
        if (left.IsZero()) BoosterStock().CompleteEndlessBooster(type);
    }
}

std::vector<BoosterType> BoosterManager::GetStartLevelWindowRecommendedBoosters(bool isLoseLevel) const {
    return SearchRecommendationInTable(BoosterStock().GetRecommendationTable(true), isLoseLevel);
}

std::vector<BoosterType> BoosterManager::GetLoseLevelBoosterWindowRecommendedBooster() const {
    // This table is for lost levels, so the fail condition of a row is always met.
    return SearchRecommendationInTable(BoosterStock().GetRecommendationTable(false), true);
}

std::vector<BoosterType> BoosterManager::SearchRecommendationInTable(
    const std::vector<BoosterRecommendation>& rows, bool isLostLevel) const {
    const auto levelManager = GameState::TryGetManager<BaseLevelManager>();
    const auto level = levelManager ? levelManager->CurrentLevelInfo() : nullptr;
    for (const BoosterRecommendation& row : rows) {
        // The first row that fits wins, so the order of the table is its priority. Without a level
        // manager or level info the unknown difficulty is used.
        if (RecommendationApplies(row, level ? level->LevelDifficulty : UnknownLevelDifficulty, isLostLevel))
            return ConstructRecommendationWithRandomBoosters(row.RecommendedBoosters);
    }
    return {};
}

/// Those that are still locked give their places to others, drawn by lot.
std::vector<BoosterType> BoosterManager::ConstructRecommendationWithRandomBoosters(
    const std::vector<BoosterType>& recommendedBoostersFromConfig) const {
    std::vector<BoosterType> result = recommendedBoostersFromConfig;
    // erase_if returns how many it removed, which is the number of places to fill.
    const size_t freePlaces =
        std::erase_if(result, [this](BoosterType type) { return !IsBoosterUnlocked(type); });

    std::vector<BoosterType> pool = BoosterTypeExtensions::PreLevelBoosters;
    // Leaves out locked boosters and those already in the result, so that a draw adds no
    // duplicate.
    std::erase_if(pool, [&](BoosterType type) {
        return !IsBoosterUnlocked(type) || std::ranges::count(result, type) > 0;
    });
    // Of three configured boosters with one locked, one place is free: a pool of four is shuffled
    // and cut to one. A pool no larger than the free places goes in whole, and the result may then
    // be shorter than the configured list.
    if (pool.size() > freePlaces) {
        Runtime::Random::Shared().Shuffle(pool);
        pool.resize(freePlaces);
    }
    // Drawn boosters go to the end, not to the positions of the locked ones.
    result.insert(result.end(), pool.begin(), pool.end());
    return result;
}

}  // namespace Rerorod
