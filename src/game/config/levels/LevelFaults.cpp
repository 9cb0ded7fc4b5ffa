#include "game/config/levels/LevelFaults.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/config/levels/CommonSymbols.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "ql/log/Log.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

namespace {

constexpr int32_t SmallestGrid = 3;
constexpr int32_t LargestGrid = 30;

/// How many neighbours must open before a cell with this mark can be typed; -1 for what is no mark.
int32_t LocksOf(char16_t mark) {
    const std::string text = Runtime::ToText(mark);
    if (text == CommonSymbols::BlockedDoubleSymbol) return 2;
    if (text == CommonSymbols::BlockedSingleSymbol) return 1;
    return text == CommonSymbols::NotFoundSymbol ? 0 : -1;
}

/// Plays the cells through; those that are shown from the start (-1) never open a lock.
bool CanAllBeOpened(std::vector<int32_t> locks) {
    for (auto cell = std::ranges::find(locks, 0); cell != locks.end(); cell = std::ranges::find(locks, 0)) {
        *cell = -1;
        if (cell != locks.begin() && cell[-1] > 0) --cell[-1];
        if (cell + 1 != locks.end() && cell[1] > 0) --cell[1];
    }
    return std::ranges::max(locks) < 0;
}

bool CanBeDrawn(std::u16string word, std::u16string wheel) {
    std::ranges::sort(word);
    std::ranges::sort(wheel);
    return !word.empty() && std::ranges::includes(wheel, word);
}

template <class Level, class Judge>
void DropLevels(std::vector<Level>& levels, const char* kind, const Judge& findFault) {
    std::vector<Level> playable;
    int32_t number = 0;
    for (Level& level : levels) {
        ++number;
        const std::string fault = findFault(level);
        if (fault.empty()) {
            playable.push_back(std::move(level));
            continue;
        }
        QL::Log::TraceErrorFormat(RerorodLogTag::Gameplay, "{0} level {1} is skipped: {2}", kind, number,
                                  fault);
        QL::UnreadableValues::AddFault(Runtime::Format("{0} level {1}: {2}", kind, number, fault));
    }
    levels = std::move(playable);
}

}  // namespace

std::string FindFault(const PhraseItemInfo& phrase) {
    const auto fault = [&](const char* what) {
        return Runtime::Format("\"{0}\" {1}", phrase.PhraseRaw, what);
    };
    const std::u16string solution = Runtime::ToUtf16(Runtime::ToUpper(phrase.PhraseRaw));
    const std::u16string crypted = Runtime::ToUtf16(Runtime::ToUpper(phrase.PhraseCrypted));
    if (solution.size() != crypted.size()) return fault("and its crypted form differ in length");

    std::vector<int32_t> locks;
    for (size_t i = 0; i < solution.size(); ++i) {
        const bool isLetter = solution[i] >= u'A' && solution[i] <= u'Z';
        if (crypted[i] != solution[i] && (!isLetter || LocksOf(crypted[i]) < 0))
            return fault("does not match its crypted form");
        if (isLetter) locks.push_back(LocksOf(crypted[i]));
    }
    if (solution == crypted) return fault("hides no letter");
    return CanAllBeOpened(locks) ? "" : fault("has a lock that never opens");
}

std::string FindFault(const CrosswordsLevelInfo& level) {
    const auto [shorter, longer] = std::minmax(level.GridWidth, level.GridHeight);
    if (shorter < SmallestGrid || longer > LargestGrid)
        return Runtime::Format("its grid is {0} x {1}", level.GridWidth, level.GridHeight);
    if (level.Words.empty()) return "it has no words";

    std::map<std::pair<int32_t, int32_t>, char16_t> grid;
    std::set<std::u16string> words;
    for (const CrosswordsRidoInfo& word : level.Words) {
        if (!CanBeDrawn(word.Letters(), level.LettersInfo.Letters))
            return word.Text + " cannot be drawn on its wheel";
        if (!words.insert(word.Letters()).second) return word.Text + " comes twice";
        int32_t index = 0;
        for (const char16_t letter : word.Letters()) {
            const int32_t column = word.ColumnOf(index), row = word.RowOf(index++);
            if (column < 0 || column >= level.GridWidth || row < 0 || row >= level.GridHeight)
                return word.Text + " lies outside the grid";
            if (grid.try_emplace({column, row}, letter).first->second != letter)
                return word.Text + " crosses another letter";
        }
    }
    return {};
}

void DropUnplayableLevels(std::vector<LevelInfo>& levels) {
    for (const LevelInfo& level : levels) {
        // Kitchens have none, but have something else to do.
        if (level.Phrases.empty() && level.Orders.empty() && !level.TargetInfo)
            QL::UnreadableValues::AddFault(
                Runtime::Format("Phrase level {0} has no phrase", &level - levels.data() + 1));
    }
    DropLevels(levels, "Phrase", [](const LevelInfo& level) -> std::string {
        return level.Phrases.empty() ? "" : FindFault(level.Phrases.front());  // kitchens have none
    });
}

void DropUnplayableLevels(std::vector<CrosswordsLevelInfo>& levels) {
    DropLevels(levels, "Crossword", [](const CrosswordsLevelInfo& level) { return FindFault(level); });
}

}  // namespace Rerorod
