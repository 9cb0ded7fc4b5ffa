/*
 * Deals the cipher numbers: the alphabet is split at its spaces, shuffled, and numbered from 1 in
 * the shuffled order.
 */
#include "game/screens/phrase/LettersNumbers.h"

#include <vector>

#include "runtime/Exception.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Rerorod {

std::string LanguageLetters::GetLetters(std::string_view languageCode) {
    if (!HasAlphabet(languageCode)) throw Runtime::ArgumentOutOfRangeException("languageCode");
    return "A B C D E F G H I J K L M N O P Q R S T U V W X Y Z";
}

LettersNumbers::LettersNumbers(std::string_view languageCode) {
    // GetLetters throws for a language without an alphabet, so the fallback to "en" is chosen
    // before it is called.
    const std::string_view language = LanguageLetters::HasAlphabet(languageCode) ? languageCode : "en";
    std::vector<std::string> letters = Runtime::Split(LanguageLetters::GetLetters(language), " ");
    Runtime::Random::Shared().Shuffle(letters);
    int32_t number = 0;
    for (const std::string& letter : letters) _lettersNumbers.Add(letter, ++number);
}

}  // namespace Rerorod
