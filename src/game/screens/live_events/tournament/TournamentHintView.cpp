/*
 * Fills the combo texts once, then fades the sheet in and out through one shared sequence. Init
 * has to come before Show and Hide, as it sets the kinds of fade and wires the buttons that lead
 * to Hide. Without an animation, both simply switch the object on or off.
 */
#include "game/screens/live_events/tournament/TournamentHintView.h"

#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowShowHideAnimation.h"

namespace Rerorod {

DESCRIBE(TournamentHintView, "Rerorod.Common.UI.TournamentHintView") {
    type.base<Engine::Component>();
    type.member("ComboTextId", &TournamentHintView::ComboTextId);
    type.member("ComboTextFormats", &TournamentHintView::ComboTextFormats);
    type.member("ComboTexts", &TournamentHintView::ComboTexts);
    type.member("HideButtons", &TournamentHintView::HideButtons);
    type.member("ShowHideAnimation", &TournamentHintView::ShowHideAnimation);
}

void TournamentHintView::Init() {
    // The shorter list sets the count: three formats with two texts leave the third format unused.
    for (size_t i = 0; i < std::min(ComboTexts.size(), ComboTextFormats.size()); ++i)
        ComboTexts[i]->Value = Runtime::Format(
            ComboTextFormats[i], GameState::Instance().LocaleController->Translate(ComboTextId));
    for (const auto& button : HideButtons) button->RemoveAllAndAddListener({this, &TournamentHintView::Hide});
    if (!ShowHideAnimation) return;
    ShowHideAnimation->StartAnim = StartAnimType::FadeUp;
    ShowHideAnimation->EndAnim = EndAnimType::FadeDown;
    ShowHideAnimation->Init();
}

void TournamentHintView::Show() {
    // A hide still under way ends in a callback that would switch the reopened sheet off.
    TweenHelper::ResetSequence(_sequence);
    Owner().SetActive(true);
    if (ShowHideAnimation) _sequence = ShowHideAnimation->GetShowSequence();
}

void TournamentHintView::Hide() {
    if (!ShowHideAnimation) return Owner().SetActive(false);
    TweenHelper::ResetSequence(_sequence);
    _sequence = ShowHideAnimation->GetHideSequence();
    // Switching off comes last in the sequence, or the fade would not be seen.
    _sequence.AppendCallback([this] { Owner().SetActive(false); });
}

}  // namespace Rerorod
