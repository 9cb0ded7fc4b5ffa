/*
 * Fills the upgrades panel with sorted cards and scrolls to the first one that can be bought. Init
 * fetches the visible upgrades, orders them, sets up the cards and then subscribes to purchases,
 * resets and tutorials; Deinit ends those subscriptions. Without a manager the list stays empty,
 * the empty view shows and nothing is subscribed. The order of cards and upgrades is the same,
 * index by index.
 */
#include "game/screens/room/upgrades/UpgradesPanel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/room/upgrades/UpgradeView.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradesPanel, "Rerorod.Room.Upgrades.UpgradesPanel") {
    type.base<Engine::Component>();
    type.member("CloseWindowButton", &UpgradesPanel::CloseWindowButton);
    type.member("CloseWindowButtonText", &UpgradesPanel::CloseWindowButtonText);
    type.member("UpgradeViews", &UpgradesPanel::UpgradeViews);
    type.member("CurrencyUI", &UpgradesPanel::CurrencyUI);
    type.member("ScrollRect", &UpgradesPanel::ScrollRect);
    type.member("EmptyView", &UpgradesPanel::EmptyView);
}

void UpgradesPanel::Init(bool openedManually) {
    _openedManually = openedManually;
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    _upgrades =
        manager ? GetSortedInfos(manager->GetVisibleUpgradeInfos()) : std::vector<UpgradeManager::Upgrade>();
    CloseWindowButton->SetActive(!openedManually);
    CloseWindowButtonText->SetText(SkipTextId);
    CurrencyUI->Owner().SetActive(!_upgrades.empty());
    EmptyView->SetActive(_upgrades.empty());
    ShowCards();
    if (!manager) return;

    CurrencyUI->ManualInit();
    ScrollToFirstAvailableUpgrade();
    QL::EventManager::Subscribe<UpgradePurchased>(this, {this, &UpgradesPanel::OnUpgradePurchased});
    QL::EventManager::Subscribe<UpgradeReset>(this, {this, &UpgradesPanel::OnUpgradeReset});
    QL::EventManager::Subscribe<TutorialStart>(this, {this, &UpgradesPanel::OnTutorialStart});
    QL::EventManager::Subscribe<TutorialComplete>(this, {this, &UpgradesPanel::OnTutorialComplete});
}

// Each subscription made in Init is ended here. The handlers are bound to this panel, so a new one
// needs its line in both places.
void UpgradesPanel::Deinit() {
    CurrencyUI->Deinit();
    QL::EventManager::Unsubscribe<UpgradePurchased>({this, &UpgradesPanel::OnUpgradePurchased});
    QL::EventManager::Unsubscribe<UpgradeReset>({this, &UpgradesPanel::OnUpgradeReset});
    QL::EventManager::Unsubscribe<TutorialStart>({this, &UpgradesPanel::OnTutorialStart});
    QL::EventManager::Unsubscribe<TutorialComplete>({this, &UpgradesPanel::OnTutorialComplete});
}

void UpgradesPanel::ShowCards() {
    // Cards are reused by position: with 8 cards and 5 upgrades, the last 3 are switched off, as
    // they may still show something from before.
    for (size_t i = 0; i < UpgradeViews.size(); ++i) {
        if (i < _upgrades.size())
            UpgradeViews[i]->Init(_upgrades[i]);
        else
            UpgradeViews[i]->DeInit();
    }
    // Sizes and positions must be up to date at once, because Init goes on to scroll by them.
    Engine::Layout::RebuildNow(&ScrollRect->Owner());
}

std::vector<UpgradeManager::Upgrade> UpgradesPanel::GetSortedInfos(
    std::vector<UpgradeManager::Upgrade> upgrades) {
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    if (!manager) return upgrades;
    // Pairs compare by group first, then by number: finished upgrades, then those for sale by
    // recommendation level, then locked ones by unlock level. So {1, 7} comes before {2, 3},
    // although 3 is the lower level.
    const auto rank = [&](const UpgradeManager::Upgrade& upgrade) -> std::pair<int, int32_t> {
        const UpgradeStatus status = manager->GetUpgradeStatus(upgrade);
        if (status == UpgradeStatus::FullyUpgraded) return {0, 0};
        if (status == UpgradeStatus::Available) return {1, manager->GetRecommendationLevel(upgrade)};
        return {2, manager->GetNextUpgradeLevelInfo(upgrade)->UnlockLevel};
    };
    // Stable, so upgrades of equal rank keep the order in which the manager gave them.
    std::ranges::stable_sort(upgrades, {}, rank);
    return upgrades;
}

void UpgradesPanel::ScrollToFirstAvailableUpgrade() {
    const auto first =
        std::ranges::find_if(UpgradeViews, [](const auto& card) { return card->IsAvailable(); });
    const float range =
        ScrollRect->Content->Transform.GetSize().Y - ScrollRect->Owner().Transform.GetSize().Y;
    // Stays at the top when nothing is for sale, when the card is among the first two, or when the
    // content fits the view. The last test also keeps zero out of the division below.
    if (first == UpgradeViews.end() || first - UpgradeViews.begin() < 2 || range <= 0) {
        ScrollRect->SetVerticalPosition(1);
        return;
    }
    // The card before it stays in sight.
    const float depth = std::abs((*(first - 1))->Owner().Transform.AnchoredPosition.Y);
    // Position 1 is the top and 0 the bottom. With a range of 1200 and the previous card at a
    // depth of 600, this gives 1 - 0.5 + 0.065 = 0.565; the clamp holds the sum within the
    // scroll's limits.
    ScrollRect->SetVerticalPosition(std::clamp(1 - depth / range + 0.065f, 0.0f, 1.0f));
}

void UpgradesPanel::OnShown() {
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    if (!manager) return;
    manager->IsUpgradeWindowShown = true;
    QL::EventManager::Fire(UpgradesPanelShown{});
}

// Scrolling by hand is off while the upgrade shop tutorial runs and comes back when it completes;
// other tutorials leave it alone.
void UpgradesPanel::OnTutorialStart(const TutorialStart& event) {
    if (event.TutorialName == TutorialsManager::UpgradeShop) ScrollRect->Vertical = false;
}

void UpgradesPanel::OnTutorialComplete(const TutorialComplete& event) {
    if (event.TutorialName == TutorialsManager::UpgradeShop) ScrollRect->Vertical = true;
}

}  // namespace Rerorod
