// crosswords LISTS DOCUMENT COUNT [DOCUMENT COUNT]...: makes crossword levels of everyday words and writes
// them to config documents, from easy to hard through all of them. The same word lists always give the same
// levels. tools/levels makes those of the game. LISTS is a folder, content/source, with three lists:
//
//     everyday-words.txt   what people try; a grid holds all of them that its wheel can form
//     unasked-words.txt    those of them for which no grid asks; a wheel whose grid would is left out
//     words-to-avoid.txt   what no wheel may spell, in ROT13, so that nobody has to read it

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>
#include <set>

#include "engine/files/Files.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/levels/fairness/CrosswordChecker.h"
#include "ladder.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"

namespace {

using Rerorod::CrosswordChecker;
using Rerorod::WordList;
using Runtime::Format;

/// What a level asks for, from the level on at which that becomes the rule. A hard level takes a later stage,
/// a breather an earlier one.
struct Stage {
    int FirstLevel;
    size_t Letters, ShortestWord, MinWords, MaxWords;
};
constexpr Stage Stages[] = {{1, 3, 3, 3, 4},     {3, 4, 3, 3, 5},    {8, 4, 3, 5, 7},    {17, 5, 3, 5, 7},
                            {45, 5, 3, 7, 9},    {90, 6, 4, 6, 9},   {170, 6, 3, 8, 11}, {270, 7, 4, 8, 10},
                            {400, 7, 4, 10, 12}, {400, 7, 4, 11, 14}};

struct PlacedWord {
    std::string Text;
    int Row = 0, Column = 0;
    bool Horizontal = false;
};

/// Words on an endless sheet: a new one must cross those that are there, and may touch none beside it.
class Layout {
public:
    const std::vector<PlacedWord>& Words() const { return _words; }
    int Rows() const { return _lastRow - _firstRow + 1; }
    int Columns() const { return _lastColumn - _firstColumn + 1; }
    int FirstRow() const { return _firstRow; }
    int FirstColumn() const { return _firstColumn; }
    bool Fits() const {
        return Rows() <= CrosswordChecker::MaxRows && Columns() <= CrosswordChecker::MaxColumns;
    }
    /// Smaller is better; a square shows the largest letters.
    int Size() const { return std::max(Rows(), Columns()) * 100 + Rows() * Columns(); }

    void Place(const PlacedWord& word) {
        const int length = static_cast<int>(word.Text.size()) - 1;
        const int lastRow = word.Row + (word.Horizontal ? 0 : length);
        const int lastColumn = word.Column + (word.Horizontal ? length : 0);
        const bool isFirst = _words.empty();
        _firstRow = isFirst ? word.Row : std::min(_firstRow, word.Row);
        _firstColumn = isFirst ? word.Column : std::min(_firstColumn, word.Column);
        _lastRow = isFirst ? lastRow : std::max(_lastRow, lastRow);
        _lastColumn = isFirst ? lastColumn : std::max(_lastColumn, lastColumn);
        for (int i = 0; i <= length; ++i) {
            Cell& cell = _cells[Position(word, i)];
            cell.Letter = word.Text[static_cast<size_t>(i)];
            (word.Horizontal ? cell.InRow : cell.InColumn) = true;
        }
        _words.push_back(word);
    }

    std::vector<PlacedWord> PlacesFor(const std::string& text) const {
        std::vector<PlacedWord> places;
        for (const auto& [position, cell] : _cells) {
            if (cell.InRow && cell.InColumn) continue;
            for (size_t i = 0; i < text.size(); ++i) {
                if (text[i] != cell.Letter) continue;
                const int offset = static_cast<int>(i);
                const bool horizontal = cell.InColumn;
                const PlacedWord word = {text, position.first - (horizontal ? 0 : offset),
                                         position.second - (horizontal ? offset : 0), horizontal};
                if (CanPlace(word)) places.push_back(word);
            }
        }
        return places;
    }

private:
    struct Cell {
        char Letter = 0;
        bool InRow = false, InColumn = false;
    };

    static std::pair<int, int> Position(const PlacedWord& word, int i, int aside = 0) {
        return word.Horizontal ? std::pair(word.Row + aside, word.Column + i)
                               : std::pair(word.Row + i, word.Column + aside);
    }

    bool CanPlace(const PlacedWord& word) const {
        const int length = static_cast<int>(word.Text.size());
        if (_cells.contains(Position(word, -1)) || _cells.contains(Position(word, length))) return false;
        for (int i = 0; i < length; ++i) {
            const auto found = _cells.find(Position(word, i));
            if (found != _cells.end()) {
                const Cell& cell = found->second;
                if (cell.Letter != word.Text[static_cast<size_t>(i)]) return false;
                if (word.Horizontal ? cell.InRow : cell.InColumn) return false;
            } else if (_cells.contains(Position(word, i, -1)) || _cells.contains(Position(word, i, 1))) {
                return false;
            }
        }
        return true;
    }

    std::map<std::pair<int, int>, Cell> _cells;
    std::vector<PlacedWord> _words;
    int _firstRow = 0, _firstColumn = 0, _lastRow = 0, _lastColumn = 0;
};

/// The smallest of many attempts that hold all words; nothing when none does.
std::optional<Layout> Arrange(std::vector<std::string> words, Runtime::Random& random) {
    constexpr int Attempts = 60;
    std::optional<Layout> best;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        random.Shuffle(words);
        std::stable_sort(words.begin(), words.end(),
                         [](const auto& a, const auto& b) { return a.size() > b.size(); });
        Layout layout;
        layout.Place({words[0], 0, 0, random.Next(2) == 0});
        std::vector<std::string> left(words.begin() + 1, words.end());
        for (bool isPlaced = true; isPlaced;) {
            isPlaced = false;
            for (size_t i = 0; i < left.size(); ++i) {
                std::optional<Layout> next;
                std::vector<PlacedWord> places = layout.PlacesFor(left[i]);
                random.Shuffle(places);
                for (const PlacedWord& place : places) {
                    Layout extended = layout;
                    extended.Place(place);
                    if (extended.Fits() && (!next || extended.Size() < next->Size())) next = extended;
                }
                if (!next) continue;
                layout = *next;
                left.erase(left.begin() + static_cast<std::ptrdiff_t>(i--));
                isPlaced = true;
            }
        }
        if (left.empty() && (!best || layout.Size() < best->Size())) best = layout;
    }
    return best;
}

class LevelMaker {
public:
    explicit LevelMaker(const CrosswordChecker& checker) : _checker(checker), _words(checker.Words()) {
        for (const Stage& stage : Stages) _wheels.push_back(WheelsFor(stage));
    }

    /// Adds the next level; they grow harder.
    void AddLevel(Engine::XmlNode levels, int number) {
        const Rung rung(++_count);
        if (rung.Number == 1) {
            // The tutorial of the very first level shows these two words in these places.
            Layout layout;
            layout.Place({"EAT", 0, 0, true});
            layout.Place({"TEA", 0, 2, false});
            layout.Place({"ATE", 2, 2, true});
            return Write(levels.Append("level"), number, rung, "EAT", layout);
        }
        const auto usual = std::ranges::count_if(
                               Stages, [&](const Stage& stage) { return stage.FirstLevel <= rung.Number; }) -
                           1;
        // When a stage has run out of wheels, the next one helps out.
        for (auto stage = static_cast<size_t>(usual + rung.Grade - rung.IsBreather); stage < _wheels.size();
             ++stage) {
            for (const Wheel* wheel : Ranked(_wheels[stage])) {
                if (const std::optional<Layout> layout = Arrange(wheel->Words, _random))
                    return Write(levels.Append("level"), number, rung, Mixed(wheel->Letters), *layout);
            }
        }
        throw Runtime::InvalidOperationException(Format("The list is too short for level {0}", _count));
    }

private:
    struct Wheel {
        std::string Letters;
        std::vector<std::string> Words;
        /// Rarer words that it forms too: a player who tries one is refused.
        size_t Refused = 0;
    };

    /// The letters of one word each.
    std::vector<Wheel> WheelsFor(const Stage& stage) const {
        std::vector<Wheel> wheels;
        for (const WordList::Word& word : _words.OfLength(stage.Letters)) {
            if (word.Rarity > WordList::Common || _checker.IsRude(word.Text)) continue;
            const std::vector<std::string> words = _checker.Expected(word.Text, stage.ShortestWord);
            if (words.size() < stage.MinWords || words.size() > stage.MaxWords) continue;
            if (!std::ranges::all_of(words, [&](const auto& each) { return _checker.CanAsk(each); }))
                continue;
            const size_t known = _words.FormedFrom(word.Text, stage.ShortestWord, WordList::Known).size();
            wheels.push_back({CrosswordChecker::Sorted(word.Text), words, known - words.size()});
        }
        return wheels;
    }

    /// The unused ones, those first that refuse least and whose words the player has met least.
    std::vector<const Wheel*> Ranked(const std::vector<Wheel>& wheels) {
        std::vector<std::pair<size_t, const Wheel*>> ranked;
        for (const Wheel& wheel : wheels) {
            if (_usedWheels.contains(wheel.Letters)) continue;
            size_t cost = 8 * wheel.Refused;
            for (const std::string& word : wheel.Words) cost += _usedWords[word];
            ranked.emplace_back(cost, &wheel);
        }
        _random.Shuffle(ranked);
        std::ranges::stable_sort(ranked, {}, [](const auto& entry) { return entry.first; });
        std::vector<const Wheel*> order;
        for (const auto& [cost, wheel] : ranked) order.push_back(wheel);
        return order;
    }

    void Write(Engine::XmlNode level, int number, const Rung& rung, const std::string& wheel,
               const Layout& layout) {
        _usedWheels.insert(CrosswordChecker::Sorted(wheel));
        level.SetAttribute("number", Format("{0}", number));
        level.SetAttribute("grid_width", Format("{0}", layout.Columns()));
        level.SetAttribute("grid_height", Format("{0}", layout.Rows()));
        level.Append("letters").SetAttribute("value", wheel);

        Engine::XmlNode words = level.Append("words");
        for (const PlacedWord& word : layout.Words()) {
            ++_usedWords[word.Text];
            Engine::XmlNode node = words.Append("rido");
            node.SetAttribute("text", word.Text);
            node.SetAttribute("row", Format("{0}", word.Row - layout.FirstRow() + 1));
            node.SetAttribute("column", Format("{0}", word.Column - layout.FirstColumn() + 1));
            node.SetAttribute("direction", word.Horizontal ? "Horizontal" : "Vertical");
        }
        rung.WriteGradeAndReward(level);
    }

    /// An order that gives no word away.
    std::string Mixed(const std::string& wheel) {
        std::vector<char> letters(wheel.begin(), wheel.end());
        std::string mixed;
        do {
            _random.Shuffle(letters);
            mixed.assign(letters.begin(), letters.end());
        } while (wheel.size() > 3 && _words.RarityOf(mixed) != WordList::Unheard);
        return mixed;
    }

    const CrosswordChecker& _checker;
    const WordList& _words;
    std::vector<std::vector<Wheel>> _wheels;  // by stage
    Runtime::Random _random{3};
    int _count = 0;
    std::set<std::string> _usedWheels;
    std::map<std::string, size_t> _usedWords;
};

}  // namespace

int main(int argc, char** argv) {
    if (argc < 4 || argc % 2 != 0) {
        std::fprintf(stderr, "Usage: crosswords LISTS DOCUMENT COUNT [DOCUMENT COUNT]...\n");
        return 2;
    }
    try {
        CrosswordChecker checker = CrosswordChecker::FromLists(argv[1]);
        LevelMaker maker(checker);
        for (int i = 2; i < argc; i += 2) {
            Engine::XmlDocument document = Engine::XmlDocument::Create();
            Engine::XmlNode levels = document.Append("root").Append("levels");
            const int count = Runtime::ParseStrictInt32(argv[i + 1]).value();
            for (int number = 1; number <= count; ++number) maker.AddLevel(levels, number);

            Rerorod::CrosswordsConfig config;
            config.Load(document.Root());
            if (std::ssize(config.Levels) != count)
                throw Runtime::FormatException("The game refuses a level");
            for (const std::string& fault : checker.Check(config)) throw Runtime::FormatException(fault);
            Engine::Files::Write(argv[i], document.ToMarkup(true));
        }
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
