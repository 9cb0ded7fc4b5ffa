#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/ids/SoundId.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {
struct CrosswordsLevelInfo;
struct CrosswordsRidoInfo;
struct CrosswordsRidoOpened;
class RidoLetterItem;
struct VisualVariant;
class VisualVariantsHolder;
}  // namespace Rerorod

namespace Rerorod::CrosswordLevel {

enum class RidoProcessingOrder : int32_t { Any, Sequential };

/// The rules of a crossword. A word that the player forms is right when the level has it, found already or
/// not; it opens when its letters have flown into the grid. The level is won a moment after the last cell has
/// opened. Columns and rows count from 0 here, from the upper left corner.
class GameLogic : public BaseLevelComponent {
public:
    static constexpr float LevelFinishDelay = 0.5f;  // seconds
    static inline Engine::Ref<GameLogic> Instance;

    Engine::Ref<Rerorod::VisualVariantsHolder> VisualVariantsHolder;
    SoundId CorrectRidoSound{"Rido_Success", "Common"};
    SoundId WrongRidoSound{"Rido_Error", "Common"};

    /// By column, then by row. Whoever makes the cells puts them here.
    std::vector<std::vector<Engine::Ref<RidoLetterItem>>> LevelMap;

    /// The level of this scene, also when a win has moved the player on. Null when there is none.
    std::shared_ptr<const CrosswordsLevelInfo> CurrentLevelInfo();
    const VisualVariant* CurrentVisualVariant() const;
    /// In any letter case; null when the level has no such word.
    const CrosswordsRidoInfo* FindRido(const std::string& text);

    void CreateMap();
    /// Writes the words into the cells.
    void ProcessLevel();
    /// Empty outside the grid.
    Engine::Ref<RidoLetterItem> GetLetterItemByPosition(int32_t column, int32_t row) const;
    Engine::Ref<RidoLetterItem> GetLetterItem(const CrosswordsRidoInfo& word, int32_t index) const;

    bool CheckRido(const std::string& word);
    void OpenRido(const CrosswordsRidoInfo& word);
    /// From here on the words are right only in the order of the config.
    void TutorialMode();

    /// Where the next clue goes.
    const Engine::Ref<RidoLetterItem>& SelectedLetter() const { return _selectedLetter; }
    void SelectLetter(const Engine::Ref<RidoLetterItem>& cell);
    /// Keeps a closed cell that is selected, or else takes any; none when all are open.
    void SelectLetter();
    void OpenLetterByBooster(RidoLetterItem& cell);
    /// The player leaves, or may not come back: a word in the air lands, and a solved level is won at once.
    void WinIfSolved();
    void Cheat_WinLevel();

    void OnCreate() override;
    void Init(LevelStarter& starter) override;
    void PostInit(LevelStarter& starter) override;
    void OnPause(bool isPaused) override;
    void OnQuit() override { WinIfSolved(); }

private:
    bool IsCorrect(const std::string& word);
    void ProcessRido(const CrosswordsRidoInfo& word, bool open);
    void OnRidoOpened(const CrosswordsRidoOpened& event);
    Engine::Task<> TryFinishLevel();

    std::shared_ptr<const CrosswordsLevelInfo> _level;
    std::vector<Engine::Ref<RidoLetterItem>>
        _remainingLetterItems;  // a cell stands here once for each of its words
    Engine::Ref<RidoLetterItem> _selectedLetter;
    RidoProcessingOrder _processingOrder = RidoProcessingOrder::Any;
    size_t _currentRidoIndex = 0;
    bool _isSolved = false;
};

}  // namespace Rerorod::CrosswordLevel
