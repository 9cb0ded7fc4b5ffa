#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Rerorod {

class WordList;

/// Whether players can type and read the phrase: capital letters, single blanks and the marks .,!;:?-'()
/// only.
bool IsWrittenWell(std::string_view phrase);

/// Plays a phrase as careful players do, who never guess: they fill in the numbers that they know, and else
/// look for a word in which only one letter fits a number. Gives how much thinking that takes: 1 to 2 for
/// each letter that must be worked out, the more the less of its word was to be seen, and a little for each
/// lock. Nothing when they are stuck, or a lock never opens.
std::optional<float> EffortToSolve(const std::string& raw, const std::string& crypted, const WordList& words);

}  // namespace Rerorod
