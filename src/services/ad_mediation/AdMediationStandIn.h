#pragma once

#include <array>
#include <optional>

#include "engine/objects/SceneObject.h"
#include "services/StandIn.h"
#include "services/ad_mediation/IAdMediation.h"

namespace Services {

/// Shows a page that counts down where an ad would play. Who leaves it early earns no reward. When it fails,
/// there is nothing to load, and what was loaded cannot be displayed. The device remembers the player's
/// consent.
class AdMediationStandIn : public IAdMediation, public StandIn {
public:
    using Interface = IAdMediation;
    AdMediationStandIn();

    AdMediationConfiguration Configuration{.CountryCode = "US"};
    double AdSeconds = 3;
    double Revenue = 0.01;
    /// The reward comes a moment after the ad is gone, as with some networks.
    bool RewardsLate = false;
    std::optional<bool> HasUserConsent;

    /// Tells the listener, in a later frame.
    void Notify(AdFormat format, AdEvent event, double seconds = 0);

    bool IsInitialized() const override { return _isInitialized; }
    void Initialize(std::function<void()> onInitialized) override;
    AdMediationConfiguration GetConfiguration() const override { return Configuration; }
    void SetVerboseLogging(bool isVerbose) override;
    bool IsUserConsentSet() const override { return HasUserConsent.has_value(); }
    void SetHasUserConsent(bool hasConsent) override;
    void SetListener(std::function<void(const AdNotice&)> listener) override {
        _listener = std::move(listener);
    }

    void Load(AdFormat format, const std::string& adUnit) override;
    bool IsReady(AdFormat format, const std::string&) const override { return UnitOf(format).IsLoaded; }
    void Show(AdFormat format, const std::string& adUnit) override;

    void CreateBanner(const std::string& adUnit) override { Load(AdFormat::Banner, adUnit); }
    void SetBannerExtraParameter(const std::string& adUnit, const std::string& key,
                                 const std::string& value) override;
    void SetBannerBackgroundColor(const std::string& adUnit, Engine::Color color) override;
    void ShowBanner(const std::string& adUnit) override;
    void HideBanner(const std::string& adUnit) override;

    void ShowMediationDebugger() override;

private:
    struct Unit {
        std::string Id;
        bool IsLoaded = false;
    };

    Unit& UnitOf(AdFormat format) { return _units.at(static_cast<size_t>(format)); }
    const Unit& UnitOf(AdFormat format) const { return _units.at(static_cast<size_t>(format)); }
    Engine::Task<> Play(AdFormat format);

    bool _isInitialized = false;
    std::function<void(const AdNotice&)> _listener;
    std::array<Unit, 3> _units;
    Engine::Ref<Engine::SceneObject> _banner;
};

}  // namespace Services
