/*
 * Collects all advice texts once, then runs an endless sequence that fades a random one in, lets
 * it stand and fades it out. The texts not yet shown in a round are kept in a second list, which
 * is refilled from the full one when it runs empty.
 */
#include "game/common_ui/views/LoadingAdviceSwapper.h"

#include "engine/ui/Text.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/localization/LocalizationSystem.h"
#include "runtime/Random.h"

namespace Rerorod {

DESCRIBE(LoadingAdviceSwapper, "Rerorod.Windows.Common.Loading.LoadingAdviceSwapper") {
    type.base<Engine::Component>();
    type.member("AdviceText", &LoadingAdviceSwapper::AdviceText);
    type.member("DelayBeforeFirstAdvice", &LoadingAdviceSwapper::DelayBeforeFirstAdvice);
    type.member("AdviceDuration", &LoadingAdviceSwapper::AdviceDuration);
    type.member("AdviceSwapDuration", &LoadingAdviceSwapper::AdviceSwapDuration);
}

void LoadingAdviceSwapper::OnCreate() {
    const LocalizationSystem& texts = LocalizationSystem::Instance();
    // The next index is the number of texts found so far, so the ids must have no gap: with 0, 1
    // and 3 present, only two are loaded.
    const auto id = [&] { return Runtime::Format(AdviceLocalePath, _advices.size()); };
    while (texts.CanTranslate(id())) _advices.push_back(texts.Translate(id()));

    AdviceText->Value.clear();
    AdviceText->CrossFadeAlpha(0, 0);
    // ShowNextAdvice needs at least one text to pick from.
    if (_advices.empty()) return;
    // By default 0.5 s. The 5 s of an advice include its fade-in, and the 1 s after them includes
    // its fade-out.
    const float fade = AdviceSwapDuration / 4;
    TweenHelper::CreateSequence(this)
        .SetDelay(DelayBeforeFirstAdvice)
        .AppendCallback([this, fade] {
            ShowNextAdvice();
            AdviceText->CrossFadeAlpha(1, fade);
        })
        .AppendInterval(AdviceDuration)
        .AppendCallback([this, fade] { AdviceText->CrossFadeAlpha(0, fade); })
        .AppendInterval(AdviceSwapDuration / 2)
        .SetLoops(-1);
}

void LoadingAdviceSwapper::ShowNextAdvice() {
    if (_currentAdvices.empty()) _currentAdvices = _advices;
    const int32_t next = Runtime::Random::Shared().Next(static_cast<int32_t>(_currentAdvices.size()));
    AdviceText->Value = _currentAdvices[static_cast<size_t>(next)];
    // Taken out so that it cannot come again in this round, though the last text of one round may
    // open the next.
    _currentAdvices.erase(_currentAdvices.begin() + next);
}

}  // namespace Rerorod
