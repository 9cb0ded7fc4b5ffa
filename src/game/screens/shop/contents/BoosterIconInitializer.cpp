/*
 * Shows a pack's boosters as a row of icons, or as one large picture when there is a single
 * booster. The row fills its icons and, for an endless booster, sets the timer and shifts the
 * chosen objects; ResetPreset puts them back and hides the icons. The version with the large
 * picture always runs the row first and then replaces its icons if needed.
 */
#include "game/screens/shop/contents/BoosterIconInitializer.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "game/screens/shop/contents/BundleBoosterView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterIconInitializerBase, "Rerorod.Common.UI.Shop.BoosterIconInitializerBase") {
    type.base<Engine::Component>();
}

DESCRIBE(BoosterIconInitializer, "Rerorod.Common.UI.Shop.BoosterIconInitializer") {
    type.base<BoosterIconInitializerBase>();
    type.member("BoosterIcons", &BoosterIconInitializer::BoosterIcons);
    type.member("Timer", &BoosterIconInitializer::Timer);
    type.member("BoostersCanBeOffsetByTimer", &BoosterIconInitializer::BoostersCanBeOffsetByTimer);
    type.member("BoosterYOffset", &BoosterIconInitializer::BoosterYOffset);
    type.member("ShopIconsBoosterSprites", &BoosterIconInitializer::ShopIconsBoosterSprites);
}

DESCRIBE(BoosterIcon6ImagesInitializer, "Rerorod.Common.UI.Shop.BoosterIcon6ImagesInitializer") {
    type.base<BoosterIconInitializerBase>();
    type.member("BigBoosterView", &BoosterIcon6ImagesInitializer::BigBoosterView);
    type.member("BoosterIconInitializer", &BoosterIcon6ImagesInitializer::BoosterIconInitializer);
}

void BoosterIconInitializer::Validate() {
    // Icons assigned beforehand are kept. Inactive children are searched too, since unused icons
    // may be hidden.
    if (BoosterIcons.empty())
        BoosterIcons = Owner().GetComponentsInChildren<BundleBoosterView>(Engine::Inactive::Include);
    if (!Timer) Timer = Owner().GetComponentInChildren<EndlessBoosterTimer>(Engine::Inactive::Include);
}

void BoosterIconInitializer::Init(const std::vector<RewardItemInfo>& boosters,
                                  const std::string& outlineMaterial) {
    // The list is cut to the icons at hand: 5 boosters with 3 icons show the first 3. An endless
    // booster among those cut off does not set the timer either.
    const std::vector<RewardItemInfo> shown(
        boosters.begin(), boosters.begin() + std::min(std::ssize(boosters), std::ssize(BoosterIcons)));
    Rerorod::BoosterIcons::Fill(BoosterIcons, shown, *ShopIconsBoosterSprites, outlineMaterial);
    const RewardItemInfo* endless = GetRewardItem(shown, RewardItemType::EndlessBooster);
    // This comes before the return so that a row without an endless booster passes null, just as
    // ResetPreset does.
    Timer->SetupStaticTimer(endless);
    if (!endless) return;

    _originalPositions.clear();
    for (const auto& icon : BoostersCanBeOffsetByTimer) {
        // The position is saved before the shift, which adds to the current one. With an offset of
        // 20, a Y of 10 becomes 30; a second Init without a reset would make it 50 and save the
        // shifted place as the original.
        _originalPositions.push_back(icon->Transform.GetLocalPosition());
        icon->Transform.AnchoredPosition.Y += BoosterYOffset;
    }
}

void BoosterIconInitializer::ResetPreset() {
    // Positions are matched to objects by index, so the list must keep its order and length
    // between Init and reset. If nothing was shifted, there is nothing to restore.
    for (size_t i = 0; i < _originalPositions.size(); ++i)
        BoostersCanBeOffsetByTimer.at(i)->Transform.SetLocalPosition(_originalPositions[i]);
    // Once cleared, a second reset moves nothing.
    _originalPositions.clear();
    Timer->SetupStaticTimer(nullptr);
    HideBoosters();
}

void BoosterIconInitializer::HideBoosters() {
    for (const auto& icon : BoosterIcons) icon->Owner().SetActive(false);
}

void BoosterIcon6ImagesInitializer::Init(const std::vector<RewardItemInfo>& boosters,
                                         const std::string& outlineMaterial) {
    // The row runs even for a single booster, because it also handles the timer and the shift.
    BoosterIconInitializer->Init(boosters, outlineMaterial);
    BigBoosterView->Owner().SetActive(false);
    // The full list is counted, so none or two boosters stay with the row.
    if (boosters.size() != 1) return;
    // Hides just the icons. ResetPreset would also clear the timer and undo the shift that the row
    // has just made.
    BoosterIconInitializer->HideBoosters();
    BigBoosterView->Init(boosters.front(), *BoosterIconInitializer->ShopIconsBoosterSprites, outlineMaterial);
}

void BoosterIcon6ImagesInitializer::ResetPreset() {
    BoosterIconInitializer->ResetPreset();
    BigBoosterView->Owner().SetActive(false);
}

}  // namespace Rerorod
