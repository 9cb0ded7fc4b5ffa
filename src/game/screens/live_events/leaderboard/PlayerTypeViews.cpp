/*
 * Switches parts of a row between the player's look and that of everybody else: one component
 * swaps a sprite, the other a text colour. Both set the look in either case, so a row that passes
 * from the player to somebody else loses the player's look.
 */
#include "game/screens/live_events/leaderboard/PlayerTypeViews.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Rerorod {

DESCRIBE(PlayerTypeImage, "Rerorod.Common.UI.PlayerTypeImage") {
    type.base<Engine::Component>();
    type.member("Image", &PlayerTypeImage::Image);
    type.member("DefaultSprite", &PlayerTypeImage::DefaultSprite);
    type.member("PlayerSprite", &PlayerTypeImage::PlayerSprite);
}

DESCRIBE(PlayerTypeTextColor, "Rerorod.Common.UI.PlayerTypeTextColor") {
    type.base<Engine::Component>();
    type.member("Text", &PlayerTypeTextColor::Text);
    type.member("DefaultColor", &PlayerTypeTextColor::DefaultColor);
    type.member("PlayerColor", &PlayerTypeTextColor::PlayerColor);
}

void PlayerTypeImage::Init(bool isPlayer) {
    Image->Sprite = isPlayer ? PlayerSprite : DefaultSprite;
}

void PlayerTypeTextColor::Init(bool isPlayer) {
    Text->Color = isPlayer ? PlayerColor : DefaultColor;
}

}  // namespace Rerorod
