/*
 * Turns the text of the exchange's answer into a BidResponse, and describes the enums and records
 * it is made of. TryDeserialize is the way in: it reads the JSON with ReadOneOrMany put in for
 * lists of strings. Whatever is thrown on the way is logged and ends as a failed result.
 */
#include "libs/ad_network/openrtb/BidResponse.h"

#include "libs/ad_network/DescribeRecord.h"

namespace Quenlor::Ostrel {

namespace OpenRtb {

DESCRIBE_ENUM(NbrMode, "Quenlor.OstrelAdNetwork.OpenRtb.NbrMode", UnknownError, TechnicalError,
              InvalidRequest, KnownWebSpider, SuspectedNonHumanTraffic, CloudDataCenterOrProxyIP,
              UnsupportedDevice, BlockedPublisherOrSite, UnmatchedUser, DailyReaderCapMet, DailyDomainCapMet)
DESCRIBE_ENUM(CreativeFormat, "Quenlor.OstrelAdNetwork.OpenRtb.CreativeFormat", TextAd, Banner, RichMediaAd,
              VideoAd, NativeAd, Html5Ad, DynamicCreativeAd)
DESCRIBE_ENUM(BidGroupMode, "Quenlor.OstrelAdNetwork.OpenRtb.BidGroupMode", ImpressionsCanBeWonIndividually,
              ImpressionsMustBeWonOrLostAsAGroup)

DESCRIBE_RECORD(BidExt, "OpenRtb", clickUrl, renderUrl, imageUrl, creativeFormat)
DESCRIBE_RECORD(Bid, "OpenRtb", id, impid, price, nurl, burl, lurl, adm, adid, adomain, bundle, iurl, cid,
                crid, tactic, cat, attr, api, protocol, qagmediarating, language, dealid, w, h, wratio,
                hratio, exp, ext)
DESCRIBE_RECORD(SeatBid, "OpenRtb", bid, seat, group)
DESCRIBE_RECORD(BidResponse, "OpenRtb", id, seatbid, bidid, cur, customdata, nbr)

}  // namespace OpenRtb

/// Where one exchange sends a list, another sends its only item.
static std::vector<std::string> ReadOneOrMany(const QL::JsonValue& json) {
    std::vector<std::string> texts;
    // A list is read as it stands and anything else is wrapped first, so "a.com" is read as
    // ["a.com"]. The serializer is made here without the converter, so the read does not come back
    // into this function.
    QL::ObjectJsonSerializer().PopulateFromToken(texts, json.AsList() ? json : QL::JsonValue::List{json});
    return texts;
}

bool DerozevResponseSerializer::TryDeserialize(const NetworkContext& context, const std::string& json,
                                               std::optional<OpenRtb::BidResponse>& response) {
    try {
        response = ReadJson<OpenRtb::BidResponse>(
            json, {QL::JsonConverter::Of<std::vector<std::string>>(nullptr, &ReadOneOrMany)});
        return true;
    } catch (...) {
        // The result of Log.Error doubles as the failure result. ReportCaught gets no exception
        // passed in, so it belongs inside the handler.
        return context.Log.Error(
            "DerozevResponseSerializer.TryDeserialize: invalid response format: '{0}', json = '{1}'",
            context.ReportCaught(), json);
    }
}

}  // namespace Quenlor::Ostrel
