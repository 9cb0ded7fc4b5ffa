/*
 * Picks the sprite for the current language at the start and again whenever the language setting
 * changes. Both ways end in Show, which searches the list and falls back to its first entry.
 */
#include "game/common_ui/views/LocaleBasedSprite.h"

#include "engine/ui/Image.h"
#include "game/core/localization/LocalizationSystem.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(LocaleBasedSprite::Pair, "Rerorod.Common.UI.CommonWindows.LocaleBasedSprite.Pair") {
    type.member("Language", &LocaleBasedSprite::Pair::Language);
    type.member("Sprite", &LocaleBasedSprite::Pair::Sprite);
}

DESCRIBE(LocaleBasedSprite, "Rerorod.Common.UI.CommonWindows.LocaleBasedSprite") {
    type.base<Engine::Component>();
    type.member("Sprites", &LocaleBasedSprite::Sprites);
    type.member("Image", &LocaleBasedSprite::Image);
}

void LocaleBasedSprite::OnStart() {
    QL::EventManager::Subscribe<SettingsLanguageChanged>(this, {this, &LocaleBasedSprite::OnLanguageChanged});
    Show(LocalizationSystem::Instance().CurrentLocale());
}

void LocaleBasedSprite::OnLanguageChanged(const SettingsLanguageChanged& event) {
    Show(event.Language);
}

void LocaleBasedSprite::Show(Engine::SystemLanguage language) {
    Engine::Asset<Engine::Sprite> sprite;
    // If a language is listed twice, its first entry wins.
    for (const Pair& pair : Sprites) {
        if (pair.Language != language) continue;
        sprite = pair.Sprite;
        break;
    }
    // An entry without a sprite falls back as well. The list must not be empty, or at() throws.
    Image->Sprite = sprite ? sprite : Sprites.at(0).Sprite;
    // Has to follow the new sprite, whose size the image takes on; pictures may differ in size
    // from language to language.
    Image->SetNativeSize();
}

}  // namespace Rerorod
