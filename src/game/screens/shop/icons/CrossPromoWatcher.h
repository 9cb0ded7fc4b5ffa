#pragma once

#include "game/screens/room/BaseMetaComponent.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

class StartStarter;

enum class CrossPromoButtonState : int32_t { Disabled, Reward, Promo };

/// Looks after the cross-promotion for its button, which cannot while it is hidden. A reward that waits comes
/// before the next invitation.
class CrossPromoWatcher : public BaseMetaComponent {
public:
    QL::EventBus<CrossPromoButtonState> OnStateChanged;

    CrossPromoButtonState ActiveState() const { return _activeState; }

    void Init(StartStarter&) override;
    void OnFrame() override;

private:
    bool _isWatching = false;
    CrossPromoButtonState _activeState = CrossPromoButtonState::Disabled;
};

}  // namespace Rerorod
