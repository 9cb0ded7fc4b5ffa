/*
 * Picks the sprite of a machine from the pair for its upgrade level, according to whether its
 * places cook. Init sets the level and the idle picture, and from then on the events of the places
 * call ShowPicture. With ChangeAfterRerorodAnimation the cooking picture waits for the animation's
 * completion event, while the way back to idle stays the same.
 */
#include "game/kitchen/views/machines/RerorodStageDependentView.h"

#include <algorithm>

#include "engine/ui/SpriteRenderer.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/views/ViewBases.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelRerorodSprite, "Rerorod.Kitchen.Views.LevelRerorodSprite") {
    type.member("Rerorod", &LevelRerorodSprite::Rerorod);
    type.member("Idle", &LevelRerorodSprite::Idle);
}

DESCRIBE(RerorodStageDependentView, "Rerorod.Kitchen.Views.RerorodStageDependentView") {
    type.base<BaseLevelComponent>();
    type.member("RerorodPlaces", &RerorodStageDependentView::RerorodPlaces);
    type.member("Upgrade", &RerorodStageDependentView::Upgrade);
    type.member("LevelSprites", &RerorodStageDependentView::LevelSprites);
    type.member("SetupIdleIfFoodReady", &RerorodStageDependentView::SetupIdleIfFoodReady);
    type.member("ChangeAfterRerorodAnimation", &RerorodStageDependentView::ChangeAfterRerorodAnimation);
    type.member("RerorodAnimation", &RerorodStageDependentView::RerorodAnimation);
}

void RerorodStageDependentView::SetCurLevel(int32_t level) {
    _curLevel = level;
    ShowPicture(false);
}

void RerorodStageDependentView::Init(LevelStarter&) {
    // The level comes before the subscriptions, because ShowPicture reads it on each event.
    SetCurLevel(CurrentUpgradeLevel(Upgrade.Name, -1));
    for (const auto& place : RerorodPlaces) {
        place->OnRerorodStarted.Subscribe(this, {this, &RerorodStageDependentView::OnRerorodStarted});
        place->OnRerorodStopped.Subscribe(this, {this, &RerorodStageDependentView::OnRerorodStopped});
        place->OnStateChanged.Subscribe(this, {this, &RerorodStageDependentView::OnStateChanged});
    }
    // The animation is touched only with this flag on, so it need not be set otherwise.
    if (ChangeAfterRerorodAnimation)
        RerorodAnimation->OnCompleteAnimation.Subscribe(
            this, {this, &RerorodStageDependentView::OnAnimationComplete});
}

void RerorodStageDependentView::ShowPicture(bool isRerorod) {
    // Without sprites the renderer keeps the picture it has.
    if (LevelSprites.empty()) return;
    const LevelRerorodSprite sprites = AtLevel(LevelSprites, _curLevel);
    Owner().GetComponent<Engine::SpriteRenderer>()->Sprite = isRerorod ? sprites.Rerorod : sprites.Idle;
}

void RerorodStageDependentView::OnRerorodStarted(BaseRerorodPlace*) {
    if (!ChangeAfterRerorodAnimation) ShowPicture(true);
}

void RerorodStageDependentView::OnRerorodStopped(BaseRerorodPlace*) {
    // One place that stops is not enough while another still cooks.
    if (!IsAnyRerorod(RerorodPlaces)) ShowPicture(false);
}

void RerorodStageDependentView::OnStateChanged(const FoodPlaceState&) {
    const auto isDone = [](const auto& place) { return place->Place()->ContainsOnlyReady(); };
    // Idle may come before cooking is reported as stopped, but only when each place holds nothing
    // but ready food: with one ready and one raw, the picture stays.
    if (SetupIdleIfFoodReady && std::ranges::all_of(RerorodPlaces, isDone)) ShowPicture(false);
}

}  // namespace Rerorod
