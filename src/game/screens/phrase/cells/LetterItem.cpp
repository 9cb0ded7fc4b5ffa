/*
 * Turns a letter's state into what its cell shows and whether it takes taps. SetState is the
 * centre: it stores the state, starts a motion if asked, refreshes texts, locks and input, and may
 * write the matching marker to the level controller. Taps pass through Accepts and then
 * OnBtnLetterClicked, which either spends a waiting clue or tells the listeners. The motions
 * themselves are left to the animator, which must have its parts from OnCreate before it plays.
 */
#include "game/screens/phrase/cells/LetterItem.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/levels/CommonSymbols.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/phrase/GameLogic.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItemAnimator.h"
#include "game/screens/phrase/cells/LetterItemBoosterVFxView.h"
#include "game/screens/phrase/cells/SeparatorView.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE_ENUM(LetterState, "Rerorod.Level.PhraseArea.LetterState", NotFound, BlockedSingle, BlockedDouble,
              FoundAndNumbered, Found)

DESCRIBE(LetterItem, "Rerorod.Level.PhraseArea.LetterItem") {
    type.base<Engine::Component>();
    type.member("Button", &LetterItem::Button);
    type.member("Separator", &LetterItem::Separator);
    type.member("BoosterVFxView", &LetterItem::BoosterVFxView);
    type.member("LetterItemAnimator", &LetterItem::LetterItemAnimator);
    type.member("BorderHighlightImage", &LetterItem::BorderHighlightImage);
    type.member("HighlightImage", &LetterItem::HighlightImage);
    type.member("LetterScaleRoot", &LetterItem::LetterScaleRoot);
    type.member("LetterText", &LetterItem::LetterText);
    type.member("NumberText", &LetterItem::NumberText);
    type.member("BlockedSingle", &LetterItem::BlockedSingle);
    type.member("BlockedDouble", &LetterItem::BlockedDouble);
}

void LetterItem::OnCreate() {
    LetterItemAnimator->Init(LetterText, LetterScaleRoot, Separator, NumberText);
    Button->Clicked.Add({this, &LetterItem::OnBtnLetterClicked});
}

void LetterItem::OnDestroy() {
    // The error motion's callback holds this cell, so the sequence must not outlive it.
    LetterItemAnimator->DeInit();
}

void LetterItem::SetState(LetterState state, bool isAnim, bool changeState) {
    // Stored first, because ShowOwnLetter and Marker below read it.
    _state = state;
    if (isAnim && state == LetterState::FoundAndNumbered) LetterItemAnimator->PlayFoundAndNumberedAnimation();
    if (isAnim && state == LetterState::Found) LetterItemAnimator->PlayFoundAnimation();
    // Without the motion nothing fades the number out, so it is hidden at once.
    if (!isAnim && state == LetterState::Found) NumberText->Color.A = 0;

    const bool isLocked = state == LetterState::BlockedSingle || state == LetterState::BlockedDouble;
    // Also removes a wrong letter left by an error motion that was cut short, as its end callback
    // then does not run.
    ShowOwnLetter();
    NumberText->Value = isLocked ? "" : Runtime::ToText(LetterNumber);
    BlockedSingle->SetActive(state == LetterState::BlockedSingle);
    BlockedDouble->SetActive(state == LetterState::BlockedDouble);
    Highlighted(false);
    if (isLocked) Separator->Hide();
    // An unfound cell takes taps, and a found one that still has its number does so only while the
    // candle is active. The candle is asked just now, so a later change needs another SetState or
    // BlockInput.
    BlockInput(state != LetterState::NotFound &&
               !(state == LetterState::FoundAndNumbered && PhraseLevel::GameLogic::IsCandleLightActive()));

    if (changeState)
        GameState::Instance().TarvelgameLevelController->ChangePhaseLetter(LetterIndexInPhrase, Marker());
}

void LetterItem::ShowOwnLetter() {
    // A cell not yet found shows a blank, which keeps the solution hidden.
    LetterText->Value = IsFound() ? Letter : "";
}

std::string LetterItem::Marker() const {
    switch (_state) {
        case LetterState::NotFound:
            return std::string(CommonSymbols::NotFoundSymbol);
        case LetterState::BlockedSingle:
            return std::string(CommonSymbols::BlockedSingleSymbol);
        case LetterState::BlockedDouble:
            return std::string(CommonSymbols::BlockedDoubleSymbol);
        // Both found states are written as the letter itself, so the phrase copy does not tell
        // them apart.
        default:
            return Letter;
    }
}

void LetterItem::Highlighted(bool value) {
    HighlightImage->SetActive(value);
    Separator->SetHighlighted(value);
}

void LetterItem::TutorialHighlight(bool value) {
    BorderHighlightImage->SetActive(value);
    // Highlighted sets the same separator light, so whichever of the two is called last decides
    // it.
    Separator->SetHighlighted(value);
}

void LetterItem::BoosterHighlight(bool value) {
    BorderHighlightImage->SetActive(value);
    // The player's choice mark gives way to the candle's and does not come back when that is
    // switched off.
    if (value) HighlightImage->SetActive(false);
}

void LetterItem::BlockInput(bool value) {
    _isInputBlocked = value;
    // Stops the graphic from catching taps; the flag is kept as well, for OnBtnLetterClicked and
    // for the neighbours' Accepts.
    Button->TargetGraphic->RaycastTarget = !value;
}

bool LetterItem::Covers(Engine::Vector2 pixel) const {
    return Owner().Transform.WorldRect().Contains(Engine::ScreenToWorld(Owner(), pixel));
}

bool LetterItem::Accepts(Engine::Vector2 pixel) const {
    // A tap outside this cell is refused only if a cell open to input lies under it. Blocked cells
    // do not count, so a tap on a solved letter can still go to an open neighbour. This cell is in
    // the list too, but has already failed the same test.
    return Covers(pixel) || std::ranges::none_of(PhraseField::Instance->Letters, [pixel](const auto& other) {
               return !other->IsInputBlocked() && other->Covers(pixel);
           });
}

void LetterItem::OnBtnLetterClicked() {
    if (_isInputBlocked) return;
    // A waiting clue takes the whole tap: the listeners do not hear of it.
    if (_boosterCallback) return SpendClue();
    OnLetterClicked.Call(*this);
    SoundHelper::PlaySound({"Letter_Selection", "Common"});
}

void LetterItem::SpendClue() {
    // Emptied before the call, so the cell is an ordinary one again even if no clue could be
    // spent, and the callback is free to set a new target.
    const auto onSpent = std::exchange(_boosterCallback, nullptr);
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (boosters && boosters->TryUseBooster(BoosterType::LetterClue)) onSpent(*this);
    SoundHelper::PlaySound({"Right_Letter", "Common"});
}

void LetterItem::PlayErrorAnimation(const std::string& letter) {
    // Changes only the text, not the state, so ShowOwnLetter can restore the right content
    // afterwards.
    LetterText->Value = letter;
    LetterItemAnimator->PlayErrorAnimation([this] { ShowOwnLetter(); });
}

void LetterItem::PlayBoosterVFx() {
    BoosterVFxView->Play(Letter);
}

void LetterItem::ShowCelebrationEffect() {
    LetterItemAnimator->PlayCelebrationAnimation();
}

void LetterItem::ShowPostCelebrationEffect() {
    LetterItemAnimator->PlayPostCelebrationAnimation();
}

const IAnimationTracker& LetterItem::AnimationTracker() const {
    // Callers can ask whether a motion is running, but cannot start one through this interface.
    return *LetterItemAnimator;
}

void LetterItem::PlayLetterClickVibration() {
    GameState::Instance().VibrationController->VibrateDirectly({2});
}

void LetterItem::PlayBoosterClickVibration() {
    GameState::Instance().VibrationController->VibrateDirectly({7});
}

}  // namespace Rerorod
