/*
 * Gives the pages their behaviour as they come and go. The room page holds back flying rewards
 * while it is hidden; the upgrades page dims its background and passes the stages of the slide on
 * to its panel.
 */
#include "game/screens/room/pages/MetaScreens.h"

#include <cmath>

#include "engine/ui/Image.h"
#include "engine/motion/FadeTweens.h"
#include "game/screens/rewards/flight/RewardsFlow.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/upgrades/UpgradesPanel.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseMetaScreen, "Rerorod.Room.UI.BaseMetaScreen")
{
    type.base<GameComponent>();
    type.member("ScreenType", &BaseMetaScreen::ScreenType);
}

DESCRIBE(MainMetaScreen, "Rerorod.Room.UI.MainMetaScreen")
{ type.base<BaseMetaScreen>(); }

DESCRIBE(UpgradesMetaScreen, "Rerorod.Room.UI.UpgradesMetaScreen")
{
    type.base<BaseMetaScreen>();
    type.member("ShownAlpha", &UpgradesMetaScreen::ShownAlpha);
    type.member("ShowAnimationDuration", &UpgradesMetaScreen::ShowAnimationDuration);
    type.member("HideAnimationDuration", &UpgradesMetaScreen::HideAnimationDuration);
    type.member("BackgroundImage", &UpgradesMetaScreen::BackgroundImage);
    type.member("UpgradesPanel", &UpgradesMetaScreen::UpgradesPanel);
}

void MainMetaScreen::OnShow() {
    RewardsFlow::IsSuspended = false;
}

void MainMetaScreen::OnShown() {
    QL::EventManager::Fire(MainMetaScreenShown{});
}

void MainMetaScreen::OnHide() {
    RewardsFlow::IsSuspended = true;
}

void UpgradesMetaScreen::Init(StartStarter&) {
    UpgradesPanel->Init(true);
}

void UpgradesMetaScreen::OnShow() {
    Dim(ShownAlpha, ShowAnimationDuration);
    // The list is scrolled while the page is still sliding in; the panel's own OnShown waits for
    // the end of the slide.
    UpgradesPanel->ScrollToFirstAvailableUpgrade();
}

void UpgradesMetaScreen::OnShown() {
    UpgradesPanel->OnShown();
}

void UpgradesMetaScreen::Dim(float alpha, float fullDuration) {
    // A fade that starts midway takes only its part of the time, so the speed stays the same. From
    // 0.2 to a shown alpha of 0.5 the share is 0.3 / 0.5 = 0.6, which makes 0.15 of 0.25 seconds.
    // A shown alpha of 0 gives no duration instead of a division by zero.
    const float share = ShownAlpha > 0 ? std::abs(alpha - BackgroundImage->Color.A) / ShownAlpha : 0;
    _fade.Kill();
    _fade = FadeTo(*BackgroundImage, alpha, fullDuration * share);
}

}  // namespace Rerorod
