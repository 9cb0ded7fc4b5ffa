/*
 * Checks the screen's shape at creation and on each frame, and sets the canvas scaling when it has
 * changed.
 */
#include "game/core/windows/CrutchCanvasScalerAdapter.h"

#include <utility>

#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CrutchCanvasScalerAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.CrutchCanvasScalerAdapter") {
    type.base<Engine::Component>();
    type.member("Scaler", &CrutchCanvasScalerAdapter::Scaler);
}

float CrutchCanvasScalerAdapter::CurrentAspect() {
    const Engine::Vector2 screen = Engine::ScreenSize();
    return screen.X / screen.Y;
}

void CrutchCanvasScalerAdapter::UpdateScaler() {
    if (!Scaler || !QL::PlatformDetector::IsMobileRuntimePlatform()) return;
    const float aspect = CurrentAspect();
    // Stores the new value and compares the old one. The initial -1 matches no real aspect, so the
    // first check goes through.
    if (std::exchange(_lastAspect, aspect) == aspect) return;
    Scaler->ReferenceResolution = PhoneResolution;
    // The reference is 1536 / 3326, about 0.462. A 1080 x 2400 screen has 0.45 and matches width;
    // 1536 x 2048 has 0.75 and matches height.
    Scaler->MatchWidthOrHeight = aspect < RefAspectRatio ? 0 : 1;
}

}  // namespace Rerorod
