/*
 * Measures how hard a coded phrase is by playing it through without a guess. EffortToSolve builds
 * a CarefulPlayer, which pairs the phrase's letters with what their cells show, then by turns
 * fills in the cells of known letters and works out one more letter from the easiest word. Both
 * steps share the cells and the table of known letters; the word list supplies the rival readings
 * that a letter must survive. IsWrittenWell stands apart and looks only at the characters.
 */
#include "game/core/levels/fairness/PhraseChecker.h"

#include <algorithm>
#include <array>

#include "game/core/levels/fairness/WordList.h"

namespace Rerorod {

namespace {

class CarefulPlayer {
public:
    // The two texts run in parallel, so `crypted` must be at least as long as `raw`.
    CarefulPlayer(const std::string& raw, const std::string& crypted, const WordList& words) : _words(words) {
        for (size_t i = 0; i < raw.size(); ++i) {
            if (raw[i] < 'A' || raw[i] > 'Z') continue;
            // If the character before is not the last letter kept, a mark or blank lay between,
            // and a word starts. An apostrophe splits too: "DON'T" gives the starts 0 and 3, and
            // then the end, 4.
            if (_letters.empty() || raw[i - 1] != _letters.back()) _wordStarts.push_back(_letters.size());
            _letters += raw[i];
            _cells += crypted[i];
            _isKnown[raw[i]] |= crypted[i] == raw[i];
        }
        _wordStarts.push_back(_letters.size());
    }

    std::optional<float> Solve() {
        float effort = 0;
        for (const char cell : _cells) effort += cell == BlockedOnce ? 0.2f : cell == BlockedTwice ? 0.4f : 0;
        // This ends after 26 insights at the latest: each names a letter behind a cell that
        // FillKnown had to leave hidden, so one that was not known before.
        for (FillKnown(); _cells != _letters; FillKnown()) {
            const std::optional<Insight> insight = EasiestInsight();
            if (!insight) return std::nullopt;
            _isKnown[insight->Letter] = true;
            effort += 1 + insight->UnseenShare;
        }
        return effort;
    }

private:
    static constexpr char Hidden = '$', BlockedOnce = '1', BlockedTwice = '2';
    struct Insight {
        char Letter;
        float UnseenShare;
    };

    void FillKnown() {
        for (size_t i = 0; i < _cells.size();) {
            if (_cells[i] != Hidden || !_isKnown[_letters[i]]) {
                ++i;
                continue;
            }
            _cells[i] = _letters[i];
            // For the first cell i - 1 wraps round to a huge number, which the size test drops.
            // With the blanks gone, a neighbour may belong to the next word.
            for (const size_t neighbour : {i - 1, i + 1}) {
                if (neighbour >= _cells.size()) continue;
                char& cell = _cells[neighbour];
                cell = cell == BlockedTwice ? BlockedOnce : cell == BlockedOnce ? Hidden : cell;
            }
            // The left neighbour may just have opened, so it is looked at again.
            i -= i > 0;
        }
    }

    std::optional<Insight> EasiestInsight() const {
        std::optional<Insight> best;
        for (size_t word = 0; word + 1 < _wordStarts.size(); ++word) {
            const size_t from = _wordStarts[word], length = _wordStarts[word + 1] - from;
            const std::string cells = _cells.substr(from, length), letters = _letters.substr(from, length);
            const auto unseen = std::ranges::count_if(cells, [](char cell) { return cell < 'A'; });
            const float share = static_cast<float>(unseen) / static_cast<float>(length);
            const bool isReadable = unseen <= 3 || share <= 0.5f;  // by a person, who is no dictionary
            // On equal shares the earlier word stays the best.
            if (!isReadable || cells.find(Hidden) == cells.npos || (best && best->UnseenShare <= share))
                continue;
            if (const std::optional<char> letter = CertainLetter(cells, letters)) best = {*letter, share};
        }
        return best;
    }

    /// One that every word which fits, and is no rarer than the true one, has in the same hidden cell.
    std::optional<char> CertainLetter(const std::string& cells, const std::string& letters) const {
        // A true word of rarity 10 still competes with those up to 20.
        const int rarity = std::max(_words.RarityOf(letters), WordList::Common);
        if (rarity > WordList::Known) return std::nullopt;
        std::string certain = cells;
        for (const WordList::Word& rival : _words.OfLength(letters.size())) {
            if (rival.Rarity > rarity) break;
            if (!Fits(rival.Text.data(), cells.data(), letters.data())) continue;
            for (size_t i = 0; i < letters.size(); ++i) {
                if (rival.Text[i] != letters[i]) certain[i] = ' ';
            }
        }
        // Where a hidden mark is left, no fitting rival differed from the true word.
        const size_t place = certain.find(Hidden);
        return place == certain.npos ? std::nullopt : std::optional(letters[place]);
    }

    /// A hidden cell shows its number, a locked one nothing.
    bool Fits(const char* rival, const char* cells, const char* letters) const {
        for (size_t i = 0; cells[i]; ++i) {
            if (cells[i] == letters[i] && rival[i] != letters[i]) return false;
            if (cells[i] != Hidden) continue;
            // FillKnown must have run: only then can no known letter be behind a hidden cell.
            if (_isKnown[rival[i]]) return false;
            // Equal numbers mean equal letters, and different ones different letters. For a hidden
            // NOON, DEED fits but MOON does not.
            for (size_t k = 0; k < i; ++k) {
                if (cells[k] == Hidden && (rival[k] == rival[i]) != (letters[k] == letters[i])) return false;
            }
        }
        return true;
    }

    const WordList& _words;
    std::string _letters, _cells;  // without blanks and marks
    std::vector<size_t> _wordStarts;
    std::array<bool, 128> _isKnown{};  // whether the letter's number is
};

}  // namespace

bool IsWrittenWell(std::string_view phrase) {
    return phrase.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ .,!;:?-'()") == phrase.npos &&
           phrase.find("  ") == phrase.npos;
}

std::optional<float> EffortToSolve(const std::string& raw, const std::string& crypted,
                                   const WordList& words) {
    return CarefulPlayer(raw, crypted, words).Solve();
}

}  // namespace Rerorod
