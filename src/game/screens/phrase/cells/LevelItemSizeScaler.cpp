#include "game/screens/phrase/cells/LevelItemSizeScaler.h"

#include "engine/objects/SceneObject.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelItemSizeScaler, "Rerorod.Level.PhraseArea.LevelItemSizeScaler") {
    type.base<Engine::Component>();
    type.member("Rect", &LevelItemSizeScaler::Rect);
    type.member("IsLetter", &LevelItemSizeScaler::IsLetter);
}

void LevelItemSizeScaler::OnCreate() {
    _initialSize = Rect->Transform.GetSize();
}

void LevelItemSizeScaler::SetSize(float size) {
    const float widthFactor = IsLetter ? GameState::Instance().LevelFontController->LetterCellWidth() : 1;
    Rect->Transform.SetSize(_initialSize * Engine::Vector2{size * widthFactor, size});
}

}  // namespace Rerorod
