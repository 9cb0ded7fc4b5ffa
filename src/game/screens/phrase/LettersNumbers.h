#pragma once

#include <string>
#include <string_view>

#include "runtime/OrderedMap.h"

namespace Rerorod {

struct LanguageLetters {
    /// "A B C …". Throws an ArgumentOutOfRangeException for a language without an alphabet.
    static std::string GetLetters(std::string_view languageCode);
    static bool HasAlphabet(std::string_view languageCode) { return languageCode == "en"; }
};

/// The cipher of one level: every letter has a number from 1 on, drawn anew each time. A language without an
/// alphabet of its own gets the English one.
class LettersNumbers {
public:
    explicit LettersNumbers(std::string_view languageCode);

    /// -1 for what is no letter.
    int32_t GetNumber(const std::string& letter) const { return _lettersNumbers.Get(letter, -1); }
    bool IsLetter(const std::string& letter) const { return _lettersNumbers.Contains(letter); }

private:
    Runtime::OrderedMap<std::string, int32_t> _lettersNumbers;
};

}  // namespace Rerorod
