#include "game/screens/lives/RestoreLifeAdButton.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RestoreLifeAdButton, "Rerorod.Room.UI.RestoreLifeAdButton") {
    type.base<Engine::Component>();
    type.member("Button", &RestoreLifeAdButton::Button);
    type.member("AdButtonText", &RestoreLifeAdButton::AdButtonText);
}

void RestoreLifeAdButton::Init(std::function<void()> action) {
    _action = std::move(action);
    AdButtonText->SetText(AdTextId);
    Button->RemoveAllAndAddListener({this, &RestoreLifeAdButton::OnClick});
    Owner().SetActive(IsAdOffered(AdPlacementType::Life));
}

void RestoreLifeAdButton::Deinit() {
    Button->RemoveAllListeners();
}

void RestoreLifeAdButton::OnClick() {
    ShowAdOrExplain(AdPlacementType::Life, [action = _action](bool success) {
        if (success) action();
    });
}

}  // namespace Rerorod
