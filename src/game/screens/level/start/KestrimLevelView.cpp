/*
 * Switches a window between its regular look and a festive one by swapping the background, the
 * play button's sprite and text material, and the close button. Init has to come first, because it
 * remembers the regular pictures that the way back depends on. After that Refresh does the
 * switching, and acts only when the wanted look differs from the one in _kestrimViewActive. The
 * header has its own animation, which is started with each switch and reset by Init and Deinit.
 */
#include "game/screens/level/start/KestrimLevelView.h"

#include <utility>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/sound/SoundHelper.h"
#include "game/screens/boosters/BubbleBoosterDescriptionInfo.h"
#include "game/screens/level/start/KestrimHeaderAnimation.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KestrimLevelView, "Rerorod.Windows.Common.KestrimLevelView") {
    type.base<Engine::Component>();
    type.member("Back", &KestrimLevelView::Back);
    type.member("KestrimBackSprite", &KestrimLevelView::KestrimBackSprite);
    type.member("HeaderText", &KestrimLevelView::HeaderText);
    type.member("HeaderAnimation", &KestrimLevelView::HeaderAnimation);
    type.member("DefaultCloseButton", &KestrimLevelView::DefaultCloseButton);
    type.member("PlayButtonBackground", &KestrimLevelView::PlayButtonBackground);
    type.member("KestrimPlayButtonBackgroundSprite", &KestrimLevelView::KestrimPlayButtonBackgroundSprite);
    type.member("PlayButtonText", &KestrimLevelView::PlayButtonText);
    type.member("KestrimPlayButtonTextMaterial", &KestrimLevelView::KestrimPlayButtonTextMaterial);
    type.member("OpenDescriptionButton", &KestrimLevelView::OpenDescriptionButton);
    type.member("Bubble", &KestrimLevelView::Bubble);
    type.member("BubbleBoosterDescriptionBlock", &KestrimLevelView::BubbleBoosterDescriptionBlock);
}

void KestrimLevelView::Init(const std::string& levelNumberText) {
    // Or the festive pictures would be remembered as the regular ones.
    Refresh(false);
    // Taken anew with each Init. On the very first one the Refresh above does nothing, as the flag
    // starts out false, so these still empty fields are not written over the window's own
    // pictures.
    _savedBackSprite = Back->Sprite;
    _savedPlayButtonBackgroundSprite = PlayButtonBackground->Sprite;
    _savedPlayButtonTextMaterial = PlayButtonText->Material;

    DefaultCloseButton->SetActive(true);
    HeaderText->SetTextFormat(KestrimLevelNameId, levelNumberText);
    OpenDescriptionButton->RemoveAllAndAddListener({Bubble.Get(), &PlainBubble::Show});
    // Comes after Refresh(false), which may have just started the disappearing animation; this
    // cuts it short so that the header begins hidden.
    HeaderAnimation->Init();
}

void KestrimLevelView::Refresh(bool showKestrim) {
    // The flag is set before either view method runs, and the old value decides whether there is
    // anything to do.
    if (std::exchange(_kestrimViewActive, showKestrim) == showKestrim) return;
    if (showKestrim)
        ShowKestrimView();
    else
        HideKestrimAndShowRegularView();
}

void KestrimLevelView::ShowKestrimView() {
    DefaultCloseButton->SetActive(false);
    HeaderAnimation->PlayAppearAnimation();
    Back->Sprite = KestrimBackSprite;
    PlayButtonBackground->Sprite = KestrimPlayButtonBackgroundSprite;
    PlayButtonText->Material = KestrimPlayButtonTextMaterial;
    // Boosters can be chosen while the window is not active. The look changes then too, but
    // without the sound.
    if (Owner().IsActiveInHierarchy())
        SoundHelper::PlaySoundDelayed({"Sounds_of_victory", "Common"}, KestrimSoundDelay);
}

void KestrimLevelView::HideKestrimAndShowRegularView() {
    DefaultCloseButton->SetActive(true);
    Back->Sprite = _savedBackSprite;
    PlayButtonBackground->Sprite = _savedPlayButtonBackgroundSprite;
    PlayButtonText->Material = _savedPlayButtonTextMaterial;
    HeaderAnimation->PlayDisappearAnimation();
}

// Resets the header only. The pictures and _kestrimViewActive stay as they are until the next
// Init, which brings the regular look back.
void KestrimLevelView::Deinit() {
    HeaderAnimation->Deinit();
}

}  // namespace Rerorod
