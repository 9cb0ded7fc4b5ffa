/*
 * Fills in the card and brings it on and off the screen. Init has to come before Show, as it puts
 * in the app's texts and icon and readies the animation. Whether the card is showing is simply
 * whether its object is active, so with an animation it counts as showing until it has finished
 * sliding away.
 */
#include "libs/ad_common/window/AdWindowPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "libs/ad_common/window/AdWindowPopupAnimation.h"
#include "libs/ad_common/window/ValidateHelper.h"

namespace Quenlor {

DESCRIBE(AdWindowPopup, "Quenlor.AdCommon.UI.AdWindowPopup") {
    type.base<Engine::Component>();
    type.member("PopupButton", &AdWindowPopup::PopupButton);
    type.member("GameIcon", &AdWindowPopup::GameIcon);
    type.member("GameTitleText", &AdWindowPopup::GameTitleText);
    type.member("GameDescriptionText", &AdWindowPopup::GameDescriptionText);
    type.member("CallToActionButtonText", &AdWindowPopup::CallToActionButtonText);
    type.member("AdPopupAnimation", &AdWindowPopup::AdPopupAnimation);
}

// AdPopupAnimation is not asked for, since the card also works without one; Init uses the other
// parts untested, apart from the button.
bool AdWindowPopup::Validate(const AdCommonSettings& commonSettings) const {
    return ValidateHelper(*this, commonSettings)
        .ValidateReference(PopupButton, "PopupButton")
        .ValidateReference(GameIcon, "GameIcon")
        .ValidateReference(GameTitleText, "GameTitleText")
        .ValidateReference(GameDescriptionText, "GameDescriptionText")
        .ValidateReference(CallToActionButtonText, "CallToActionButtonText")
        .IsValid;
}

void AdWindowPopup::Init(const AppMetadata& appMetadata, const std::string& callToActionText) {
    GameIcon->Sprite = appMetadata.AppIcon;
    GameIcon->Owner().SetActive(appMetadata.AppIcon != nullptr);
    // Title and description come with the ad, so they are escaped to keep markup in them from
    // changing how they are drawn. The call to action is put in as it is.
    GameTitleText->Value = Runtime::EscapeMarkup(appMetadata.AppTitle);
    GameDescriptionText->Value = Runtime::EscapeMarkup(appMetadata.AppDescription);
    CallToActionButtonText->Value = callToActionText;
    if (AdPopupAnimation) AdPopupAnimation->Init();
}

void AdWindowPopup::SubscribeButton(Runtime::Action action) {
    if (PopupButton) PopupButton->Clicked.Add(std::move(action));
}

void AdWindowPopup::Show() {
    Owner().SetActive(true);
    if (AdPopupAnimation) AdPopupAnimation->Show();
}

void AdWindowPopup::Hide() {
    // The object must stay active while the animation plays, so it is turned off in the callback.
    if (AdPopupAnimation)
        AdPopupAnimation->Hide([this] { Owner().SetActive(false); });
    else
        Owner().SetActive(false);
}

bool AdWindowPopup::IsShowing() const {
    return Owner().IsActive();
}

}  // namespace Quenlor
