#include "game/screens/dialogs/AttPreviewWindow.h"

#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AttViewVariant, "Rerorod.Common.UI.CommonWindows.AttPreview.AttViewVariant") {
    type.base<Engine::Component>();
    type.member("AcceptButton", &AttViewVariant::AcceptButton);
    type.member("AttHeaderText", &AttViewVariant::AttHeaderText);
    type.member("AttDescriptionText", &AttViewVariant::AttDescriptionText);
}

DESCRIBE(AttPreviewWindow, "Rerorod.Common.UI.CommonWindows.AttPreview.AttPreviewWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("View", &AttPreviewWindow::View);
}

void AttViewVariant::Init(std::function<void()> closeCallback, const std::string& descriptionId,
                          const std::string& headerId) {
    Owner().SetActive(true);
    AcceptButton->RemoveAllAndAddListener(
        {this, "Accept", [closeCallback] { OnAcceptClick(closeCallback); }});
    AttHeaderText->SetText(headerId);
    AttDescriptionText->SetText(descriptionId);
}

void AttViewVariant::OnAcceptClick(const std::function<void()>& closeCallback) {
    GameAnalytics::Facade().LogEvent(AttWindowAcceptEvent());
    if (closeCallback) closeCallback();
}

void AttPreviewWindow::Init() {
    View->Deinit();
    View->Init([this] { Controller()->Hide(); }, DescriptionTextId, HeaderTextId);
    GameAnalytics::Facade().LogEvent(AttWindowOpenEvent());
}

}  // namespace Rerorod
