/*
 * Decides whether the device's progress or a remote save should count. The local numbers come from
 * the live controllers, the remote ones from the records in the StateData. Compare goes by
 * finished levels first and looks at the money spent only on a tie. Whatever cannot be compared is
 * logged and decided for the device.
 */
#include "game/core/state/StateDataComparator.h"

#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/CurrencyControllerState.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "ql/log/Log.h"
#include "runtime/Format.h"

namespace Rerorod {

namespace {

// Only gives the log entry a type of its own; it is not thrown here.
struct StateDataComparisonException : Runtime::Exception {
    using Exception::Exception;
};

// Local is the cautious answer: a remote save that cannot be judged does not replace what the
// player has.
template <class... Args>
StateCompareResult Refuse(std::string_view pattern, const Args&... args) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<StateDataComparisonException>(
                                "StateDataComparator." + Runtime::Format(pattern, args...)),
                            true);
    return StateCompareResult::Local;
}

/// Compares a number of the device's side with the same number in the cloud's record.
template <class State, class Number>
StateCompareResult CompareRecords(const StateData& remoteState, std::string_view operation,
                                  const std::string& key, Number local, Number (*measure)(const State&)) {
    const auto* record = remoteState.ControllerStates.Find(key);
    // Two cases end here: no entry under the key, and an entry whose record is null.
    if (!record || !*record) return Refuse("{0}: can't find {1} data in remote state", operation, key);
    const auto* state = dynamic_cast<const State*>(record->get());
    if (!state) {
        return Refuse("{0}: {1} data type mismatch, expected {2}, got {3}", operation, key,
                      Runtime::FullTypeName<State>(), Runtime::FullTypeName(typeid(**record)));
    }
    const Number remote = measure(*state);
    // Unspecified means a tie and leaves the choice to the caller; floats must match exactly for
    // that.
    if (local == remote) return StateCompareResult::Unspecified;
    return local < remote ? StateCompareResult::Remote : StateCompareResult::Local;
}

StateCompareResult CompareByMaxLevel(const StateData& remoteState) {
    const ProgressController& local = *GameState::Instance().ProgressController;
    return CompareRecords<ProgressControllerState, int32_t>(
        remoteState, "CompareByMaxLevel", "progress",
        local.FinishedRegularLevelsCount() + local.TotalPrestigeLevels(),
        [](const ProgressControllerState& remote) {
            // Has to add up the same parts as the local side above, or equal progress would not
            // compare as equal.
            const int32_t regularLevels = remote.FinishedRegularLevelsCount();
            return regularLevels + ProgressController::GetTotalPrestigeLevels(
                                       regularLevels, remote.PrestigeState.PrestigeRoundIndex,
                                       remote.FinishedPrestigeLevelsCount());
        });
}

StateCompareResult CompareByInAppWorth(const StateData& remoteState) {
    return CompareRecords<PurchasesControllerState, float>(
        remoteState, "CompareByInAppWorth", "purchases",
        GameState::Instance().PurchasesController->TotalMoneySpent(),
        [](const PurchasesControllerState& remote) { return remote.PlayerInfo.TotalMoneySpent(); });
}

}  // namespace

StateCompareResult StateDataComparator::Compare(const StateData* remoteState) {
    if (!remoteState) {
        return Refuse("Compare: remote state type mismatch, expected {0}, got {1}",
                      Runtime::FullTypeName<StateData>(), "");
    }
    // Stands before the ChangedExternally test, so that a save without records cannot win even
    // with that flag set.
    if (remoteState->ControllerStates.IsEmpty()) return StateCompareResult::Local;
    if (remoteState->ChangedExternally) return StateCompareResult::Remote;
    // With 120 levels here and 125 there the answer is Remote, and purchases are not looked at. A
    // progress record that cannot be compared gives Local, which is final too.
    const StateCompareResult byLevel = CompareByMaxLevel(*remoteState);
    if (byLevel != StateCompareResult::Unspecified) return byLevel;
    const StateCompareResult byWorth = CompareByInAppWorth(*remoteState);
    // A tie in both numbers stays with the device, so Compare does not return Unspecified.
    return byWorth == StateCompareResult::Remote ? byWorth : StateCompareResult::Local;
}

// Not a part of Compare, and unlike it can return Unspecified, when both sides hold the same
// amount.
StateCompareResult StateDataComparator::CompareByCurrency(const StateData& remoteState) {
    return CompareRecords<CurrencyControllerState, int32_t>(
        remoteState, "CompareByCurrency", "currency",
        GameState::Instance().CurrencyController->GetCurrencyValue(CurrencyType::Soft),
        [](const CurrencyControllerState& remote) { return remote.Currencies.Get(CurrencyType::Soft); });
}

}  // namespace Rerorod
