#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class TableLayout;
}  // namespace Engine

namespace Rerorod::CrosswordLevel {
class BoosterEffectController;
}  // namespace Rerorod::CrosswordLevel

namespace Rerorod {

struct BoosterActivated;
struct CrosswordsLevelInfo;
class RidoLetterItem;
class RidoOpenEffectController;
struct VisualVariant;

/// Builds the level's grid, with cells as large as its area allows, and lets the letter clue open one of
/// them.
class WordsArea : public BaseLevelComponent {
public:
    int32_t MaxCellSize = 0;
    Engine::Ref<RidoLetterItem> LetterTemplate;
    Engine::Ref<Engine::TableLayout> TableLayoutGroup;
    Engine::Ref<CrosswordLevel::BoosterEffectController> BoosterEffectController;
    Engine::Ref<Rerorod::RidoOpenEffectController> RidoOpenEffectController;

    /// The cell that the player has tapped, or else any. False at once when all are open.
    bool LetterClueOpenLetters();

    void PostInit(LevelStarter& starter) override;
    /// A banner or another screen changes the area.
    void OnLateFrame() override { SizeCells(); }

private:
    void CreateCells(const CrosswordsLevelInfo& level, const VisualVariant& variant);
    void SizeCells();
    void OnBoosterActivated(const BoosterActivated& event);

    int32_t _columns = 0;
    int32_t _rows = 0;
};

}  // namespace Rerorod
