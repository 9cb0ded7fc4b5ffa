/*
 * Lets a text such as "+15" pop up, float and fade, with texts taken from a pool. Init fills the
 * pool, ShowCoinsText takes a text out, and the end of its animation gives it back through
 * Release. A text is thus either idle, hidden and in _idleTexts, or held by its running sequence.
 */
#include "game/screens/level/hud/kitchen/CoinsTextAnimator.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/motion/Tween.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(CoinsTextAnimator, "Rerorod.Kitchen.UI.CoinsTextAnimator") {
    type.base<Engine::Component>();
    type.member("CoinsAmountTemplate", &CoinsTextAnimator::CoinsAmountTemplate);
    type.member("InitialPoolSize", &CoinsTextAnimator::InitialPoolSize);
    type.member("OrderCoinsTextOffset", &CoinsTextAnimator::OrderCoinsTextOffset);
    type.member("OrderCoinsTextFontSize", &CoinsTextAnimator::OrderCoinsTextFontSize);
    type.member("OrderCoinsTextFloatingUpDistance", &CoinsTextAnimator::OrderCoinsTextFloatingUpDistance);
    type.member("OrderCoinsTextAppearanceTime", &CoinsTextAnimator::OrderCoinsTextAppearanceTime);
    type.member("OrderCoinsTextDisappearanceTime", &CoinsTextAnimator::OrderCoinsTextDisappearanceTime);
    type.member("OrderCoinsTextFloatingUpDuration", &CoinsTextAnimator::OrderCoinsTextFloatingUpDuration);
    type.member("AppearanceEase", &CoinsTextAnimator::AppearanceEase);
    type.member("FloatingUpEase", &CoinsTextAnimator::FloatingUpEase);
    type.member("DisappearanceEase", &CoinsTextAnimator::DisappearanceEase);
}

void CoinsTextAnimator::Init() {
    // A size of 0 leaves the pool empty, and the first showing then creates its own text.
    for (int32_t i = 0; i < InitialPoolSize; ++i) Release(CreateInstance(CoinsAmountTemplate, &Owner()));
}

void CoinsTextAnimator::ShowCoinsText(int32_t amount, Engine::Vector3 startPos) {
    // An empty pool gets one new text, so back() below has something to return. The pool grows to
    // the largest number of texts shown at once and does not shrink.
    if (_idleTexts.empty()) Release(CreateInstance(CoinsAmountTemplate, &Owner()));
    // Held by value, since the next line removes the pool's own entry. The callback at the end
    // keeps a copy as well.
    const Engine::Ref<Engine::Text> text = _idleTexts.back();
    _idleTexts.pop_back();
    text->Value = Runtime::Format("+{0}", amount);
    text->FontSize = OrderCoinsTextFontSize;

    Engine::SceneObject& object = text->Owner();
    const auto group = object.GetComponent<Engine::CanvasGroup>();
    // A reused text comes back at full scale, moved and with an alpha of 0, so all three are set
    // anew before the animation starts.
    object.Transform.LocalScale = {};
    object.Transform.SetPosition(startPos + OrderCoinsTextOffset);
    object.SetActive(true);
    group->Alpha = 1;
    // The sequence is not stored, so several texts can float at the same time without replacing
    // each other. Growing and floating start together; the fade waits for the longer of the two,
    // and only after it does the text return to the pool.
    TweenHelper::CreateSequence(this)
        .Append(Engine::ScaleTo(object, 1, OrderCoinsTextAppearanceTime).SetEase(AppearanceEase))
        .Join(Engine::MoveBy(object, {0, OrderCoinsTextFloatingUpDistance}, OrderCoinsTextFloatingUpDuration,
                             Engine::Space::Local)
                  .SetEase(FloatingUpEase))
        .Append(Engine::FadeTo(*group, 0, OrderCoinsTextDisappearanceTime).SetEase(DisappearanceEase))
        .OnComplete([this, text] { Release(text); });
}

// Serves new copies as well as used ones. The text must not be in the pool already, or two
// showings could take the same one.
void CoinsTextAnimator::Release(const Engine::Ref<Engine::Text>& text) {
    text->Owner().SetActive(false);
    _idleTexts.push_back(text);
}

}  // namespace Rerorod
