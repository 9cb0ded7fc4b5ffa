/*
 * Answers what can be upgraded in the target restaurant, at what price and when, and carries out
 * the purchase. Config entries come from KitchenController, bought levels and watched ads from
 * UpgradesController; the manager itself keeps only the target level, which follows the
 * UpdateProgress event. A group is an upgrade with members: it is listed beside the ordinary ones,
 * and buying it raises the members too. Level 0 is the state before any purchase, so the next step
 * is the current level plus one. DeInit must run before the manager goes, to end its subscription.
 */
#include "game/screens/room/upgrades/UpgradeManager.h"

#include <algorithm>
#include <limits>

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/StringModel.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/levels/BalanceConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/core/Collections.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Upgrade = UpgradeManager::Upgrade;

namespace {

// The largest value, so that an upgrade without a recommendation compares behind every real level.
constexpr int32_t NeverRecommended = std::numeric_limits<int32_t>::max();

UpgradesController& BoughtUpgrades() {
    return *GameState::Instance().UpgradesController;
}

KitchenController& Kitchens() {
    return *GameState::Instance().KitchenController;
}

LevelId PlayerLevel() {
    return GameState::Instance().ProgressController->MaxProgressLevel();
}

std::vector<Upgrade> MainUpgradesOf(const std::shared_ptr<const UpgradesInfo>& config) {
    std::vector<Upgrade> upgrades;
    if (!config) return upgrades;
    // Each entry points into the config and is built together with the config's shared pointer, so
    // holding an entry keeps the whole config alive.
    for (const UpgradeInfo& info : config->Upgrades) upgrades.emplace_back(config, &info);
    return upgrades;
}

template <class Matches>
UpgradeManager::Group FindGroup(const std::shared_ptr<const UpgradesInfo>& config, const Matches& matches) {
    // A missing config and a missing match both give null, so callers need just one check.
    if (!config) return nullptr;
    const auto found = std::ranges::find_if(config->Groups, matches);
    return found != config->Groups.end() ? UpgradeManager::Group(config, &*found) : nullptr;
}

}  // namespace

UpgradeManager::UpgradeManager(const LevelId& targetLevelId) : _targetLevelId(targetLevelId) {
    Name = "UpgradeManager: " + targetLevelId.RestaurantName();
    QL::EventManager::Subscribe<UpdateProgress>(this, {this, &UpgradeManager::OnUpdateProgress});
}

void UpgradeManager::DeInit() {
    // The handler is built from the same object and method as in the constructor, so that it
    // matches the one subscribed there.
    QL::EventManager::Unsubscribe<UpdateProgress>({this, &UpgradeManager::OnUpdateProgress});
}

void UpgradeManager::OnUpdateProgress(const UpdateProgress& event) {
    // From here on every lookup by target level, including the config, refers to the next level.
    _targetLevelId = event.NextLevel;
}

std::shared_ptr<const UpgradesInfo> UpgradeManager::Config() const {
    // Looked up anew on each call rather than kept, so it can't lag behind a changed target level.
    return Kitchens().GetUpgradesInfo(_targetLevelId);
}

std::vector<Upgrade> UpgradeManager::GetMainUpgradesInfo() const {
    return MainUpgradesOf(Config());
}

std::vector<Upgrade> UpgradeManager::GetGroupedUpgrades() const {
    std::vector<Upgrade> upgrades;
    if (const auto config = Config()) {
        // A group carries an UpgradeInfo of its own, which lets the rest of the code treat it like
        // any other upgrade.
        for (const UpgradesGroupInfo& group : config->Groups)
            upgrades.emplace_back(config, &group.UpgradeInfo);
    }
    return upgrades;
}

std::vector<Upgrade> UpgradeManager::GetUpgradesInfo() const {
    std::vector<Upgrade> upgrades = GetMainUpgradesInfo();
    // Groups come last, so GetUpgradeInfo finds an ordinary upgrade first if a group has the same
    // name.
    for (const Upgrade& group : GetGroupedUpgrades()) upgrades.push_back(group);
    return upgrades;
}

std::vector<Upgrade> UpgradeManager::GetUpgradesInfo(const std::string& episodeName) {
    // Only ordinary upgrades are listed for an episode, without groups. An empty name gives an
    // empty list.
    return MainUpgradesOf(episodeName.empty() ? nullptr : Kitchens().GetUpgradesInfo(LevelId{{episodeName}}));
}

std::vector<Upgrade> UpgradeManager::GetVisibleUpgradeInfos() const {
    std::vector<Upgrade> upgrades = GetMainUpgradesInfo();
    std::erase_if(upgrades, [this](const Upgrade& upgrade) {
        return !HasUpgradeLevels(upgrade) || IsGroupedUpgrade(upgrade->Name);
    });
    // Added after the filter, which therefore applies to ordinary upgrades alone.
    for (const Upgrade& group : GetGroupedUpgrades()) upgrades.push_back(group);
    return upgrades;
}

Upgrade UpgradeManager::GetUpgradeInfo(const std::string& upgradeName) const {
    // An empty name is logged as an error, while an unknown one quietly gives null at the end.
    if (upgradeName.empty()) {
        QL::Log::TraceError(RerorodLogTag::State,
                            "UpgradeManager.GetUpgradeInfo: can't get upgrade info: input is invalid");
        return nullptr;
    }
    for (const Upgrade& upgrade : GetUpgradesInfo()) {
        if (upgrade->Name == upgradeName) return upgrade;
    }
    return nullptr;
}

Upgrade UpgradeManager::GetUpgradeInfo(const StringModel& machine, bool forPlates) const {
    const auto info = Kitchens().GetMachineInfo(machine.Name, _targetLevelId);
    // A machine that isn't found passes on an empty name, which ends in the logged error and null.
    return GetUpgradeInfo(!info ? std::string() : forPlates ? info->GetPlateUpgrade() : info->Upgrade);
}

std::string UpgradeManager::GetFoodUpgrade(const std::string& foodName) const {
    const auto food = Kitchens().GetFoodInfo(foodName, _targetLevelId);
    if (!food) return {};
    // A food whose config names no upgrade is looked up under its own name.
    return BalanceConfigProvider::IsNoneParameter(food->Upgrade) ? food->Name : food->Upgrade;
}

bool UpgradeManager::IsFoodUpgrade(const std::string& upgradeName) const {
    const auto machines = Kitchens().GetMachinesInfo(_targetLevelId);
    // Decided by exclusion: a name that no machine uses, for itself or for its plates, counts as
    // food. So does every name when there is no machine list.
    return !machines || std::ranges::none_of(*machines, [&](const MachineInfo& machine) {
        return machine.Upgrade == upgradeName || machine.PlateUpgrade == upgradeName;
    });
}

UpgradeManager::Group UpgradeManager::GetGroupInfoForIndividualUpgrade(const std::string& upgradeName) const {
    return FindGroup(Config(), [&](const UpgradesGroupInfo& group) {
        return std::ranges::count(group.GroupedUpgrades, upgradeName) > 0;
    });
}

UpgradeManager::Group UpgradeManager::GetGroupByName(const std::string& groupName) const {
    return FindGroup(Config(),
                     [&](const UpgradesGroupInfo& group) { return group.UpgradeInfo.Name == groupName; });
}

std::vector<Upgrade> UpgradeManager::GetGroupedUpgradesInfos(const std::string& groupName) const {
    std::vector<Upgrade> members;
    if (const Group group = GetGroupByName(groupName)) {
        for (const std::string& name : group->GroupedUpgrades) members.push_back(GetUpgradeInfo(name));
    }
    // Members without an upgrade of their own are dropped, so callers may use each entry without a
    // null check.
    std::erase(members, nullptr);
    return members;
}

int32_t UpgradeManager::GetCurrentUpgradeLevel(const std::string& upgradeName) const {
    return BoughtUpgrades().GetUpgradeLevel(upgradeName, _targetLevelId);
}

int32_t UpgradeManager::GetNextUpgradeLevel(const std::string& upgradeName) const {
    // The bought level is read for the player's level, not for the target one. The result may lie
    // one past the last step: with four config levels the maximum is 3, and a player at 3 gets 4,
    // which IsUpgradeLevelUnlocked turns down.
    return std::clamp(BoughtUpgrades().GetUpgradeLevel(upgradeName, PlayerLevel()) + 1, 0,
                      GetMaxUpgradeLevel(upgradeName) + 1);
}

int32_t UpgradeManager::GetMaxUpgradeLevel(const Upgrade& upgrade) {
    // The first config level is the unbought state, so four levels allow three purchases. A null
    // upgrade or an empty list gives 0.
    return upgrade ? std::max(static_cast<int32_t>(upgrade->Levels.size()) - 1, 0) : 0;
}

bool UpgradeManager::IsMaxUpgradeLevel(const std::string& upgradeName) const {
    return GetCurrentUpgradeLevel(upgradeName) >= GetMaxUpgradeLevel(upgradeName);
}

UpgradeManager::Step UpgradeManager::GetUpgradeLevelInfo(const Upgrade& upgrade, int32_t level) {
    // The index is clamped to the list, so a level past the end gives the last step; null is
    // returned only without an upgrade or levels.
    return upgrade && !upgrade->Levels.empty() ? Step(upgrade, &QL::FindByClampIndex(upgrade->Levels, level))
                                               : nullptr;
}

UpgradeManager::Step UpgradeManager::GetCurrentUpgradeLevelInfo(const Upgrade& upgrade) const {
    return upgrade ? GetUpgradeLevelInfo(upgrade, GetCurrentUpgradeLevel(upgrade->Name)) : nullptr;
}

UpgradeManager::Step UpgradeManager::GetCurrentUpgradeLevelInfo(const StringModel& food) const {
    return GetCurrentUpgradeLevelInfo(GetFoodUpgrade(food.Name));
}

UpgradeManager::Step UpgradeManager::GetNextUpgradeLevelInfo(const Upgrade& upgrade) const {
    // At the maximum this returns the last step again, not null. Callers that need a real next
    // step check for the maximum first.
    return upgrade ? GetUpgradeLevelInfo(upgrade, GetCurrentUpgradeLevel(upgrade->Name) + 1) : nullptr;
}

int32_t UpgradeManager::GetBoughtUpgradesCount() const {
    int32_t count = 0;
    for (const Upgrade& upgrade : GetVisibleUpgradeInfos()) count += GetCurrentUpgradeLevel(upgrade->Name);
    return count;
}

bool UpgradeManager::IsAllUpgraded(const std::vector<Upgrade>& upgrades, UpgradesGroup group) const {
    // The maximum is tested first, so CheckGroup is asked only about upgrades that still have a
    // step to buy. An empty list counts as all upgraded.
    return std::ranges::none_of(upgrades, [&](const Upgrade& upgrade) {
        return !IsMaxUpgradeLevel(upgrade->Name) && CheckGroup(upgrade, group);
    });
}

bool UpgradeManager::CheckGroup(const Upgrade& upgrade, UpgradesGroup group) const {
    switch (group) {
        case UpgradesGroup::None:
            return true;
        case UpgradesGroup::Recommended:
            return IsRecommended(upgrade);
        case UpgradesGroup::Money:
            // This and the time case look at the value that the next step sets, not at its
            // difference from the current one.
            return GetNextUpgradeLevelInfo(upgrade)->FoodPrice > 0;
        case UpgradesGroup::Time:
            return !GetNextUpgradeLevelInfo(upgrade)->RerorodTime.IsZero();
    }
    return false;
}

bool UpgradeManager::IsMachineOpened(const std::string& machineName) const {
    const auto machine = Kitchens().GetMachineInfo(machineName, _targetLevelId);
    return machine && !machine->Upgrade.empty() && IsUpgradeOpened(machine->Upgrade);
}

bool UpgradeManager::IsUpgradeLevelUnlocked(const Upgrade& upgrade, int32_t level, const LevelId& levelId) {
    // The bounds check has to come before the lookup: clamping would otherwise judge a level past
    // the end by the last step.
    return upgrade && level < std::ssize(upgrade->Levels) &&
           levelId.LevelIndex >= GetUpgradeLevelInfo(upgrade, level)->UnlockLevel;
}

UpgradeStatus UpgradeManager::GetUpgradeStatus(const Upgrade& upgrade) const {
    const int32_t current = upgrade ? GetCurrentUpgradeLevel(upgrade->Name) : 0;
    // A null upgrade has current and maximum 0 and leaves here as fully upgraded, which is why the
    // code below may use the pointer.
    if (current >= GetMaxUpgradeLevel(upgrade)) return UpgradeStatus::FullyUpgraded;
    const int32_t unlockLevel = IsGroupedUpgrade(upgrade->Name)
                                    ? GetNextGroupedUpgradeUnlockLevel(upgrade)
                                    : GetNextUpgradeLevelInfo(upgrade)->UnlockLevel;
    if (unlockLevel <= PlayerLevel().LevelIndex) return UpgradeStatus::Available;
    // With an unlock level of 12 and a player at 10, an upgrade never bought reads as
    // MachineLocked, one bought before as LevelLocked.
    return current == 0 ? UpgradeStatus::MachineLocked : UpgradeStatus::LevelLocked;
}

int32_t UpgradeManager::GetNextGroupedUpgradeUnlockLevel(const Upgrade& upgrade) const {
    // 0 stands for no requirement, so the status check finds such an upgrade available.
    if (!HasGroupWithName(upgrade->Name)) return 0;
    int32_t level = GetNextUpgradeLevelInfo(upgrade)->UnlockLevel;
    for (const Upgrade& member : GetGroupedUpgradesInfos(upgrade->Name)) {
        // The strictest requirement wins, since the members are levelled together with the group:
        // 5 for the group and 7 and 9 for its members give 9.
        if (const Step next = GetNextUpgradeLevelInfo(member)) level = std::max(level, next->UnlockLevel);
    }
    return level;
}

int32_t UpgradeManager::GetRecommendationLevel(const Upgrade& upgrade) const {
    if (!upgrade || GetCurrentUpgradeLevel(upgrade->Name) >= GetMaxUpgradeLevel(upgrade))
        return NeverRecommended;
    const int32_t level = GetNextUpgradeLevelInfo(upgrade)->RecommendationLevel;
    // A negative level in the config means that the step is not recommended at any time.
    return level < 0 ? NeverRecommended : level;
}

bool UpgradeManager::IsRecommended(const Upgrade& upgrade, int32_t level, const LevelId& levelId) const {
    if (!IsUpgradeLevelUnlocked(upgrade, level, levelId)) return false;
    const int32_t from = GetUpgradeLevelInfo(upgrade, level)->RecommendationLevel;
    // The unlock check above uses the level passed in, the recommendation check the target level.
    return from >= 0 && _targetLevelId.LevelIndex >= from;
}

int32_t UpgradeManager::GetAvailableToBuyUpgradeLevelsCount(bool showOnlyRecommended) const {
    int32_t count = 0;
    for (const Upgrade& upgrade : GetVisibleUpgradeInfos()) {
        const auto counts = [&](int32_t level) {
            return showOnlyRecommended ? IsRecommended(upgrade, level, _targetLevelId)
                                       : IsUpgradeLevelUnlocked(upgrade, level, _targetLevelId);
        };
        // Counting stops at the first level that fails, so a later one behind a locked level is
        // not counted. If the next level is 2, and 2 and 3 pass but 4 does not, this adds 2. The
        // loop ends at the last step at the latest, because levels past the end are never
        // unlocked.
        for (int32_t level = GetNextUpgradeLevel(upgrade->Name); counts(level); ++level) ++count;
    }
    return count;
}

std::vector<UpgradeManager::Step> UpgradeManager::GetAvailableToPurchaseUpgrades(
    bool checkForSoftBalance) const {
    const int32_t coins = GameState::Instance().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
    std::vector<Step> steps;
    for (const Upgrade& upgrade : GetVisibleUpgradeInfos()) {
        // Without this an upgrade at its maximum would be offered its last step again.
        if (IsMaxUpgradeLevel(upgrade->Name)) continue;
        const Step next = GetNextUpgradeLevelInfo(upgrade);
        if (next->UnlockLevel <= _targetLevelId.LevelIndex &&
            (!checkForSoftBalance || next->PriceSoft <= coins))
            steps.push_back(next);
    }
    return steps;
}

bool UpgradeManager::IsShownUpgradeInRestaurant(const std::string& upgradeName) const {
    return BoughtUpgrades().IsShownUpgradeInRestaurant(upgradeName, _targetLevelId.RestaurantName());
}

void UpgradeManager::AddShownUpgradeInRestaurant(const std::string& upgradeName) {
    BoughtUpgrades().AddShownUpgradeInRestaurant(upgradeName, _targetLevelId.RestaurantName());
}

int32_t UpgradeManager::GetUpgradePrice(const Upgrade& upgrade) const {
    const Step next = GetNextUpgradeLevelInfo(upgrade);
    // The reduction can reach or exceed the full price, so the result is held at 0. Without a next
    // step the price is 0 as well.
    return next ? std::max(next->PriceSoft -
                               GetAdUpgradePriceReduction(upgrade->Name, GetWatchedAdCount(upgrade->Name)),
                           0)
                : 0;
}

int32_t UpgradeManager::GetAdUpgradePriceReduction(const std::string& upgradeName, int32_t adsAmount) const {
    const Step next = GetNextUpgradeLevelInfo(GetUpgradeInfo(upgradeName));
    // Each ad takes off an equal share. Multiplying first keeps the precision: a price of 100 with
    // 3 ads needed and 2 watched gives 200 / 3 = 66 off, leaving 34. Steps that need no ads are
    // excluded, which also avoids a division by zero.
    return next && next->NeededAdsForUpgrade > 0 ? adsAmount * next->PriceSoft / next->NeededAdsForUpgrade
                                                 : 0;
}

bool UpgradeManager::CanShowAdUpgradeButton(const Upgrade& upgrade) const {
    const Step next = GetNextUpgradeLevelInfo(upgrade);
    // A limit of 0 means no limit; otherwise the button goes once the watched count reaches it.
    return next && next->NeededAdsForUpgrade > 0 &&
           (next->AdUpgradeLimit == 0 || GetWatchedAdCount(upgrade->Name) < next->AdUpgradeLimit);
}

int32_t UpgradeManager::GetNeededAdCountForUpgrade(const std::string& upgradeName) const {
    const Step next = GetNextUpgradeLevelInfo(GetUpgradeInfo(upgradeName));
    return next ? next->NeededAdsForUpgrade : 0;
}

int32_t UpgradeManager::GetLimitedAdCountForUpgrade(const std::string& upgradeName) const {
    const Step next = GetNextUpgradeLevelInfo(GetUpgradeInfo(upgradeName));
    return next ? next->AdUpgradeLimit : 0;
}

int32_t UpgradeManager::GetWatchedAdCount(const std::string& upgradeName) const {
    return BoughtUpgrades().GetWatchedAdCount(upgradeName, _targetLevelId.RestaurantName());
}

void UpgradeManager::IncrementAdWatchedCount(const std::string& upgradeName) {
    BoughtUpgrades().SetWatchedAdCount(upgradeName, _targetLevelId.RestaurantName(),
                                       GetWatchedAdCount(upgradeName) + 1);
}

bool UpgradeManager::TryBuyUpgrade(const Upgrade& upgrade, int32_t price, bool showWindows) {
    const auto purse = GameState::TryGetManager<CurrencyManager>();
    if (!purse || !upgrade) return false;
    // Nothing has been changed yet at this point, so a purchase that can't be paid for leaves no
    // trace. The store window is offered for just the missing amount.
    if (const int32_t lack = purse->GetCurrencyCountToBuy(CurrencyType::Soft, price); lack > 0) {
        if (showWindows) purse->ShowCurrencyStoreWindow(CurrencyType::Soft, lack, "upgrades");
        return false;
    }
    // Payment and level-up are made inside one save group. It is closed before the event is fired,
    // so listeners run outside it.
    UnsaveGroup group = GameState::Instance().BeginGroupSave();
    purse->TrySpendCoins(price, "upgrades");
    PurchaseUpgrade(upgrade);
    group.Dispose();
    // Fired after the purchase, so the level it reports is the new one.
    QL::EventManager::Fire(UpgradePurchased{_targetLevelId.RestaurantName(), upgrade,
                                            GetCurrentUpgradeLevel(upgrade->Name), price});
    return true;
}

void UpgradeManager::PurchaseUpgrade(const Upgrade& upgrade) {
    if (!upgrade) return;
    if (const Group group = GetGroupByName(upgrade->Name)) {
        // Members and group go up by one step each, which keeps their levels in line. An upgrade
        // that is no group skips this and raises only itself.
        for (const std::string& member : group->GroupedUpgrades)
            BoughtUpgrades().LevelUpUpgrade(member, _targetLevelId.RestaurantName());
    }
    BoughtUpgrades().LevelUpUpgrade(upgrade->Name, _targetLevelId.RestaurantName());
}

void UpgradeManager::UpgradeAllRecommendedOnce() {
    for (const Upgrade& upgrade : GetVisibleUpgradeInfos()) {
        // A price of 0 makes the step free, but the purchase still takes the usual path with its
        // save group and event.
        if (IsRecommended(upgrade)) TryBuyUpgrade(upgrade, 0, true);
    }
}

void UpgradeManager::UpgradeAllToMaxAvailable() {
    for (const Upgrade& upgrade : GetVisibleUpgradeInfos()) {
        while (GetUpgradeStatus(upgrade) == UpgradeStatus::Available) {
            // A refused purchase leaves the status at Available, so going on would repeat it
            // without end; the whole run stops instead.
            if (!TryBuyUpgrade(upgrade, 0, true)) return;
        }
    }
}

void UpgradeManager::ResetUpgrades() {
    BoughtUpgrades().ResetAllUpgrades(_targetLevelId.RestaurantName());
    // Fired after the reset, so listeners that ask for levels see the new state.
    QL::EventManager::Fire(UpgradeReset{});
}

Runtime::DateTime UpgradeManager::CurrentTime() {
    return GameState::Instance().TimeController->InterpolatedTime();
}

void UpgradeManager::ShowUpgradeWindow(std::function<void()> onCloseCallback) {
    // The time is noted before the window is asked for, and also when there is no holder to open
    // it.
    BoughtUpgrades().LastUpgradeAutoshowTime = CurrentTime();
    if (const auto holder = GameState::TryGetManager<WindowHelperHolder>())
        holder->CommonHelper()->ShowUpgradeWindow(false, std::move(onCloseCallback));
}

}  // namespace Rerorod
