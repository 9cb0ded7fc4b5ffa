/*
 * Carries the letters of a found word from their labels to the grid and reports the word once they
 * have arrived. The controller takes one view per letter from the pool, and each view builds its
 * own short sequence, which the controller staggers inside a single one. The cells open one by one
 * as their letters land; the CrosswordsRidoOpened event comes after the whole sequence, when the
 * views have been given back.
 */
#include "game/screens/crossword/grid/RidoOpenEffect.h"

#include "engine/math/Color.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/TweenHelper.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(RidoOpenEffectItemView, "Rerorod.CrosswordLevel.RidoOpenEffectItemView")
{
    type.base<Engine::Component>();
    type.member("CurveX", &RidoOpenEffectItemView::CurveX);
    type.member("CurveY", &RidoOpenEffectItemView::CurveY);
    type.member("LetterText", &RidoOpenEffectItemView::LetterText);
}

DESCRIBE(RidoOpenEffectItemViewPool, "Rerorod.CrosswordLevel.RidoOpenEffectItemViewPool")
{ RidoOpenEffectItemViewPool::Describe(type); }

DESCRIBE(RidoOpenEffectController, "Rerorod.CrosswordLevel.RidoOpenEffectController")
{
    type.base<BaseLevelComponent>();
    type.member("ViewsPool", &RidoOpenEffectController::ViewsPool);
}

void RidoOpenEffectItemView::SetLetter(char16_t letter) {
    LetterText->Value = Runtime::ToText(letter);
}

Engine::Sequence RidoOpenEffectItemView::GetAnimationSequence(Engine::Text& origin,
                                                              const Engine::Ref<RidoLetterItem>& target) {
    // This runs while the sequence is being built, not when the letter's turn comes: all labels of
    // the word vanish at once and the views stand in their places until they move.
    origin.Owner().SetActive(false);
    Owner().SetActive(true);
    Owner().Transform.SetPosition(origin.Owner().Transform.GetPosition());
    Owner().Transform.SetSize(origin.Owner().Transform.GetSize());
    LetterText->Color = Engine::Color::White();

    const Engine::Ref<Engine::SceneObject> cell = &target->Owner();
    // The resize runs from 0 to 0.25 s and the move from 0.05 to 0.30 s, so the cell opens 0.30 s
    // after the letter's start.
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
    Owner().SetActive(false);
}

void RidoOpenEffectController::PlayEffect(const CrosswordsRidoInfo& word,
                                          const std::vector<Engine::Ref<Engine::Text>>& labelLetters) {
    // Finishing the earlier word first matters for the IsClosed checks below: they must see the
    // cells it has just opened.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence, true, true);
    std::vector<Engine::Ref<RidoOpenEffectItemView>> views;
    bool isOpenAlready = true;
    for (const char16_t letter : word.Letters()) {
        const size_t index = views.size();
        const Engine::Ref<RidoLetterItem> cell =
            CrosswordLevel::GameLogic::Instance->GetLetterItem(word, static_cast<int32_t>(index));
        isOpenAlready = isOpenAlready && !cell->IsClosed();
        const Engine::Ref<RidoOpenEffectItemView> view = views.emplace_back(ViewsPool->GetItem());
        view->SetLetter(letter);
        _sequence.Insert(static_cast<float>(index) * DelayBetweenLetters,
                         view->GetAnimationSequence(*labelLetters.at(index), cell));
    }
    // The handler must be set before Land can be called below, or a word that completes at once
    // would not be announced.
    _sequence.OnComplete([views, text = word.Text] {
        for (const auto& view : views) view->Deinit();
        QL::EventManager::Fire(CrosswordsRidoOpened{{text}});
    });
    if (isOpenAlready) Land();
}

void RidoOpenEffectController::Land() {
    TweenHelper::ResetSequence(_sequence, true, true);
}

}  // namespace Rerorod
