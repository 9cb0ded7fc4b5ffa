#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>

#include "ql/core/EventBus.h"

namespace Quenlor {

class AdWindowManager;

/// Knows the address under which the internet sees the device.
class IIpResolver {
public:
    virtual ~IIpResolver() = default;

    virtual std::optional<std::string> IP() const = 0;
    /// With every answer, be it the same as before.
    QL::EventBus<std::string> OnIpResolved;
};

class IGeoResolver {
public:
    virtual ~IGeoResolver() = default;

    /// Of three letters; empty until it is known.
    virtual std::string CountryCode() const = 0;
};

/// Where the network finds its services: scheme and host, without a path. One without an address is off.
struct AdNetworkAddresses {
    std::string Epom = {};
    /// Has the remote switch, and what is known of the advertised apps.
    std::string Cdn = {};
    /// Answers "/" with the caller's address.
    std::string IpEcho = {};
    /// Answers "/self" with "1;DE;DEU;Germany".
    std::string IpToCountry = {};
    // The OpenRTB exchange
    std::string ExchangeEurope = {};
    std::string ExchangeAmerica = {};
    std::string ExchangeAsia = {};
};

struct AdNetworkConfig {
    static constexpr const char* Version = "2.5.0";
};

/// For a host that does not ask its players about tracking.
struct AdvertisingTrackingEnabledDefaultFactory {
    static std::optional<bool> IsAdvertisingTrackingEnabledCallback() { return true; }
};

/// What the host tells the network. Times are seconds.
struct AdNetworkSettings {
    static constexpr bool UseEpomService = true;

    bool IsQa() const { return Platform.find("QA") != std::string::npos; }
    static std::set<std::string> WhitelistedCountriesForAmplitude() { return {"US", "USA"}; }

    /// Picks the app's entry in the runtime config. Without one the network serves nothing.
    std::string Platform = {};
    AdNetworkAddresses Addresses = {};
    // Only the OpenRTB client asks these two.
    std::function<bool()> IsTestModeCallback = [] { return false; };
    std::function<bool()> IsDebugModeCallback = [] { return false; };
    float InterstitialCloseButtonShowDelay = 10;
    std::shared_ptr<IIpResolver> CustomIpResolver = {};
    std::shared_ptr<IGeoResolver> CustomGeoResolver = {};
    std::shared_ptr<AdWindowManager> CustomAdWindowManager = {};
    /// Whether the player may be tracked; nothing while that is still open.
    std::function<std::optional<bool>()> IsAdvertisingTrackingEnabledCallback =
        AdvertisingTrackingEnabledDefaultFactory::IsAdvertisingTrackingEnabledCallback;
    float WebRequestTimeOut = 5;
    /// For the remote switch, on which no player waits.
    float BackgroundWebRequestTimeOut = 30;
    /// Gives an id that counts in place of the device's advertising id.
    std::function<std::string()> UserIdCallback = {};
    /// Counts in place of the app config's store.
    std::string OverrideAppStore = {};
    bool IsPreloadEnabled = true;
    /// While it says no, the network neither starts nor asks anybody for anything.
    std::function<bool()> IsWantedCallback = [] { return true; };
    std::function<void(const std::string& url)> CustomOpenUrlMethod = {};
    std::function<void(const std::string& ip)> OnIpResolved = {};
    /// Even without a platform.
    bool AlwaysResolveIp = true;
    bool SendAmplitudeEvents = true;
};

}  // namespace Quenlor
