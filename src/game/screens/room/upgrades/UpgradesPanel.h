#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Engine {
class SceneObject;
class ScrollView;
}  // namespace Engine

namespace Rerorod {

class CurrencyUI;
class LocaleTextDynamic;
class UpgradeView;
struct TutorialComplete;
struct TutorialStart;
struct UpgradePurchased;
struct UpgradeReset;

/// The kitchen's upgrades as a list of cards: finished ones first, then those to be had, then the locked
/// ones. A purchase changes the faces, but no card moves. In a scene without an UpgradeManager it has nothing
/// to list, and says so.
class UpgradesPanel : public Engine::Component {
public:
    static constexpr const char* SkipTextId = "Windows.UpgradeWindow.SkipText";

    /// For a player who has not asked for the list.
    Engine::Ref<Engine::SceneObject> CloseWindowButton;
    Engine::Ref<LocaleTextDynamic> CloseWindowButtonText;
    /// Upgrades beyond these are not shown.
    std::vector<Engine::Ref<UpgradeView>> UpgradeViews;
    Engine::Ref<Rerorod::CurrencyUI> CurrencyUI;
    Engine::Ref<Engine::ScrollView> ScrollRect;
    Engine::Ref<Engine::SceneObject> EmptyView;

    void Init(bool openedManually);
    void Deinit();
    void OnShown();
    void ScrollToFirstAvailableUpgrade();
    static std::vector<UpgradeManager::Upgrade> GetSortedInfos(std::vector<UpgradeManager::Upgrade> upgrades);

private:
    void ShowCards();
    void OnUpgradePurchased(const UpgradePurchased&) { ShowCards(); }
    void OnUpgradeReset(const UpgradeReset&) { Init(_openedManually); }
    void OnTutorialStart(const TutorialStart& event);
    void OnTutorialComplete(const TutorialComplete& event);

    bool _openedManually = false;
    std::vector<UpgradeManager::Upgrade> _upgrades;
};

}  // namespace Rerorod
