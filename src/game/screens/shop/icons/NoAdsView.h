#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

struct PurchaseStateUpdated;

/// A mark on a sale's card: after each purchase it tells whether the ads are gone for good.
class NoAdsView : public Engine::Component {
public:
    void Init();
    void Deinit();

private:
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
};

}  // namespace Rerorod
