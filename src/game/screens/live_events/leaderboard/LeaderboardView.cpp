/*
 * Keeps a scrolling list of standings in step with two score events. Both call UpdateView, which
 * fetches the data anew, fits the number of rows to it, and fills them and the sticky copies of
 * the player's row. OnFrame centres the list once after Init and compares the player's row with
 * the visible area to switch the copies. The player's place, row and rewards are all found through
 * _data, as the last update left it.
 */
#include "game/screens/live_events/leaderboard/LeaderboardView.h"

#include "engine/ui/widgets/ScrollView.h"
#include "ql/core/Collections.h"

namespace Rerorod {

DESCRIBE(LeaderboardView, "Rerorod.Common.UI.LeaderboardView") {
    type.base<Engine::Component>();
    type.member("LeaderboardEntryViews", &LeaderboardView::LeaderboardEntryViews);
    type.member("ScrollRect", &LeaderboardView::ScrollRect);
    type.member("TopStickyView", &LeaderboardView::TopStickyView);
    type.member("BottomStickyView", &LeaderboardView::BottomStickyView);
}

void LeaderboardView::Init(std::shared_ptr<QL::EventBus<>> playerScoreChanged,
                           std::shared_ptr<QL::EventBus<>> botScoreChanged,
                           LeaderboardEntryView::RewardGetter getRewards, DataGetter getData) {
    // Without this, a second Init would leave UpdateView subscribed to the former events.
    DeInit();
    _scoreEvents = {std::move(playerScoreChanged), std::move(botScoreChanged)};
    _getRewards = std::move(getRewards);
    _getData = std::move(getData);
    // Uses both getters, so they have to be set by now.
    UpdateView();
    for (const auto& event : _scoreEvents) event->Subscribe(this, {this, &LeaderboardView::UpdateView});
    _centering.Begin();
}

void LeaderboardView::DeInit() {
    for (const auto& row : LeaderboardEntryViews) row->DeInit();
    // The exchange empties the member, so a repeated DeInit finds nothing to unsubscribe, while
    // the list taken out keeps the events alive until the loop ends.
    for (const auto& event : std::exchange(_scoreEvents, {}))
        event->Unsubscribe({this, &LeaderboardView::UpdateView});
    _getRewards = nullptr;
    _data.clear();
}

const std::vector<RewardItemInfo>* LeaderboardView::PlayerRewards() const {
    // There is no getter before Init and after DeInit.
    return _getRewards ? _getRewards(PlayerPlaceIndex() + 1) : nullptr;
}

void LeaderboardView::UpdateView() {
    _data = _getData();
    FitRows(LeaderboardEntryViews, _data.size());
    // Goes by the data, as FitRows hides surplus rows but leaves them in the vector.
    for (size_t i = 0; i < _data.size(); ++i) {
        const auto placeIndex = static_cast<int32_t>(i);
        LeaderboardEntryViews[i]->Init(placeIndex, _data[i], _getRewards);
        if (!_data[i].IsPlayer) continue;
        if (TopStickyView) TopStickyView->Init(placeIndex, _data[i], _getRewards);
        if (BottomStickyView) BottomStickyView->Init(placeIndex, _data[i], _getRewards);
    }
    UpdateStickyViews();
    OnUpdated.Fire();
}

void LeaderboardView::OnFrame() {
    // IsDue must be asked first, because asking is what counts the frames.
    if (_centering.IsDue() && PlayerRow()) ScrollRect->CenterOn(PlayerRow()->Owner());
    // A row also moves without scrolling: when the player's place changes.
    UpdateStickyViews();
}

void LeaderboardView::SetActiveStickyViews(bool isActive) {
    _hasStickyViews = isActive;
    UpdateStickyViews();
}

void LeaderboardView::UpdateStickyViews() {
    const Engine::Ref<LeaderboardEntryView> player = _hasStickyViews ? PlayerRow() : nullptr;
    const Engine::Rect view = ScrollRect->Content->Parent()->Transform.WorldRect();
    // Without a player's row, or with the copies turned off, the visible area stands in for the
    // row. Neither comparison below is then true, and both copies hide.
    const Engine::Rect row = player ? player->Owner().Transform.WorldRect() : view;
    // A row from 90 to 110 in an area from 0 to 100 already brings up the top copy, though half of
    // it can still be seen.
    if (TopStickyView) TopStickyView->Owner().SetActive(row.YMax() > view.YMax());
    if (BottomStickyView) BottomStickyView->Owner().SetActive(row.YMin() < view.YMin());
}

Engine::Ref<LeaderboardEntryView> LeaderboardView::PlayerRow() const {
    return QL::GetAtOrDefault(LeaderboardEntryViews, PlayerPlaceIndex());
}

}  // namespace Rerorod
