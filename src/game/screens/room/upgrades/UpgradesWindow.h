#pragma once

#include <functional>

#include "engine/objects/Ref.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class UpgradesPanel;

/// The list of upgrades as a window, for offering them before a level.
/// No flow opens it: the main screen has a tab for them, the UpgradesMetaScreen.
class UpgradesWindow : public BaseWindow {
public:
    Engine::Ref<Rerorod::UpgradesPanel> UpgradesPanel;

    /// The callback follows a window that the player did not ask for.
    void Init(bool openedManually, std::function<void()> startLevelCallback);
    void DeInit() override;
};

}  // namespace Rerorod
