#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

class LevelFontController;

/// Tries out the sizes of a phrase's letters, numbers and cells.
class LevelFontCheatsSubGroup final : public CheatsGroup {
public:
    LevelFontCheatsSubGroup();

private:
    using Getter = float (LevelFontController::*)() const;
    using Setter = void (LevelFontController::*)(float);

    void AddSize(const char* current, Getter get, const std::vector<float>& offered, const char* custom,
                 Setter set);
};

}  // namespace Rerorod
