/*
 * Fills the crossword grid with cells, keeps them fitted to the area, and answers the letter clue.
 * PostInit has GameLogic create the map, puts a cell in each place, and then has GameLogic write
 * the words into them, so those three steps cannot change places. _columns and _rows stay 0 until
 * that is done, which keeps the sizing on each late frame idle. The clue goes to GameLogic's
 * selected cell and is given back when no cell is closed.
 */
#include "game/screens/crossword/grid/WordsArea.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Vector.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/CellLayout.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/effects/BaseBoosterEffectController.h"
#include "game/screens/crossword/BoosterEffectController.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "game/screens/crossword/grid/RidoOpenEffectController.h"
#include "game/screens/level/LevelManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WordsArea, "Rerorod.CrosswordLevel.WordsArea") {
    type.base<BaseLevelComponent>();
    type.member("MaxCellSize", &WordsArea::MaxCellSize);
    type.member("LetterTemplate", &WordsArea::LetterTemplate);
    type.member("TableLayoutGroup", &WordsArea::TableLayoutGroup);
    type.member("BoosterEffectController", &WordsArea::BoosterEffectController);
    type.member("RidoOpenEffectController", &WordsArea::RidoOpenEffectController);
}

void WordsArea::PostInit(LevelStarter&) {
    CrosswordLevel::GameLogic& logic = *CrosswordLevel::GameLogic::Instance;
    if (!GameState::TryGetManager<CrosswordsLevelManager>())
        return QL::Log::TraceError(RerorodLogTag::Crosswords, "WordsArea.Init: LevelManager is null");
    const auto level = logic.CurrentLevelInfo();
    if (!level)
        return QL::Log::TraceError(RerorodLogTag::Crosswords,
                                   "WordsArea.Construct: CurrentLevelInfo is null");
    // Cells already under this object go first, so that the grid holds only those made below.
    for (const auto& cell : Owner().GetComponentsInChildren<RidoLetterItem>()) cell->Owner().Destroy();
    logic.CreateMap();
    const VisualVariant* variant = logic.CurrentVisualVariant();
    if (!variant)
        return QL::Log::TraceError(RerorodLogTag::Crosswords,
                                   "WordsArea.Construct: CurrentVisualVariant is null");

    CreateCells(*level, *variant);
    logic.ProcessLevel();
    _columns = level->GridWidth;
    _rows = level->GridHeight;
    SizeCells();
    // Subscribed last: after an early return above, no clue is handled here.
    QL::EventManager::Subscribe<BoosterActivated>(this, {this, &WordsArea::OnBoosterActivated});
}

void WordsArea::CreateCells(const CrosswordsLevelInfo& level, const VisualVariant& variant) {
    // Rows are the outer loop although LevelMap is stored by column, so the layout gets its
    // children row by row: in a grid 3 wide, the fourth cell made is column 0 of row 1.
    for (size_t row = 0; row < static_cast<size_t>(level.GridHeight); ++row) {
        for (auto& column : CrosswordLevel::GameLogic::Instance->LevelMap) {
            const Engine::Ref<RidoLetterItem> cell = column.at(row) =
                CreateInstance(LetterTemplate, &TableLayoutGroup->Owner());
            // Starts from the default state; ProcessLevel writes the letters once all cells exist.
            cell->Init({});
            cell->SetVisual(variant);
            cell->LetterSelector->AddListener(
                {this, "select", [cell] { CrosswordLevel::GameLogic::Instance->SelectLetter(cell); }});
        }
    }
}

void WordsArea::SizeCells() {
    if (_columns <= 0 || _rows <= 0) return;
    const Engine::Vector2 area = Owner().Transform.GetSize();
    // The tightest limit decides, rounded down so that the sizes never add up to more than the
    // area: 700 by 500 with 8 columns, 6 rows and a maximum of 100 allows 87.5, 83.3 and 100,
    // which gives 83.
    const float size =
        std::floor(std::min({area.X / static_cast<float>(_columns), area.Y / static_cast<float>(_rows),
                             static_cast<float>(MaxCellSize)}));
    TableLayoutGroup->MinRowHeight = size;
    TableLayoutGroup->ColumnWidths.assign(static_cast<size_t>(_columns), size);
}

void WordsArea::OnBoosterActivated(const BoosterActivated& event) {
    // Only a letter clue that found no closed cell is given back; other boosters are left alone.
    if (event.BoosterType == BoosterType::LetterClue && !LetterClueOpenLetters())
        BaseBoosterEffectController::GiveBack(event);
}

bool WordsArea::LetterClueOpenLetters() {
    CrosswordLevel::GameLogic& logic = *CrosswordLevel::GameLogic::Instance;
    // Else the clue could be aimed at a cell that a flying letter is about to open.
    RidoOpenEffectController->Land();
    logic.SelectLetter();
    if (!logic.SelectedLetter()) return false;
    BoosterEffectController->Reset();
    BoosterEffectController->AddLetter(logic.SelectedLetter());
    // Not awaited: the true below means that the effect has started, not that the cell is open.
    BoosterEffectController->PlayEffect(BoosterType::LetterClue).Forget();
    return true;
}

}  // namespace Rerorod
