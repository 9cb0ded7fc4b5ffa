#pragma once

#include <cstdint>

namespace Rerorod {

/// One letter cell of a crossword's grid. The level's logic opens it, the word views show it.
struct LetterStateInfo {
    char16_t Letter = 0;
    bool Opened = false;
    int32_t Column = 0;
    int32_t Row = 0;
};

}  // namespace Rerorod
