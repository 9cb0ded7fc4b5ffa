/*
 * Sets a canvas's reference resolution and its balance between width and height for the current
 * kind of device, then has the canvas fit itself to the screen.
 */
#include "game/common_ui/desktop/CanvasScalerDesktopAdapter.h"

#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/core/windows/CrutchCanvasScalerAdapter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CanvasScalerDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.CanvasScalerDesktopAdapter") {
    type.base<BaseDesktopAdapter>();
    type.member("Scaler", &CanvasScalerDesktopAdapter::Scaler);
    type.member("DesktopReferenceResolution", &CanvasScalerDesktopAdapter::DesktopReferenceResolution);
    type.member("TabletScale", &CanvasScalerDesktopAdapter::TabletScale);
}

float CanvasScalerDesktopAdapter::CurrentAspect() {
    return CrutchCanvasScalerAdapter::CurrentAspect();
}

float CanvasScalerDesktopAdapter::GameplayAreaHeight() {
    return Engine::ScreenSize().Y;
}

void CanvasScalerDesktopAdapter::ApplyAdapter(bool isMobile) {
    if (isMobile) {
        // An aspect equal to the reference still counts as a phone; only a greater one brings in
        // TabletScale.
        const bool isPhone = CurrentAspect() <= CrutchCanvasScalerAdapter::RefAspectRatio;
        Scaler->ReferenceResolution = CrutchCanvasScalerAdapter::PhoneResolution;
        Scaler->MatchWidthOrHeight = isPhone ? 0 : TabletScale;
    } else {
        Scaler->ReferenceResolution = DesktopReferenceResolution;
        // Desktops follow the height alone, whatever TabletScale says.
        Scaler->MatchWidthOrHeight = 1;
    }
    // Comes last, so that the fit is asked for with both values already in place.
    Scaler->FitToScreen();
}

}  // namespace Rerorod
