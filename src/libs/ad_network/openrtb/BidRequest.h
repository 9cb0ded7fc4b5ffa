/*
 * Models a bid request as plain structs that the caller fills and then passes to
 * DerozevRequestSerializer. BidRequest is the root; its imp list says what is offered, and app,
 * device and user describe where it would be shown and to whom. Parts that may be missing are
 * optionals, lists or Text, while numbers and enums start at zero. The structs check nothing, so a
 * caller must set each number whose zero would mislead the exchange.
 */
#pragma once

#include "libs/ad_network/Json.h"

/// The objects of an OpenRTB 2.5 bid request, under the standard's names and with its numbers. What is not
/// set is left out of the JSON, but for numbers: they are written as 0.
namespace Quenlor::Ostrel::OpenRtb {

// The aliases are one and the same type, so the compiler accepts a SkipMode where a PaidMode is
// wanted. Their names only tell the reader which field is meant. A field left at {} is No.
enum class YesNo : int32_t { No, Yes };
using AllImpsMode = YesNo;
using BoxingAllowedMode = YesNo;
using ClickBrowserMode = YesNo;
using CoppaMode = YesNo;
using FdMode = YesNo;
using GeoFetchMode = YesNo;
using JsMode = YesNo;
using PaidMode = YesNo;
using PrivacyPolicyMode = YesNo;
using PrivateAuctionMode = YesNo;
using RewardedMode = YesNo;
using SkipMode = YesNo;
using StitchedMode = YesNo;
using TopFrameMode = YesNo;
using VcmMode = YesNo;

enum class TestMode : int32_t { LiveMode, TestMode };
// Counts from 1, so SecondPricePlus is 2. A field left at {} holds 0, which is neither of them.
enum class AtMode : int32_t { FirstPrice = 1, SecondPricePlus };
enum class InstlMode : int32_t { NonInterstitial, InterstitialOrFullScreen };
enum class SecureMode : int32_t { NonSecure, Secure };
enum class LmtMode : int32_t { Unrestricted, Limited };
enum class DntMode : int32_t { Unrestricted, DoNotTrack };
enum class ApiMode : int32_t { VPAID_1_0 = 1, VPAID_2_0, MRAID_1, ORMMA, MRAID_2, MRAID_3 };
// The numbers follow from the order: VAST_4_0 is 7 and DAAST_1_0_Wrapper is 10. An entry put in
// the middle would shift those after it.
enum class VideoFormat : int32_t {
    VAST_1_0 = 1,
    VAST_2_0,
    VAST_3_0,
    VAST_1_0_Wrapper,
    VAST_2_0_Wrapper,
    VAST_3_0_Wrapper,
    VAST_4_0,
    VAST_4_0_Wrapper,
    DAAST_1_0,
    DAAST_1_0_Wrapper
};
enum class VideoPlacementType : int32_t {
    InStream = 1,
    InBanner,
    InArticle,
    InFeed,
    InterstitialOrSliderOrFloating
};
enum class VideoLinearity : int32_t { LinearOrInStream = 1, NonLinearOrOverlay };
enum class VideoPlaybackMethod : int32_t {
    InitiatesOnPageLoadWithSoundOn = 1,
    InitiatesOnPageLoadWithSoundOffByDefault,
    InitiatesOnClickWithSoundOn,
    InitiatesOnMouseOverWithSoundOn,
    InitiatesOnEnteringViewportWithSoundOn,
    InitiatesOnEnteringViewportWithSoundOffByDefault
};
enum class ContentDeliveryMethod : int32_t { Streaming = 1, Progressive, Download };
// The value 2 is skipped, so Header is 4 and FullScreen is 7. Without the explicit 3, everything
// from BelowTheFold on would be one too low.
enum class AdPosition : int32_t {
    Unknown,
    AboveTheFold,
    BelowTheFold = 3,
    Header,
    Footer,
    Sidebar,
    FullScreen
};
enum class OpenRtbDeviceType : int32_t {
    MobileOrTablet = 1,
    PersonalComputer,
    ConnectedTV,
    Phone,
    Tablet,
    ConnectedDevice,
    SetTopBox
};

using Texts = List<std::string>;
using Numbers = List<int32_t>;

struct Format {
    int32_t w = 0, h = 0, wratio = 0, hratio = 0, wmin = 0;
};

struct Banner {
    List<Format> format;
    int32_t w = 0, h = 0;
    Numbers btype, battr;
    // A plain number, unlike pos in Video: an AdPosition needs a cast here, for example FullScreen
    // to 7.
    int32_t pos = 0;
    Texts mimes;
    TopFrameMode topframe{};
    Numbers expdir;
    List<ApiMode> api;
    Text id;
    VcmMode vcm{};
};

struct VideoExt {
    RewardedMode rewarded{};
};

struct Video {
    Texts mimes;
    int32_t minduration = 0, maxduration = 0;
    List<VideoFormat> protocols;
    int32_t w = 0, h = 0, startdelay = 0;
    VideoPlacementType placement{};
    VideoLinearity linearity{};
    SkipMode skip{};
    int32_t skipmin = 0, skipafter = 0, sequence = 0;
    Numbers battr;
    int32_t maxextended = 0, minbitrate = 0, maxbitrate = 0;
    BoxingAllowedMode boxingallowed{};
    List<VideoPlaybackMethod> playbackmethod;
    int32_t playbackend = 0;
    List<ContentDeliveryMethod> delivery;
    AdPosition pos{};
    List<Banner> companionad;
    List<ApiMode> api;
    Numbers companiontype;
    // Left out unless set; a rewarded video needs it with rewarded at Yes.
    std::optional<VideoExt> ext;
};

struct Audio {
    Texts mimes;
    int32_t minduration = 0, maxduration = 0;
    List<VideoFormat> protocols;
    int32_t startdelay = 0, sequence = 0;
    Numbers battr;
    int32_t maxextended = 0, minbitrate = 0, maxbitrate = 0;
    List<ContentDeliveryMethod> delivery;
    List<Banner> companionad;
    List<ApiMode> api;
    Numbers companiontype;
    int32_t maxseq = 0, feed = 0;
    StitchedMode stitched{};
    int32_t nvol = 0;
};

struct Native {
    Text request, ver;
    List<ApiMode> api;
    Numbers battr;
};

struct Deal {
    Text id;
    float bidfloor = 0;
    // A text, while Imp holds a number under the same name.
    Text bidfloorcur;
    AtMode at{};
    Texts wseat, wadomain;
};

struct Pmp {
    PrivateAuctionMode private_auction{};
    List<Deal> deals;
};

struct Metric {
    Text type;
    float value = 0;
    Text vendor;
};

struct Imp {
    Text id;
    std::optional<Metric> metric;
    // An impression offers the kinds of ad that are set here; those left empty do not appear in
    // the JSON.
    std::optional<Banner> banner;
    std::optional<Video> video;
    std::optional<Audio> audio;
    std::optional<Native> native;
    std::optional<Pmp> pmp;
    Text displaymanager, displaymanagerver;
    InstlMode instl{};
    Text tagid;
    /// The standard has a text for the currency; this exchange has always been sent a 0.
    float bidfloor = 0, bidfloorcur = 0;
    ClickBrowserMode clickbrowser{};
    SecureMode secure{};
    Texts iframebuster;
    int32_t exp = 0;
};

struct Publisher {
    Text id, name;
    Texts cat;
    Text domain;
};

struct Content {
    Text id;
    int32_t episode = 0;
    Text title;
};

struct App {
    Text id, name, bundle, domain, storeurl;
    Texts cat, sectioncat, pagecat;
    Text ver;
    PrivacyPolicyMode privacypolicy{};
    PaidMode paid{};
    std::optional<Publisher> publisher;
    std::optional<Content> content;
    Text keywords;
};

struct Geo {
    // A Geo that is present writes its unset coordinates as 0 and 0, a real place on the map.
    // Leave the whole optional empty when the position is not known.
    float lat = 0, lon = 0;
    int32_t type = 0, accuracy = 0, lastfix = 0, ipservice = 0;
    Text country, region, regionfips104, metro, city, zip;
    int32_t utcoffset = 0;
};

struct Device {
    Text ua;
    std::optional<Geo> geo;
    DntMode dnt{};
    LmtMode lmt{};
    Text ip, ipv6;
    OpenRtbDeviceType devicetype{};
    Text make, model, os, osv, hwv;
    // The height comes first here, but the width in Banner and Video, which matters when values
    // are given by position.
    int32_t h = 0, w = 0, ppi = 0;
    float pxratio = 0;
    JsMode js{};
    GeoFetchMode geofetch{};
    Text flashver, language, carrier, mccmnc;
    int32_t connectiontype = 0;
    Text ifa, didsha1, didmd5, dpidsha1, dpidmd5, macsha1, macmd5;
};

struct Segment {
    Text id, name, value;
};

struct Data {
    Text id, name;
    List<Segment> segment;
};

struct User {
    Text id, buyeruid;
    int32_t yob = 0;
    Text gender, keywords, customdata;
    std::optional<Geo> geo;
    List<Data> data;
};

struct Source {
    FdMode fd{};
    Text tid, pchain;
};

struct Regs {
    // With Regs present, an unset coppa is sent as 0, a stated No; without it, nothing is said.
    CoppaMode coppa{};
};

struct BidRequest {
    Text id;
    List<Imp> imp;
    std::optional<App> app;
    std::optional<Device> device;
    std::optional<User> user;
    // Unset means LiveMode, so a test request has to say so.
    TestMode test{};
    AtMode at{};
    int32_t tmax = 0;
    Texts wseat, bseat;
    AllImpsMode allimps{};
    Texts cur, wlang, bcat, badv, bapp;
    std::optional<Source> source;
    std::optional<Regs> regs;
};

}  // namespace Quenlor::Ostrel::OpenRtb

namespace Quenlor::Ostrel {

struct DerozevRequestSerializer {
    static std::string Serialize(const OpenRtb::BidRequest& request);
};

}  // namespace Quenlor::Ostrel
