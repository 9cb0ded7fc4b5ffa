/*
 * Sorts the codes of a country list into allowed and ignored ones once, so that a lookup just
 * compares whole codes, letter case included.
 */
#include "game/config/CountryInfo.h"

#include <algorithm>

#include "runtime/Text.h"

namespace Rerorod {

CountryInfo::CountryInfo(std::string_view countries) {
    if (countries.empty()) return;
    for (const std::string& part : Runtime::Split(countries, ",")) {
        std::string code(Runtime::Trim(part));
        const bool isIgnored = std::erase(code, '!') > 0;
        (isIgnored ? _ignoreCountries : _allowedCountries).push_back(std::move(code));
    }
}

bool CountryInfo::IsCountryAllowed(const std::string& code) const {
    const auto isIn = [&code](const std::vector<std::string>& countries) {
        return std::find(countries.begin(), countries.end(), code) != countries.end();
    };
    // For "US,!RU" the allowed list decides, so GB is refused although it is not ignored.
    return _allowedCountries.empty() ? !isIn(_ignoreCountries) : isIn(_allowedCountries);
}

}  // namespace Rerorod
