/*
 * Prepares the bottom bar of a level: it sets up the booster buttons, places the bar clear of a
 * screen inset, and finds buttons by booster type.
 */
#include "game/screens/level/hud/LevelBottomUI.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/Configs.h"
#include "game/common_ui/SafeRectangle.h"
#include "game/screens/boosters/SimpleBoosterButton.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelBottomUI, "Rerorod.Kitchen.UI.LevelBottomUI") {
    type.base<BaseLevelComponent>();
    type.member("IsMobile", &LevelBottomUI::IsMobile);
    type.member("BoosterButtons", &LevelBottomUI::BoosterButtons);
    type.member("BackRoot", &LevelBottomUI::BackRoot);
    type.member("DefaultPosition", &LevelBottomUI::DefaultPosition);
    type.member("ReducedIosCutoutPosition", &LevelBottomUI::ReducedIosCutoutPosition);
}

void LevelBottomUI::Init(LevelStarter&) {
    // A bar meant for the other kind of platform stops here, with its buttons not set up and its
    // position unchanged.
    if (IsMobile != QL::PlatformDetector::IsMobileRuntimePlatform()) return;
    for (const auto& button : BoosterButtons) button->Setup(button->BoosterType);
    // The lower anchor is 0 when the safe area reaches the screen's edge; other values mean an
    // inset, which moves the bar on iOS only.
    const bool hasInset =
        SafeRectangle::GetMinAnchor(SafeRectangle::FullScreen(), SafeRectangle::SafeScreen()).Y != 0;
    BackRoot->Transform.AnchoredPosition =
        Configs::IsIos() && hasInset ? ReducedIosCutoutPosition : DefaultPosition;
}

// Gives the first match, or null if no button has this type, so callers must check.
Engine::Ref<SimpleBoosterButton> LevelBottomUI::GetBoosterButton(BoosterType type) const {
    const auto button = std::ranges::find(BoosterButtons, type, &SimpleBoosterButton::BoosterType);
    return button == BoosterButtons.end() ? nullptr : *button;
}

}  // namespace Rerorod
