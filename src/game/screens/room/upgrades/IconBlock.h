#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "game/screens/room/upgrades/UpgradeStarView.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

/// The picture of what is upgraded, over a star for each step.
class IconBlock : public Engine::Component {
public:
    bool UseBWImage = false;
    std::vector<Engine::Ref<UpgradeStarView>> Stars;
    Engine::Ref<Engine::Image> MachineIcon;

    void Init(const UpgradeManager::Upgrade& upgrade);

private:
    Engine::Task<> LoadMachineIcon(std::string upgradeName);
};

}  // namespace Rerorod
