#pragma once

#include "engine/objects/SceneObject.h"
#include "game/screens/ads/BaseBannerView.h"

namespace Rerorod {

/// A frame behind the banner.
class RuntimeBannerView : public BaseBannerView {
public:
    Engine::Ref<Engine::SceneObject> ViewRoot;
    /// The object's own canvas when left out.
    Engine::Ref<Engine::SceneObject> CanvasTransform;

    void OnStart() override;

private:
    void Arrange() override;
};

}  // namespace Rerorod
