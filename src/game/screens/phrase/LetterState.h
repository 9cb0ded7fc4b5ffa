#pragma once

namespace Rerorod {

/// How far a cell has come. States only go forward: locks fall one by one, then the letter is found.
enum class LetterState : int32_t {
    NotFound,
    BlockedSingle,
    BlockedDouble,
    /// Other cells of its letter are still hidden, so the number is still of use.
    FoundAndNumbered,
    Found,
};

}  // namespace Rerorod
