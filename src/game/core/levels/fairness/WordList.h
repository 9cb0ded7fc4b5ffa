#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Rerorod {

/// English words and how rare each is, for those who make and check levels. The game itself needs none. Words
/// are in upper case.
class WordList {
public:
    /// On the scale of the SCOWL lists: what everybody would try, and what most would know.
    static constexpr int Common = 20, Known = 35, Unheard = 100;

    struct Word {
        std::string Text;
        int Rarity = 0;
        uint32_t Letters = 0;  // a bit for each
    };

    /// The American words of Debian's package "scowl". Throws when it is not installed. SCOWL counts what is
    /// written, which is not always what people say: when everyday words are given, they alone are common.
    static WordList FromScowl(std::string_view everydayWords = {});
    /// Words between blanks or lines, in any letter case; the commonest must come first. A # begins a note,
    /// up to the end of its line.
    void Add(std::string_view words, int rarity);

    int RarityOf(const std::string& word) const;
    /// The words of that length, the commonest first.
    const std::vector<Word>& OfLength(size_t length) const;
    /// The words that the letters can form, each letter used once.
    std::vector<std::string> FormedFrom(std::string_view letters, size_t leastLength, int mostRarity) const;

private:
    std::vector<std::vector<Word>> _byLength;
    std::unordered_map<std::string, int> _rarities;
};

}  // namespace Rerorod
