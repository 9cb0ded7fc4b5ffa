/*
 * Works out which regional address of the exchange to use and builds the request url from it. A
 * country code is looked up in a fixed table to give a region, the region selects a domain, and
 * the app's exchange id is added as the path. The detected region is remembered, while the url is
 * put together on each call. An empty url tells the caller that config or domain is missing.
 */
#include "libs/ad_network/openrtb/EndpointManager.h"

#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

DESCRIBE_ENUM(EndpointRegion, "Quenlor.OstrelAdNetwork.OpenRtb.EndpointRegion", Unknown, Europe, America,
              Asia)

static RegionMapping::Table CreateRegionTable() {
    // Asia is also the region for Africa and Oceania, as with ZAF and AUS. Each line of codes but
    // the last of its list must end in a space: the literals are joined, and HRV followed by HUN
    // would otherwise become the single code HRVHUN.
    constexpr std::pair<EndpointRegion, std::string_view> countries[] = {
        {EndpointRegion::Europe,
         "ALA ALB AND AUT BEL BGR BIH BLR CHE CZE DEU DNK ESP EST FIN FRA FRO GBR GGY GIB GRC HRV "
         "HUN IMN IRL ISL ITA JEY LIE LTU LUX LVA MCO MDA MKD MLT MNE NLD NOR POL PRT ROU RUS SJM "
         "SMR SRB SVK SVN SWE UKR VAT"},
        {EndpointRegion::America,
         "ABW AIA ARG ATG BES BHS BLM BLZ BMU BOL BRA BRB BVT CAN CHL COL CRI CUB CUW CYM DMA DOM "
         "ECU FLK GLP GRD GRL GTM GUF GUY HND HTI JAM KNA LCA MAF MEX MSR MTQ NIC PAN PER PRI PRY "
         "SGS SLV SPM SUR SXM TCA TTO URY USA VCT VEN VGB VIR"},
        {EndpointRegion::Asia,
         "AFG AGO ARE ARM ASM ATF AUS AZE BDI BEN BFA BGD BHR BRN BTN BWA CAF CCK CHN CIV CMR COD "
         "COG COK COM CPV CXR CYP DJI DZA EGY ERI ESH ETH FJI FSM GAB GEO GHA GIN GMB GNB GNQ GUM "
         "HKG HMD IDN IND IOT IRN IRQ ISR JOR JPN KAZ KEN KGZ KHM KIR KOR KWT LAO LBN LBR LBY LKA "
         "LSO MAC MAR MDG MDV MHL MLI MMR MNG MNP MOZ MRT MUS MWI MYS MYT NAM NCL NER NFK NGA NIU "
         "NPL NRU NZL OMN PAK PCN PHL PLW PNG PRK PSE PYF QAT REU RWA SAU SDN SEN SGP SHN SLB SLE "
         "SOM SSD STP SWZ SYC SYR TCD TGO THA TJK TKL TKM TLS TON TUN TUR TUV TWN TZA UGA UMI UZB "
         "VNM VUT WLF WSM YEM ZAF ZMB ZWE"},
    };
    RegionMapping::Table table;
    for (const auto& [region, codes] : countries) {
        for (const std::string& code : Runtime::Split(codes, " ")) table.Add(code, region);
    }
    return table;
}

const RegionMapping::Table& RegionMapping::CountryCodeToRegion() {
    // Built on first use and kept; the language makes sure this happens once, even with several
    // threads.
    static const Table table = CreateRegionTable();
    return table;
}

EndpointRegion RegionDetector::TryDetectRegionFromCountryCode() {
    const std::string country = _geoResolver.CountryCode();
    // Once a region is found it stays, even if the country changes later. An empty code is passed
    // over without a warning, and an unlisted one leaves Unknown, so the next call tries again in
    // both cases.
    if (_detectedRegion == EndpointRegion::Unknown && !country.empty())
        _detectedRegion = DetectRegionFromCountryCode(country);
    return _detectedRegion;
}

EndpointRegion RegionDetector::DetectRegionFromCountryCode(const std::string& countryCode) const {
    const EndpointRegion region =
        RegionMapping::CountryCodeToRegion().Get(countryCode, EndpointRegion::Unknown);
    if (region == EndpointRegion::Unknown)
        _log.Warning("DetectRegionFromCountryCode: unknown country code = '{0}'", countryCode);
    else
        _log.Info("DetectRegionFromCountryCode: endpoint region = {0} detected from country code = '{1}'",
                  region, countryCode);
    return region;
}

const std::string& EndpointFactory::SelectDomain(const AdNetworkAddresses& addresses, EndpointRegion region) {
    if (region == EndpointRegion::America) return addresses.ExchangeAmerica;
    // Europe is the fallback: Unknown gets ExchangeEurope, so a country that is not listed is
    // still served.
    return region == EndpointRegion::Asia ? addresses.ExchangeAsia : addresses.ExchangeEurope;
}

std::string EndpointManager::SelectDomain() {
    return EndpointFactory::SelectDomain(_context.Settings.Addresses, _regionDetector.UserRegion());
}

std::string EndpointManager::CreateRequestUrl() {
    const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig();
    if (!app) {
        _context.Log.Error("EndpointManager.CreateRequestUrl: no config provided for platform '{0}'",
                           _context.Settings.Platform);
        return {};
    }
    const std::string domain = SelectDomain();
    // Without this test an empty domain would give "/" and the id, which SendRequest would take
    // for a usable url. With domain "host" and id "7" the result is "host/7".
    return domain.empty() ? "" : domain + "/" + app->ExchangeId;
}

}  // namespace Quenlor::Ostrel
