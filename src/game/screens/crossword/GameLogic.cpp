#include "game/screens/crossword/GameLogic.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "game/basics/RandomExtension.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "game/screens/crossword/grid/RidoOpenEffectController.h"
#include "game/screens/crossword/tutorials/TutorialsManager.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/Collections.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod::CrosswordLevel {

DESCRIBE(GameLogic, "Rerorod.CrosswordLevel.GameLogic") {
    type.base<BaseLevelComponent>();
    type.member("VisualVariantsHolder", &GameLogic::VisualVariantsHolder);
    type.member("CorrectRidoSound", &GameLogic::CorrectRidoSound);
    type.member("WrongRidoSound", &GameLogic::WrongRidoSound);
}

void GameLogic::OnCreate() {
    BaseLevelComponent::OnCreate();
    Instance = this;
}

void GameLogic::Init(LevelStarter&) {
    QL::EventManager::Subscribe<CrosswordsRidoOpened>(this, {this, &GameLogic::OnRidoOpened});
}

void GameLogic::PostInit(LevelStarter&) {
    if (const auto level = CurrentLevelInfo())
        TutorialsManager::Instance->TryToStartTutorial(level->LevelNumber - 1);
}

std::shared_ptr<const CrosswordsLevelInfo> GameLogic::CurrentLevelInfo() {
    if (const auto manager = GameState::TryGetManager<CrosswordsLevelManager>(); manager && !_level)
        _level = manager->CurrentLevelInfo();
    return _level;
}

const VisualVariant* GameLogic::CurrentVisualVariant() const {
    return VisualVariantsHolder->CurrentVariant();
}

const CrosswordsRidoInfo* GameLogic::FindRido(const std::string& text) {
    if (!CurrentLevelInfo()) return nullptr;
    for (const CrosswordsRidoInfo& word : _level->Words) {
        if (Runtime::EqualsIgnoreCase(word.Text, text)) return &word;
    }
    return nullptr;
}

void GameLogic::CreateMap() {
    if (!CurrentLevelInfo())
        return QL::Log::TraceError(RerorodLogTag::Gameplay, "GameLogic.CreateMap: CurrentLevelInfo is null");
    LevelMap.assign(static_cast<size_t>(_level->GridWidth),
                    std::vector<Engine::Ref<RidoLetterItem>>(static_cast<size_t>(_level->GridHeight)));
}

void GameLogic::ProcessLevel() {
    if (!CurrentLevelInfo()) return;
    for (const CrosswordsRidoInfo& word : _level->Words) ProcessRido(word, false);
}

Engine::Ref<RidoLetterItem> GameLogic::GetLetterItemByPosition(int32_t column, int32_t row) const {
    return QL::GetAtOrDefault(QL::GetAtOrDefault(LevelMap, column), row);
}

Engine::Ref<RidoLetterItem> GameLogic::GetLetterItem(const CrosswordsRidoInfo& word, int32_t index) const {
    return GetLetterItemByPosition(word.ColumnOf(index), word.RowOf(index));
}

void GameLogic::ProcessRido(const CrosswordsRidoInfo& word, bool open) {
    int32_t index = 0;
    for (const char16_t letter : word.Letters()) {
        const Engine::Ref<RidoLetterItem> cell = GetLetterItem(word, index);
        const bool opens = open || std::ranges::count(word.OpenedLetters, index) > 0;
        cell->Init({letter, opens || cell->LetterStateInfo.Opened, word.ColumnOf(index), word.RowOf(index)});
        if (opens)
            std::erase(_remainingLetterItems, cell);
        else
            _remainingLetterItems.push_back(cell);
        ++index;
    }
}

void GameLogic::TutorialMode() {
    _processingOrder = RidoProcessingOrder::Sequential;
    _currentRidoIndex = 0;
}

bool GameLogic::IsCorrect(const std::string& word) {
    if (_processingOrder == RidoProcessingOrder::Any) return FindRido(word) != nullptr;
    return _currentRidoIndex < _level->Words.size() &&
           Runtime::EqualsIgnoreCase(_level->Words[_currentRidoIndex].Text, word);
}

bool GameLogic::CheckRido(const std::string& word) {
    if (!CurrentLevelInfo()) {
        QL::Log::TraceError(RerorodLogTag::Gameplay, "GameLogic.CheckRido: CurrentLevelInfo is null");
        return false;
    }
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->AddRidoAttempt();
    if (!IsCorrect(word)) {
        SoundHelper::PlaySound(WrongRidoSound);
        QL::EventManager::Fire(CrosswordsWrongRidoOpened{{word}});
        GameState::Instance().VibrationController->Vibrate(VibrationPatterns::Negative);
        return false;
    }
    if (_processingOrder == RidoProcessingOrder::Sequential) ++_currentRidoIndex;
    SoundHelper::PlaySound(CorrectRidoSound);
    QL::EventManager::Fire(CrosswordsRidoOpenStarted{{word}});
    return true;
}

void GameLogic::OnRidoOpened(const CrosswordsRidoOpened& event) {
    if (const CrosswordsRidoInfo* word = FindRido(event.Rido)) OpenRido(*word);
}

void GameLogic::OpenRido(const CrosswordsRidoInfo& word) {
    GameState::Instance().VibrationController->Vibrate(VibrationPatterns::Medium);
    ProcessRido(word, true);
    TryFinishLevel().Forget();
}

void GameLogic::SelectLetter(const Engine::Ref<RidoLetterItem>& cell) {
    if (_selectedLetter) _selectedLetter->SetSelected(false);
    _selectedLetter = cell;
    if (cell) cell->SetSelected(true);
}

void GameLogic::SelectLetter() {
    if (_selectedLetter && _selectedLetter->IsClosed()) return;
    std::vector<Engine::Ref<RidoLetterItem>> closed = _remainingLetterItems;
    std::erase_if(closed, [](const auto& cell) { return !cell->IsClosed(); });
    SelectLetter(GetRandomElement(closed));
}

void GameLogic::OpenLetterByBooster(RidoLetterItem& cell) {
    if (cell.LetterStateInfo.Letter == 0)
        return QL::Log::TraceError(RerorodLogTag::Crosswords, "GameLogic.OpenLetter: letterState is null");
    cell.OpenLetter();
    std::erase(_remainingLetterItems, &cell);
    TryFinishLevel().Forget();
}

void GameLogic::Cheat_WinLevel() {
    if (!CurrentLevelInfo()) return;
    for (const CrosswordsRidoInfo& word : _level->Words) OpenRido(word);
}

Engine::Task<> GameLogic::TryFinishLevel() {
    if (!_remainingLetterItems.empty()) co_return;
    _isSolved = true;
    const bool isStillHere = co_await Engine::Seconds(LevelFinishDelay, LifeToken());
    if (isStillHere) WinIfSolved();
}

void GameLogic::WinIfSolved() {
    if (const auto flight = Engine::World::Get().FindComponent<RidoOpenEffectController>()) flight->Land();
    const auto session = _isSolved ? GameState::TryGetManager<LevelProcessManager>() : nullptr;
    if (session) session->CompleteLevel(LevelFinishReason::LevelWon);
}

void GameLogic::OnPause(bool isPaused) {
    if (isPaused) WinIfSolved();
}

}  // namespace Rerorod::CrosswordLevel
