/*
 * Reads word lists into two views of the same words: a map that gives a word's rarity, and lists
 * by length for those who search. Add fills both, and the first rarity given to a word stays. The
 * searches stop at the first word that is too rare, so they depend on lists being added from
 * common to rare.
 */
#include "game/core/levels/fairness/WordList.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "runtime/Format.h"

namespace Rerorod {

static uint32_t LetterBits(std::string_view text) {
    uint32_t bits = 0;
    // Both cases of a letter share a bit, from 1 for A to 26 for Z. Repeats are lost.
    for (const char letter : text) bits |= 1u << (letter & 31);
    return bits;
}

WordList WordList::FromScowl(std::string_view everydayWords) {
    WordList list;
    list.Add(everydayWords, Common);
    list.Add("I", 10);  // its capital keeps it out of those files
    // Rising order matters, as a word keeps its first rarity. With everyday words given, 10 and 20
    // are lifted to 35, while 40 and 50 stay.
    for (const int rarity : {10, 20, 35, 40, 50}) {
        for (const char* spelling : {"english", "american"})
            list.Add(Engine::Files::ReadBytes(
                         Runtime::Format("/usr/share/dict/scowl/{0}-words.{1}", spelling, rarity)),
                     everydayWords.empty() ? rarity : std::max(rarity, Known));
    }
    return list;
}

void WordList::Add(std::string_view words, int rarity) {
    for (size_t from = 0, to; from < words.size(); from = to + 1) {
        to = std::min(words.find_first_of(words[from] == '#' ? "\n" : " \n", from), words.size());
        std::string word(words.substr(from, to - from));
        // Clearing this one bit turns small letters into capitals and makes no other character a
        // letter.
        for (char& letter : word) letter = static_cast<char>(letter & ~('a' - 'A'));
        const bool isPlain =
            !word.empty() && word.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ") == word.npos;
        if (!isPlain || !_rarities.emplace(word, rarity).second) continue;
        // This and the next line may move the lists, so no reference from OfLength outlasts an
        // Add.
        _byLength.resize(std::max(_byLength.size(), word.size() + 1));
        _byLength[word.size()].push_back({word, rarity, LetterBits(word)});
    }
}

int WordList::RarityOf(const std::string& word) const {
    const auto found = _rarities.find(word);
    return found == _rarities.end() ? Unheard : found->second;
}

const std::vector<WordList::Word>& WordList::OfLength(size_t length) const {
    static const std::vector<Word> none;
    return length < _byLength.size() ? _byLength[length] : none;
}

std::vector<std::string> WordList::FormedFrom(std::string_view letters, size_t leastLength,
                                              int mostRarity) const {
    const uint32_t available = LetterBits(letters);
    std::vector<std::string> formed;
    for (size_t length = leastLength; length <= letters.size(); ++length) {
        for (const Word& word : OfLength(length)) {
            if (word.Rarity > mostRarity) break;
            const auto hasEnough = [&](char letter) {
                return std::ranges::count(word.Text, letter) <= std::ranges::count(letters, letter);
            };
            // The bits quickly rule out words with a foreign letter; the counts settle repeats.
            // From "TEA", "TEE" passes the first test and fails the second.
            if (!(word.Letters & ~available) && std::ranges::all_of(word.Text, hasEnough))
                formed.push_back(word.Text);
        }
    }
    return formed;
}

}  // namespace Rerorod
