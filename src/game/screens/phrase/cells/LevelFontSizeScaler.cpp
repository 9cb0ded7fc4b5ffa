/*
 * Keeps a text's font size in step with the level's font settings, recomputing it whenever either
 * of the two sizes changes.
 */
#include "game/screens/phrase/cells/LevelFontSizeScaler.h"

#include "engine/ui/Text.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelFontSizeScaler, "Rerorod.Level.PhraseArea.LevelFontSizeScaler") {
    type.base<Engine::Component>();
    type.member("Text", &LevelFontSizeScaler::Text);
    type.member("IsNumber", &LevelFontSizeScaler::IsNumber);
}

void LevelFontSizeScaler::OnCreate() {
    // Must be read before the first update overwrites it; scaling the current size instead would
    // compound with each change.
    _initialFontSize = Text->FontSize;
    UpdateFontSize();
    LevelFontController& font = *GameState::Instance().LevelFontController;
    font.OnFontSizeChanged.Subscribe(this, {this, &LevelFontSizeScaler::UpdateFontSize});
    font.OnNumberFontSizeChanged.Subscribe(this, {this, &LevelFontSizeScaler::UpdateFontSize});
}

void LevelFontSizeScaler::UpdateFontSize() {
    const LevelFontController& font = *GameState::Instance().LevelFontController;
    // Settings act as factors: an initial 40 with 1.5 and 0.5 gives 30 for a number and 60
    // otherwise.
    Text->FontSize = _initialFontSize * font.FontSize() * (IsNumber ? font.NumberFontSize() : 1);
}

}  // namespace Rerorod
