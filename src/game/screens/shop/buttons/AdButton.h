#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "game/core/ads/AdPlacementType.h"

namespace Rerorod {

class ButtonWrapper;

/// The placement is open to the player, who has not used it up. Its ad may still have to load.
bool IsAdOffered(AdPlacementType placement);
/// Says why there is no ad, and when there will be one if a limit is all that is in the way.
void ExplainMissingAd(AdPlacementType placement);
/// Shows a rewarded ad, or else a window that says why there is none. The action is called only after true,
/// which may be at once.
bool ShowAdOrExplain(AdPlacementType placement, std::function<void(bool success)> onAdEnded);

/// Offers the rewarded ad of one placement; it hides while the placement has none to offer.
class AdButton : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> Button;

    void Init(AdPlacementType placement, std::function<void(bool success)> onAdEnded);
    bool IsActive() const;

    void Validate() override;
};

}  // namespace Rerorod
