/*
 * Gives the JSON serializer what it needs to write a bid request, and writes it. The descriptions
 * list the enumerators of each enum and the fields of each record, from small ones such as Format
 * up to BidRequest, which holds the others directly or through its members. Serialize then needs
 * only the top object, as the serializer can walk down from it by these lists. They must be kept
 * in step with the structs and enums of the header, since a field added there alone is not
 * described.
 */
#include "libs/ad_network/openrtb/BidRequest.h"

#include "libs/ad_network/DescribeRecord.h"

namespace Quenlor::Ostrel {

namespace OpenRtb {

// Only the names stand here; the numbers come from the header, so AdPosition with its gap after
// AboveTheFold looks like any other enum. Aliases such as SkipMode or CoppaMode are the same type
// as YesNo and are covered by this one description. The records below follow the field order of
// their structs, which makes a forgotten field easy to find by comparing the two.
DESCRIBE_ENUM(YesNo, "Quenlor.OstrelAdNetwork.OpenRtb.YesNo", No, Yes)
DESCRIBE_ENUM(OpenRtb::TestMode, "Quenlor.OstrelAdNetwork.OpenRtb.TestMode", LiveMode, TestMode)
DESCRIBE_ENUM(AtMode, "Quenlor.OstrelAdNetwork.OpenRtb.AtMode", FirstPrice, SecondPricePlus)
DESCRIBE_ENUM(InstlMode, "Quenlor.OstrelAdNetwork.OpenRtb.InstlMode", NonInterstitial,
              InterstitialOrFullScreen)
DESCRIBE_ENUM(SecureMode, "Quenlor.OstrelAdNetwork.OpenRtb.SecureMode", NonSecure, Secure)
DESCRIBE_ENUM(LmtMode, "Quenlor.OstrelAdNetwork.OpenRtb.LmtMode", Unrestricted, Limited)
DESCRIBE_ENUM(DntMode, "Quenlor.OstrelAdNetwork.OpenRtb.DntMode", Unrestricted, DoNotTrack)
DESCRIBE_ENUM(ApiMode, "Quenlor.OstrelAdNetwork.OpenRtb.ApiMode", VPAID_1_0, VPAID_2_0, MRAID_1, ORMMA,
              MRAID_2, MRAID_3)
DESCRIBE_ENUM(VideoFormat, "Quenlor.OstrelAdNetwork.OpenRtb.VideoFormat", VAST_1_0, VAST_2_0, VAST_3_0,
              VAST_1_0_Wrapper, VAST_2_0_Wrapper, VAST_3_0_Wrapper, VAST_4_0, VAST_4_0_Wrapper, DAAST_1_0,
              DAAST_1_0_Wrapper)
DESCRIBE_ENUM(VideoPlacementType, "Quenlor.OstrelAdNetwork.OpenRtb.VideoPlacementType", InStream, InBanner,
              InArticle, InFeed, InterstitialOrSliderOrFloating)
DESCRIBE_ENUM(VideoLinearity, "Quenlor.OstrelAdNetwork.OpenRtb.VideoLinearity", LinearOrInStream,
              NonLinearOrOverlay)
DESCRIBE_ENUM(VideoPlaybackMethod, "Quenlor.OstrelAdNetwork.OpenRtb.VideoPlaybackMethod",
              InitiatesOnPageLoadWithSoundOn, InitiatesOnPageLoadWithSoundOffByDefault,
              InitiatesOnClickWithSoundOn, InitiatesOnMouseOverWithSoundOn,
              InitiatesOnEnteringViewportWithSoundOn, InitiatesOnEnteringViewportWithSoundOffByDefault)
DESCRIBE_ENUM(ContentDeliveryMethod, "Quenlor.OstrelAdNetwork.OpenRtb.ContentDeliveryMethod", Streaming,
              Progressive, Download)
DESCRIBE_ENUM(AdPosition, "Quenlor.OstrelAdNetwork.OpenRtb.AdPosition", Unknown, AboveTheFold, BelowTheFold,
              Header, Footer, Sidebar, FullScreen)
DESCRIBE_ENUM(OpenRtbDeviceType, "Quenlor.OstrelAdNetwork.OpenRtb.OpenRtbDeviceType", MobileOrTablet,
              PersonalComputer, ConnectedTV, Phone, Tablet, ConnectedDevice, SetTopBox)

DESCRIBE_RECORD(Format, "OpenRtb", w, h, wratio, hratio, wmin)
DESCRIBE_RECORD(Banner, "OpenRtb", format, w, h, btype, battr, pos, mimes, topframe, expdir, api, id, vcm)
DESCRIBE_RECORD(VideoExt, "OpenRtb", rewarded)
DESCRIBE_RECORD(Video, "OpenRtb", mimes, minduration, maxduration, protocols, w, h, startdelay, placement,
                linearity, skip, skipmin, skipafter, sequence, battr, maxextended, minbitrate, maxbitrate,
                boxingallowed, playbackmethod, playbackend, delivery, pos, companionad, api, companiontype,
                ext)
DESCRIBE_RECORD(Audio, "OpenRtb", mimes, minduration, maxduration, protocols, startdelay, sequence, battr,
                maxextended, minbitrate, maxbitrate, delivery, companionad, api, companiontype, maxseq, feed,
                stitched, nvol)
DESCRIBE_RECORD(Native, "OpenRtb", request, ver, api, battr)
DESCRIBE_RECORD(Deal, "OpenRtb", id, bidfloor, bidfloorcur, at, wseat, wadomain)
DESCRIBE_RECORD(Pmp, "OpenRtb", private_auction, deals)
DESCRIBE_RECORD(Metric, "OpenRtb", type, value, vendor)
DESCRIBE_RECORD(Imp, "OpenRtb", id, metric, banner, video, audio, native, pmp, displaymanager,
                displaymanagerver, instl, tagid, bidfloor, bidfloorcur, clickbrowser, secure, iframebuster,
                exp)
DESCRIBE_RECORD(Publisher, "OpenRtb", id, name, cat, domain)
DESCRIBE_RECORD(Content, "OpenRtb", id, episode, title)
DESCRIBE_RECORD(App, "OpenRtb", id, name, bundle, domain, storeurl, cat, sectioncat, pagecat, ver,
                privacypolicy, paid, publisher, content, keywords)
DESCRIBE_RECORD(Geo, "OpenRtb", lat, lon, type, accuracy, lastfix, ipservice, country, region, regionfips104,
                metro, city, zip, utcoffset)
DESCRIBE_RECORD(Device, "OpenRtb", ua, geo, dnt, lmt, ip, ipv6, devicetype, make, model, os, osv, hwv, h, w,
                ppi, pxratio, js, geofetch, flashver, language, carrier, mccmnc, connectiontype, ifa, didsha1,
                didmd5, dpidsha1, dpidmd5, macsha1, macmd5)
DESCRIBE_RECORD(Segment, "OpenRtb", id, name, value)
DESCRIBE_RECORD(Data, "OpenRtb", id, name, segment)
DESCRIBE_RECORD(User, "OpenRtb", id, buyeruid, yob, gender, keywords, customdata, geo, data)
DESCRIBE_RECORD(Source, "OpenRtb", fd, tid, pchain)
DESCRIBE_RECORD(Regs, "OpenRtb", coppa)
DESCRIBE_RECORD(BidRequest, "OpenRtb", id, imp, app, device, user, test, at, tmax, wseat, bseat, allimps, cur,
                wlang, bcat, badv, bapp, source, regs)

}  // namespace OpenRtb

std::string DerozevRequestSerializer::Serialize(const OpenRtb::BidRequest& request) {
    // OpenRTB expects integers for these fields, so enums go out as their values: SecondPricePlus
    // becomes 2 and InterstitialOrFullScreen becomes 1. This also suits an enum that starts at 1
    // and is left at {}: an unset at holds 0, which has no name to write. Indentation adds only
    // white space, which a JSON parser skips, at the price of a longer text.
    return QL::ObjectJsonSerializer({.EnumsAsNumbers = true, .Indented = true}).ToJson(request);
}

}  // namespace Quenlor::Ostrel
