#pragma once

#include "game/screens/live_events/progress/CascadeEventProgressPresenter.h"

namespace Rerorod {

class CascadeEventSubRewardsView;

/// The bar of any event with stages, with the reward at its end and those on the way.
class CascadeEventProgressView : public Engine::Component, public CascadeEventProgressPresenter {
public:
    Engine::Ref<Rerorod::CascadeEventSubRewardsView> CascadeEventSubRewardsView;

    /// Without an active event it shows and follows nothing.
    void Init(Source source);
    /// Shows the progress anew, with the same source.
    void InternalInit();
    void DeInit();

    void OnDestroy() override { DeInit(); }
};

}  // namespace Rerorod
