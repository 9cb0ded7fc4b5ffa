/*
 * Checks a crossword config and returns its faults as texts; an empty list means that none was
 * found. Check walks the levels in order: CheckWords compares the words with those that the
 * wheel's letters allow, and CheckGrid lays them out letter by letter and compares what can be
 * read there with what was meant. The levels share _wheels, so letters that were used before are
 * noticed. The constructor fills the word lists first.
 */
#include "game/core/levels/fairness/CrosswordChecker.h"

#include <algorithm>
#include <map>

#include "engine/files/Files.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;

namespace {

struct Cell {
    int Row = 0, Column = 0;
    auto operator<=>(const Cell&) const = default;
    Cell Next(bool horizontal, int steps = 1) const {
        return {Row + (horizontal ? 0 : steps), Column + (horizontal ? steps : 0)};
    }
};

struct Entry {
    std::string Text;
    Cell First;
    bool Horizontal = false;
    auto operator<=>(const Entry&) const = default;
};

using Grid = std::map<Cell, char>;

/// Every row and column of two or more letters without a gap: what a player reads as a word.
std::set<Entry> ReadableWords(const Grid& grid) {
    std::set<Entry> words;
    for (const auto& [first, letter] : grid) {
        for (const bool horizontal : {true, false}) {
            // A word begins where no letter stands before it; without this test CAT would also
            // yield AT.
            if (grid.contains(first.Next(horizontal, -1))) continue;
            std::string text;
            for (Cell cell = first; grid.contains(cell); cell = cell.Next(horizontal)) text += grid.at(cell);
            if (text.size() > 1) words.insert({text, first, horizontal});
        }
    }
    return words;
}

size_t CountConnected(const Grid& grid) {
    // The grid must have a cell, as begin() is dereferenced; CheckGrid returns earlier when it is
    // empty. Cells enter seen when they are queued, so none is queued twice.
    std::vector<Cell> open = {grid.begin()->first};
    std::set<Cell> seen(open.begin(), open.end());
    while (!open.empty()) {
        const Cell cell = open.back();
        open.pop_back();
        for (const bool horizontal : {true, false}) {
            for (const int steps : {-1, 1}) {
                const Cell next = cell.Next(horizontal, steps);
                if (grid.contains(next) && seen.insert(next).second) open.push_back(next);
            }
        }
    }
    return seen.size();
}

std::vector<std::string> CheckGrid(const CrosswordsLevelInfo& level) {
    std::vector<std::string> faults;
    Grid grid;
    std::set<Entry> entries;
    for (const CrosswordsRidoInfo& word : level.Words) {
        const Entry entry = {
            word.Text, {word.Row, word.Column}, word.Direction == CrosswordsRidoDirection::Horizontal};
        entries.insert(entry);
        for (size_t i = 0; i < entry.Text.size(); ++i) {
            const Cell cell = entry.First.Next(entry.Horizontal, static_cast<int>(i));
            // try_emplace keeps a letter that is already there and returns its place, so a
            // crossing with the same letter passes and a different one is a fault.
            if (grid.try_emplace(cell, entry.Text[i]).first->second != entry.Text[i])
                faults.push_back(Format("{0} crosses another letter", entry.Text));
        }
    }
    if (grid.empty()) return {"there are no words"};

    // Compared both ways. If an S stands right after CAT, the grid reads CATS: that is no entry,
    // so it stands there by accident, and CAT, no longer readable by itself, runs into another
    // word.
    const std::set<Entry> readable = ReadableWords(grid);
    for (const Entry& entry : readable)
        if (!entries.contains(entry)) faults.push_back(Format("{0} stands there by accident", entry.Text));
    for (const Entry& entry : entries)
        if (!readable.contains(entry)) faults.push_back(Format("{0} runs into another word", entry.Text));
    if (CountConnected(grid) != grid.size()) faults.push_back("the grid falls apart");

    Cell low = grid.begin()->first, high = low;
    for (const auto& [cell, letter] : grid) {
        low = {std::min(low.Row, cell.Row), std::min(low.Column, cell.Column)};
        high = {std::max(high.Row, cell.Row), std::max(high.Column, cell.Column)};
    }
    // Rows and columns count from 1, and the outermost letters must touch all four edges of the
    // stated size.
    if (low != Cell{1, 1} || high != Cell{level.GridHeight, level.GridWidth})
        faults.push_back("the words do not fill the grid's size");
    if (high.Row > CrosswordChecker::MaxRows || high.Column > CrosswordChecker::MaxColumns)
        faults.push_back("the grid is too large for a phone");
    return faults;
}

}  // namespace

CrosswordChecker::CrosswordChecker(WordList words, std::string wordsToAvoid, std::string_view unaskedWords)
    : _words(std::move(words)) {
    // Moves each lower-case letter 13 places round the alphabet, 'a' to 'n' and 'n' to 'a'; other
    // characters stay. This has to come before Add, which takes the changed text.
    for (char& letter : wordsToAvoid) {
        if (letter >= 'a' && letter <= 'z') letter = static_cast<char>('a' + (letter - 'a' + 13) % 26);
    }
    _avoided.Add(wordsToAvoid, WordList::Common);
    _unasked.Add(unaskedWords, WordList::Common);
}

CrosswordChecker CrosswordChecker::FromLists(const std::string& folder) {
    return {WordList::FromScowl(Engine::Files::ReadText(folder + "/everyday-words.txt")),
            Engine::Files::ReadText(folder + "/words-to-avoid.txt"),
            Engine::Files::ReadText(folder + "/unasked-words.txt")};
}

std::string CrosswordChecker::Sorted(std::string letters) {
    std::sort(letters.begin(), letters.end());
    return letters;
}

// Rarer known words are expected only if they use the whole wheel: with seven letters, one of six
// is left out and one of seven is added. The rarity test keeps common words from being added
// twice.
std::vector<std::string> CrosswordChecker::Expected(const std::string& wheel, size_t shortestWord) const {
    std::vector<std::string> words = _words.FormedFrom(wheel, shortestWord, WordList::Common);
    for (const std::string& word : _words.FormedFrom(wheel, wheel.size(), WordList::Known)) {
        if (_words.RarityOf(word) > WordList::Common) words.push_back(word);
    }
    return words;
}

std::vector<std::string> CrosswordChecker::Check(const CrosswordsConfig& config) {
    if (config.Levels.empty()) return {"There are no levels"};
    std::vector<std::string> faults;
    int number = 0;
    for (const CrosswordsLevelInfo& level : config.Levels) {
        if (level.LevelNumber != ++number) faults.push_back(Format("Level {0} has another number", number));
        for (const std::vector<std::string>& found : {CheckWords(level), CheckGrid(level)}) {
            for (const std::string& fault : found) faults.push_back(Format("Level {0}: {1}", number, fault));
        }
    }
    return faults;
}

std::vector<std::string> CrosswordChecker::CheckWords(const CrosswordsLevelInfo& level) {
    std::vector<std::string> faults;
    // Sorted, so that CAT and ACT count as the same wheel.
    const std::string wheel = Sorted(Runtime::ToUpper(level.LettersInfo.RawValue));
    if (!_wheels.insert(wheel).second)
        faults.push_back(Format("an earlier level has the letters {0}", wheel));
    if (IsRude(wheel)) faults.push_back("the letters form a word to avoid");

    // The shortest word in the grid sets the limit: if it has four letters, common words of three
    // are not demanded.
    size_t shortest = wheel.size();
    for (const CrosswordsRidoInfo& word : level.Words) shortest = std::min(shortest, word.Text.size());
    std::vector<std::string> expected = Expected(wheel, shortest);
    for (const CrosswordsRidoInfo& word : level.Words) {
        // A match leaves the list, so a second copy of the word finds nothing to erase. What
        // remains at the end is missing from the grid.
        if (std::erase(expected, word.Text) == 0)
            faults.push_back(Format("{0} comes twice, is not common, or needs other letters", word.Text));
        else if (!CanAsk(word.Text))
            faults.push_back(Format("nobody would try {0}", word.Text));
    }
    for (const std::string& word : expected) faults.push_back(Format("{0} is not in the grid", word));
    return faults;
}

}  // namespace Rerorod
