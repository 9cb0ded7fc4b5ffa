#include "game/screens/rewards/flight/RewardsFlow.h"

#include <array>
#include <functional>
#include <optional>
#include <utility>

#include "engine/objects/World.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Waits.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/main/DefsConfig.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UiManager.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/live_events/cascade/CascadeEventView.h"
#include "game/screens/live_events/tournament/TournamentButton.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/scene/InputBlocker.h"
#include "runtime/Numbers.h"

namespace Rerorod {

namespace {

struct RunningRewardsFlow {
    Engine::CancellationSource Source;
};

Engine::CancellationSource& FlowSource() {
    return Engine::World::Get().Part<RunningRewardsFlow>().Source;
}

std::optional<RewardItemInfo> FindCurrency(const std::vector<RewardItemInfo>& items, CurrencyType type) {
    const RewardItemInfo* item = GetRewardItem(items, type);
    return item ? std::optional(*item) : std::nullopt;
}

/// Those that the win window has handed over already wait with their event, and fly with the others.
template <class Event>
bool WillItemsBringRewards(const Event& event, RewardItemType itemType) {
    const auto pending = GameState::Instance().RewardsController->GetAllPendingRewardInfos();
    const RewardItemInfo* items = GetRewardItem(pending, itemType);
    const int32_t count = Runtime::SaturatingAdd(event.PendingItemsCount(), items ? items->Value : 0);
    return count > 0 && event.NeedToGiveRewardsOnProgressAdvance(count);
}

Engine::Task<bool> WaitWhile(std::function<bool()> isBusy, Engine::CancellationToken token) {
    while (!token.IsCancelled() && isBusy()) co_await Engine::NextFrame(token);
    co_return !token.IsCancelled();
}

Engine::Task<bool> WaitForMainPage(Engine::CancellationToken token) {
    return WaitWhile([] { return RewardsFlow::IsSuspended; }, token);
}

/// An event gives its own rewards when the items have brought it to the next stage. Until then nothing may
/// cover its bar.
template <class EventView>
Engine::Task<bool> WaitForEvent(Engine::Ref<EventView> view, Engine::CancellationToken token) {
    return WaitWhile(
        [view] {
            return (view && view->IsFlowRunning()) || WindowManager::Get().HasWindow<RewardWindow>() ||
                   RewardsFlow::IsSuspended;
        },
        token);
}

/// The counters have waited for items that a player who closes the window at once never sees.
void ShowWhatDoesNotFly(const std::vector<RewardItemInfo>& flying) {
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!ui) return;
    for (const Engine::Ref<CurrencyUI>& counter : ui->GetUi<CurrencyUI>()) {
        if (!FindCurrency(flying, counter->CurrencyType))
            counter->StartCounterAnimation(RewardItemType::Currency);
    }
}

}  // namespace

std::vector<InputBlockSource> RewardsFlow::GetInputBlockSources() {
    const GameState& state = GameState::Instance();
    if (!state.DefsController->FeaturesInfo()->MetaRewardPartialAnimationSkipAllowed)
        return {InputBlockSource::FinishRewardFlow};

    std::vector<InputBlockSource> sources;
    if (WillItemsBringRewards(*state.CascadeEventController, RewardItemType::CascadeEvent))
        sources.push_back(InputBlockSource::ShowEventRewardWindow);
    if (WillItemsBringRewards(*state.TournamentController, RewardItemType::Tournament))
        sources.push_back(InputBlockSource::ShowTournamentRewardWindow);
    return sources;
}

Engine::Task<bool> RewardsFlow::RunFlow(Engine::Ref<RewardsCollectionAnimator> rewardAnimator,
                                        InputBlocker& blocker,
                                        Engine::Ref<CascadeEventView> cascadeEventView) {
    CancelFlow();
    const Engine::CancellationToken token = FlowSource().Token();
    static constexpr std::array WindowTracks{RewardsTrack::AllPurchases,
                                             RewardsTrack::BrainCloudCompensations, RewardsTrack::LiveEvents};
    for (const RewardsTrack track : WindowTracks) {
        const auto window =
            CommonWindowsHelper::TryShowCommonRewardWindow(Engine::CancellationToken(), nullptr, track);
        co_await window;
        if (token.IsCancelled()) co_return false;
    }

    const GameState& state = GameState::Instance();
    const std::vector<RewardItemInfo> rewards = state.RewardsController->GetAllPendingRewardInfos();
    state.RewardsController->CollectAllPendingRewards();
    if (const auto currencies = GameState::TryGetManager<CurrencyManager>()) currencies->FreezeViews = false;
    ShowWhatDoesNotFly(rewards);

    const auto fly = [&](std::optional<RewardItemInfo> item) {
        return rewardAnimator->RunCollectionAnimation(std::move(item), token);
    };
    const std::vector<std::function<Engine::Task<bool>()>> steps{
        [&] { return fly(FindCurrency(rewards, CurrencyType::Soft)); },
        [&] { return WaitForMainPage(token); },
        [&] { return fly(state.CascadeEventController->CreateRewardItemInfo()); },
        [&] {
            state.CascadeEventController->ProcessPendingEventItems();
            return WaitForEvent(cascadeEventView, token);
        },
        [&] { return fly(state.TournamentController->CreateRewardItemInfo()); },
        // Its button hands the items over by itself.
        [&] { return WaitForEvent(Engine::World::Get().FindComponent<TournamentButton>(), token); },
        [&] { return fly(FindCurrency(rewards, CurrencyType::Prestige)); },
        [&] { return WaitForMainPage(token); },
    };
    for (const auto& step : steps) {
        const Engine::Task<bool> running = step();
        const bool isDone = co_await running;
        if (!isDone || token.IsCancelled()) co_return false;
    }
    blocker.TryUnblockInput(InputBlockSource::FinishRewardFlow);
    co_return true;
}

void RewardsFlow::CancelFlow() {
    std::exchange(FlowSource(), {}).Cancel();
}

void RewardsFlow::ForceProcessPendingRewardsInBackground() {
    if (const GameState* state = GameState::Find()) state->CascadeEventController->ProcessPendingEventItems();
}

}  // namespace Rerorod
