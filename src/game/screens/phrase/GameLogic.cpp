#include "game/screens/phrase/GameLogic.h"

#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/phrase/LetterState.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/phrase/tutorials/TutorialsManager.h"
#include "ql/core/Collections.h"
#include "ql/core/EventManager.h"

namespace Rerorod::PhraseLevel {

GameLogic::GameLogic(PhraseField& field, Keyboard& keyboard) : _field(&field), _keyboard(&keyboard) {
    field.OnLetterSelected.Add({this, &GameLogic::PhraseField_OnLetterSelected});
    keyboard.OnLetterClick.Add({this, &GameLogic::OnLetterClick});
    QL::EventManager::Subscribe<Tarvelgame_DisableMistackes>(&field, {this, &GameLogic::OnDisableMistakes});
}

void GameLogic::Clean() {
    if (_field) _field->OnLetterSelected.Remove({this, &GameLogic::PhraseField_OnLetterSelected});
    if (_keyboard) _keyboard->OnLetterClick.Remove({this, &GameLogic::OnLetterClick});
    QL::EventManager::Unsubscribe<Tarvelgame_DisableMistackes>({this, &GameLogic::OnDisableMistakes});
}

bool GameLogic::IsCandleLightActive() {
    return GameState::Instance().LevelController->IsBoosterActive(BoosterType::CandleLight);
}

void GameLogic::PhraseField_OnLetterSelected() {
    const LetterItem& cell = *_field->CurrSelectedLetter;
    if (IsCandleLightActive() && _field->IsLetterVisible(cell.Letter))
        _keyboard->LockOnLetter(cell.Letter);
    else
        _keyboard->SelectedLetterNumber(cell.LetterNumber);
    TryHighlightCandleLight(cell);
}

void GameLogic::TryHighlightCandleLight(const LetterItem& currLetter) {
    if (IsCandleLightActive()) _field->LetterHighlightCandleLight(currLetter.Letter);
}

void GameLogic::OnLetterClick(const std::string& letter) {
    const Engine::Ref<LetterItem> cell = _field->CurrSelectedLetter;
    if (!cell) return;
    if (letter == cell->Letter)
        RevealLetter(*cell);
    else
        PlayMistakeFlow(letter);
}

void GameLogic::RevealLetter(LetterItem& targetLetter) {
    SoundHelper::PlaySound({"Right_Letter", "Common"});
    for (const Engine::Ref<LetterItem>& cell : _field->CellsOpenedWith(targetLetter)) {
        OpenLetter(*cell);
        QL::EventManager::Fire(LetterRevealed{cell.Get()});
        TryToUnblockNeighbours(*cell);
    }
    _field->SelectNextLetter();
    TryToFinishLevel();
}

void GameLogic::OpenLetter(LetterItem& cell) {
    const bool wasLast = MarkFound(cell, true);
    if (wasLast)
        _keyboard->StartFoundAnimation(cell.Letter);
    else
        _keyboard->StartFoundAndNumberedAnimation(cell.Letter);
    const bool hasMoreToCome = !wasLast && IsCandleLightActive();
    GameState::Instance().VibrationController->Vibrate(hasMoreToCome ? VibrationPatterns::EnhancedPositive
                                                                     : VibrationPatterns::Neutral);
}

void GameLogic::RevealLetterItemByBooster(LetterItem& letterItem) {
    if (letterItem.IsFound()) return;
    MarkFound(letterItem, false);
    GameState::Instance().VibrationController->Vibrate(VibrationPatterns::EnhancedPositive);
    TryToUnblockNeighbours(letterItem);
    // Who counts letters must hear of the last one before the level ends.
    QL::EventManager::Fire(LetterRevealed{&letterItem});
    TryToFinishLevel();
}

bool GameLogic::MarkFound(LetterItem& cell, bool isAnim) {
    const bool wasLast = CheckFoundStateForLetter(cell.Letter);
    _field->AddFoundLetter(cell.Letter);
    if (wasLast) {
        _field->SetFoundStateForLetter(cell.Letter, isAnim);
        _keyboard->BlockLetterForAllWords(cell.Letter);
    } else {
        cell.SetState(LetterState::FoundAndNumbered, isAnim, true);
    }
    return wasLast;
}

bool GameLogic::CheckFoundStateForLetter(const std::string& letter) {
    int32_t* hidden = _field->UnFoundLetters.Find(letter);
    return hidden && --*hidden == 0 && _field->UnFoundLetters.Remove(letter);
}

void GameLogic::TryToUnblockNeighbours(const LetterItem& cell) {
    const int32_t index = _field->IndexOf(&cell);
    TryToUnblockLetter(index - 1);
    TryToUnblockLetter(index + 1);
}

void GameLogic::TryToUnblockLetter(int32_t index) {
    const Engine::Ref<LetterItem> cell = QL::GetAtOrDefault(_field->Letters, index);
    if (!cell) return;
    if (cell->State() == LetterState::BlockedDouble)
        cell->SetState(LetterState::BlockedSingle, false, true);
    else if (cell->State() == LetterState::BlockedSingle)
        cell->SetState(LetterState::NotFound, false, true);
}

void GameLogic::PlayMistakeFlow(const std::string& letter) {
    LetterItem& cell = *_field->CurrSelectedLetter;
    TutorialsManager::Instance->TryToStartMistakesTutorial();
    SoundHelper::PlaySound({"Wrong_Letter", "Common"});
    GameState::Instance().VibrationController->Vibrate(VibrationPatterns::Negative);
    cell.PlayErrorAnimation(letter);
    if (!_isMistakesDisabled) {
        GameState::Instance().TarvelgameLevelController->AddMistake();
        QL::EventManager::Fire(Tarvelgame_WrongLetter{});
    }
    _keyboard->StartErrorAnimation(letter);
    _keyboard->BlockLetterForNumber(letter, cell.LetterNumber);
    TryToFinishLevelFail();
}

void GameLogic::TryToFinishLevel() const {
    if (!_field->UnFoundLetters.IsEmpty()) return;
    const auto level = GameState::TryGetManager<LevelManager>();
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (level && level->CurrentLevelInfo() && session) session->CompleteLevel(LevelFinishReason::LevelWon);
}

void GameLogic::TryToFinishLevelFail() {
    if (GameState::Instance().TarvelgameLevelController->Mistakes() < TarvelgameLevelController::MaxMistakes)
        return;
    _keyboard->BlockInput(true);
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->StartReplayFlow();
}

void GameLogic::PlayRevealVibration() {
    GameState::Instance().VibrationController->VibrateDirectly({7});
}

void GameLogic::PlayMistakeVibration() {
    GameState::Instance().VibrationController->VibrateDirectly({0, 5, 80, 5, 80, 5});
}

}  // namespace Rerorod::PhraseLevel
