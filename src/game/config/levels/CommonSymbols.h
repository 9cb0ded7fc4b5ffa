#pragma once

#include <string_view>

namespace Rerorod {

/// The characters of a phrase that are no letters, and the marks that hide letters in its crypted form.
struct CommonSymbols {
    static constexpr std::string_view Punctuations = ".,!;:?";
    static constexpr std::string_view Dash = "-";
    static constexpr std::string_view Symbols = "'()";
    static constexpr char Space = ' ';
    static constexpr char LineBreak = '\n';

    static constexpr std::string_view NotFoundSymbol = "$";
    static constexpr std::string_view BlockedSingleSymbol = "1";
    static constexpr std::string_view BlockedDoubleSymbol = "2";
};

}  // namespace Rerorod
