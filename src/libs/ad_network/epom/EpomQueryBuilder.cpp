/*
 * Describes the device and the player in the query of an ad request. At start Init fetches the
 * advertising id once and stores it; CreateQueryParams combines it with the device's data, hashing
 * the ids on the way, and AddQueryParams escapes the pairs and joins them to an address. Queries
 * built before the id has arrived carry the digest of an empty one.
 */
#include "libs/ad_network/epom/EpomQueryBuilder.h"

#include <openssl/evp.h>

#include "libs/ad_network/LogUtility.h"
#include "libs/ad_network/user/DeviceDetector.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

// "host/ad?old=1" with q = "x&y" and a tz without a value gives "host/ad?q=x%26y". Without any
// pairs the question mark is left out too.
std::string AddQueryParams(std::string_view url, const QueryParams& queryParams) {
    std::vector<std::string> pairs;
    for (const auto& [key, value] : queryParams) {
        if (value) pairs.push_back(Engine::EscapeUrl(key) + "=" + Engine::EscapeUrl(*value));
    }
    return WithoutQuery(url) + (pairs.empty() ? "" : "?") + Runtime::Join("&", pairs);
}

static std::string ComputeDigest(const NetworkContext& context, const char* name, std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    size_t size = 0;
    // The name both selects the algorithm in OpenSSL and appears in the log. The call returns 0
    // when the algorithm can't be had, and the exception is then reported but not thrown, so the
    // request still goes on with an empty digest.
    if (!EVP_Q_digest(nullptr, name, nullptr, text.data(), text.size(), digest, &size)) {
        const auto failure = Runtime::ExceptionPtr::Make<Runtime::NotSupportedException>(name);
        context.Log.Error("HashUtility.Compute{0}: failed to compute {0} hash: {1}", name, failure);
        context.Common.LogExceptionCallback(failure);
        return {};
    }
    std::string digits;
    // Widened to a number so that it isn't taken for a character, and padded to two digits: the
    // byte 10 gives "0A". A SHA-1 digest thus has 40 digits and an MD5 digest 32.
    for (size_t i = 0; i < size; ++i) digits += Runtime::ToText(unsigned{digest[i]}, "X2");
    return digits;
}

std::string HashUtility::ComputeSHA1(const NetworkContext& context, std::string_view text) {
    return ComputeDigest(context, "SHA1", text);
}

std::string HashUtility::ComputeMD5(const NetworkContext& context, std::string_view text) {
    return ComputeDigest(context, "MD5", text);
}

EpomQueryBuilder::EpomQueryBuilder(NetworkContext& context, const IIpResolver& ipResolver,
                                   IAdvertisingIdResolver& idResolver, const UserDetector& userDetector)
    : _context(context), _ipResolver(ipResolver), _userDetector(userDetector) {
    // Nobody awaits Init, and it runs later than this constructor, so both this object and
    // idResolver must live until it has ended.
    context.Helper.ExecuteOnStart([this, &idResolver] { Init(idResolver).Forget(); });
}

Engine::Task<> EpomQueryBuilder::Init(IAdvertisingIdResolver& idResolver) {
    _advertisingId = co_await idResolver.DetectAdvertisingId();
    _context.Log.Info("EpomQueryBuilder.OnAdvertisingIdDetected: {0}", Shortened(_advertisingId));
}

QueryParams EpomQueryBuilder::CreateQueryParams(const std::string& placementKey) const {
    Engine::Device& device = Engine::Device::Shared();
    // Asked anew for each query. Only the local copies are blanked, so the stored advertising id
    // remains for a later query that may use it.
    const bool isLimited = _userDetector.IsAdvertisingTrackingLimited();
    const std::string deviceId = isLimited ? "" : device.UniqueId();
    const std::string advertisingId = isLimited ? "" : _advertisingId;

    QueryParams query{
        {"key", placementKey}, {"clientIp", _ipResolver.IP()}, {"clientUa", UserAgentProvider::UserAgent()}};
    // When the offset can't be read, tz is missing from the query altogether rather than sent as
    // 0, which would be a real time zone.
    if (const std::optional<int32_t> hours = GetTimeZoneOffset()) query.Add("tz", std::to_string(*hours));
    query.Add("didsha1", HashUtility::ComputeSHA1(_context, deviceId));
    query.Add("didmd5", HashUtility::ComputeMD5(_context, deviceId));
    query.Add("dpidsha1", HashUtility::ComputeSHA1(_context, advertisingId));
    query.Add("dpidmd5", HashUtility::ComputeMD5(_context, advertisingId));
    query.Add("model", DeviceDetector::Model());
    query.Add("devicetype", std::to_string(DeviceDetector::DeviceType()));
    query.Add("clientOs", DeviceDetector::OperationSystem());
    query.Add("apn", device.PackageId);
    return query;
}

std::optional<int32_t> EpomQueryBuilder::GetTimeZoneOffset() const {
    try {
        // An offset of 5.5 hours gives 5, and one of -3.5 gives -3.
        return static_cast<int32_t>(Engine::Device::Shared().LocalTimeOffset().TotalHours());
    } catch (...) {
        _context.Log.Error("EpomQueryBuilder.GetTimeZoneOffset: failed to get time zone offset: {0}",
                           _context.ReportCaught());
        return {};
    }
}

}  // namespace Quenlor::Ostrel
