/*
 * Joins the shared progress handling with the markers for rewards on the way, and starts or stops
 * both together. When the manager reports a new event, the same setup runs again with the source
 * kept from Init.
 */
#include "game/screens/live_events/progress/CascadeEventProgressView.h"

#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"
#include "game/screens/live_events/progress/CascadeEventSubRewardsView.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"

namespace Rerorod {

DESCRIBE(CascadeEventProgressView, "Rerorod.Common.UI.CascadeEventProgressView") {
    type.base<Engine::Component>();
    CascadeEventProgressPresenter::DescribePresenter(type);
    type.member("CascadeEventSubRewardsView", &CascadeEventProgressView::CascadeEventSubRewardsView);
}

void CascadeEventProgressView::Init(Source source) {
    // Must come before the source is replaced, since it unsubscribes from the manager held there.
    DeInit();
    _source = std::move(source);
    InternalInit();
}

void CascadeEventProgressView::InternalInit() {
    if (!_source.Manager || !_source.Manager->HasActiveEvent()) return;
    Present();
    CascadeEventSubRewardsView->Init(_source.Manager, EventProgressAnimator, _source.GetRewardPack);
    _source.Manager->OnEventStarted.Subscribe(this, {this, &CascadeEventProgressView::InternalInit});
}

// The source is kept, so InternalInit can start again without a new Init.
void CascadeEventProgressView::DeInit() {
    if (!_source.Manager) return;
    StopPresenting();
    CascadeEventSubRewardsView->DeInit();
    _source.Manager->OnEventStarted.Unsubscribe({this, &CascadeEventProgressView::InternalInit});
}

}  // namespace Rerorod
