/*
 * Offers the privacy policy and a button to go on, and logs both the opening and the confirmation.
 * Init must run before the window is shown, as it attaches both handlers.
 */
#include "game/screens/dialogs/PrivacyPreviewWindow.h"

#include "engine/device/Device.h"
#include "game/basics/Configs.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "runtime/Describe.h"
#include "services/Sheet.h"

namespace Rerorod {

DESCRIBE(PrivacyPreviewWindow, "Rerorod.Common.UI.CommonWindows.PrivacyPreviewWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("PrivacyButton", &PrivacyPreviewWindow::PrivacyButton);
    type.member("ContinueButton", &PrivacyPreviewWindow::ContinueButton);
}

void OpenPrivacyPolicy() {
    const std::string& url = Configs::Current().PrivacyPolicyUrl;
    // Returning here keeps the test sheet for builds whose configured address is empty.
    if (!url.empty()) return Engine::Device::Shared().OpenUrl(url);
    Services::Sheet::Show(
        {"Test page", "The privacy policy would open here. This build names no address for it."})
        .Forget();
}

void PrivacyPreviewWindow::Init() {
    // A free function, so the handler needs nothing from the window, and reading the policy does
    // not close it.
    PrivacyButton->RemoveAllAndAddListener(&OpenPrivacyPolicy);
    ContinueButton->RemoveAllAndAddListener({this, &PrivacyPreviewWindow::OnContinueClick});
    GameAnalytics::Facade().LogEvent(PrivacyOpened());
}

void PrivacyPreviewWindow::OnContinueClick() {
    Controller()->Hide();
    GameAnalytics::Facade().LogEvent(PrivacyConfirmed());
}

}  // namespace Rerorod
