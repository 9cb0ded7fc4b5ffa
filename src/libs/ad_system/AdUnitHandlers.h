#pragma once

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/IAdUnitHandler.h"
#include "libs/ad_system/AdShow.h"
#include "libs/ad_system/state/AdUnitState.h"

namespace Quenlor {

/// The ad system as its handlers see it.
class IInternalAdSystem {
public:
    virtual float GetCloseInterstitialButtonShowDelay(bool isFallbackConfigUsed) const = 0;
    virtual float GetCloseRewardedVideoFallbackDelay(bool isFallbackConfigUsed) const = 0;
    /// Opens its link.
    virtual void ConsumeAdUnit(const AdUnitState& adUnit) = 0;
    virtual void ChangeBackgroundSoundMute(bool isMuted) = 0;
    /// Reports the ad, releases the window and ends the show, or tries once more.
    virtual void CloseAdUnit(const AdShow& show, const AdUnitState& adUnit, int32_t clickCount,
                             CloseReason reason) = 0;

protected:
    ~IInternalAdSystem() = default;
};

/// Stands between the window and the ad system while one of the system's own creatives is shown.
class AdUnitHandler : public IAdUnitHandler {
public:
    AdUnitHandler(const AdCommonSettings& commonSettings, IInternalAdSystem& system, AdShow show,
                  AdUnitState adUnitState)
        : _system(system),
          _show(std::move(show)),
          _commonSettings(commonSettings),
          _adUnitState(std::move(adUnitState)) {}

    float GetLoadingDelay(const AdUnit&) override { return 0; }
    void OpenAdUrl(const AdUnit&) override {
        _system.ConsumeAdUnit(_adUnitState);
        ++_clicks;
    }
    void OnClose(const AdUnit&, CloseReason reason) override {
        _system.CloseAdUnit(_show, _adUnitState, _clicks, reason);
    }
    void Release() override {
        _commonSettings.Log("Quenlor.AdSystem.AdWindow{0}Handler.Release: called",
                            _show.Type == AdType::Interstitial ? "Interstitial" : "Rewarded");
        _system.ChangeBackgroundSoundMute(false);
    }

protected:
    IInternalAdSystem& _system;
    const AdShow _show;

private:
    const AdCommonSettings& _commonSettings;
    const AdUnitState _adUnitState;
    int32_t _clicks = 0;
};

/// Can be left at once with the back key, unless it earns a reward.
class AdUnitInterstitialHandler : public AdUnitHandler {
public:
    using AdUnitHandler::AdUnitHandler;

    std::optional<float> GetCloseAdButtonShowTimer(const AdUnit&) override {
        return _show.AsRewardedVideoFallback
                   ? _system.GetCloseRewardedVideoFallbackDelay(_show.IsFallbackConfigUsed)
                   : _system.GetCloseInterstitialButtonShowDelay(_show.IsFallbackConfigUsed);
    }
    bool IsClosableByBackButton(const AdUnit&) override { return !_show.AsRewardedVideoFallback; }
};

/// Is watched to the end.
class AdUnitRewardedHandler : public AdUnitHandler {
public:
    using AdUnitHandler::AdUnitHandler;

    std::optional<float> GetCloseAdButtonShowTimer(const AdUnit&) override { return std::nullopt; }
    bool IsClosableByBackButton(const AdUnit&) override { return false; }
};

}  // namespace Quenlor
