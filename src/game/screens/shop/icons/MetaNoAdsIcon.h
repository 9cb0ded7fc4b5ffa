#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

class ButtonWrapper;
class StartStarter;
struct NoAdsTimeAdded;
struct PurchaseStateUpdated;

/// Offers the end of ads on the main screen, for as long as there are ads to end.
class MetaNoAdsIcon : public BaseMetaComponent {
public:
    Engine::Ref<ButtonWrapper> Button;

    void Init(StartStarter&) override;
    static bool CanShow();

private:
    void OpenOffer();
    void OnNoAdsTimeAdded(const NoAdsTimeAdded& event);
    void OnPurchaseStateUpdated(const PurchaseStateUpdated&) { SetActive(CanShow()); }
};

}  // namespace Rerorod
