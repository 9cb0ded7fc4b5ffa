/*
 * Fills the header once, in Init: the title comes from the id of the current level, the theme from
 * the current phrase.
 */
#include "game/screens/level/hud/LevelCaption.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/LevelController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/start/LevelTextFormatter.h"
#include "game/screens/phrase/PhraseField.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelCaption, "Rerorod.Level.UI.LevelCaption") {
    type.base<BaseLevelComponent>();
    type.member("Title", &LevelCaption::Title);
    type.member("Theme", &LevelCaption::Theme);
}

void LevelCaption::Init(LevelStarter&) {
    Title->Value = LevelTextFormatter::GetLevelHeaderText(GameState::Instance().LevelController->CurLevelId);
    if (!Theme) return;
    const auto phrase = PhraseField::CurrentPhrase();
    // The theme's object is hidden both when there is no phrase and when the phrase has an empty
    // theme. In the second case the text is still set, on the hidden object.
    Theme->Owner().SetActive(phrase && !phrase->Theme.empty());
    if (phrase) Theme->SetTextFormat("UI.Level.Theme", phrase->Theme);
}

}  // namespace Rerorod
