// phrases LIST DOCUMENT FIRST: makes phrase levels of a list and writes them to a config document. The top of
// content/source/phrases.txt tells the form of a line. FIRST is the place of the first level on the ladder of
// difficulty. The same list always gives the same levels. tools/levels makes those of the game.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <set>

#include "engine/files/Files.h"
#include "game/core/levels/fairness/PhraseChecker.h"
#include "game/core/levels/fairness/WordList.h"
#include "ladder.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace {

using Rerorod::WordList;

// Level numbers at which each kind of lock first appears; below them DifficultyOf asks for none.
constexpr int FirstWithLock = 9, FirstWithDoubleLock = 14;

// What Crypter aims for. Effort is on the scale of EffortToSolve, HiddenShare is the part of the
// letters to hide, and the locks are counts of cells marked '1' and '2'.
struct Difficulty {
    float Effort;
    float HiddenShare;
    int Locks, DoubleLocks;
};

// The root makes the climb steep at first and flatter later; numbers below 1 have no root. Level
// 51 follows a great challenge, so it is a breather: height is 0.5 and wave 0.7, which gives
// effort 4.2, a share of about 0.44, two locks and one double lock.
Difficulty DifficultyOf(const Rung& rung) {
    const float height = std::sqrt(static_cast<float>(rung.Number - 1) / 200);
    const float wave = rung.Grade == 2 ? 1.75f : rung.Grade == 1 ? 1.45f : rung.IsBreather ? 0.7f : 1;
    const int locks = rung.Number < FirstWithLock ? 0 : 1 + static_cast<int>(height * 3 * wave);
    return {(2 + 8 * height) * wave, std::min((0.42f + 0.22f * height) * std::sqrt(wave), 0.75f), locks,
            rung.Number < FirstWithDoubleLock ? 0 : 1 + rung.Grade};
}

/// Hides more and more of a phrase, but never so much that a player would have to guess.
class Crypter {
public:
    Crypter(const std::string& raw, const WordList& words) : Crypted(raw), _raw(raw), _words(words) {
        // Only letters can be hidden; blanks and marks stay in sight and do not count towards the
        // share.
        for (size_t i = 0; i < raw.size(); ++i) {
            if (std::isalpha(raw[i])) _places.push_back(i);
        }
    }

    // The order matters. Whole letters stop early to leave effort for the locks, 0.2 for each and
    // 0.4 for a double one: level 51 keeps back 0.8 of its 4.2. Locks go on cells that are already
    // hidden, so they come last.
    void Crypt(const Difficulty& wanted, Runtime::Random& random) {
        random.Shuffle(_places);
        HideLetters(wanted.Effort - 0.2f * static_cast<float>(wanted.Locks + 2 * wanted.DoubleLocks));
        random.Shuffle(_places);
        HideRepeats(wanted.HiddenShare);
        Lock('2', wanted.DoubleLocks);
        Lock('1', wanted.Locks);
    }

    std::string Crypted;
    float Effort = 0;

private:
    // A change is kept only if EffortToSolve finds an answer for it; otherwise Crypted and Effort
    // stay as they were.
    bool Try(const std::string& crypted) {
        const std::optional<float> effort = EffortToSolve(_raw, crypted, _words);
        if (!effort) return false;
        Crypted = crypted;
        Effort = *effort;
        return true;
    }

    /// Whole letters, which must be worked out.
    void HideLetters(float effort) {
        // Each letter gets one try, however often it occurs, because a try hides all its cells at
        // once: in "A CAT" the letter A gives "$ C$T". A refused letter is passed over for the
        // next.
        std::set<char> tried;
        for (const size_t place : _places) {
            if (Effort + 0.6f >= effort) return;
            if (tried.insert(_raw[place]).second)
                Try(Runtime::ReplaceAll(Crypted, _raw.substr(place, 1), "$"));
        }
    }

    /// Cells whose letter stays in sight elsewhere, which must only be found.
    void HideRepeats(float share) {
        for (const size_t place : _places) {
            if (static_cast<float>(std::ranges::count(Crypted, '$')) >=
                share * static_cast<float>(_places.size()))
                return;
            // More than one must be in sight, so the last cell of a letter is never hidden here.
            // Effort is not measured anew; the next successful Try does that for the whole phrase.
            if (std::ranges::count(Crypted, _raw[place]) > 1) Crypted[place] = '$';
        }
    }

    void Lock(char marker, int count) {
        for (const size_t place : _places) {
            // Try counts as 1 when it succeeds, so a refused cell uses up no lock. If too few
            // cells will do, fewer locks are set than wanted. A cell marked '2' is no longer '$',
            // so the later round for '1' leaves it alone.
            if (count > 0 && Crypted[place] == '$')
                count -= Try(std::string(Crypted).replace(place, 1, 1, marker));
        }
    }

    const std::string _raw;
    const WordList& _words;
    std::vector<size_t> _places;
};

/// Of several attempts, the one that comes closest.
std::string Crypt(const std::string& raw, const Rung& rung, const WordList& words) {
    const Difficulty wanted = DifficultyOf(rung);
    // The seed is the level's number, which makes the result repeatable. The generator lives
    // outside the loop, so that each attempt goes on with new numbers.
    Runtime::Random random(static_cast<uint64_t>(rung.Number));
    std::string best;
    float bestMiss = INFINITY;
    for (int attempt = 0; attempt < 40 && bestMiss > 0.3f; ++attempt) {
        Crypter crypter(raw, words);
        crypter.Crypt(wanted, random);
        // A phrase has no digits of its own, so a digit found is a lock. Lacking a wanted kind
        // adds 1 to the miss, which also keeps the loop from stopping early at 0.3.
        const bool lacksLock = (wanted.Locks && crypter.Crypted.find('1') == raw.npos) ||
                               (wanted.DoubleLocks && crypter.Crypted.find('2') == raw.npos);
        const float miss = std::abs(crypter.Effort - wanted.Effort) + lacksLock;
        if (miss < bestMiss) std::tie(best, bestMiss) = std::tie(crypter.Crypted, miss);
    }
    // Only a warning: the closest attempt is still used.
    if (bestMiss > 2)
        std::fprintf(stderr, "Level %d misses its difficulty by %.1f: %s\n", rung.Number, bestMiss,
                     raw.c_str());
    return best;
}

void AddLevel(Engine::XmlNode levels, const std::string& line, const Rung& rung, const WordList& words) {
    std::vector<std::string> fields = Runtime::Split(line, "|");
    // The hint and a fifth field, a crypted phrase made by hand, may be left out; they become
    // empty here.
    fields.resize(5);
    for (std::string& field : fields) field = std::string(Runtime::Trim(field));
    const std::string& raw = fields[2];
    if (fields[0].empty() || fields[1].empty() || raw.empty())
        throw Runtime::FormatException("this is not \"Theme | Author | PHRASE | Hint\"");
    if (!Rerorod::IsWrittenWell(raw))
        throw Runtime::FormatException("a phrase has capital letters, single blanks and .,!;:?-'() only");
    const std::string crypted = fields[4].empty() ? Crypt(raw, rung, words) : fields[4];
    // Handmade and generated phrases pass the same test: something is hidden, each cell has its
    // counterpart, and the phrase can be solved. Nothing is added to the document before this.
    if (crypted == raw || crypted.size() != raw.size() || !EffortToSolve(raw, crypted, words))
        throw Runtime::FormatException("no fair level can be made of this phrase");

    Engine::XmlNode level = levels.Append("level");
    if (rung.Grade > 0) level.SetAttribute("level_difficulty_coeff", std::to_string(rung.Grade));
    Engine::XmlNode phrase = level.Append("phrases").Append("phrase");
    phrase.SetAttribute("theme", fields[0]);
    phrase.SetAttribute("phrase_raw", raw);
    phrase.SetAttribute("phrase_crypted", crypted);
    phrase.SetAttribute("author", fields[1]);
    if (!fields[3].empty()) phrase.SetAttribute("hint", fields[3]);
    rung.WriteGradeAndReward(level);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: phrases LIST DOCUMENT FIRST\n");
        return 2;
    }
    try {
        const WordList words = WordList::FromScowl();
        Engine::XmlDocument document = Engine::XmlDocument::Create();
        Engine::XmlNode levels = document.Append("root").Append("levels");
        levels.SetAttribute("name", "Rido");
        int number = Runtime::ParseStrictInt32(argv[3]).value();
        int lineNumber = 0;
        for (const std::string& line : Runtime::Split(Engine::Files::ReadText(argv[1]), "\n")) {
            ++lineNumber;
            // Skipped lines use up no level number, so notes in the list do not shift the
            // difficulty of what follows.
            if (line.empty() || line[0] == '#') continue;
            try {
                AddLevel(levels, line, Rung(number++), words);
            } catch (const Runtime::FormatException& e) {
                throw Runtime::FormatException(
                    Runtime::Format("{0}, line {1}: {2}:\n{3}", argv[1], lineNumber, e.what(), line));
            }
        }
        // Written only after every line has passed, so a bad line leaves the old document
        // untouched.
        Engine::Files::Write(argv[2], document.ToMarkup(true));
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
