/*
 * Runs the bubble of one order from its appearance to its burst. Setup fills the slots and pops
 * the bubble up, CompleteItem serves single slots, and FinishOrder gives up the rest, waits for
 * the running checkmarks and then bursts. Popping up and bursting share one sequence, so the later
 * one replaces the earlier. Init must run before all of this, because it collects the slots and
 * remembers the normal scale.
 */
#include "game/kitchen/orders/OrderView.h"

#include <algorithm>

#include "engine/motion/FadeTweens.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/TransformTweens.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Image.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/orders/FlyingItemsManager.h"
#include "game/kitchen/orders/OrderItemController.h"
#include "game/kitchen/orders/OrderSlider.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/LevelStarter.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(OrderView, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderView") {
    type.base<BaseLevelComponent>();
    type.member("AppearAnim", &OrderView::AppearAnim);
    type.member("AppearDuration", &OrderView::AppearDuration);
    type.member("DisappearDuration", &OrderView::DisappearDuration);
    type.member("DisappearScale", &OrderView::DisappearScale);
    type.member("RootCanvasGroup", &OrderView::RootCanvasGroup);
    type.member("BubbleRoot", &OrderView::BubbleRoot);
    type.member("OrderSlider", &OrderView::OrderSlider);
    type.member("OrderWaveAnimation", &OrderView::OrderWaveAnimation);
    type.member("OrderWaveParticles", &OrderView::OrderWaveParticles);
    type.member("BubbleBack", &OrderView::BubbleBack);
    type.member("CustomBubbleBack", &OrderView::CustomBubbleBack);
    type.member("CustomBubbleSize", &OrderView::CustomBubbleSize);
}

void OrderView::Init(LevelStarter& starter) {
    _slots = Owner().GetComponentsInChildren<OrderItemController>();
    // Taken before any animation changes it, since both appearing and RestoreLook return to this
    // size.
    _scale = Owner().Transform.LocalScale;
    _flyingItemsManager = starter.FlyingItemsManager;
    OrderSlider->Init(*this);
}

bool OrderView::IsBoosterActive(BoosterType type) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    return boosters && boosters->IsBoosterActive({type});
}

// A slot no longer counts once its dish is served, even while its checkmark is still playing.
size_t OrderView::OpenItemsCount() const {
    return static_cast<size_t>(
        std::ranges::count_if(_slots, [](const auto& slot) { return !slot->IsFree(); }));
}

std::vector<Engine::Ref<OrderItemController>> OrderView::Setup(const std::vector<OrderItemModel>& items) {
    // Checked before anything is cleared, so an order that is too long leaves the current one
    // untouched.
    if (items.size() > _slots.size())
        throw Runtime::ArgumentException(Runtime::Format("An order of {0} dishes does not fit into {1} slots",
                                                         items.size(), _slots.size()));
    ClearSlots();
    try {
        for (size_t i = 0; i < items.size(); ++i) _slots[i]->Setup(items[i]);
    } catch (...) {
        // If the second of three dishes fails, the foods already taken for the first go back to
        // the pool, and no slot stays half filled.
        ClearSlots();
        throw;
    }
    Show();
    return {_slots.begin(), _slots.begin() + std::ssize(items)};
}

void OrderView::ClearSlots() {
    for (const auto& slot : _slots) {
        slot->FreeOrderItem();
        slot->Hide();
    }
}

void OrderView::Show() {
    BaseLevelComponent::Show();
    // Undoes HideContainer, which switches this object off.
    RootCanvasGroup->Owner().SetActive(true);
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    // Has to come before the scale is set to zero, because it restores the full scale. It also
    // shows the wave at its first frame, which is why the wave is hidden further down.
    RestoreLook();
    Owner().Transform.LocalScale = {};
    _sequence.Append(Engine::ScaleTo(Owner(), _scale, AppearDuration).SetEase(AppearAnim));
    TrySetupCustomBubble();
    // Resets the active hearts, so it must precede their appearance or it would cancel the
    // animations just begun.
    OrderSlider->HideAnimations();
    OrderSlider->AnimateHeartsAppearance();
    if (OrderWaveAnimation) OrderWaveAnimation->Hide();
    SoundHelper::PlaySound({"Bubble_Appear", "Common"});
}

void OrderView::InitHearts(int32_t numberOfHearts) {
    // Kept for PlayStartPositiveEffect, which refills to the original number and not to what is
    // left.
    _initialHeartsCount = numberOfHearts;
    OrderSlider->InitializeHearts(numberOfHearts);
}

void OrderView::SliderProgress(float progress) {
    OrderSlider->SetSliderValue(progress);
}

void OrderView::PlayStartPositiveEffect() {
    OrderSlider->AnimateTastyTime(_initialHeartsCount);
}

bool OrderView::CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender) {
    const bool isOwn = std::ranges::any_of(_slots, [&](const auto& slot) { return slot == &item; });
    // A slot of another bubble is never touched. The result is also false for a slot of this
    // bubble that is already free.
    return isOwn && item.CompleteOrderItem(orderSender);
}

Engine::Promise<> OrderView::FinishOrder() {
    // Read before the loop, which frees the open slots and would make each order look served. With
    // two of three dishes served this is false, so there are no tips and no bursting hearts.
    const bool isServed = IsFree();
    std::vector<Engine::Promise<>> checkmarks;
    try {
        for (const auto& slot : _slots) {
            if (slot->IsFree())
                checkmarks.push_back(slot->CurrentlyCompletingOrderItem);
            else
                slot->FinishOrder();
        }
        OrderSlider->AnimateHeartHide(isServed);
        AnimateCustomerTips(OrderSlider->LeftHeartsCount(), isServed, IsCompleteAllOrderBoosterActive);
    } catch (...) {
        // A failure here is only logged, so that the bubble still goes on to close.
        QL::Log::TracePromiseException(Runtime::ExceptionPtr::Current());
    }

    const Engine::Promise<> done;
    Engine::WhenAll(std::move(checkmarks))
        .Then([self = Engine::Ref<OrderView>(this), done] {
            if (self) self->Burst(done);
        })
        .Catch([done](const Runtime::ExceptionPtr& error) {
            QL::Log::TracePromiseException(error);
            // A failed checkmark skips the burst, but whoever waits for the bubble must still be
            // able to go on.
            done.Resolve();
        });
    return done;
}

void OrderView::Burst(const Engine::Promise<>& done) {
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.Append(Engine::FadeTo(*RootCanvasGroup, 0, DisappearDuration).SetEase(Engine::Ease::OutSine))
        .Join(Engine::ScaleTo(Owner(), DisappearScale, DisappearDuration).SetEase(Engine::Ease::OutSine))
        .AppendCallback([this] { RestoreLook(); })
        .OnComplete([done] { done.Resolve(); });
}

void OrderView::RestoreLook() {
    RootCanvasGroup->Alpha = 1;
    Owner().Transform.LocalScale = _scale;
    PauseFinishAnimation();
}

void OrderView::AnimateCustomerTips(int32_t heartsLeft, bool isFree, bool isCompleteByBooster) {
    if (isFree) _flyingItemsManager->FlyTips(*BubbleRoot, heartsLeft, isCompleteByBooster).Forget();
}

void OrderView::HideContainer() {
    RootCanvasGroup->Owner().SetActive(false);
}

void OrderView::PauseFinishAnimation() {
    if (OrderWaveParticles) OrderWaveParticles->Stop();
    if (!OrderWaveAnimation) return;
    OrderWaveAnimation->Show();
    OrderWaveAnimation->RewindToStartFrame();
    OrderWaveAnimation->SetupPause(true);
}

void OrderView::TrySetupCustomBubble() {
    // Both the image and the replacement sprite are needed; otherwise size and background stay as
    // they are.
    if (!CustomBubbleBack || !BubbleBack) return;
    BubbleRoot->Transform.SetSize(CustomBubbleSize);
    BubbleBack->Sprite = CustomBubbleBack;
    BubbleBack->Type = Engine::ImageType::Sliced;
}

}  // namespace Rerorod
