// crosswords WORDS SEED DOCUMENT COUNT [DOCUMENT COUNT]...: makes crossword levels of the common words in a
// list and writes them to config documents, from easy to hard through all of them. The same list and seed
// always give the same levels; those of the game come from seed 3, 30 regular ones and 10 for prestige
// rounds.
//
// crosswords --check WORDS DOCUMENT...: tells what is wrong with such documents.

#include <algorithm>
#include <climits>
#include <cstdio>
#include <map>
#include <optional>

#include "engine/files/Files.h"
#include "engine/xml/XmlDocument.h"
#include "game/core/levels/CrosswordChecker.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"

namespace {

using Rerorod::CrosswordChecker;
using Runtime::Format;

/// What a run of levels asks for.
struct Stage {
    int Levels;
    size_t Letters, MinWords, MaxWords;
};
constexpr Stage Stages[] = {{3, 3, 3, 4}, {4, 4, 4, 5},  {4, 4, 5, 7},  {5, 5, 5, 7},       {5, 5, 7, 9},
                            {4, 6, 7, 9}, {5, 6, 8, 12}, {5, 6, 9, 12}, {INT_MAX, 7, 9, 12}};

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
    constexpr int Attempts = 150;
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
    LevelMaker(const CrosswordChecker& checker, uint64_t seed) : _checker(checker), _random(seed) {}

    /// Adds the next level; they grow harder.
    void AddLevel(Engine::XmlNode levels, int number) {
        ++_count;
        // Every fifth level is a challenge, every tenth a great one, once the rules are known.
        const int grade = _count <= 10 || number % 5 != 0 ? 0 : number % 10 != 0 ? 1 : 2;
        if (_count == 1) {
            // The tutorial of the very first level shows these two words in these places.
            Layout layout;
            layout.Place({"EAT", 0, 0, true});
            layout.Place({"TEA", 0, 2, false});
            layout.Place({"ATE", 2, 2, true});
            Write(levels.Append("level"), number, grade, "EAT", layout);
            return;
        }
        for (const std::string& wheel : Wheels(StageOf(_count + grade * 4))) {
            if (const std::optional<Layout> layout = Arrange(_checker.WordsFrom(wheel), _random)) {
                Write(levels.Append("level"), number, grade, Mixed(wheel), *layout);
                return;
            }
        }
        throw Runtime::InvalidOperationException(Format("The list is too short for level {0}", _count));
    }

private:
    static const Stage& StageOf(int level) {
        const Stage* stage = Stages;
        while (level > stage->Levels) level -= stage++->Levels;
        return *stage;
    }

    /// The letters of one word each, those first whose words the player has met least.
    std::vector<std::string> Wheels(const Stage& stage) {
        std::vector<std::pair<int, std::string>> ranked;
        for (const std::string& wheel : _checker.Words()) {
            if (wheel.size() != stage.Letters || _usedWheels.contains(CrosswordChecker::Sorted(wheel)))
                continue;
            const std::vector<std::string> words = _checker.WordsFrom(wheel);
            if (words.size() < stage.MinWords || words.size() > stage.MaxWords) continue;
            if (!_checker.AvoidedFrom(wheel).empty()) continue;
            int met = 0;
            for (const std::string& word : words) met += _usedWords[word];
            ranked.emplace_back(met, wheel);
        }
        _random.Shuffle(ranked);
        std::stable_sort(ranked.begin(), ranked.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        std::vector<std::string> wheels;
        for (const auto& [met, wheel] : ranked) wheels.push_back(wheel);
        return wheels;
    }

    void Write(Engine::XmlNode level, int number, int grade, const std::string& wheel, const Layout& layout) {
        _usedWheels.insert(CrosswordChecker::Sorted(wheel));
        level.SetAttribute("number", Format("{0}", number));
        level.SetAttribute("grid_width", Format("{0}", layout.Columns()));
        level.SetAttribute("grid_height", Format("{0}", layout.Rows()));
        if (grade > 0) level.SetAttribute("difficulty_grade", grade == 1 ? "Hard" : "SuperHard");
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
        Engine::XmlNode reward = level.Append("rewards").Append("reward");
        reward.SetAttribute("name", "Soft");
        reward.SetAttribute("type", "Currency");
        reward.SetAttribute("value", Format("{0}", 5 << grade));
    }

    /// An order that gives no word away.
    std::string Mixed(const std::string& wheel) {
        std::vector<char> letters(wheel.begin(), wheel.end());
        std::string mixed;
        do {
            _random.Shuffle(letters);
            mixed.assign(letters.begin(), letters.end());
        } while (wheel.size() > 3 && _checker.Words().contains(mixed));
        return mixed;
    }

    const CrosswordChecker& _checker;
    Runtime::Random _random;
    int _count = 0;
    std::set<std::string> _usedWheels;
    std::map<std::string, int> _usedWords;
};

int Check(CrosswordChecker& checker, const std::vector<std::string>& documents) {
    size_t count = 0;
    for (const std::string& path : documents) {
        const auto document = Engine::XmlDocument::Parse(Engine::Files::ReadText(path));
        const std::vector<std::string> faults = checker.Check(document.Root());
        for (const std::string& fault : faults) std::fprintf(stderr, "%s: %s\n", path.c_str(), fault.c_str());
        count += faults.size();
    }
    return count == 0 ? 0 : 1;
}

int Make(CrosswordChecker& checker, uint64_t seed, const std::vector<std::string>& arguments) {
    LevelMaker maker(checker, seed);
    std::vector<std::string> documents;
    for (size_t i = 0; i + 1 < arguments.size(); i += 2) {
        Engine::XmlDocument document = Engine::XmlDocument::Create();
        Engine::XmlNode levels = document.Append("root").Append("levels");
        const int64_t count = Runtime::ParseStrictInteger(arguments[i + 1]).value();
        for (int number = 1; number <= count; ++number) maker.AddLevel(levels, number);
        Engine::Files::Write(arguments[i], document.ToMarkup(true));
        documents.push_back(arguments[i]);
    }
    return Check(checker, documents);
}

}  // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const bool isCheck = argc > 3 && arguments[0] == "--check";
    if (!isCheck && (argc < 5 || argc % 2 == 0)) {
        std::fprintf(stderr,
                     "Usage: crosswords WORDS SEED DOCUMENT COUNT [DOCUMENT COUNT]...\n"
                     "       crosswords --check WORDS DOCUMENT...\n");
        return 2;
    }
    try {
        CrosswordChecker checker(Engine::Files::ReadText(arguments[isCheck ? 1 : 0]));
        const std::vector<std::string> rest(arguments.begin() + 2, arguments.end());
        if (isCheck) return Check(checker, rest);
        return Make(checker, static_cast<uint64_t>(Runtime::ParseStrictInteger(arguments[1]).value()), rest);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
