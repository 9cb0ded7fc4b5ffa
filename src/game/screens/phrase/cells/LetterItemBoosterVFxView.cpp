/*
 * Plays a short flash of a letter with particles over a cell. Play may be called again while a
 * flash is running: the one stored sequence is replaced and everything starts anew.
 */
#include "game/screens/phrase/cells/LetterItemBoosterVFxView.h"

#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/TextWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LetterItemBoosterVFxView, "Rerorod.Level.PhraseArea.LetterItemBoosterVFxView") {
    type.base<Engine::Component>();
    type.member("FadeInDuration", &LetterItemBoosterVFxView::FadeInDuration);
    type.member("FadeOutDuration", &LetterItemBoosterVFxView::FadeOutDuration);
    type.member("FadeOutDelay", &LetterItemBoosterVFxView::FadeOutDelay);
    type.member("ParticleSystems", &LetterItemBoosterVFxView::ParticleSystems);
    type.member("Text", &LetterItemBoosterVFxView::Text);
    type.member("TextCanvasGroup", &LetterItemBoosterVFxView::TextCanvasGroup);
}

void LetterItemBoosterVFxView::OnStart() {
    // Keeps the text invisible until a flash is asked for.
    TextCanvasGroup->Alpha = 0;
}

void LetterItemBoosterVFxView::Play(const std::string& letter) {
    // Replaced before the alpha is set, so that an earlier fade-out cannot hide the new letter.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    TextCanvasGroup->Alpha = 1;
    Text->SetupText(letter);
    for (const auto& particles : ParticleSystems) particles->Play();
    // With the defaults the fade-out begins after 0.2 + 0.9 = 1.1 s and ends at 1.5 s.
    _sequence.Append(Engine::FadeTo(*TextCanvasGroup, 1, FadeInDuration))
        .AppendInterval(FadeOutDelay)
        .Append(Engine::FadeTo(*TextCanvasGroup, 0, FadeOutDuration))
        .SetEase(Engine::Ease::InOutSine);
}

}  // namespace Rerorod
