/*
 * Draws the card of one upgrade with the face that its status calls for. UpgradeView::Init
 * switches all faces off and starts the right one, which turns itself on through ShowFace and asks
 * the manager for its figures. The face for buying also takes input: a press pays coins, while
 * finished videos are counted until there are enough to take the step at price 0. The manager is
 * looked up again on each call rather than kept, so the cards have to cope with its absence.
 */
#include "game/screens/room/upgrades/UpgradeView.h"

#include <memory>
#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/upgrades/IconBlock.h"
#include "game/screens/room/upgrades/UpgradeCounterView.h"
#include "game/screens/room/upgrades/UpgradeTransition.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(ActiveUpgradeView, "Rerorod.Room.Upgrades.ActiveUpgradeView") {
    type.base<Engine::Component>();
    type.member("UpgradeTransition", &ActiveUpgradeView::UpgradeTransition);
    type.member("IconBlock", &ActiveUpgradeView::IconBlock);
    type.member("AdUpgradeButton", &ActiveUpgradeView::AdUpgradeButton);
    type.member("AdButtonText", &ActiveUpgradeView::AdButtonText);
    type.member("BuyUpgradeButton", &ActiveUpgradeView::BuyUpgradeButton);
    type.member("BuyUpgradePriceText", &ActiveUpgradeView::BuyUpgradePriceText);
    type.member("RecommendationBadge", &ActiveUpgradeView::RecommendationBadge);
}

DESCRIBE(LockedUpgradeView, "Rerorod.Room.Upgrades.LockedUpgradeView") {
    type.base<Engine::Component>();
    type.member("UpgradeTransition", &LockedUpgradeView::UpgradeTransition);
    type.member("IconBlock", &LockedUpgradeView::IconBlock);
    type.member("MachineIconText", &LockedUpgradeView::MachineIconText);
}

DESCRIBE(MaxOutUpgradeView, "Rerorod.Room.Upgrades.MaxOutUpgradeView") {
    type.base<Engine::Component>();
    type.member("IconBlock", &MaxOutUpgradeView::IconBlock);
    type.member("PortionsLine", &MaxOutUpgradeView::PortionsLine);
    type.member("PortionsCounter", &MaxOutUpgradeView::PortionsCounter);
    type.member("TimeLine", &MaxOutUpgradeView::TimeLine);
    type.member("TimeCounter", &MaxOutUpgradeView::TimeCounter);
    type.member("CostLine", &MaxOutUpgradeView::CostLine);
    type.member("CostCounter", &MaxOutUpgradeView::CostCounter);
}

DESCRIBE(UpgradeView, "Rerorod.Room.Upgrades.UpgradeView") {
    type.base<Engine::Component>();
    type.member("ActiveUpgradeView", &UpgradeView::ActiveUpgradeView);
    type.member("MachineUnavailableView", &UpgradeView::MachineUnavailableView);
    type.member("LockedProgressUpgradeView", &UpgradeView::LockedProgressUpgradeView);
    type.member("MaxOutUpgradeView", &UpgradeView::MaxOutUpgradeView);
}

/// A face is shown only when there is a manager to tell it what to say.
static std::shared_ptr<UpgradeManager> ShowFace(const Engine::Component& face) {
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    if (!manager)
        QL::Log::TraceError(RerorodLogTag::Behaviour, "Can't init upgrade view - upgrade manager not found");
    // Without a manager the face is switched off and null goes back, which the callers take as the
    // sign to stop.
    face.Owner().SetActive(manager != nullptr);
    return manager;
}

void ActiveUpgradeView::Init(const UpgradeManager::Upgrade& upgrade) {
    const auto manager = ShowFace(*this);
    if (!manager) return;
    _upgrade = upgrade;
    RecommendationBadge->SetActive(manager->IsRecommended(upgrade));
    UpgradeTransition->Init(upgrade);
    IconBlock->Init(upgrade);
    // The old listener has to go, because a card can be set up more than once and a single press
    // would otherwise buy once for each setup.
    BuyUpgradeButton->RemoveAllAndAddListener({this, &ActiveUpgradeView::OnBuy});
    UpdateButtons(*manager);
}

void ActiveUpgradeView::UpdateButtons(const UpgradeManager& manager) {
    const int32_t price = manager.GetUpgradePrice(_upgrade);
    BuyUpgradePriceText->Value = Runtime::ToText(price);
    // Hidden before the check, so an upgrade that cannot be paid for with videos leaves here with
    // just its coin price.
    AdUpgradeButton->Owner().SetActive(false);
    if (!manager.CanShowAdUpgradeButton(_upgrade)) return;

    const std::string& name = _upgrade->Name;
    const int32_t reduction = manager.GetAdUpgradePriceReduction(name, 1);
    // True when one more video is enough: with 3 needed and 2 watched, 1 is left.
    const bool isLastAd = manager.GetNeededAdCountForUpgrade(name) - manager.GetWatchedAdCount(name) <= 1;
    // The last video completes the purchase, so it gets the plain caption instead of a share.
    // Otherwise the share is a percentage of the price: 50 coins off 400 is 12.5, which rounds to
    // the even 12 and reads "-12%". The 100.0 keeps the division from dropping the fraction before
    // it is rounded.
    if (isLastAd || reduction == 0)
        AdButtonText->SetText("Windows.UpgradesWindow.AdButton");
    else
        AdButtonText->SetTextRaw(Runtime::Format("-{0}%", Runtime::RoundHalfEven(100.0 * reduction / price)));
    // The video ends later, when the card may be gone or show another upgrade. The reference is
    // therefore tested before use, and the upgrade is captured here so that the video counts for
    // the one it was started for.
    AdUpgradeButton->Init(AdPlacementType::Upgrade,
                          [view = Engine::Ref(this), upgrade = _upgrade](bool success) {
                              if (success && view) view->OnAdFinished(upgrade);
                          });
}

// The price is asked for again at the press, not read back from the text on the button.
void ActiveUpgradeView::OnBuy() {
    const UpgradeManager::Upgrade upgrade = _upgrade;  // the purchase sets all cards up anew
    if (const auto manager = GameState::TryGetManager<UpgradeManager>())
        manager->TryBuyUpgrade(upgrade, manager->GetUpgradePrice(upgrade), true);
}

void ActiveUpgradeView::OnAdFinished(UpgradeManager::Upgrade upgrade) {
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    if (!manager) return;
    manager->IncrementAdWatchedCount(upgrade->Name);
    UpdateButtons(*manager);
    // The count has just gone up, so with 3 needed the third video buys the step at price 0.
    // Earlier ones only refresh the buttons.
    if (manager->GetWatchedAdCount(upgrade->Name) >= manager->GetNeededAdCountForUpgrade(upgrade->Name))
        manager->TryBuyUpgrade(upgrade, 0, true);
}

void LockedUpgradeView::Init(const UpgradeManager::Upgrade& upgrade) {
    const auto manager = ShowFace(*this);
    if (!manager) return;
    UpgradeTransition->Init(upgrade);
    IconBlock->Init(upgrade);
    const UpgradeManager::Step next = manager->GetNextUpgradeLevelInfo(upgrade);
    MachineIconText->Owner().SetActive(next != nullptr);
    // UnlockLevel counts within the episode, while the text gives a number for the whole game: an
    // UnlockLevel of 4 asks for the global index of episode level 5.
    if (next)
        MachineIconText->SetTextFormat(
            LockedIconTextId, GameState::Instance().ProgressController->GetGlobalIndexForCurrentEpisodeLevel(
                                  next->UnlockLevel + 1));
}

/// What the last step has added to the prices of a group.
static std::string LastGainText(const UpgradeManager::Upgrade& group) {
    const int32_t last = UpgradeManager::GetMaxUpgradeLevel(group);
    // The manager returns the nearest step there is, so a group with a single step is compared
    // with itself and gains 0. With prices of 40 and then 50 the result is 5000 / 40 - 100 = 25. A
    // price of zero cannot be divided by and gets a fixed text.
    const int32_t before = UpgradeManager::GetUpgradeLevelInfo(group, last - 1)->FoodPrice;
    if (before == 0) return "+Nan%";
    return Runtime::Format(UpgradeCounterView::CostPercentFormat,
                           UpgradeManager::GetUpgradeLevelInfo(group, last)->FoodPrice * 100 / before - 100);
}

void MaxOutUpgradeView::Init(const UpgradeManager::Upgrade& upgrade) {
    const auto manager = ShowFace(*this);
    const UpgradeManager::Step last = UpgradeManager::GetMaxUpgradeLevelInfo(upgrade);
    if (!manager || !last) return;
    IconBlock->Init(upgrade);
    PortionsLine->SetActive(last->Portions > 0);
    PortionsCounter->Value = Runtime::Format(UpgradeCounterView::PortionsTextFormat, last->Portions);
    // Cut to whole seconds before the test, so a time below one second counts as 0 and hides its
    // line.
    const int32_t seconds = Runtime::TruncateToInt32(last->RerorodTime.Sec());
    TimeLine->SetActive(seconds > 0);
    TimeCounter->Value = Runtime::ToText(seconds);
    const bool isGroup = manager->HasGroupWithName(upgrade->Name);
    // Prices matter for groups and food. For other upgrades the line stays hidden, though its text
    // is still filled in below.
    CostLine->SetActive(isGroup || manager->IsFoodUpgrade(upgrade->Name));
    CostCounter->Value = isGroup ? LastGainText(upgrade) : Runtime::ToText(last->FoodPrice);
}

void UpgradeView::Init(const UpgradeManager::Upgrade& upgrade) {
    // Clears the face of an earlier setup, since the status may have changed and two faces would
    // show at once. It switches the card itself off too, so the card must be turned on after this
    // call.
    DeInit();
    Owner().SetActive(true);
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    if (!manager) return;
    // The two locked states use the same class but separate scene objects, so each can have its
    // own look.
    switch (manager->GetUpgradeStatus(upgrade)) {
        case UpgradeStatus::FullyUpgraded:
            return MaxOutUpgradeView->Init(upgrade);
        case UpgradeStatus::Available:
            return ActiveUpgradeView->Init(upgrade);
        case UpgradeStatus::MachineLocked:
            return MachineUnavailableView->Init(upgrade);
        case UpgradeStatus::LevelLocked:
            return LockedProgressUpgradeView->Init(upgrade);
    }
}

void UpgradeView::DeInit() {
    for (Engine::SceneObject* object :
         {&Owner(), &ActiveUpgradeView->Owner(), &MachineUnavailableView->Owner(),
          &LockedProgressUpgradeView->Owner(), &MaxOutUpgradeView->Owner()})
        object->SetActive(false);
}

// Reads the face on show instead of asking the manager, so the answer is as old as the last Init.
bool UpgradeView::IsAvailable() const {
    return ActiveUpgradeView->Owner().IsActive();
}

}  // namespace Rerorod
