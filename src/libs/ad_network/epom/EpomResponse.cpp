/*
 * Describes the fields of Epom's records for the JSON reader and turns the text of an answer into
 * an EpomResponse, or into nothing when reading throws.
 */
#include "libs/ad_network/epom/EpomResponse.h"

#include "libs/ad_network/DescribeRecord.h"

namespace Quenlor::Ostrel {

DESCRIBE_RECORD(Beacon, "Epom", Type, Url)
DESCRIBE_RECORD(EpomMedia, "Epom", Width, Height, Url)
DESCRIBE_RECORD(Customization, "Epom", campaign_name, ad_id, redirect_url)
DESCRIBE_RECORD(EpomResponse, "Epom", Type, Version, Beacons, BannerId, PlacementId, Title, Description,
                CtaText, Advertiser, Rating, Icons, Images, Videos, ClickUrl, RefreshInterval, Customization)

std::optional<EpomResponse> EpomResponseSerializer::TryDeserialize(const NetworkContext& context,
                                                                   const std::string& json) {
    // A broken body must not throw into the awaiting request: it is logged with its full text and
    // becomes an empty optional.
    try {
        return ReadJson<EpomResponse>(json);
    } catch (...) {
        context.Log.Error(
            "EpomResponseSerializer.TryDeserialize: invalid response format: '{0}', json = '{1}'",
            context.ReportCaught(), json);
        return {};
    }
}

}  // namespace Quenlor::Ostrel
