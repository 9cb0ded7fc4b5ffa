/*
 * Builds the level number and the header text from the player's progress or from a given level.
 * Both ways end in LevelIndexText, so the numbers have one format everywhere.
 */
#include "game/screens/level/start/LevelTextFormatter.h"

#include "game/basics/ids/LevelId.h"
#include "game/basics/text/RomanNumber.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

// The index counts from zero: 41 becomes "42", and 4 in the third prestige round becomes "III -
// 5". The round is read from the player's progress even when the index belongs to a given level.
static std::string LevelIndexText(int32_t index, bool isPrestige) {
    if (!isPrestige) return Runtime::ToText(index + 1);
    return Runtime::Format("{0} - {1}", ToRoman(GameState::Instance().ProgressController->PrestigeRound()),
                           index + 1);
}

std::string LevelTextFormatter::GetLevelIndexText() {
    const ProgressController& progress = *GameState::Instance().ProgressController;
    // The count of finished levels serves as the index of the next one: after 41 finished levels
    // the player is at "42".
    return LevelIndexText(progress.FinishedCurrentTypeLevelsCount(), progress.IsPrestigeRunning());
}

std::string LevelTextFormatter::GetLevelHeaderText() {
    return GameState::Instance().LocaleController->TranslateFormat(NormalLevelNameId, GetLevelIndexText());
}

std::string LevelTextFormatter::GetLevelHeaderText(const LevelId& level) {
    return GameState::Instance().LocaleController->TranslateFormat(
        NormalLevelNameId, LevelIndexText(level.LevelIndex, level.IsPrestige()));
}

}  // namespace Rerorod
