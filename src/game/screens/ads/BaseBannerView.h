#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"

namespace Rerorod {

struct BannerStateChanged;

/// Arranges itself at the end of its first frame, when the canvas has its size, and whenever the banner
/// changes.
class BaseBannerView : public Engine::Component {
public:
    // Margins above the banner, in units of the canvas
    static constexpr float BannerBackOffsetToSolidPixels = 12;
    static constexpr float OffsetFromTop = 24;

    static float GetBannerHeightPx();
    /// Tablets get wider margins.
    static float GetDynamicOffset(float baseValue);
    /// The banner's height with its margins.
    static float GetBannerHeightInUnits(const Engine::SceneObject& canvas);
    static bool IsBannerEnabled();

    void OnStart() override;

protected:
    static const Engine::SceneObject& CanvasFor(const Engine::Component& view,
                                                const Engine::Ref<Engine::SceneObject>& named);
    virtual void Arrange() = 0;

private:
    Engine::Task<> ArrangeAtFrameEnd();
    void OnBannerStateChanged(const BannerStateChanged&) { Arrange(); }
};

}  // namespace Rerorod
