#include "game/screens/level/start/LevelTextFormatter.h"

#include "game/basics/RomanNumber.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

std::string LevelTextFormatter::GetLevelIndexText() {
    const ProgressController& progress = *GameState::Instance().ProgressController;
    if (!progress.IsPrestigeRunning()) return Runtime::ToText(progress.FinishedRegularLevelsCount() + 1);
    return Runtime::Format("{0} - {1}", ToRoman(progress.PrestigeRound()),
                           progress.FinishedPrestigeLevelsCount() + 1);
}

std::string LevelTextFormatter::GetLevelHeaderText() {
    return GameState::Instance().LocaleController->TranslateFormat(NormalLevelNameId, GetLevelIndexText());
}

}  // namespace Rerorod
