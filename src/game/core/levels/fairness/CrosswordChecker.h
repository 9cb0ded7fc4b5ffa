#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/levels/fairness/WordList.h"

namespace Rerorod {

struct CrosswordsConfig;
struct CrosswordsLevelInfo;

/// Tells whether crossword levels are fair to their players: the grid holds together and fits a phone, and
/// its words are exactly the common ones that the wheel can form, from the length of its shortest on. One
/// checker sees all documents of the game, so that no wheel comes twice. Words and letters are in upper case.
class CrosswordChecker {
public:
    static constexpr int MaxColumns = 9;
    static constexpr int MaxRows = 9;

    /// No wheel may spell one of the words to avoid. They are given with each letter moved on by 13, so that
    /// nobody has to read them. No grid may ask for one of the unasked words, however common it is.
    CrosswordChecker(WordList words, std::string wordsToAvoid, std::string_view unaskedWords = {});
    /// With the lists in a folder, which is content/source for the game.
    static CrosswordChecker FromLists(const std::string& folder);

    const WordList& Words() const { return _words; }
    /// What players will try, from that length on, and must find in the grid: all common words, and the rarer
    /// ones that use the whole wheel.
    std::vector<std::string> Expected(const std::string& wheel, size_t shortestWord) const;
    /// Whether a grid may ask for the word.
    bool CanAsk(const std::string& word) const {
        return _words.RarityOf(word) <= WordList::Common && _unasked.RarityOf(word) == WordList::Unheard;
    }

    /// The letters in alphabetical order: the same for all wheels that hold them.
    static std::string Sorted(std::string letters);
    bool IsRude(std::string_view wheel) const {
        return !_avoided.FormedFrom(wheel, 1, WordList::Common).empty();
    }

    /// What is wrong with the levels, a line for each fault.
    std::vector<std::string> Check(const CrosswordsConfig& config);

private:
    std::vector<std::string> CheckWords(const CrosswordsLevelInfo& level);

    WordList _words, _avoided, _unasked;
    std::set<std::string> _wheels;
};

}  // namespace Rerorod
