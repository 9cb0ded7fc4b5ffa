/*
 * Shows and hides the loading notice by switching its object on and off.
 */
#include "libs/ad_common/window/AdLoader.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "libs/ad_common/LocalizationManager.h"

namespace Quenlor {

DESCRIBE(AdLoader, "Quenlor.AdCommon.UI.AdLoader") {
    type.base<Engine::Component>();
    type.member("LoadingText", &AdLoader::LoadingText);
}

void AdLoader::Show(LocalizationManager& localizationManager) {
    // The text is fetched at each Show, so it follows a changed language; without a text field the
    // notice still appears.
    if (LoadingText) LoadingText->Value = localizationManager.GetLocalizedValueByKey(LocaleKeys::Loading);
    Owner().SetActive(true);
}

void AdLoader::Hide() {
    Owner().SetActive(false);
}

}  // namespace Quenlor
