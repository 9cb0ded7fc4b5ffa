/*
 * Keeps the mistakes and the phrase of a level, with SetMistakes as the one place that changes the
 * current count and tells listeners.
 */
#include "game/core/levels/TarvelgameLevelController.h"

#include <algorithm>

#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "runtime/Text.h"

namespace Rerorod {

void TarvelgameLevelController::SetupState(std::string phrase) {
    _phrase = std::move(phrase);
    SetMistakes(0);
    _totalMistakes = 0;
    _levelStartTime = Owner.TimeController->InterpolatedTime();
}

void TarvelgameLevelController::SetMistakes(int32_t mistakes) {
    mistakes = std::clamp(mistakes, 0, MaxMistakes);
    if (mistakes == _mistakes) return;
    _mistakes = mistakes;
    OnMistakeCountChanged.Fire(mistakes);
}

// At three mistakes another one leaves the clamped count at 3, but the total still grows.
void TarvelgameLevelController::AddMistake() {
    SetMistakes(_mistakes + 1);
    ++_totalMistakes;
}

// An index beyond the end makes replace throw.
void TarvelgameLevelController::ChangePhaseLetter(int32_t index, const std::string& letter) {
    _phrase = Runtime::ToUtf8(
        Runtime::ToUtf16(_phrase).replace(static_cast<size_t>(index), 1, Runtime::ToUtf16(letter)));
}

}  // namespace Rerorod
