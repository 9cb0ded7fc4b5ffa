/*
 * Moves a single letter from its label to a grid cell and opens that cell at the end. A caller
 * sets the letter, plays the sequence from GetAnimationSequence, and calls Deinit once it is over;
 * the view is switched on while the sequence is built and stays on until then.
 */
#include "game/screens/crossword/grid/RidoOpenEffectItemView.h"

#include "engine/math/Color.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(RidoOpenEffectItemView, "Rerorod.CrosswordLevel.RidoOpenEffectItemView") {
    type.base<Engine::Component>();
    type.member("CurveX", &RidoOpenEffectItemView::CurveX);
    type.member("CurveY", &RidoOpenEffectItemView::CurveY);
    type.member("LetterText", &RidoOpenEffectItemView::LetterText);
}

// The pool adds no fields of its own, so the inherited Describe does the registration.
DESCRIBE(RidoOpenEffectItemViewPool, "Rerorod.CrosswordLevel.RidoOpenEffectItemViewPool") {
    RidoOpenEffectItemViewPool::Describe(type);
}

void RidoOpenEffectItemView::SetLetter(char16_t letter) {
    LetterText->Value = Runtime::ToText(letter);
}

Engine::Sequence RidoOpenEffectItemView::GetAnimationSequence(Engine::Text& origin,
                                                              const Engine::Ref<RidoLetterItem>& target) {
    origin.Owner().SetActive(false);
    Owner().SetActive(true);
    Owner().Transform.SetPosition(origin.Owner().Transform.GetPosition());
    Owner().Transform.SetSize(origin.Owner().Transform.GetSize());
    LetterText->Color = Engine::Color::White();

    // The cell's size is read once, here; a later change of the grid does not alter the size that
    // the letter ends with.
    const Engine::Ref<Engine::SceneObject> cell = &target->Owner();
    return TweenHelper::CreateSequence(this)
        .Append(Engine::SizeTo(Owner(), cell->Transform.GetSize(), AnimationDuration)
                    .SetEase(Engine::Ease::Linear))
        .Insert(MoveOutDelay,
                TweenHelper::DOMoveXInTargetLocalSpace(Owner(), cell, {}, AnimationDuration).SetEase(CurveX))
        .Insert(MoveOutDelay,
                TweenHelper::DOMoveYInTargetLocalSpace(Owner(), cell, {}, AnimationDuration).SetEase(CurveY))
        .AppendCallback([target] { target->OpenLetter(); });
}

void RidoOpenEffectItemView::Deinit() {
    // Switching the object off is the whole return; the pool is not called.
    Owner().SetActive(false);
}

}  // namespace Rerorod
