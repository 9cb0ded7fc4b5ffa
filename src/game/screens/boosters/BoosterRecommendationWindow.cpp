/*
 * Offers boosters for a replay. Init picks the list once into _boosters, and the block, the ad
 * button and both click outcomes then work from that same list. The main button either leads to
 * the purchase of the first booster the player lacks or preselects the whole list and closes. A
 * successful ad registers the list as free for the next replay instead. Without a BoosterManager
 * the window leaves its views as they are.
 */
#include "game/screens/boosters/BoosterRecommendationWindow.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterTextGetter.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterRecommendationWindow, "Rerorod.Common.UI.BoosterRecommendationWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
    type.member("Description", &BoosterRecommendationWindow::Description);
    type.member("AdButton", &BoosterRecommendationWindow::AdButton);
    type.member("ActivateBoosterButton", &BoosterRecommendationWindow::ActivateBoosterButton);
    type.member("Blocks", &BoosterRecommendationWindow::Blocks);
    type.member("Sprites", &BoosterRecommendationWindow::Sprites);
}

// Owned boosters win over missing ones. If A and B are recommended and the player has only B, the
// result is B alone; if the player has neither, it is both, which later sends the main button to
// the purchase of A.
std::vector<BoosterType> BoosterRecommendationWindow::GetBoostersToShow() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return {};
    const std::vector<BoosterType> recommended = boosters->GetLoseLevelBoosterWindowRecommendedBooster();
    std::vector<BoosterType> had = recommended;
    std::erase_if(had, [&](BoosterType type) { return !boosters->HasBooster(type); });
    return had.empty() ? recommended : had;
}

void BoosterRecommendationWindow::Init() {
    if (!GameState::TryGetManager<BoosterManager>()) return;
    _boosters = GetBoostersToShow();
    // The text describes a single booster, so it is hidden when the list holds none or several.
    Description->Owner().SetActive(_boosters.size() == 1);
    if (_boosters.size() == 1) Description->Value = BoosterTextGetter::GetDescription(_boosters.front());
    SetupBlock();
    SetupAdButton();
    ActivateBoosterButton->RemoveAllAndAddListener(
        {this, &BoosterRecommendationWindow::OnBoosterActivationClicked});
}

void BoosterRecommendationWindow::SetupBlock() {
    _block = nullptr;
    for (const auto& block : Blocks) {
        // Every block is stopped first, including the one used by an earlier Init, before one is
        // chosen for the new list.
        block->Deinit();
        // The first block with exactly as many views as boosters wins: for two boosters, a second
        // block with two views stays hidden. If no block fits, _block remains null and all are
        // hidden.
        if (!_block && block->BoosterViews.size() == _boosters.size()) _block = block;
        block->Owner().SetActive(block == _block);
    }
    if (_block) _block->Init(Sprites, _boosters);
}

void BoosterRecommendationWindow::SetupAdButton() {
    const GameState& state = GameState::Instance();
    const int32_t minAttempts =
        state.DefsController->BalanceInfo()->ReplayBoosterRecommendationInfo.ShowAdBoosterMinAttempts;
    // Hidden by default; this method never turns it back on itself, so that is left to the
    // button's own Init.
    AdButton->Owner().SetActive(false);
    if (FirstMissingBooster() != BoosterType::None &&
        state.ProgressController->LevelTryAttempts() >= minAttempts)
        AdButton->Init(AdPlacementType::ReplayBoosterRecommendation,
                       [self = Engine::Ref<BoosterRecommendationWindow>(this)](bool success) {
                           // The ad can end after the window is gone, so the reference is tested
                           // before use.
                           if (self) self->OnAdEnded(success);
                       });
}

// The manager is used here without a null check, so callers must have made sure that it exists, as
// Init and the click handler do.
BoosterType BoosterRecommendationWindow::FirstMissingBooster() const {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    for (const BoosterType type : _boosters) {
        if (!boosters->HasBooster(type)) return type;
    }
    return BoosterType::None;
}

void BoosterRecommendationWindow::OnBoosterActivationClicked() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    // This window stays open behind the purchase. The list is checked afresh on each click, so
    // after buying A the next click moves on to B, or preselects everything if nothing is missing.
    if (const BoosterType missing = FirstMissingBooster(); missing != BoosterType::None)
        return boosters->ShowBoosterWindow(missing, false);
    for (const BoosterType type : _boosters) boosters->PreSelectedBoosters.Add(type);
    Controller()->Hide();
}

void BoosterRecommendationWindow::OnAdEnded(bool success) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!success || !boosters) return;
    // The whole list becomes free, not just the boosters that are missing.
    boosters->RegisterFreeBoosterForNextReplay(_boosters);
    HideWhenOnTop(Controller());
}

void BoosterRecommendationWindow::DeInit() {
    if (_block) _block->Deinit();
}

}  // namespace Rerorod
