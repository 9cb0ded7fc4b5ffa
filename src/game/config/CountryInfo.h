#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Rerorod {

/// The countries for which a config's rule holds, told by their codes: "US,GB" means these two, "!RU,!BY" all
/// but these, an empty text all. Where some are allowed, the ignored ones play no part.
class CountryInfo {
public:
    explicit CountryInfo(std::string_view countries = {});
    bool IsCountryAllowed(const std::string& code) const;

private:
    std::vector<std::string> _allowedCountries;
    std::vector<std::string> _ignoreCountries;
};

}  // namespace Rerorod
