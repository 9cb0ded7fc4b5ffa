#pragma once

#include "engine/objects/SceneObject.h"
#include "game/screens/ads/BaseBannerView.h"

namespace Rerorod {

/// Raises the lower edge of its object above the banner.
class BannerSafeRectAddon : public BaseBannerView {
public:
    /// The object's own canvas when left out.
    Engine::Ref<Engine::SceneObject> CanvasRootRect;

private:
    void Arrange() override;
};

}  // namespace Rerorod
