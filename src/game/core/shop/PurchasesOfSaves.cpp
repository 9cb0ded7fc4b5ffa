#include <algorithm>

#include "game/config/rewards/RewardPackInfo.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/payments/YooMoneyWrapperExtensions.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

// What becomes of payments when another save takes the place of the player's.

namespace {

constexpr const char* PurchasesKey = "purchases";
constexpr const char* RewardsKey = "rewards";

/// A copy of what the save holds; a new record when it holds none.
template <class State>
std::shared_ptr<State> CopyRecord(const StateData& save, const std::string& key) {
    const auto record = std::dynamic_pointer_cast<State>(save.ControllerStates.Get(key));
    return record ? std::make_shared<State>(*record) : std::make_shared<State>();
}

// Times tell nothing: when the clock is set back, they move in one save and not in the other.

/// Of payments that were saved without an id only the name is known, and how many there are.
bool IsSamePayment(const PaymentInfo& a, const PaymentInfo& b) {
    return a.TransactionId == b.TransactionId &&
           (!a.TransactionId.empty() || a.PurchaseName == b.PurchaseName);
}

auto CountSame(const std::vector<PaymentInfo>& payments, const PaymentInfo& payment) {
    return std::ranges::count_if(payments,
                                 [&](const PaymentInfo& other) { return IsSamePayment(payment, other); });
}

}  // namespace

StateData PurchasesController::WithPayments(const StateData& winner) const {
    const auto purchases = CopyRecord<PurchasesControllerState>(winner, PurchasesKey);
    const auto rewards = CopyRecord<RewardsControllerState>(winner, RewardsKey);
    CarryPayments(*_state, *purchases, rewards->PurchasesRewards);
    StateData save = winner;
    save.ControllerStates.Set(PurchasesKey, purchases);
    save.ControllerStates.Set(RewardsKey, rewards);
    return save;
}

void PurchasesController::AddPaymentsOf(const StateData& loser) {
    std::vector<PendingReward>& goods = Owner.RewardsController->GetRewardsTrack(RewardsTrack::AllPurchases);
    const size_t before = goods.size();
    CarryPayments(*CopyRecord<PurchasesControllerState>(loser, PurchasesKey), *_state, goods);
    AskAfterPagePayments();
    if (goods.size() == before) return;
    UpdatePurchases();
    UpdateAnalyticsProps();
    Owner.Save(true);
    QL::EventManager::Fire(PurchaseStateUpdated{nullptr, true, PurchaseFailReason::Unknown});
}

StateData PurchasesController::OpenPayments() const {
    const auto open = std::make_shared<PurchasesControllerState>();
    open->PendingPurchases = _state->PendingPurchases;
    open->YooMoneyPendingTransactions = _state->YooMoneyPendingTransactions;
    open->GrantedTransactions = _state->GrantedTransactions;
    StateData save;
    save.ControllerStates.Set(PurchasesKey, open);
    return save;
}

std::vector<RewardItemInfo> PurchasesController::RewardsOf(const PaymentInfo& payment) const {
    if (!payment.Rewards.empty()) return payment.Rewards;
    const RewardPackInfo* pack = GetRewardPackForPurchase(GetPurchaseInfo(payment.PurchaseName));
    return pack ? pack->Rewards : std::vector<RewardItemInfo>();
}

void PurchasesController::CarryPayments(const PurchasesControllerState& from, PurchasesControllerState& to,
                                        std::vector<PendingReward>& goods) const {
    for (const PaymentInfo& payment : from.PlayerInfo.Purchases) {
        const auto paid = payment.TransactionId.empty() ? CountSame(from.PlayerInfo.Purchases, payment) : 1;
        if (CountSame(to.PlayerInfo.Purchases, payment) >= paid) continue;
        to.PlayerInfo.AddPurchase(payment);
        const std::vector<RewardItemInfo> rewards = RewardsOf(payment);
        if (!rewards.empty()) goods.push_back({rewards, "iap_other_save"});
    }
    for (const PendingPurchaseInfo& pending : from.PendingPurchases) {
        if (std::ranges::count(to.PendingPurchases, pending.PurchaseName,
                               &PendingPurchaseInfo::PurchaseName) == 0)
            to.PendingPurchases.push_back(pending);
    }
    // The first are forgotten first.
    std::vector<std::string> granted = from.GrantedTransactions;
    std::erase_if(granted,
                  [&](const auto& id) { return std::ranges::count(to.GrantedTransactions, id) > 0; });
    to.GrantedTransactions.insert(to.GrantedTransactions.begin(), granted.begin(), granted.end());

    // Two devices may have opened the page for the same purchase, or one may have got what is open in the
    // other's save.
    auto& open = to.YooMoneyPendingTransactions;
    for (const auto& [name, payment] : from.YooMoneyPendingTransactions) {
        const std::string id = payment.OrderId.value_or("");
        if (FindOrder(open, id).empty()) open.Set(open.Contains(name) ? name + " " + id : name, payment);
    }
    for (const std::string& id : to.GrantedTransactions) open.Remove(FindOrder(open, id));
}

}  // namespace Rerorod
