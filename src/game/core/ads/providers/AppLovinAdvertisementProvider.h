#pragma once

#include <deque>
#include <optional>

#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "ql/json/JsonValue.h"
#include "services/ad_mediation/IAdMediation.h"

namespace Rerorod {

/// A fault of the ad mediation. It is logged, never thrown.
struct AppLovinException : Runtime::Exception {
    using Exception::Exception;
};

/// The last things that happened to the ads, for reports of what should not have.
class CallbackHistoryBuffer {
public:
    static constexpr size_t MaxSize = 100;

    void AddLog(std::string callbackName);
    std::string GetHistory() const;

private:
    std::deque<std::string> _calls;
};

/// Gets ads from the mediation. It keeps an interstitial and a rewarded video loaded, tries again after a
/// growing delay when there is none, and reports what each ad earns. Whatever the mediation says, on whatever
/// thread, is heard in the next frame.
///
/// An interstitial counts as watched when it is displayed, a rewarded video only when its reward comes.
class AppLovinAdvertisementProvider : public IAdvertisementProvider, public ILoadErrorProvider {
public:
    // Seconds
    static constexpr double InitTimeLimit = 5;
    static constexpr double AdTimeLimit = 90;

    /// The mediation takes the player to live where consent must be asked for.
    static inline bool IsGdpr = false;

    AppLovinAdvertisementProvider();

    /// Ends after its time limit at the latest; a mediation that is ready later is still used.
    Engine::Task<> Init() override;
    bool IsInitialized() const override { return _isInitialized; }
    void Destroy() override;
    void ClearState() override;

    bool CanShowAd(AdType adType, const std::string& placementName) override;
    void LoadInterstitial() override { Load(_interstitial); }
    void ShowAd(AdType adType, FinishAction onFinish, const std::string& source, const RewardItems&) override;

    void TryLoadBanner() override;
    bool IsBannerVisible() const override { return _isBannerVisible; }
    void HideBanner() override;

    std::optional<Quenlor::AdError> InterstitialLoadError() const override { return _interstitial.Error; }
    std::optional<Quenlor::AdError> RewardedVideoLoadError() const override { return _rewarded.Error; }

private:
    class Inbox;
    enum class BannerLoadState { NotLoaded, Loading, Loaded };
    /// One of the two kinds that fill the screen.
    struct AdUnit {
        AdType Type;
        Services::AdFormat Format;
        std::string Id;
        int32_t RetryAttempt = 0;
        std::optional<float> RetryTimer = {};
        std::optional<Quenlor::AdError> Error = {};
    };
    struct ActiveAdContext {
        AdUnit* Unit;
        std::string Source;
        FinishAction OnFinish;
        double TimeLeft = AdTimeLimit;
        std::optional<bool> Success = {};  // once it is finished
    };

    void Update();
    void OnSdkInitialized();
    void Load(AdUnit& unit);
    void OnNotice(const Services::AdNotice& notice);
    void OnBannerNotice(const Services::AdNotice& notice);
    Engine::Task<> OnHidden(AdUnit& unit);
    void EndAd(AdUnit& unit);
    void OnActiveAdvertisementFinished(bool success);
    void ResetActiveAd();
    void UpdateBanner();
    void SetBannerVisible(bool isVisible);

    const std::shared_ptr<Inbox> _inbox;
    std::optional<double> _initTimeLeft;  // from Init to Destroy
    bool _isInitialized = false;

    AdUnit _interstitial;
    AdUnit _rewarded;
    std::optional<ActiveAdContext> _activeAdContext;
    QL::JsonValue _lastImpressionData;
    CallbackHistoryBuffer _callbackHistoryBuffer;

    BannerLoadState _loadState = BannerLoadState::NotLoaded;
    bool _isBannerNeedToBeVisible = false;
    bool _isBannerVisible = false;
};

}  // namespace Rerorod
