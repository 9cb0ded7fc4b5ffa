/*
 * Runs the flight of one word at a time: PlayEffect ends the earlier flight, lines up one view per
 * letter, and on completion frees the views and fires CrosswordsRidoOpened. The controller keeps
 * hold of the running flight through _sequence alone, and Land finishes it through that.
 */
#include "game/screens/crossword/grid/RidoOpenEffectController.h"

#include "engine/ui/Text.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RidoOpenEffectController, "Rerorod.CrosswordLevel.RidoOpenEffectController") {
    type.base<BaseLevelComponent>();
    type.member("ViewsPool", &RidoOpenEffectController::ViewsPool);
}

void RidoOpenEffectController::PlayEffect(const CrosswordsRidoInfo& word,
                                          const std::vector<Engine::Ref<Engine::Text>>& labelLetters) {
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
        // In a five-letter word the last letter starts at 4 * 0.15 = 0.6 s. The at call throws if
        // there are fewer labels than letters.
        _sequence.Insert(static_cast<float>(index) * DelayBetweenLetters,
                         view->GetAnimationSequence(*labelLetters.at(index), cell));
    }
    _sequence.OnComplete([views, text = word.Text] {
        for (const auto& view : views) view->Deinit();
        QL::EventManager::Fire(CrosswordsRidoOpened{{text}});
    });
    // With no closed cell in the word there is nothing to reveal, so the event fires without the
    // wait.
    if (isOpenAlready) Land();
}

void RidoOpenEffectController::Land() {
    TweenHelper::ResetSequence(_sequence, true, true);
}

}  // namespace Rerorod
