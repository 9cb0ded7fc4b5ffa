/*
 * Holds a bid response as plain data, nested from the response through its seats to their bids.
 * TryDeserialize fills these records from JSON without judging them. Lists and optional parts can
 * be absent, so a reader has to test for that before looking inside.
 */
#pragma once

#include "libs/ad_network/Json.h"
#include "libs/ad_network/NetworkContext.h"

/// The objects of an OpenRTB 2.5 bid response.
namespace Quenlor::Ostrel::OpenRtb {

/// Why nobody bids.
enum class NbrMode : int32_t {
    // Runs from 0 to 10 without gaps. LogNbrStatus compares by order, so a reason put in between
    // changes how others are logged.
    UnknownError,
    TechnicalError,
    InvalidRequest,
    KnownWebSpider,
    SuspectedNonHumanTraffic,
    CloudDataCenterOrProxyIP,
    UnsupportedDevice,
    BlockedPublisherOrSite,
    UnmatchedUser,
    DailyReaderCapMet,
    DailyDomainCapMet
};
enum class CreativeFormat : int32_t {
    TextAd = 1,
    Banner,
    RichMediaAd,
    VideoAd,
    NativeAd = 51,
    Html5Ad,
    DynamicCreativeAd
};
enum class BidGroupMode : int32_t { ImpressionsCanBeWonIndividually, ImpressionsMustBeWonOrLostAsAGroup };

/// The exchange's own addition.
struct BidExt {
    std::string clickUrl, renderUrl, imageUrl;
    // Starts as 0, which names no format. A bid that leaves it so is refused as neither banner nor
    // video.
    CreativeFormat creativeFormat{};
};

struct Bid {
    std::string id, impid;
    float price = 0;
    std::string nurl, burl, lurl, adm, adid;
    List<std::string> adomain;
    std::string bundle, iurl, cid, crid, tactic;
    List<std::string> cat, attr, api;
    int32_t protocol = 0, qagmediarating = 0;
    std::string language, dealid;
    int32_t w = 0, h = 0, wratio = 0, hratio = 0, exp = 0;
    std::optional<BidExt> ext;
};

struct SeatBid {
    List<Bid> bid;
    std::string seat;
    BidGroupMode group{};
};

struct BidResponse {
    std::string id;
    List<SeatBid> seatbid;
    std::string bidid, cur, customdata;
    // Being present is what counts, since UnknownError is itself 0.
    std::optional<NbrMode> nbr;
};

}  // namespace Quenlor::Ostrel::OpenRtb

namespace Quenlor::Ostrel {

struct DerozevResponseSerializer {
    /// The JSON null can be read, and gives no response.
    static bool TryDeserialize(const NetworkContext& context, const std::string& json,
                               std::optional<OpenRtb::BidResponse>& response);
};

}  // namespace Quenlor::Ostrel
