/*
 * Picks the background whose theme matches a level and sets the fitter to the picture's
 * proportions. ThemeOf turns the level into a theme, and SetupSprite takes the first pair with
 * that theme or else the last pair. OnCreate does this once for the current level; a later change
 * of level needs another call to SetupSprite.
 */
#include "game/screens/room/RoomBackgroundSetter.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/math/Vector.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/Fitters.h"
#include "game/basics/ids/LevelId.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/PlayedLevel.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RoomBackgroundPair, "Rerorod.Room.RoomBackgroundPair") {
    type.member("Image", &RoomBackgroundPair::Image);
    type.member("Theme", &RoomBackgroundPair::Theme);
}

DESCRIBE(RoomBackgroundSetter, "Rerorod.Room.RoomBackgroundSetter") {
    type.base<Engine::Component>();
    type.member("BackRenderer", &RoomBackgroundSetter::BackRenderer);
    type.member("AspectRatioFitter", &RoomBackgroundSetter::AspectRatioFitter);
    type.member("RoomBackgroundPairs", &RoomBackgroundSetter::RoomBackgroundPairs);
}

static std::string ThemeOf(const LevelId& levelId) {
    const PlayedLevel level = PlayedLevel::Of(levelId);
    // Crosswords are settled first and never reach the phrases. Other levels go by their first
    // phrase alone, even when they have several.
    if (level.IsCrossword()) return "sea";
    return level.Phrase && !level.Phrase->Phrases.empty() ? level.Phrase->Phrases.front().Theme : "";
}

void RoomBackgroundSetter::OnCreate() {
    // With no game state the picture stays as it was set up.
    if (const GameState* state = GameState::Find()) SetupSprite(state->ProgressController->CurrentLevelId());
}

void RoomBackgroundSetter::SetupSprite(const LevelId& levelId) {
    // The fallback below calls back(), which needs at least one pair.
    if (RoomBackgroundPairs.empty()) return;
    const auto found = std::ranges::find(RoomBackgroundPairs, ThemeOf(levelId), &RoomBackgroundPair::Theme);
    BackRenderer->Sprite = (found != RoomBackgroundPairs.end() ? *found : RoomBackgroundPairs.back()).Image;
    // The sprite is dereferenced, so each pair needs an image. The ratio is width over height: 200
    // by 100 gives 2.
    const Engine::Vector2 size = BackRenderer->Sprite->Size();
    AspectRatioFitter->AspectRatio = size.X / size.Y;
}

}  // namespace Rerorod
