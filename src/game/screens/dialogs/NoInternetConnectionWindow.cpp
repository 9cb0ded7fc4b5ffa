/*
 * Fills the window with the title and description keys that ErrorWindow builds, for a missing
 * connection or a missing ad. Setup does not show the window.
 */
#include "game/screens/dialogs/NoInternetConnectionWindow.h"

#include "game/screens/dialogs/ErrorWindow.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NoInternetConnectionWindow, "Rerorod.Common.UI.CommonWindows.NoInternetConnectionWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("TitleText", &NoInternetConnectionWindow::TitleText);
    type.member("TitleTextBackground", &NoInternetConnectionWindow::TitleTextBackground);
    type.member("DescText", &NoInternetConnectionWindow::DescText);
}

void NoInternetConnectionWindow::Setup(std::function<void()> hideAction, bool isNoAdsError) {
    if (hideAction) Controller()->Hidden().Then(std::move(hideAction));
    const ErrorWindowType type = isNoAdsError ? ErrorWindowType::NoAd : ErrorWindowType::NetworkUnavailable;
    TitleText->SetText(ErrorWindow::TitleLocId(type));
    // The background layer is optional, unlike the other two texts. It gets the same key as the
    // title so that both layers match.
    if (TitleTextBackground) TitleTextBackground->SetText(ErrorWindow::TitleLocId(type));
    DescText->SetText(ErrorWindow::DescriptionLocId(type));
}

}  // namespace Rerorod
