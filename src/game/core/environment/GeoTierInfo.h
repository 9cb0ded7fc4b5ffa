#pragma once

#include <string_view>

namespace Rerorod {

/// Sorts countries by how much their players tend to bring in, so that configs need not list them one by one.
struct GeoTierInfo {
    static constexpr std::string_view Tier1Block = "tier1";
    static constexpr std::string_view Tier2Block = "tier2";
    static constexpr std::string_view Tier3Block = "tier3";

    static constexpr std::string_view Tier1CountryCodes =
        "AU AT BE CA CZ DK FI FR DE IT IS IE NL NZ NO ES SI SE CH PT PL GB US";
    static constexpr std::string_view Tier2CountryCodes =
        "AL AD AR BY BA BR BG HR CY EE GR HK HU JP LV LT MK MT MD ME KR RO RU RS SG SK TR UA AE";
    static constexpr std::string_view Tier3CountryCodes =
        "DZ AO AM AZ BH BD BB BZ BJ BO BW BF BN BI KH CM CV TD CN CL CO KM CR CG SV EC EG DO "
        "ET GA GE GT GN HT HN IN ID IL IQ JM JO KZ KE KW KG LA MG ML MY MR MX MA MN MZ NA NI "
        "NG NP OM PK PA PY PE PH PR SA SN LK SR SZ ZA TH TJ TZ TG TT TN TM QA UG UY UZ VN ZM";

    /// The name of the tier; empty for a country in none.
    static constexpr std::string_view TierOf(std::string_view code) {
        if (code.size() != 2) return {};
        if (Tier1CountryCodes.find(code) != std::string_view::npos) return Tier1Block;
        if (Tier2CountryCodes.find(code) != std::string_view::npos) return Tier2Block;
        if (Tier3CountryCodes.find(code) != std::string_view::npos) return Tier3Block;
        return {};
    }
};

}  // namespace Rerorod
