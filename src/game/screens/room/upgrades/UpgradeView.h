#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class AdButton;
class ButtonWrapper;
class IconBlock;
class LocaleTextDynamic;
class UpgradeTransition;

/// The face of an upgrade that can be bought: for coins, or share by share for videos.
class ActiveUpgradeView : public Engine::Component {
public:
    Engine::Ref<Rerorod::UpgradeTransition> UpgradeTransition;
    Engine::Ref<Rerorod::IconBlock> IconBlock;
    Engine::Ref<AdButton> AdUpgradeButton;
    Engine::Ref<LocaleTextDynamic> AdButtonText;
    Engine::Ref<ButtonWrapper> BuyUpgradeButton;
    Engine::Ref<Engine::Text> BuyUpgradePriceText;
    Engine::Ref<Engine::SceneObject> RecommendationBadge;

    void Init(const UpgradeManager::Upgrade& upgrade);

private:
    void UpdateButtons(const UpgradeManager& manager);
    void OnBuy();
    void OnAdFinished(UpgradeManager::Upgrade upgrade);

    UpgradeManager::Upgrade _upgrade;
};

/// The face of one whose next step opens at a later level.
class LockedUpgradeView : public Engine::Component {
public:
    static constexpr const char* LockedIconTextId = "Windows.UpgradeWindow.LockedText";

    Engine::Ref<Rerorod::UpgradeTransition> UpgradeTransition;
    Engine::Ref<Rerorod::IconBlock> IconBlock;
    Engine::Ref<LocaleTextDynamic> MachineIconText;

    void Init(const UpgradeManager::Upgrade& upgrade);
};

/// The face of one that has come to its end: what it does now.
class MaxOutUpgradeView : public Engine::Component {
public:
    Engine::Ref<Rerorod::IconBlock> IconBlock;
    Engine::Ref<Engine::SceneObject> PortionsLine;
    Engine::Ref<Engine::Text> PortionsCounter;
    Engine::Ref<Engine::SceneObject> TimeLine;
    Engine::Ref<Engine::Text> TimeCounter;
    Engine::Ref<Engine::SceneObject> CostLine;
    Engine::Ref<Engine::Text> CostCounter;

    void Init(const UpgradeManager::Upgrade& upgrade);
};

/// The card of one upgrade. It shows the face that fits.
class UpgradeView : public Engine::Component {
public:
    Engine::Ref<Rerorod::ActiveUpgradeView> ActiveUpgradeView;
    Engine::Ref<LockedUpgradeView> MachineUnavailableView;
    Engine::Ref<LockedUpgradeView> LockedProgressUpgradeView;
    Engine::Ref<Rerorod::MaxOutUpgradeView> MaxOutUpgradeView;

    void Init(const UpgradeManager::Upgrade& upgrade);
    void DeInit();
    bool IsAvailable() const;
};

}  // namespace Rerorod
