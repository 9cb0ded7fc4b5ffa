#include "game/screens/phrase/tutorials/TutorialOpenLetter.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/FadeTweens.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/events/LevelEvents.h"
#include "game/screens/phrase/LetterState.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/phrase/keyboard/KeyboardButton.h"
#include "game/screens/phrase/keyboard/KeyboardButtonArrow.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(TutorialOpenLetter, "Rerorod.Level.Tutorials.TutorialOpenLetter") {
    type.base<LevelTutorial>();
    type.member("Steps", &TutorialOpenLetter::Steps);
    type.member("CursorCanvasGroup", &TutorialOpenLetter::CursorCanvasGroup);
    type.member("FirstStepCursorDelay", &TutorialOpenLetter::FirstStepCursorDelay);
}

template <class... Args>
void TutorialOpenLetter::Say(size_t panel, int32_t step, const Args&... args) {
    Steps.at(panel).Text->SetTextFormat(Runtime::Format("{0}Step_{1}", TutorialLocaleId, step),
                                        Runtime::Format("<b>{0}</b>", args)...);
    if (!Steps.at(panel).CanvasGroup->IsRunning()) {
        for (const TutorialStep& other : Steps) other.Hide();
        Steps.at(panel).Show();
    }
    LogShowStep(step);
}

void TutorialOpenLetter::Begin() {
    if (!ChooseLetters()) return End();
    BlockArrows(true);
    Say(0, 0);
    OnNextTap({this, &TutorialOpenLetter::Hint_0_ShowLabel_Finish});
}

bool TutorialOpenLetter::ChooseLetters() {
    const PhraseField& field = *PhraseField::Instance;
    _itemFoundAndNumbered = field.FindLetter(LetterState::FoundAndNumbered);
    if (!_itemFoundAndNumbered) return false;
    const auto twin = std::ranges::find_if(field.Letters, [this](const Engine::Ref<LetterItem>& cell) {
        return cell->State() == LetterState::NotFound && cell->Letter == _itemFoundAndNumbered->Letter;
    });
    if (twin != field.Letters.end()) TutorialLetterItem = *twin;
    return twin != field.Letters.end();
}

void TutorialOpenLetter::Hint_0_ShowLabel_Finish() {
    const float size =
        GameState::Instance().LevelFontController->FontSize() * ZoomOf(_itemFoundAndNumbered->Owner());
    Keyboard::Instance->BlockInput(true);
    Say(1, 1, _itemFoundAndNumbered->Letter, _itemFoundAndNumbered->LetterNumber);
    AddHole(&_itemFoundAndNumbered->Owner(), Engine::Vector2{0.6f, 1.2f} * size, {0, 12 * size});
    ShowHoleScreen();
    PlaceCursor(*TutorialLetterItem, Engine::Vector2{16, -64} * size);
    _itemFoundAndNumbered->TutorialHighlight(true);
    OnNextTap({this, &TutorialOpenLetter::Hint_1_ShowNumberedLetter_Continue});
}

void TutorialOpenLetter::Hint_1_ShowNumberedLetter_Continue() {
    HideHoleScreen();
    Say(1, 2, _itemFoundAndNumbered->Letter, _itemFoundAndNumbered->LetterNumber,
        TutorialLetterItem->LetterNumber);
    for (const auto& cell : PhraseField::Instance->Letters) cell->BlockInput(cell != TutorialLetterItem);
    TutorialLetterItem->OnLetterClicked.AddOnce({this, &TutorialOpenLetter::OnLetterTapped});
    ShowCursor(FirstStepCursorDelay);
}

void TutorialOpenLetter::OnLetterTapped(LetterItem& cell) {
    _itemFoundAndNumbered->TutorialHighlight(false);
    cell.BlockInput(true);
    cell.TutorialHighlight(true);
    Say(2, 3, cell.Letter, cell.LetterNumber);

    Keyboard& keyboard = *Keyboard::Instance;
    const Engine::Ref<KeyboardButton> taught = keyboard.FindButton(cell.Letter);
    keyboard.BlockInput(false);
    for (const auto& key : keyboard.Buttons) key->BlockInput(key != taught);
    taught->OnButtonClicked.AddOnce({this, &TutorialOpenLetter::OnTaughtKeyPressed});
    PlaceCursor(*taught, {50, 0});
    ShowCursor();
}

void TutorialOpenLetter::OnTaughtKeyPressed(const std::string&) {
    HideCursor();
    TutorialLetterItem->TutorialHighlight(false);
    TutorialLetterItem = PhraseField::Instance->CurrSelectedLetter;
    if (!TutorialLetterItem) return End();

    for (const auto& cell : PhraseField::Instance->Letters) cell->BlockInput(true);
    for (const auto& key : Keyboard::Instance->Buttons) {
        key->BlockInput(false);
        key->OnButtonClicked.Add({this, &TutorialOpenLetter::OnOwnKeyPressed});
    }
    Say(3, 4, TutorialLetterItem->LetterNumber);
}

void TutorialOpenLetter::OnOwnKeyPressed(const std::string& letter) {
    Steps.at(3).Hide();
    for (const auto& key : Keyboard::Instance->Buttons)
        key->OnButtonClicked.Remove({this, &TutorialOpenLetter::OnOwnKeyPressed});
    for (const auto& cell : PhraseField::Instance->Letters) {
        if (cell->State() == LetterState::NotFound) cell->BlockInput(false);
    }
    BlockArrows(false);
    if (letter == TutorialLetterItem->Letter)
        Praise().Forget();
    else
        QL::EventManager::Subscribe<LetterRevealed>(this, {this, &TutorialOpenLetter::OnLetterRevealed});
}

Engine::Task<> TutorialOpenLetter::Praise() {
    QL::EventManager::Unsubscribe<LetterRevealed>({this, &TutorialOpenLetter::OnLetterRevealed});
    Say(4, 5);
    co_await Engine::FrameEnd();  // the press that led here is not the one that is awaited
    const bool wasPressed =
        co_await Engine::Until([] { return Engine::Input::Get().Primary().WentDown; }, LifeToken());
    if (wasPressed) Owner().Destroy();
}

/// Before its time: there is nothing to teach with.
void TutorialOpenLetter::End() {
    BlockArrows(false);
    PhraseField::Instance->HighlightSelection(true);
    Owner().Destroy();
}

void TutorialOpenLetter::PlaceCursor(Engine::Component& target, Engine::Vector2 offset) {
    _cursorTarget = &target.Owner();
    _cursorOffset = offset;
}

void TutorialOpenLetter::OnLateFrame() {
    if (!_cursorTarget) return;
    Engine::Transform& cursor = CursorCanvasGroup->Owner().Transform;
    cursor.SetPosition(_cursorTarget->Transform.GetPosition());
    cursor.AnchoredPosition += _cursorOffset;
}

void TutorialOpenLetter::ShowCursor(float delay) {
    _cursorFade.Kill();
    CursorCanvasGroup->Alpha = 0;
    CursorCanvasGroup->Owner().SetActive(true);
    _cursorFade = Engine::FadeTo(*CursorCanvasGroup, 1, FadeDuration).SetDelay(delay);
}

void TutorialOpenLetter::HideCursor() {
    _cursorFade.Kill();
    _cursorFade = Engine::FadeTo(*CursorCanvasGroup, 0, FadeDuration).OnComplete([this] {
        CursorCanvasGroup->Owner().SetActive(false);
    });
}

void TutorialOpenLetter::BlockArrows(bool value) {
    for (const auto& arrow : Keyboard::Instance->Arrows) arrow->BlockInput(value);
}

}  // namespace Rerorod
