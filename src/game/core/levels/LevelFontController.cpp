/*
 * Answers which font sizes a level uses: a chosen value if there is one, else the one in the
 * config. In all three values 0 means that nothing was chosen, so the config is read anew at each
 * call and its changes show at once. Each setter stores first and fires afterwards, so listeners
 * read the new size.
 */
#include "game/core/levels/LevelFontController.h"

#include <cmath>

#include "game/config/levels/LevelFontInfo.h"
#include "game/core/levels/LevelFontControllerState.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

LevelFontController::LevelFontController(GameState& owner) : StateController(owner) {}
LevelFontController::~LevelFontController() = default;

void LevelFontController::PostLoad() {
    StateController::PostLoad();
    ValidateFontSize();
}

std::shared_ptr<const LevelFontInfo> LevelFontController::LevelFontInfo() const {
    return Owner.DefsController->LevelFontInfo();
}

float LevelFontController::FontSize() const {
    return _state->FontSize != 0 ? _state->FontSize : LevelFontInfo()->DefaultFontSize;
}

float LevelFontController::NumberFontSize() const {
    return _numberFontSize != 0 ? _numberFontSize : LevelFontInfo()->NumberFontSize;
}

float LevelFontController::LetterCellWidth() const {
    return _letterCellWidth != 0 ? _letterCellWidth : LevelFontInfo()->LetterTemplateWidth;
}

void LevelFontController::SetFontSize(float fontSize) {
    _state->FontSize = fontSize;
    OnFontSizeChanged.Fire();
    Owner.Save(false);
}

void LevelFontController::Cheat_SetNumberFontSize(float size) {
    _numberFontSize = size;
    OnNumberFontSizeChanged.Fire();
}

void LevelFontController::Cheat_SetLetterCellWidth(float size) {
    _letterCellWidth = size;
    OnLetterCellWidthChanged.Fire();
}

void LevelFontController::ValidateFontSize() {
    // 0 has to pass untouched, or a player who never chose would stop following the config.
    if (_state->FontSize == 0) return;
    const auto info = LevelFontInfo();
    for (const LevelFontSizeInfo& offered : info->FontSizeInfos) {
        // Floats are compared with a tolerance: 0.8001 still matches an offered 0.8, while 0.81
        // does not.
        if (std::abs(offered.Size - _state->FontSize) < 0.001f) return;
    }
    _state->FontSize = 1;
}

}  // namespace Rerorod
