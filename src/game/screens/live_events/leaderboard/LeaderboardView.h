#pragma once

#include "game/screens/live_events/leaderboard/FirstCentering.h"
#include "game/screens/live_events/leaderboard/LeaderboardEntryView.h"
#include "ql/core/EventBus.h"

namespace Engine {
class ScrollView;
}

namespace Rerorod {

/// The standings of a competition, as a list that follows the scores. It opens with the player's row in its
/// middle; when that is scrolled away, a copy of it sticks to the edge behind which it went.
class LeaderboardView : public Engine::Component {
public:
    using DataGetter = std::function<std::vector<QL::LeaderboardViewInfo>()>;

    /// By place. The first is copied for those that are missing.
    std::vector<Engine::Ref<LeaderboardEntryView>> LeaderboardEntryViews;
    Engine::Ref<Engine::ScrollView> ScrollRect;
    // May be missing
    Engine::Ref<LeaderboardEntryView> TopStickyView;
    Engine::Ref<LeaderboardEntryView> BottomStickyView;

    QL::EventBus<> OnUpdated;

    /// It listens to both events until DeInit, and shares in their owner until then.
    void Init(std::shared_ptr<QL::EventBus<>> playerScoreChanged,
              std::shared_ptr<QL::EventBus<>> botScoreChanged, LeaderboardEntryView::RewardGetter getRewards,
              DataGetter getData);
    void DeInit();
    void SetActiveStickyViews(bool isActive);

    /// From 0; -1 when no row is the player's.
    int32_t PlayerPlaceIndex() const { return QL::FindPlayerIndex(_data); }
    const std::vector<RewardItemInfo>* PlayerRewards() const;

    void OnFrame() override;

private:
    void UpdateView();
    void UpdateStickyViews();
    Engine::Ref<LeaderboardEntryView> PlayerRow() const;

    std::vector<std::shared_ptr<QL::EventBus<>>> _scoreEvents;
    LeaderboardEntryView::RewardGetter _getRewards;
    DataGetter _getData;
    std::vector<QL::LeaderboardViewInfo> _data;
    FirstCentering _centering;
    bool _hasStickyViews = true;
};

}  // namespace Rerorod
