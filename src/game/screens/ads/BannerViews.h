#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"

/// What keeps a screen clear of the banner at its bottom.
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
    /// With the margins.
    static float GetBannerHeightInUnits(const Engine::SceneObject& canvas);
    static bool IsBannerEnabled();

    void OnStart() override;

protected:
    virtual void Arrange() = 0;

private:
    Engine::Task<> ArrangeAtFrameEnd();
    void OnBannerStateChanged(const BannerStateChanged&) { Arrange(); }
};

/// Raises the lower edge of its object above the banner.
class BannerSafeRectAddon : public BaseBannerView {
public:
    /// The object's own canvas when left out.
    Engine::Ref<Engine::SceneObject> CanvasRootRect;

private:
    void Arrange() override;
};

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
