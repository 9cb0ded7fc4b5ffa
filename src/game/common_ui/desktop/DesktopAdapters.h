#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class Canvas;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class PositionDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    Engine::Vector2 MobilePosition;
    Engine::Vector2 DesktopScalePosition;

    void ApplyAdapter(bool isMobile) override;
};

class ScaleDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    Engine::Vector3 MobileScale{1, 1, 1};
    Engine::Vector3 DesktopScale{1, 1, 1};

    void ApplyAdapter(bool isMobile) override;
};

struct StretchedPositionEntry {
    bool IsMobile = false;
    Engine::Vector2 OffsetMin;
    Engine::Vector2 OffsetMax;
};

/// Sets how far a stretched object stays from its anchors.
class StretchedPositionDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    std::vector<StretchedPositionEntry> Entries;

    void ApplyAdapter(bool isMobile) override;
};

struct ObjectSelectorEntry {
    bool IsMobile = false;
    std::vector<Engine::Ref<Engine::SceneObject>> Objects;
};

/// Shows the objects of the platform's first entry and hides all others; without such an entry nothing
/// changes.
class DesktopAdapterObjectSelector : public BaseDesktopAdapter {
public:
    std::vector<ObjectSelectorEntry> SelectorEntries;

    void ApplyAdapter(bool isMobile) override;
};

/// The play area fills a phone, and has a size of its own in the middle of a desktop.
class DesktopAdapterGameplayRect : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> PlayArea;
    Engine::Vector2 DesktopPlayAreaSize;

    void ApplyAdapter(bool isMobile) override;
};

/// Scales a canvas: a phone keeps its width, a desktop its height, and a tablet what lies between.
class CanvasScalerDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::Canvas> Scaler;
    Engine::Vector2 DesktopReferenceResolution{3840, 2160};
    /// 0 keeps the width, 1 the height.
    float TabletScale = 1;

    static float CurrentAspect();
    static float GameplayAreaHeight();
    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
