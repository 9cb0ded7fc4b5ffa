#pragma once

#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

struct LevelFontControllerState;
struct LevelFontInfo;

/// How large a phrase is written, relative to the size it is drawn at. The config decides, unless another
/// size was chosen. The letters' size is saved; the other two are for testers, and last until the game ends.
class LevelFontController : public StateController<LevelFontControllerState> {
public:
    explicit LevelFontController(GameState& owner);
    ~LevelFontController() override;

    QL::EventBus<> OnFontSizeChanged;
    QL::EventBus<> OnNumberFontSizeChanged;
    QL::EventBus<> OnLetterCellWidthChanged;

    std::shared_ptr<const Rerorod::LevelFontInfo> LevelFontInfo() const;
    float FontSize() const;
    float NumberFontSize() const;
    float LetterCellWidth() const;

    // 0 goes back to the config's size.
    void SetFontSize(float fontSize);
    void Cheat_SetNumberFontSize(float size);
    void Cheat_SetLetterCellWidth(float size);

    void PostLoad() override;
    void TryRefreshConfig() override { ValidateFontSize(); }

private:
    /// A saved size that the config no longer offers becomes the natural one.
    void ValidateFontSize();

    float _numberFontSize = 0;
    float _letterCellWidth = 0;
};

}  // namespace Rerorod
