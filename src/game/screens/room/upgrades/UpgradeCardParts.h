#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

/// The pieces that the faces of an upgrade's card are made of.

enum class UpgradeType : int32_t { None, Portions, Speed, Cost, CostPercent };

struct UpgradeImage {
    UpgradeType Upgrade = UpgradeType::None;
    Engine::Asset<Engine::Sprite> Icon;
};

/// One value of an upgrade, behind the icon of its kind.
class UpgradeCounterView : public Engine::Component {
public:
    static constexpr const char* PortionsTextFormat = "x{0}";
    static constexpr const char* CostPercentFormat = "+{0}%";
    static constexpr const char* TimeTextFormatId = "UI.Time.Seconds";

    Engine::Ref<Engine::Image> LeftUpgradeIcon;
    /// May be missing.
    Engine::Ref<Engine::Image> RightUpgradeIcon;
    Engine::Ref<LocaleTextDynamic> MultiplierText;
    std::vector<UpgradeImage> Sprites;

    void Init(UpgradeType upgradeType, int32_t value);
    static bool IsLeftIconUsed() { return true; }
};

/// What the next step changes: from this value to that one.
class UpgradeTransition : public Engine::Component {
public:
    static constexpr const char* UpgradeNameIdFormat = "Windows.UpgradeWindow.{0}";

    Engine::Ref<UpgradeCounterView> OldUpgradeView;
    Engine::Ref<UpgradeCounterView> NewUpgradeView;
    Engine::Ref<LocaleTextDynamic> UpgradeTypeText;

    void Init(const UpgradeManager::Upgrade& upgrade);

private:
    void Show(UpgradeType type, int32_t oldValue, int32_t newValue);
};

/// One step of an upgrade: bought, to be had, or not yet.
class UpgradeStarView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> ActiveUpgrade;
    Engine::Ref<Engine::SceneObject> LockedUpgrade;
    Engine::Ref<Engine::SceneObject> AvailableUpgrade;

    void Init(bool isActive, bool isLocked);
};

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
