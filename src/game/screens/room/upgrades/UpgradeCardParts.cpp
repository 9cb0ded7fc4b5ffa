/*
 * Fills the pieces of an upgrade card from the config steps and the player's bought levels.
 * UpgradeTransition asks UpgradeManager for the current and the next step, picks the one
 * difference worth showing, and hands the old and new values to two UpgradeCounterViews. IconBlock
 * sets one UpgradeStarView for each step and loads the picture in the background. The Init methods
 * can be called again for another upgrade.
 */
#include "game/screens/room/upgrades/UpgradeCardParts.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/LevelId.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleTexts.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/UpgradeSpritesBundlesDownloader.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE_ENUM(UpgradeType, "Rerorod.Room.Upgrades.UpgradeType", None, Portions, Speed, Cost, CostPercent)

DESCRIBE(UpgradeImage, "Rerorod.Room.Upgrades.UpgradeImage")
{
    type.member("Upgrade", &UpgradeImage::Upgrade);
    type.member("Icon", &UpgradeImage::Icon);
}

DESCRIBE(UpgradeCounterView, "Rerorod.Room.Upgrades.UpgradeCounterView")
{
    type.base<Engine::Component>();
    type.member("LeftUpgradeIcon", &UpgradeCounterView::LeftUpgradeIcon);
    type.member("RightUpgradeIcon", &UpgradeCounterView::RightUpgradeIcon);
    type.member("MultiplierText", &UpgradeCounterView::MultiplierText);
    type.member("Sprites", &UpgradeCounterView::Sprites);
}

DESCRIBE(UpgradeTransition, "Rerorod.Room.Upgrades.UpgradeTransition")
{
    type.base<Engine::Component>();
    type.member("OldUpgradeView", &UpgradeTransition::OldUpgradeView);
    type.member("NewUpgradeView", &UpgradeTransition::NewUpgradeView);
    type.member("UpgradeTypeText", &UpgradeTransition::UpgradeTypeText);
}

DESCRIBE(UpgradeStarView, "Rerorod.Room.Upgrades.UpgradeStarView")
{
    type.base<Engine::Component>();
    type.member("ActiveUpgrade", &UpgradeStarView::ActiveUpgrade);
    type.member("LockedUpgrade", &UpgradeStarView::LockedUpgrade);
    type.member("AvailableUpgrade", &UpgradeStarView::AvailableUpgrade);
}

DESCRIBE(IconBlock, "Rerorod.Room.Upgrades.IconBlock")
{
    type.base<Engine::Component>();
    type.member("UseBWImage", &IconBlock::UseBWImage);
    type.member("Stars", &IconBlock::Stars);
    type.member("MachineIcon", &IconBlock::MachineIcon);
}

void UpgradeCounterView::Init(UpgradeType upgradeType, int32_t value) {
    // The first entry of this kind wins; a kind without an entry hides the icon instead of keeping
    // the previous one.
    const auto image = std::ranges::find(Sprites, upgradeType, &UpgradeImage::Upgrade);
    LeftUpgradeIcon->Owner().SetActive(image != Sprites.end());
    if (image != Sprites.end()) LeftUpgradeIcon->Sprite = image->Icon;
    // IsLeftIconUsed is constantly true, so a right icon, where there is one, is switched off.
    if (RightUpgradeIcon) RightUpgradeIcon->Owner().SetActive(!IsLeftIconUsed());

    switch (upgradeType) {
        case UpgradeType::Portions:
            return MultiplierText->SetTextRaw(Runtime::Format(PortionsTextFormat, value));
        case UpgradeType::Speed:
            // Only the time goes through a text id; the other kinds are written as raw text.
            return MultiplierText->SetTextFormat(TimeTextFormatId, value);
        case UpgradeType::Cost:
            return MultiplierText->SetTextRaw(Runtime::ToText(value));
        case UpgradeType::CostPercent:
            return MultiplierText->SetTextRaw(Runtime::Format(CostPercentFormat, value));
        case UpgradeType::None:
            return;
    }
}

void UpgradeTransition::Init(const UpgradeManager::Upgrade& upgrade) {
    // Hidden first, and only Show turns it on again, so each early exit leaves no stale transition
    // on the card.
    Owner().SetActive(false);
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    const UpgradeManager::Step now = manager ? manager->GetCurrentUpgradeLevelInfo(upgrade) : nullptr;
    if (!now) return;
    // A current step exists only for an upgrade that has levels, so the next one is not null here
    // either.
    const UpgradeManager::Step next = manager->GetNextUpgradeLevelInfo(upgrade);

    if (manager->HasGroupWithName(upgrade->Name)) {
        // A group shows its price change in percent. From 40 to 50 gives 50 * 100 / 40 - 100 = 25,
        // shown as "+25%"; the division drops fractions. A current price of 0 can't be divided by,
        // so the transition stays hidden.
        if (now->FoodPrice != 0)
            Show(UpgradeType::CostPercent, 0, next->FoodPrice * 100 / now->FoodPrice - 100);
    } else if (now->Portions < next->Portions) {
        // The first difference found is the only one shown: more portions, then a shorter time,
        // then the price. A step that adds portions and is also faster shows just the portions.
        Show(UpgradeType::Portions, now->Portions, next->Portions);
    } else if (next->RerorodTime < now->RerorodTime) {
        // Fractions of a second are cut off, so 3.8 to 2.5 reads as 3 to 2.
        Show(UpgradeType::Speed, Runtime::TruncateToInt32(now->RerorodTime.Sec()),
             Runtime::TruncateToInt32(next->RerorodTime.Sec()));
    } else {
        Show(UpgradeType::Cost, now->FoodPrice, next->FoodPrice);
    }
}

void UpgradeTransition::Show(UpgradeType type, int32_t oldValue, int32_t newValue) {
    Owner().SetActive(true);
    OldUpgradeView->Init(type, oldValue);
    NewUpgradeView->Init(type, newValue);
    UpgradeTypeText->SetText(Runtime::Format(UpgradeNameIdFormat, type));
}

void UpgradeStarView::Init(bool isActive, bool isLocked) {
    ActiveUpgrade->SetActive(isActive);
    LockedUpgrade->SetActive(isLocked);
    // The active and locked marks are switched independently; the available mark needs both to be
    // off.
    AvailableUpgrade->SetActive(!isActive && !isLocked);
}

void IconBlock::Init(const UpgradeManager::Upgrade& upgrade) {
    // Started but not awaited, so the stars below are set without waiting for the picture.
    LoadMachineIcon(upgrade->Name).Forget();
    const GameState& state = GameState::Instance();
    const LevelId level = state.ProgressController->MaxProgressLevel();
    const int32_t owned = state.UpgradesController->GetUpgradeLevel(upgrade->Name, level);
    int32_t step = 0;
    for (const Engine::Ref<UpgradeStarView>& star : Stars) {
        ++step;
        star->Owner().SetActive(step <= UpgradeManager::GetMaxUpgradeLevel(upgrade));
        // With one step bought, star 1 is active, while star 2 is locked or available depending on
        // its unlock level.
        star->Init(step <= owned, !UpgradeManager::IsUpgradeLevelUnlocked(upgrade, step, level));
    }
}

// The name is taken by value so that the coroutine keeps its own copy while it waits.
Engine::Task<> IconBlock::LoadMachineIcon(std::string upgradeName) {
    const auto preview = UpgradeSpritesBundlesDownloader::Instance().GetPreviewAsync(upgradeName);
    const Engine::Asset<Engine::Sprite> sprite = co_await preview;
    if (!sprite || !MachineIcon) co_return;
    MachineIcon->Sprite = sprite;
    MachineIcon->Material.SetFloat("_Gray", UseBWImage ? 1 : 0);
}

}  // namespace Rerorod
