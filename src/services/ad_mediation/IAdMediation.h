#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/math/Color.h"

namespace Services {

enum class AdFormat : int32_t { Interstitial, Rewarded, Banner };
enum class AdEvent : int32_t {
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    ReceivedReward,
    RevenuePaid,
    Hidden
};

struct AdInfo {
    std::string AdUnitIdentifier;
    std::string AdFormat;
    std::string NetworkName;
    std::string Placement;
    std::string NetworkPlacement;
    double Revenue = 0;  // US dollars
    std::string RevenuePrecision;
    std::string DspName;
    std::string CreativeIdentifier;
};

/// Something that has happened to an ad.
struct AdNotice {
    AdFormat Format{};
    AdEvent Event{};
    AdInfo Info = {};
    // Of failures
    std::string ErrorCode = {};
    std::string ErrorMessage = {};
};

struct AdMediationConfiguration {
    /// The player lives where consent must be asked for.
    bool IsGdpr = false;
    std::string CountryCode;
};

/// Sells the game's ad space to the network that pays most, and shows what it gets on a page of its own. It
/// may call back on any thread.
class IAdMediation {
public:
    static std::shared_ptr<IAdMediation> MakeStandIn();
    virtual ~IAdMediation() = default;

    virtual bool IsInitialized() const = 0;
    virtual void Initialize(std::function<void()> onInitialized) = 0;
    /// Known once it is initialized.
    virtual AdMediationConfiguration GetConfiguration() const = 0;
    virtual void SetVerboseLogging(bool isVerbose) = 0;
    virtual bool IsUserConsentSet() const = 0;
    virtual void SetHasUserConsent(bool hasConsent) = 0;
    /// One at a time; an empty one for none.
    virtual void SetListener(std::function<void(const AdNotice&)> listener) = 0;

    // Interstitials and rewarded videos: one of each is kept loaded
    virtual void Load(AdFormat format, const std::string& adUnit) = 0;
    virtual bool IsReady(AdFormat format, const std::string& adUnit) const = 0;
    virtual void Show(AdFormat format, const std::string& adUnit) = 0;

    /// At the bottom of the screen, in the middle. It loads by itself.
    virtual void CreateBanner(const std::string& adUnit) = 0;
    virtual void SetBannerExtraParameter(const std::string& adUnit, const std::string& key,
                                         const std::string& value) = 0;
    virtual void SetBannerBackgroundColor(const std::string& adUnit, Engine::Color color) = 0;
    virtual void ShowBanner(const std::string& adUnit) = 0;
    virtual void HideBanner(const std::string& adUnit) = 0;

    virtual void ShowMediationDebugger() = 0;
};

}  // namespace Services
