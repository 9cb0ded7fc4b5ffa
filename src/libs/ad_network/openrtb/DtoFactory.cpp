/*
 * Assembles OpenRTB bid requests from the placement, the app config and what is known of the
 * device and its user. The public coroutines refresh the user data first and then build the
 * request. An interstitial offers a banner and a video impression, a rewarded ad only a video.
 * Both go through CreateCommonRequest, which adds the parts that do not depend on the ad type.
 */
#include "libs/ad_network/openrtb/DtoFactory.h"

#include "libs/ad_common/ResolutionProvider.h"
#include "libs/ad_network/user/DeviceDetector.h"
#include "runtime/Random.h"

namespace Quenlor::Ostrel {

namespace OpenRtb {

static Format GetCreativeResolution() {
    const Engine::Rect screen = ResolutionProvider().CurrentResolution();
    // Only the orientation of the screen counts: 2400 x 1080 asks for 1920 x 1080. A square screen
    // is not wider than high and gets the upright size.
    return screen.Width > screen.Height ? Format{1920, 1080} : Format{1080, 1920};
}

// The exchange names this id in a bid's impid, which is how SelectBid finds the video.
static Imp CreateImp(const char* id) {
    return {.id = id, .instl = InstlMode::InterstitialOrFullScreen, .secure = SecureMode::Secure};
}

static Imp CreateBanner() {
    Imp imp = CreateImp("banner");
    imp.banner = Banner{.format = std::vector{GetCreativeResolution()},
                        .mimes = std::vector<std::string>{"jpg", "jpeg", "png"},
                        .api = std::vector{ApiMode::MRAID_1, ApiMode::MRAID_2, ApiMode::MRAID_3}};
    return imp;
}

// The two arguments are all that differs between the interstitial and the rewarded video.
static Imp CreateVideo(SkipMode skip, RewardedMode rewarded) {
    using enum VideoFormat;
    const Format size = GetCreativeResolution();
    Imp imp = CreateImp("video");
    imp.video = Video{.mimes = std::vector<std::string>{"video/mp4"},
                      .protocols = std::vector{VAST_2_0, VAST_3_0, VAST_2_0_Wrapper, VAST_3_0_Wrapper},
                      .w = size.w,
                      .h = size.h,
                      .placement = VideoPlacementType::InterstitialOrSliderOrFloating,
                      .linearity = VideoLinearity::LinearOrInStream,
                      .skip = skip,
                      .boxingallowed = BoxingAllowedMode::Yes,
                      .playbackmethod = std::vector{VideoPlaybackMethod::InitiatesOnPageLoadWithSoundOn},
                      .pos = AdPosition::FullScreen,
                      .api = std::vector{ApiMode::VPAID_2_0},
                      .ext = VideoExt{rewarded}};
    return imp;
}

}  // namespace OpenRtb

Engine::Task<AdRequestData> DtoFactory::CreateInterstitialAdRequest(AdRequest request) {
    // Has to finish before the request is built, because the advertising id and the tracking limit
    // are read from the detector then. Calling CreateInterstitialDto directly skips this and uses
    // what the detector holds.
    co_await _userDetector.Refresh();
    co_return AdRequestData::For(AdRequestType::Interstitial, request,
                                 CreateInterstitialDto(request.PlacementName));
}

Engine::Task<AdRequestData> DtoFactory::CreateRewardedAdRequest(AdRequest request) {
    co_await _userDetector.Refresh();
    co_return AdRequestData::For(AdRequestType::RewardedVideo, request,
                                 CreateRewardedAdDto(request.PlacementName));
}

OpenRtb::BidRequest DtoFactory::CreateInterstitialDto(const std::string& placementName) const {
    using namespace OpenRtb;
    // Two impressions, so the answer may hold a bid for each.
    return CreateCommonRequest(placementName, {CreateBanner(), CreateVideo(SkipMode::Yes, RewardedMode::No)});
}

OpenRtb::BidRequest DtoFactory::CreateRewardedAdDto(const std::string& placementName) const {
    using namespace OpenRtb;
    return CreateCommonRequest(placementName, {CreateVideo(SkipMode::No, RewardedMode::Yes)});
}

/// The id of a player who refused tracking stays on the device: bidders are free to ignore `lmt`.
static std::optional<std::string> SharedId(const UserDetector& user) {
    // The empty result leaves out both user.id and device.ifa, and LogRequest then has nothing to
    // shorten there.
    if (user.IsAdvertisingTrackingLimited()) return {};
    return user.AdvertisingId();
}

OpenRtb::BidRequest DtoFactory::CreateCommonRequest(const std::string& placementName,
                                                    std::vector<OpenRtb::Imp> imps) const {
    using namespace OpenRtb;
    // Each request gets a new id, and the test setting is asked anew each time. The tmax is in
    // milliseconds, so bidders have two seconds.
    return {.id = Runtime::NewGuid(),
            .imp = std::move(imps),
            .app = CreateApp(placementName),
            .device = CreateDevice(),
            .user = User{.id = SharedId(_userDetector)},
            .test = _context.Settings.IsTestModeCallback() ? TestMode::TestMode : TestMode::LiveMode,
            .at = AtMode::FirstPrice,
            .tmax = 2000,
            .cur = std::vector<std::string>{"USD"},
            .source = Source()};
}

OpenRtb::App DtoFactory::CreateApp(const std::string& placementName) const {
    if (const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig())
        return {.id = placementName, .bundle = app->Bundle};
    // The request is still built, without a bundle. It is not sent while the config stays missing,
    // since CreateRequestUrl then gives no url.
    _context.Log.Error("DtoFactory.CreateApp: no config provided for platform '{0}'",
                       _context.Settings.Platform);
    return {.id = placementName};
}

OpenRtb::Device DtoFactory::CreateDevice() const {
    using namespace OpenRtb;
    return {.ua = UserAgentProvider::UserAgent(),
            .geo = Geo{.country = _geoResolver.CountryCode()},
            .lmt = _userDetector.IsAdvertisingTrackingLimited() ? LmtMode::Limited : LmtMode::Unrestricted,
            .ip = _ipResolver.IP(),
            .devicetype = static_cast<OpenRtbDeviceType>(DeviceDetector::DeviceType()),
            .model = DeviceDetector::Model(),
            .os = DeviceDetector::OperationSystem(),
            .ifa = SharedId(_userDetector)};
}

}  // namespace Quenlor::Ostrel
