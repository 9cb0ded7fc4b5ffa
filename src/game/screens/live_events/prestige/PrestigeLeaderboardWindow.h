#pragma once

#include <functional>

#include "game/core/windows/BaseWindow.h"
#include "game/screens/live_events/leaderboard/FirstCentering.h"

namespace Engine {
class ScrollView;
}

namespace Rerorod {

class ButtonWrapper;
class LeaderboardRankView;
class MetaWindowsHelper;
class PlainBubble;
class PrestigeLeaderboardEntryView;

/// The standings of the prestige round's competition. When its time is over, it shows the player's rank and
/// pays the place.
class PrestigeLeaderboardWindow : public BaseWindow {
public:
    static constexpr const char* RewardSourceName = "prestige_leaderboard";

    /// By place. The first is copied for those that are missing.
    std::vector<Engine::Ref<PrestigeLeaderboardEntryView>> LeaderboardView;
    Engine::Ref<Engine::ScrollView> ScrollRect;
    Engine::Ref<ButtonWrapper> OpenDescriptionButton;
    Engine::Ref<PlainBubble> DescriptionBubble;
    Engine::Ref<Engine::SceneObject> EndStateTopView;
    Engine::Ref<Rerorod::LeaderboardRankView> LeaderboardRankView;
    Engine::Ref<Engine::SceneObject> ClaimRoot;
    Engine::Ref<ButtonWrapper> ClaimButton;

    void Init(MetaWindowsHelper& windowsHelper);
    /// The action runs when all is done, or at once while the event's time is not over.
    void CompleteEvent(std::function<void()> finishAction = {});
    void DeInit() override;
    /// The top bar stays in sight.
    void UpdateUiState(bool isShown) override;

    void OnFrame() override;

private:
    void UpdateView();
    void Claim() { CompleteEvent(); }
    void PayAndFinish();

    std::shared_ptr<MetaWindowsHelper> _windowsHelper;
    std::function<void()> _finishAction;
    int32_t _playerIndex = -1;
    FirstCentering _centering;
};

}  // namespace Rerorod
