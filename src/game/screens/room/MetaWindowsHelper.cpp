/*
 * Opens the windows of the main screen by pairing each window type with a set-up and handing both
 * to the base helper. ShownAfter wraps each set-up so that the window is filled first and shown
 * second. Some methods go through ShowOrEnqueueSingleWindow, some through ShowWindow, and those
 * whose caller can await the outcome through ShowWindowAsync. Arguments are captured by copy, so a
 * set-up does not rely on the caller's variables.
 */
#include "game/screens/room/MetaWindowsHelper.h"

#include "game/screens/account/ProfileWindow.h"
#include "game/screens/account/SettingsWindow.h"
#include "game/screens/dialogs/BadReviewWindow.h"
#include "game/screens/dialogs/RateWindow.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/live_events/cascade/CascadeEventWindow.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardRewardWindow.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardWindow.h"
#include "game/screens/live_events/promo/CrossPromoWindow.h"
#include "game/screens/live_events/tournament/TournamentWindow.h"
#include "game/screens/rewards/SponsorRewardPreviewWindow.h"
#include "game/screens/room/EndOfContentWindow.h"

namespace Rerorod {

/// A set-up that prepares the window, then shows it.
template <class T, class Prepare>
static CommonWindowsHelper::Setup<T> ShownAfter(Prepare prepare) {
    // The returned function keeps its own copy of prepare, as it outlives this call. Showing comes
    // last so that the window never appears before its content is set. Callers name T themselves,
    // because a lambda that takes auto& does not reveal it.
    return [prepare](T& window) {
        prepare(window);
        window.Controller()->Show();
    };
}

void MetaWindowsHelper::ShowStartLevelWindow() {
    ShowOrEnqueueSingleWindow(ShownAfter<StartLevelWindow>([](auto& window) { window.SetupFromRoom(); }));
}

void MetaWindowsHelper::TryShowEndOfContentWindow() {
    // This set-up does more than fill the window: Init starts the prestige round and adds its
    // rewards, so it must not be run just to prepare a window that may stay unseen.
    ShowOrEnqueueSingleWindow(ShownAfter<EndOfContentWindow>([](auto& window) { window.Init(); }));
}

void MetaWindowsHelper::ShowSettingsWindow() {
    ShowWindow(ShownAfter<SettingsWindow>([](auto& window) { window.Init(); }));
}

void MetaWindowsHelper::ShowProfileWindow() {
    ShowWindow(ShownAfter<ProfileWindow>([](auto& window) { window.Init(); }));
}

void MetaWindowsHelper::ShowSponsorAdPreviewWindow(std::vector<RewardItemInfo> rewards,
                                                   std::function<void()> refreshAction) {
    // Both the rewards and the action are copied into the set-up, since the parameters end with
    // this method.
    ShowWindow(
        ShownAfter<SponsorRewardPreviewWindow>([=](auto& window) { window.Init(rewards, refreshAction); }));
}

Engine::Task<bool> MetaWindowsHelper::ShowCascadeEventWindow(Engine::CancellationToken token) {
    return ShowWindowAsync(ShownAfter<CascadeEventWindow>([](auto& window) { window.Setup(); }), token);
}

Engine::Task<bool> MetaWindowsHelper::ShowTournamentWindow(Engine::CancellationToken token) {
    return ShowWindowAsync(ShownAfter<TournamentWindow>([](auto& window) { window.Init(); }), token);
}

Engine::Task<bool> MetaWindowsHelper::ShowLeaderboardWindow(Engine::CancellationToken token) {
    // The window is given this helper itself, so the helper has to be alive when the set-up runs.
    return ShowWindowAsync(
        ShownAfter<PrestigeLeaderboardWindow>([this](auto& window) { window.Init(*this); }), token);
}

void MetaWindowsHelper::ShowPrestigeLeaderboardRewardWindow(int32_t place, std::function<void()> hideAction) {
    ShowWindow(
        ShownAfter<PrestigeLeaderboardRewardWindow>([=](auto& window) { window.Init(place, hideAction); }));
}

Engine::Task<bool> MetaWindowsHelper::ShowCrossPromoWindow(std::string source,
                                                           Engine::CancellationToken token) {
    return ShowWindowAsync(ShownAfter<CrossPromoWindow>([source](auto& window) { window.Init(source); }),
                           token);
}

Engine::Task<bool> MetaWindowsHelper::TryShowRateDialogWindow(RateDialogueTriggerInfo trigger,
                                                              Engine::CancellationToken token) {
    // Checked before any request to show, so a window that is not yet downloaded gives false at
    // once.
    if (!IsWindowDownloaded<RateWindow>()) co_return false;
    // The trigger is a by-value parameter of a coroutine, so it stays valid across the await,
    // where a reference could dangle.
    const auto shown = ShowWindowAsync(
        ShownAfter<RateWindow>([this, trigger](auto& window) { window.Init(*this, trigger); }), token);
    co_return co_await shown;
}

void MetaWindowsHelper::TryShowBadReviewWindow(const RateDialogueTriggerInfo& trigger) {
    // The trigger comes in by reference but is captured by copy, so the caller may drop it as soon
    // as this returns.
    ShowWindow(ShownAfter<BadReviewWindow>([trigger](auto& window) { window.Init(trigger); }));
}

}  // namespace Rerorod
