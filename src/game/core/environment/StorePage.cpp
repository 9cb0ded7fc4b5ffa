/*
 * Opens a link through the device, or shows a sheet with a message when the link is empty.
 */
#include "game/core/environment/StorePage.h"

#include "engine/device/Device.h"
#include "services/Sheet.h"

namespace Rerorod {

void OpenStorePage(const std::string& link) {
    if (!link.empty()) return Engine::Device::Shared().OpenUrl(link);
    Services::Sheet::Show({"Test store page", "On a phone the game's page in the store would open here."})
        .Forget();
}

}  // namespace Rerorod
