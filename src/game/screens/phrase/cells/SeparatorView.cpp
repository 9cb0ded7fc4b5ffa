#include "game/screens/phrase/cells/SeparatorView.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SeparatorView, "Rerorod.Level.PhraseArea.SeparatorView") {
    type.base<Engine::Component>();
    type.member("Image", &SeparatorView::Image);
    type.member("NormalSprite", &SeparatorView::NormalSprite);
    type.member("HighlightSprite", &SeparatorView::HighlightSprite);
    type.member("BoosterTargetSprite", &SeparatorView::BoosterTargetSprite);
}

void SeparatorView::Show(const Engine::Asset<Engine::Sprite>& sprite) {
    Image->Sprite = sprite;
    Owner().SetActive(true);
}

void SeparatorView::Hide() {
    Owner().SetActive(false);
}

}  // namespace Rerorod
