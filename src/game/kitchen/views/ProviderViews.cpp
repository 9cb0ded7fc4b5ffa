/*
 * Draws a food provider as a sprite, as an animation played on request, or as an animation that
 * follows the number of portions. Each Setup first finds its renderer or skeleton, then calls the
 * base Setup, which draws through UpdateAppearance, and the animated views settle their pause
 * last. Later changes arrive through the provider's events and the game's pause event. The
 * initializer at the end picks one view from a list by upgrade level and sets up all of them.
 */
#include "game/kitchen/views/ProviderViews.h"

#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/core/EventManager.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteFoodProviderView, "Rerorod.Kitchen.Views.SpriteFoodProviderView")
{
    type.base<FoodProviderView>();
    type.member("TargetSprite", &SpriteFoodProviderView::TargetSprite);
    type.member("LevelSprites", &SpriteFoodProviderView::LevelSprites);
}

DESCRIBE(AnimationFoodProviderView, "Rerorod.Kitchen.Views.AnimationFoodProviderView")
{
    type.base<FoodProviderView>();
    type.member("TargetAnimation", &AnimationFoodProviderView::TargetAnimation);
    type.member("LevelAnimations", &AnimationFoodProviderView::LevelAnimations);
    type.member("LevelSkins", &AnimationFoodProviderView::LevelSkins);
    type.member("PlayOnStart", &AnimationFoodProviderView::PlayOnStart);
}

DESCRIBE(PortionsAnimsInfo, "Rerorod.Kitchen.Views.PortionsAnimsInfo")
{ type.member("PortionsAnimations", &PortionsAnimsInfo::PortionsAnimations); }

DESCRIBE(AnimationFoodProviderPortionsView, "Rerorod.Kitchen.Views.AnimationFoodProviderPortionsView")
{
    type.base<FoodProviderView>();
    type.member("TargetAnimation", &AnimationFoodProviderPortionsView::TargetAnimation);
    type.member("StartPaused", &AnimationFoodProviderPortionsView::StartPaused);
    type.member("LevelAnimations", &AnimationFoodProviderPortionsView::LevelAnimations);
    type.member("LevelSkins", &AnimationFoodProviderPortionsView::LevelSkins);
}

DESCRIBE(UpgradeDependentFoodProviderViewInitializer,
         "Rerorod.Kitchen.Views.UpgradeDependentFoodProviderViewInitializer")
{
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &UpgradeDependentFoodProviderViewInitializer::Upgrade);
    type.member("Provider", &UpgradeDependentFoodProviderViewInitializer::Provider);
    type.member("FoodProviderViews", &UpgradeDependentFoodProviderViewInitializer::FoodProviderViews);
}

void SpriteFoodProviderView::Setup(bool enable, FoodProvider& provider) {
    // Has to come before the base Setup, which already draws and would find no renderer.
    if (!TargetSprite) TargetSprite = Owner().GetComponent<Engine::SpriteRenderer>();
    FoodProviderView::Setup(enable, provider);
    if (!TargetSprite)
        QL::Log::TraceErrorFormat(RerorodLogTag::Kitchen,
                                  "SpriteFoodProviderView.Setup: No SpriteRenderer on GO {0}", Owner().Name);
}

void SpriteFoodProviderView::UpdateAppearance() {
    // An empty list leaves the renderer's sprite alone; without the test, AtLevel would return an
    // empty asset and overwrite it.
    if (TargetSprite && !LevelSprites.empty()) TargetSprite->Sprite = AtLevel(LevelSprites, UpgradeLevel());
}

void AnimatedProviderViewBase::FindAnimation(const char* viewName) {
    // Once a skeleton has been found, a repeated Setup returns here and does not subscribe to the
    // pause event a second time.
    if (TargetAnimation) return;
    TargetAnimation = Owner().GetComponent<SkeletonAnimationWrapper>();
    if (!TargetAnimation)
        QL::Log::TraceErrorFormat(RerorodLogTag::Kitchen, "{0}.Setup: No SkeletonAnimationWrapper on GO {1}",
                                  viewName, Owner().Name);
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &AnimatedProviderViewBase::OnGamePause});
}

void AnimatedProviderViewBase::UpdateSkin() {
    if (TargetAnimation && !LevelSkins.empty())
        TargetAnimation->SetupSkin(AtLevel(LevelSkins, UpgradeLevel()));
}

void AnimatedProviderViewBase::OnGamePause(const OnPauseChanged& event) {
    // These views often hold their animation still on purpose. Going through _pause keeps such an
    // animation from starting when the game resumes.
    if (TargetAnimation) _pause.Set(*TargetAnimation, event.IsPaused);
}

void AnimationFoodProviderView::Setup(bool enable, FoodProvider& provider) {
    FindAnimation("AnimationFoodProviderView");
    FoodProviderView::Setup(enable, provider);
    // Follows the base Setup so that the pause applies to the animation which UpdateAppearance has
    // just chosen.
    if (TargetAnimation && !PlayOnStart) TargetAnimation->SetupPause(true);
}

void AnimationFoodProviderView::UpdateAppearance() {
    if (TargetAnimation && !LevelAnimations.empty())
        TargetAnimation->SetupAnimation(AtLevel(LevelAnimations, UpgradeLevel()));
    UpdateSkin();
}

void AnimationFoodProviderView::OnFoodProvideAttempted(FoodProvider* provider) {
    // The base call comes before the tests below, so the shake chosen by AnimationType does not
    // depend on there being a skeleton.
    FoodProviderView::OnFoodProvideAttempted(provider);
    if (!Owner().IsActiveInHierarchy() || !TargetAnimation) return;
    // Rewinding lets every request play from the start, even while the previous run is still
    // going.
    TargetAnimation->RewindToStartFrame();
    TargetAnimation->SetupPause(false);
}

void AnimationFoodProviderPortionsView::Setup(bool enable, FoodProvider& provider) {
    provider.OnFoodProvided.Subscribe(this, {this, &AnimationFoodProviderPortionsView::OnFoodProvided});
    provider.OnFoodReceived.Subscribe(this, {this, &AnimationFoodProviderPortionsView::OnFoodReceived});
    FindAnimation("AnimationFoodProviderPortionsView");
    FoodProviderView::Setup(enable, provider);
    if (TargetAnimation) TargetAnimation->SetupPause(true);
}

void AnimationFoodProviderPortionsView::UpdateAppearance() {
    // With an empty LevelAnimations, AtLevel returns a default entry. Its list is empty too, and
    // UpdatePortionAnim then does nothing.
    _portionsAnims = AtLevel(LevelAnimations, UpgradeLevel()).PortionsAnimations;
    UpdatePortionAnim(true);
    UpdateSkin();
}

void AnimationFoodProviderPortionsView::UpdatePortionAnim(bool startPaused) {
    if (_portionsAnims.empty()) return;  // also of a view that was never enabled, and has no provider
    const auto amount = static_cast<int32_t>(Provider->FoodModels.size());
    // The exchange stores the new amount and returns the old one, so an event that leaves the
    // count unchanged does not restart the animation. The initial -1 differs from every real count
    // and lets the first call through.
    if (amount == std::exchange(_portionsAmount, amount) || !TargetAnimation) return;
    // The list covers 0 to size - 1 portions left. With 3 entries, 2 portions use entry 2, either
    // played or set to its end. With 3 portions nothing has been taken yet: AtLevel falls back to
    // entry 2, which is paused without the jump to its end.
    const bool isFull = amount >= std::ssize(_portionsAnims);
    TargetAnimation->SetupAnimation(AtLevel(_portionsAnims, amount));
    if (startPaused && !isFull) TargetAnimation->RewindToEndFrame();
    TargetAnimation->SetupPause(startPaused || isFull);
}

void AnimationFoodProviderPortionsView::OnFoodProvided(FoodProvider*) {
    // A skipped call leaves _portionsAmount as it was, so the next update still notices the
    // difference.
    if (Owner().IsActiveInHierarchy()) UpdatePortionAnim(false);
}

void UpgradeDependentFoodProviderViewInitializer::Init(LevelStarter&) {
    // AtLevel picks the nearest view: with 2 views, level 5 gives the second and level -1 the
    // first.
    const auto chosen = AtLevel(FoodProviderViews, CurrentUpgradeLevel(Upgrade.Name));
    for (const auto& view : FoodProviderViews) view->Setup(view == chosen, *Provider);
}

}  // namespace Rerorod
