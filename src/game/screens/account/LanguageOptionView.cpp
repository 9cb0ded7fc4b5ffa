/*
 * Ties a button to one language: a click passes that language to the action given to Init, and
 * UpdateView changes the look. Validate fills in missing parts and derives the caption's text id
 * and the object's name from the language.
 */
#include "game/screens/account/LanguageOptionView.h"

#include "game/core/localization/LocaleText.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LanguageOptionView, "Rerorod.Common.UI.CommonWindows.LanguageView.LanguageOptionView") {
    type.base<GameComponent>();
    type.member("Button", &LanguageOptionView::Button);
    type.member("BackgroundImage", &LanguageOptionView::BackgroundImage);
    type.member("LanguageText", &LanguageOptionView::LanguageText);
    type.member("Language", &LanguageOptionView::Language);
}

void LanguageOptionView::Init(std::function<void(Engine::SystemLanguage)> onClickAction) {
    // The language is read at the click, not now, so a later change counts. Replacing the
    // listeners keeps a repeated Init from calling the action twice.
    Button->RemoveAllAndAddListener({this, "Choose", [this, onClickAction] { onClickAction(Language); }});
}

void LanguageOptionView::UpdateView(const Engine::Asset<Engine::Sprite>& sprite,
                                    const Engine::Material& textMaterial) {
    BackgroundImage->Sprite = sprite;
    LanguageText->Material = textMaterial;
}

void LanguageOptionView::Validate() {
    GameComponent::Validate();
    if (!Button) Button = Owner().GetComponent<ButtonWrapper>();
    if (!BackgroundImage) BackgroundImage = Owner().GetComponent<Engine::Image>();
    if (!LanguageText) LanguageText = Owner().GetComponentInChildren<Engine::Text>(Engine::Inactive::Include);
    // Done after the lookups above, since the text may only just have been found.
    if (const auto caption = LanguageText ? LanguageText->Owner().GetComponent<LocaleText>() : nullptr)
        caption->Id = Runtime::Format("Windows.LanguagesWindow.LanguageButton{0}", Language);
    Owner().Name = Runtime::Format("Button_{0}", Language);
}

}  // namespace Rerorod
