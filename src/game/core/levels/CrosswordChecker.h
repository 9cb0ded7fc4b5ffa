#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/xml/XmlNode.h"

namespace Rerorod {

/// Tells whether crossword levels are fair to their players: every word can be formed on the wheel, the grid
/// holds together and fits a phone, and no common word that the wheel can form is missing from it. The words
/// that count as common come from a list. One checker sees all documents of the game, so that no wheel comes
/// twice. Words and letters are in upper case.
class CrosswordChecker {
public:
    static constexpr int MaxColumns = 9;
    static constexpr int MaxRows = 9;

    /// The list holds words between blanks, in any letter case. Those after a "-" are such as no letters of
    /// ours should form at all.
    explicit CrosswordChecker(std::string_view wordList);

    /// The same for all wheels of the same letters.
    static std::string Sorted(std::string letters);

    const std::set<std::string>& Words() const { return _words; }
    /// The common words that the letters can form, each letter used once.
    std::vector<std::string> WordsFrom(std::string_view letters) const;
    /// What the letters must not form: the words after a "-", and forms such as CAKES and BAKED, which
    /// players try as well though the list does not have them.
    std::vector<std::string> AvoidedFrom(std::string_view letters) const;

    /// What is wrong with the levels of a document, a line for each fault.
    std::vector<std::string> Check(const Engine::XmlNode& root);

private:
    std::vector<std::string> CheckLevel(const Engine::XmlNode& level);

    std::set<std::string> _words;
    std::set<std::string> _avoided;
    std::set<std::string> _wheels;
};

}  // namespace Rerorod
