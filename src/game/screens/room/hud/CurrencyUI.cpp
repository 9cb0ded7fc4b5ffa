/*
 * Keeps a counter in step with the player's balance of one currency. An ordinary CurrencyChanged
 * event counts to the new amount, unless CurrencyManager has frozen the views. A reward flight
 * drives the counter instead: SetupCounterAnimation puts back the earlier amount, and
 * StartAnimation or StartCounterAnimation counts to the present one. Rewards being shown and
 * screens being selected make it jump straight to the balance. ManualInit makes the subscriptions
 * that Deinit takes back.
 */
#include "game/screens/room/hud/CurrencyUI.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/widgets/Button.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/config/main/DefsConfig.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/room/MetaScreenManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CurrencyUI, "Rerorod.Room.UI.CurrencyUI") {
    type.base<FlyingRewardTarget>();
    type.member("CurrencyType", &CurrencyUI::CurrencyType);
    type.member("PlusIcon", &CurrencyUI::PlusIcon);
    type.member("BackgroundPatch", &CurrencyUI::BackgroundPatch);
    type.member("NeedToRedirectToShop", &CurrencyUI::NeedToRedirectToShop);
    type.member("DisableBaseInit", &CurrencyUI::DisableBaseInit);
    type.member("SourceForShop", &CurrencyUI::SourceForShop);
    type.member("TargetScaleEase", &CurrencyUI::TargetScaleEase);
    type.member("TargetAnimDuration", &CurrencyUI::TargetAnimDuration);
    type.member("PlayAddCurrencySound", &CurrencyUI::PlayAddCurrencySound);
    type.member("CoinCounterSound", &CurrencyUI::CoinCounterSound);
}

void CurrencyUI::Init() {
    if (DisableBaseInit) return;
    FlyingRewardTarget::Init();
    ManualInit();
}

void CurrencyUI::ManualInit() {
    if (BackgroundPatch)
        BackgroundPatch->SetActive(!GameState::Instance().DefsController->FeaturesInfo()->NewGameplay);
    // The first amount is set without counting, so the counter does not run up from an old value
    // when the screen appears.
    ShowAtOnce(CurrentValue());
    if (const auto button = Owner().GetComponent<ButtonWrapper>())
        button->RemoveAllAndAddListener({this, &CurrencyUI::OpenShop});
    QL::EventManager::Subscribe<RewardItemShown>(this, {this, &CurrencyUI::OnRewardItemShown});
    QL::EventManager::Subscribe<CurrencyChanged>(this, {this, &CurrencyUI::OnCurrencyChanged});
    if (const auto screens = GameState::TryGetManager<MetaScreenManager>())
        screens->OnMetaScreenSelected.Subscribe(this, {this, &CurrencyUI::OnMetaScreenSelected});
}

void CurrencyUI::Deinit() {
    // The setter of the pop holds a bare pointer to this object, so the sequence is reset along
    // with the subscriptions.
    TweenHelper::ResetSequence(_pop);
    QL::EventManager::Unsubscribe<RewardItemShown>({this, &CurrencyUI::OnRewardItemShown});
    QL::EventManager::Unsubscribe<CurrencyChanged>({this, &CurrencyUI::OnCurrencyChanged});
    if (const auto screens = GameState::TryGetManager<MetaScreenManager>())
        screens->OnMetaScreenSelected.Unsubscribe({this, &CurrencyUI::OnMetaScreenSelected});
}

int32_t CurrencyUI::CurrentValue() const {
    return GameState::Instance().CurrencyController->GetCurrencyValue(CurrencyType);
}

// The plus icon follows the argument alone, while the button also needs NeedToRedirectToShop. With
// that flag off, the button stays dead even when this is called with true.
void CurrencyUI::SetInteractable(bool enable) {
    if (PlusIcon) PlusIcon->SetActive(enable);
    if (const auto button = Owner().GetComponent<Engine::Button>())
        button->Interactable = enable && NeedToRedirectToShop;
}

void CurrencyUI::OpenShop() {
    const auto manager = GameState::TryGetManager<CurrencyManager>();
    if (manager && NeedToRedirectToShop) manager->ShowCurrencyStoreWindow(CurrencyType, -1, SourceForShop);
}

AnimatedCounter& CurrencyUI::Counter() const {
    return *Owner().GetComponent<AnimatedCounter>();
}

void CurrencyUI::ShowAtOnce(int32_t value) {
    // A count still under way is finished first, or it would go on over the value set here. Equal
    // start and end leave nothing to count.
    Counter().ForceCompleteAnimation();
    Counter().SetupStartCount(value);
    Counter().SetupEndCount(value);
}

void CurrencyUI::CountTo(int32_t value) {
    AnimatedCounter& counter = Counter();
    // Starts from what the counter holds, not from the balance. With 400 put back by
    // SetupCounterAnimation and a balance of 500, it runs from 400 to 500.
    counter.SetupStartCount(counter.Value());
    counter.SetupEndCount(value);
    counter.StartAnimation(1);
}

void CurrencyUI::OnCurrencyChanged(const CurrencyChanged& event) {
    const auto manager = GameState::TryGetManager<CurrencyManager>();
    // Events that come while the views are frozen are dropped, not stored. Nothing is lost, since
    // later updates read the balance afresh through CurrentValue.
    if (event.Type != CurrencyType || (manager && manager->FreezeViews)) return;
    CountTo(event.Value);
    if (PlayAddCurrencySound && Owner().IsActiveInHierarchy()) SoundHelper::PlaySound(CoinCounterSound);
}

void CurrencyUI::SetupCounterAnimation(RewardItemType type, int32_t changeAmount) {
    // The balance already includes the reward at this point. With 500 in hand and a change of 100,
    // the counter goes back to 400 and waits for the landing.
    if (type == RewardItemType::Currency) ShowAtOnce(CurrentValue() - changeAmount);
}

void CurrencyUI::StartAnimation(RewardItemType type) {
    PlayLandingPunch();
    StartCounterAnimation(type);
}

void CurrencyUI::StartCounterAnimation(RewardItemType type) {
    // The goal is the whole balance rather than a sum of landed parts, so a repeated call still
    // ends on the right number.
    if (type == RewardItemType::Currency) CountTo(CurrentValue());
}

void CurrencyUI::OnFlyingItemAcquired() {
    // A coin that lands during an earlier pop replaces it, so two sequences never pull at the same
    // scale.
    _pop = TweenHelper::ReplaceSequence(this, _pop);
    // The curve is the scale itself. Set to 0 ahead of the tween, the coin would blink out for a frame.
    const auto setScale = [this](float scale) { RewardTarget->Transform.LocalScale = {scale, scale, scale}; };
    // The tween runs from 0 to 1 and the ease turns that progress into the scale. With the default
    // constant curve of 1 the icon keeps its size.
    _pop.Append(Engine::TweenTo<float>(
                    this, [] { return 0.0f; }, setScale, 1, TargetAnimDuration)
                    .SetEase(TargetScaleEase));
}

}  // namespace Rerorod
