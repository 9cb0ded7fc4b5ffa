#pragma once

#include <functional>
#include <string>

#include "game/basics/enums/ClientEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// Sends the player to the store for a newer version. It can be closed only when that is a mere
/// recommendation.
class ForceUpdateWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> InstallButton;
    Engine::Ref<Engine::SceneObject> DismissButton;

    /// Shows the window.
    void Setup(const std::string& storeLink, ForceUpdateReason reason, std::function<void()> closeAction);
};

}  // namespace Rerorod
