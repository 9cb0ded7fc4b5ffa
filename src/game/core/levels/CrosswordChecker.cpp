/*
 * Checks crossword levels in an XML document against a word list and describes each fault in a
 * line of text. The constructor splits the list into common and avoided words; Check then walks
 * the levels in order, and CheckLevel lays the entries of each on a grid and compares what can be
 * read there with what was declared. The wheels seen so far stay in the checker between calls, so
 * checking the same document twice reports its wheels as repeated.
 */
#include "game/core/levels/CrosswordChecker.h"

#include <algorithm>
#include <map>

#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;

namespace {

struct Cell {
    int Row = 0, Column = 0;
    // Cells are keys of a map and a set; they compare by row, then by column.
    auto operator<=>(const Cell&) const = default;
    // Steps may be negative: from row 3, column 4, one step back is column 3 when horizontal and
    // row 2 when vertical.
    Cell Next(bool horizontal, int steps = 1) const {
        return {Row + (horizontal ? 0 : steps), Column + (horizontal ? steps : 0)};
    }
};

struct Entry {
    std::string Text;
    Cell First;
    bool Horizontal = false;
    // Two entries are equal only if text, first cell and direction all agree. CheckLevel needs
    // this to match declared words with those read from the grid.
    auto operator<=>(const Entry&) const = default;
};

using Grid = std::map<Cell, char>;

std::string Text(const Engine::XmlNode& node, std::string_view name) {
    return std::string(node.Attribute(name).value_or(""));
}

// A missing or unreadable number becomes 0, which CheckLevel and Check report, since levels, rows
// and columns count from 1.
int Number(const Engine::XmlNode& node, std::string_view name) {
    return Runtime::ParseStrictInt32(Text(node, name)).value_or(0);
}

std::vector<std::string> FormedFrom(const std::set<std::string>& words, std::string_view letters) {
    const std::string wheel = CrosswordChecker::Sorted(std::string(letters));
    std::vector<std::string> formed;
    for (const std::string& word : words) {
        const std::string sorted = CrosswordChecker::Sorted(word);
        // Both sides must be sorted for this test, which also respects repeated letters: BOOK,
        // sorted BKOO, fits the wheel BKOOS but not BKOS.
        if (std::includes(wheel.begin(), wheel.end(), sorted.begin(), sorted.end())) formed.push_back(word);
    }
    return formed;
}

/// Every row and column of two or more letters without a gap: what a player reads as a word.
std::set<Entry> ReadableWords(const Grid& grid) {
    std::set<Entry> words;
    for (const auto& [first, letter] : grid) {
        for (const bool horizontal : {true, false}) {
            // A letter with another before it lies inside a word, not at its start, so CAKE is
            // read once and not also as AKE.
            if (grid.contains(first.Next(horizontal, -1))) continue;
            std::string text;
            for (Cell cell = first; grid.contains(cell); cell = cell.Next(horizontal)) text += grid.at(cell);
            // A letter that nothing crosses is a run of one in the other direction, and that is no
            // word.
            if (text.size() > 1) words.insert({text, first, horizontal});
        }
    }
    return words;
}

// Spreads from the first cell to its neighbours in the four directions; diagonal contact does not
// count. The grid must not be empty. A result below the grid's size means that some letters cannot
// be reached.
size_t CountConnected(const Grid& grid) {
    std::vector<Cell> open = {grid.begin()->first};
    std::set<Cell> seen(open.begin(), open.end());
    while (!open.empty()) {
        const Cell cell = open.back();
        open.pop_back();
        for (const bool horizontal : {true, false}) {
            for (const int steps : {-1, 1}) {
                const Cell next = cell.Next(horizontal, steps);
                // A cell is marked as seen when it is put on the list, so it gets there only once
                // even if several neighbours lead to it.
                if (grid.contains(next) && seen.insert(next).second) open.push_back(next);
            }
        }
    }
    return seen.size();
}

}  // namespace

CrosswordChecker::CrosswordChecker(std::string_view wordList) {
    const std::string upper = Runtime::ReplaceAll(Runtime::ToUpper(wordList), "\n", " ");
    // Skipping empty parts ensures that each word has a first character to look at.
    for (const std::string& word : Runtime::Split(upper, " ", Runtime::EmptyParts::Skip)) {
        if (word[0] == '-') {
            _avoided.insert(word.substr(1));
        } else {
            _words.insert(word);
        }
    }
    // This waits until the whole list is read, because a form may come later in it than its base.
    // WALK adds WALKS and WALKED, BAKE adds BAKES and BAKED, except for those that the list has as
    // common words.
    for (const std::string& word : _words) {
        for (const std::string& form : {word + "S", word + (word.ends_with('E') ? "D" : "ED")}) {
            if (!_words.contains(form)) _avoided.insert(form);
        }
    }
}

std::string CrosswordChecker::Sorted(std::string letters) {
    std::sort(letters.begin(), letters.end());
    return letters;
}

std::vector<std::string> CrosswordChecker::WordsFrom(std::string_view letters) const {
    return FormedFrom(_words, letters);
}

std::vector<std::string> CrosswordChecker::AvoidedFrom(std::string_view letters) const {
    return FormedFrom(_avoided, letters);
}

std::vector<std::string> CrosswordChecker::Check(const Engine::XmlNode& root) {
    std::vector<std::string> faults;
    int number = 0;
    const Engine::XmlNode levels = root.Child("levels");
    if (!levels || !levels.Child("level")) return {"There are no levels"};
    for (const Engine::XmlNode& level : levels.Children("level")) {
        ++number;
        // Numbers must run 1, 2, 3 in the order of the document.
        if (Number(level, "number") != number)
            faults.push_back(Format("Level {0} has another number", number));
        for (const std::string& fault : CheckLevel(level))
            faults.push_back(Format("Level {0}: {1}", number, fault));
    }
    return faults;
}

std::vector<std::string> CrosswordChecker::CheckLevel(const Engine::XmlNode& level) {
    const Engine::XmlNode letters = level.Child("letters"), list = level.Child("words");
    if (!letters || !list || !list.Child("rido")) return {"letters or words are missing"};

    std::vector<std::string> faults;
    // Sorting makes wheels comparable: "tea" and "EAT" both become AET, so the second is reported
    // as a repetition.
    const std::string wheel = Sorted(Runtime::ToUpper(Text(letters, "value")));
    if (!_wheels.insert(wheel).second)
        faults.push_back(Format("an earlier level has the letters {0}", wheel));
    // Starts as all words that the grid must hold. Each entry below strikes out its own, and what
    // remains at the end is missing from the grid.
    std::vector<std::string> formed = WordsFrom(wheel);
    for (const std::string& word : AvoidedFrom(wheel)) faults.push_back(Format("the letters form {0}", word));

    Grid grid;
    std::set<Entry> entries;
    for (const Engine::XmlNode& node : list.Children("rido")) {
        const std::string direction = Text(node, "direction");
        const Entry entry = {
            Text(node, "text"), {Number(node, "row"), Number(node, "column")}, direction == "Horizontal"};
        // An entry without a known direction is laid out vertically, so that the other checks can
        // still go on.
        if (!entry.Horizontal && direction != "Vertical")
            faults.push_back(Format("{0} has no direction", entry.Text));
        // Nothing is erased when the word was struck out before or was never in the list. The text
        // is compared as it stands, so one in lower case fails here.
        if (std::erase(formed, entry.Text) == 0)
            faults.push_back(Format("{0} comes twice, is not common, or needs other letters", entry.Text));
        entries.insert(entry);
        for (size_t i = 0; i < entry.Text.size(); ++i) {
            const Cell cell = entry.First.Next(entry.Horizontal, static_cast<int>(i));
            // The first letter laid in a cell stays. A crossing word is at fault only if it brings
            // a different one.
            if (grid.try_emplace(cell, entry.Text[i]).first->second != entry.Text[i])
                faults.push_back(Format("{0} crosses another letter", entry.Text));
        }
    }
    for (const std::string& word : formed) faults.push_back(Format("{0} is not in the grid", word));
    // The steps below need at least one cell, and entries with empty texts lay none.
    if (grid.empty()) return faults;

    const std::set<Entry> readable = ReadableWords(grid);
    // Words laid side by side also form runs across them, and each such run must be declared as
    // well.
    for (const Entry& entry : readable)
        if (!entries.contains(entry)) faults.push_back(Format("{0} stands there by accident", entry.Text));
    // If an S follows directly after CAT, the grid reads CATS, so the declared CAT is not among
    // the readable words.
    for (const Entry& entry : entries)
        if (!readable.contains(entry)) faults.push_back(Format("{0} runs into another word", entry.Text));
    if (CountConnected(grid) != grid.size()) faults.push_back("the grid falls apart");

    // Finds the smallest rectangle around all letters. It must begin at row 1, column 1 and end
    // exactly at the declared height and width.
    Cell low = grid.begin()->first, high = low;
    for (const auto& [cell, letter] : grid) {
        low = {std::min(low.Row, cell.Row), std::min(low.Column, cell.Column)};
        high = {std::max(high.Row, cell.Row), std::max(high.Column, cell.Column)};
    }
    if (low != Cell{1, 1} || high != Cell{Number(level, "grid_height"), Number(level, "grid_width")})
        faults.push_back("the words do not fill the grid's size");
    if (high.Row > MaxRows || high.Column > MaxColumns) faults.push_back("the grid is too large for a phone");
    return faults;
}

}  // namespace Rerorod
