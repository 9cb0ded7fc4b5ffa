#include "game/screens/room/pages/UpgradesMetaScreen.h"

#include <cmath>

#include "engine/motion/FadeTweens.h"
#include "engine/ui/Image.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/upgrades/UpgradesPanel.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradesMetaScreen, "Rerorod.Room.UI.UpgradesMetaScreen") {
    type.base<BaseMetaScreen>();
    type.member("ShownAlpha", &UpgradesMetaScreen::ShownAlpha);
    type.member("ShowAnimationDuration", &UpgradesMetaScreen::ShowAnimationDuration);
    type.member("HideAnimationDuration", &UpgradesMetaScreen::HideAnimationDuration);
    type.member("BackgroundImage", &UpgradesMetaScreen::BackgroundImage);
    type.member("UpgradesPanel", &UpgradesMetaScreen::UpgradesPanel);
}

void UpgradesMetaScreen::Init(StartStarter&) {
    UpgradesPanel->Init(true);
}

void UpgradesMetaScreen::OnShow() {
    Dim(ShownAlpha, ShowAnimationDuration);
    UpgradesPanel->ScrollToFirstAvailableUpgrade();
}

void UpgradesMetaScreen::OnShown() {
    UpgradesPanel->OnShown();
}

void UpgradesMetaScreen::Dim(float alpha, float fullDuration) {
    const float share = ShownAlpha > 0 ? std::abs(alpha - BackgroundImage->Color.A) / ShownAlpha : 0;
    _fade.Kill();
    _fade = FadeTo(*BackgroundImage, alpha, fullDuration * share);
}

}  // namespace Rerorod
