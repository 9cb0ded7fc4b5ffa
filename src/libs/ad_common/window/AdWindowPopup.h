#pragma once

#include "engine/objects/Component.h"
#include "libs/ad_common/AdUnit.h"
#include "runtime/Delegate.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Quenlor {

class AdCommonSettings;
class AdWindowPopupAnimation;

/// The card over an ad that names the advertised app and invites the player to get it.
class AdWindowPopup : public Engine::Component {
public:
    using Component::Validate;
    bool Validate(const AdCommonSettings& commonSettings) const;

    void Init(const AppMetadata& appMetadata, const std::string& callToActionText);
    void SubscribeButton(Runtime::Action action);
    void Show();
    void Hide();
    bool IsShowing() const;

    Engine::Ref<Engine::Button> PopupButton;
    Engine::Ref<Engine::Image> GameIcon;
    Engine::Ref<Engine::Text> GameTitleText;
    Engine::Ref<Engine::Text> GameDescriptionText;
    Engine::Ref<Engine::Text> CallToActionButtonText;
    /// May be empty.
    Engine::Ref<AdWindowPopupAnimation> AdPopupAnimation;
};

}  // namespace Quenlor
