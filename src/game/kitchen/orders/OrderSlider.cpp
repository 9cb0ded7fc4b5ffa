/*
 * Spreads the patience bar over a row of hearts and tracks which of them still have something
 * left. InitializeHearts fills the list of active hearts, and SetSliderValue moves each one that
 * runs empty to a second list. The animations read these lists to decide on order and delay, and a
 * refill ends by building them anew. Init must come first, since the count events carry the order
 * view.
 */
#include "game/kitchen/orders/OrderSlider.h"

#include <algorithm>

#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/kitchen/orders/FloatingPictures.h"
#include "game/kitchen/orders/OrderHeart.h"
#include "game/kitchen/orders/OrderView.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OrderSlider, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderSlider") {
    type.base<SliderWrapper>();
    type.member("Hearts", &OrderSlider::Hearts);
    type.member("DelayBetweenHeartsHide", &OrderSlider::DelayBetweenHeartsHide);
    type.member("DelayBetweenHeartsAppear", &OrderSlider::DelayBetweenHeartsAppear);
    type.member("Frame", &OrderSlider::Frame);
    type.member("TastyTimeBarAnimation", &OrderSlider::TastyTimeBarAnimation);
    type.member("EventItemsAnimator", &OrderSlider::EventItemsAnimator);
}

void OrderSlider::Init(OrderView& orderView) {
    _orderView = &orderView;
    Slider()->SetValue(1);
    if (Frame) Frame->Hide();
    if (EventItemsAnimator) EventItemsAnimator->Init();
}

void OrderSlider::InitializeHearts(int32_t numberOfHearts) {
    Reset();
    // Four hearts get 0.25 each: the first covers 1 to 0.75, the last 0.25 to 0. The lower limit
    // of 1 avoids a division by zero when no hearts are asked for.
    const float stretch = 1 / static_cast<float>(std::max(numberOfHearts, 1));
    for (int32_t i = 0; i < std::ssize(Hearts); ++i) {
        const Engine::Ref<OrderHeart>& heart = Hearts[static_cast<size_t>(i)];
        heart->Owner().SetActive(i < numberOfHearts);
        if (i >= numberOfHearts) continue;
        heart->Init(1 - static_cast<float>(i) * stretch, 1 - static_cast<float>(i + 1) * stretch, *this);
        _activeHearts.push_back(heart);
    }
    FireHeartCount();
}

void OrderSlider::Reset() {
    // What is left of a burst or a refill belongs to the hearts as they were.
    Sequence.Kill();
    _activeHearts.clear();
    _deactivatedHearts.clear();
    // Covers the whole row, also hearts that are empty or not in use, since any of them may be
    // active in the next setup.
    for (const Engine::Ref<OrderHeart>& heart : Hearts) heart->Reset();
}

void OrderSlider::SetSliderValue(float value) {
    Slider()->SetValue(value);
    // Acts only when the value crosses 0.25, otherwise each update would restart the loop of the
    // frame.
    if (const bool isShort = value < 0.25f; Frame && isShort != Frame->Owner().IsActive()) {
        Frame->Owner().SetActive(isShort);
        if (isShort) Frame->RestartAnimationLoop();
    }
    // Walks over a copy, because hearts are erased from the list on the way. A drop from 0.8 to
    // 0.4 with four hearts empties two of them in one call and fires the counts 3 and 2.
    for (const Engine::Ref<OrderHeart>& heart : std::vector<Engine::Ref<OrderHeart>>(_activeHearts)) {
        heart->UpdateHeartState(value);
        if (heart->IsHeartActive()) continue;
        std::erase(_activeHearts, heart);
        _deactivatedHearts.push_back(heart);
        FireHeartCount();
    }
}

void OrderSlider::FireHeartCount() {
    QL::EventManager::Fire(OrderHeartCountChanged{_orderView.Get(), LeftHeartsCount()});
}

bool OrderSlider::IsEventActive() {
    return GameState::Instance().CascadeEventController->IsEventActive();
}

void OrderSlider::AnimateHeartsAppearance() {
    // Counts down, so the last heart pops in first: three hearts wait 0.3, 0.2 and 0.1 s by
    // default.
    int32_t turn = LeftHeartsCount();
    for (const Engine::Ref<OrderHeart>& heart : _activeHearts)
        heart->AnimateAppearance(DelayBetweenHeartsAppear * static_cast<float>(turn--));
}

void OrderSlider::AnimateHeartHide(bool isFree) {
    if (!isFree) return;
    Sequence = TweenHelper::ReplaceSequence(this, Sequence);
    // Empty hearts go first, each list from its back. With four hearts of which the first two are
    // empty, the order is 2, 1, 4, 3.
    for (const auto* hearts : {&_deactivatedHearts, &_activeHearts}) {
        for (auto heart = hearts->rbegin(); heart != hearts->rend(); ++heart)
            Sequence.AppendCallback([heart = *heart] { heart->AnimateDisappearance(); })
                .AppendInterval(DelayBetweenHeartsHide);
    }
}

void OrderSlider::AnimateTastyTime(int32_t numberOfHearts) {
    if (TastyTimeBarAnimation) {
        TastyTimeBarAnimation->Show();
        TastyTimeBarAnimation->PlayFirstAnimation();
    }
    // For three hearts the delays are 0.3, 0.2 and 0.1 s, so the end falls at 0.6 + 0.6 = 1.2 s,
    // after the last heart has filled.
    float end = 0.6f;
    for (int32_t i = 0; i < numberOfHearts; ++i) {
        const float delay = 0.1f * static_cast<float>(numberOfHearts - i);
        Hearts.at(static_cast<size_t>(i))->AnimateTastyTime(delay);
        end += delay;
    }
    Sequence = TweenHelper::ReplaceSequence(this, Sequence);
    // Only this makes emptied hearts active again. Until then they look full but are not counted.
    Sequence.InsertCallback(end, [this, numberOfHearts] { InitializeHearts(numberOfHearts); });
}

void OrderSlider::AnimateEventItem(Engine::Vector3 position) {
    // The event is checked again, as it may have ended since the heart began to burst.
    if (EventItemsAnimator && IsEventActive()) EventItemsAnimator->ShowEventItems(position, 1);
}

void OrderSlider::HideAnimations() {
    if (TastyTimeBarAnimation) {
        TastyTimeBarAnimation->Hide();
        TastyTimeBarAnimation->RewindToStartFrame();
    }
    for (const Engine::Ref<OrderHeart>& heart : _activeHearts) heart->Reset();
}

}  // namespace Rerorod
