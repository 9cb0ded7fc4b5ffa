/*
 * Runs interstitials, rewarded videos and a banner on the ad mediation. Its callbacks only put
 * actions into the Inbox; Update takes them out once a frame, and OnNotice turns them into changes
 * of the ad units, the active ad and the banner. A full-screen ad lives in _activeAdContext:
 * ShowAd creates it, OnActiveAdvertisementFinished answers the caller, and ResetActiveAd removes
 * it, so there is one at a time. Init must come first, since it registers Update, which also
 * counts down the retry delays and the time limit of an ad.
 */
#include "game/core/ads/providers/AppLovinAdvertisementProvider.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/analytics/FirebaseAnalyticsWrapper.h"
#include "game/core/context/OrvantaContext.h"
#include "game/events/AdEvents.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/core/ApplicationUtils.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/Sheet.h"

namespace Rerorod {

using Services::AdEvent;
using Services::AdFormat;
using Services::AdNotice;

namespace {

Services::IAdMediation& Mediation() {
    return Services::Get<Services::IAdMediation>();
}

const std::string& BannerUnit() {
    return Configs::Current().ApplovinBannerToken;
}

void ReportMediationFault(const std::string& message) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<AppLovinException>(message), true);
}

/// Tells analytics and attribution what an ad has earned, and gives the same for the game's own event.
QL::JsonValue ReportImpression(AdType adType, const Services::AdInfo& ad) {
    FirebaseAnalyticsWrapper::LogEvent("ad_impression", {{"ad_platform", "appLovin"},
                                                         {"ad_source", ad.NetworkName},
                                                         {"ad_unit_name", ad.AdUnitIdentifier},
                                                         {"ad_format", ad.AdFormat},
                                                         {"currency", "USD"},
                                                         {"value", ad.Revenue}});
    QL::AppsflyerWrapper::LogAdRevenue(ad.NetworkName, ad.Revenue, ad.AdUnitIdentifier,
                                       Runtime::ToText(adType), ad.Placement, "");
    return QL::JsonValue::Object{
        {"adUnit", ad.AdUnitIdentifier}, {"adFormat", ad.AdFormat},
        {"ad_network", ad.NetworkName},  {"country", Mediation().GetConfiguration().CountryCode},
        {"placement", ad.Placement},     {"adNetwork_placement", ad.NetworkPlacement},
        {"revenue", ad.Revenue},         {"precision", ad.RevenuePrecision},
        {"dspName", ad.DspName},         {"creative_id", ad.CreativeIdentifier}};
}

}  // namespace

void CallbackHistoryBuffer::AddLog(std::string callbackName) {
    // At 100 entries the oldest goes before the new one is added, so the size never passes
    // MaxSize.
    if (_calls.size() == MaxSize) _calls.pop_front();
    _calls.push_back(std::move(callbackName));
}

std::string CallbackHistoryBuffer::GetHistory() const {
    std::string history;
    for (const std::string& call : _calls) history += "[" + call + "]\n";
    return history;
}

/// All that the mediation's threads touch. It may outlive the provider.
class AppLovinAdvertisementProvider::Inbox {
public:
    void Put(std::function<void()> action) {
        const std::lock_guard lock(_mutex);
        _actions.push_back(std::move(action));
    }
    std::vector<std::function<void()>> TakeAll() {
        const std::lock_guard lock(_mutex);
        // The actions are taken out under the lock but run after it is released. An action that
        // led to another Put would otherwise lock the same mutex twice; what it adds waits for the
        // next TakeAll.
        return std::exchange(_actions, {});
    }

private:
    std::mutex _mutex;
    std::vector<std::function<void()>> _actions;
};

// The ids of the two full-screen units are read from the config once, here, while BannerUnit reads
// its own at every use.
AppLovinAdvertisementProvider::AppLovinAdvertisementProvider()
    : _inbox(std::make_shared<Inbox>()),
      _interstitial{AdType::Interstitial, AdFormat::Interstitial,
                    Configs::Current().ApplovinInterstitialToken},
      _rewarded{AdType::RewardedVideo, AdFormat::Rewarded, Configs::Current().ApplovinRewardVideoToken} {}

Engine::Task<> AppLovinAdvertisementProvider::Init() {
    // A value here means that Init has run and Destroy has not. A second Init therefore registers
    // nothing again and only waits out what is left of the time.
    if (!_initTimeLeft) {
        _initTimeLeft = InitTimeLimit;
        OrvantaContext::Instance().EngineContext->AddUpdateCallback(
            {this, &AppLovinAdvertisementProvider::Update});
        if (Mediation().IsInitialized()) {
            OnSdkInitialized();
        } else {
            Mediation().SetVerboseLogging(!Configs::IsProd());
            // The callback holds the Inbox itself, so it can still put something there when the
            // provider is gone. It only passes the pointer to the provider on; the action that
            // uses it is run by the provider's own Update.
            Mediation().Initialize([this, inbox = _inbox] { inbox->Put([this] { OnSdkInitialized(); }); });
        }
    }
    // Once the time is used up, a further Init returns at once and does not log the error again.
    if (*_initTimeLeft <= 0) co_return;
    while (!_isInitialized && _initTimeLeft > 0) {
        co_await Engine::NextFrame();
        // Destroy may have run during the wait and emptied the time, which must then not be read.
        if (!_initTimeLeft) co_return;
        // The player may take any time over the consent form.
        if (!Services::Sheet::IsShown()) *_initTimeLeft -= Engine::Clock::Get().RealFrameTime;
    }
    if (!_isInitialized)
        QL::Log::TraceError(RerorodLogTag::Ads,
                            "The ad mediation does not answer. The game goes on without it.");
}

void AppLovinAdvertisementProvider::OnSdkInitialized() {
    // Lets only the first answer through, so the listener is set and the first loads are started
    // once. The flag must be up before the loads below, because Load asks nothing of the mediation
    // without it.
    if (std::exchange(_isInitialized, true)) return;
    IsGdpr = Mediation().GetConfiguration().IsGdpr;
    // It may remember what it was told before the player came to where consent is asked for.
    if (PrivacyFlow::IsGdpr() || !Mediation().IsUserConsentSet())
        Mediation().SetHasUserConsent(PrivacyFlow::IsAdTrackingAllowed());
    // Set before the loads, so that their results find a listener. The notice is captured by
    // value, as it is handled only in a later Update.
    Mediation().SetListener(
        [this, inbox = _inbox](const AdNotice& notice) { inbox->Put([this, notice] { OnNotice(notice); }); });
    Load(_interstitial);
    Load(_rewarded);
}

void AppLovinAdvertisementProvider::Destroy() {
    // Does nothing without an Init before it, or when called a second time.
    if (!std::exchange(_initTimeLeft, std::nullopt)) return;
    _isInitialized = false;
    if (!QL::ApplicationUtils::IsPlaying(false)) return;
    Mediation().SetListener(nullptr);
    // An ad that already has its result has answered its caller, so only one without a result is
    // reported as failed.
    if (const auto ad = std::exchange(_activeAdContext, std::nullopt); ad && !ad->Success.has_value())
        FailLater(ad->OnFinish, ad->Source);
    if (_isBannerVisible) HideBanner();
    OrvantaContext::Instance().EngineContext->RemoveUpdateCallback(
        {this, &AppLovinAdvertisementProvider::Update});
}

void AppLovinAdvertisementProvider::ClearState() {
    _callbackHistoryBuffer.AddLog("CleanState");
    // An ad can outlast the scene in which it began, and still owes its caller an answer.
    if (_activeAdContext && _activeAdContext->Success.has_value()) ResetActiveAd();
    for (AdUnit* unit : {&_interstitial, &_rewarded}) {
        // The next failure waits 2 seconds again, whatever the delay had grown to.
        unit->RetryAttempt = 0;
        if (unit->RetryTimer) Load(*unit);  // nobody else would ever ask for a rewarded video again
    }
}

void AppLovinAdvertisementProvider::Update() {
    const float frameTime = Engine::Clock::Get().FrameTime;
    for (AdUnit* unit : {&_interstitial, &_rewarded}) {
        // Load clears the timer, so each delay that runs out leads to one request.
        if (unit->RetryTimer && (*unit->RetryTimer -= frameTime) <= 0) Load(*unit);
    }
    // Comes after the timers, so a delay set by a failure in this frame starts to count in the
    // next.
    for (const auto& action : _inbox->TakeAll()) Engine::Guard(action);
    // Whoever waits for an ad must hear back, also from a mediation that has fallen silent. An ad that is
    // still on the screen has not.
    if (!_activeAdContext || Services::Sheet::IsShown()) return;
    // The 90 seconds run only while no sheet is shown. EndAd then reports a failure if there is no
    // result yet, frees the place for the next ad and loads anew.
    if ((_activeAdContext->TimeLeft -= frameTime) <= 0) EndAd(*_activeAdContext->Unit);
}

void AppLovinAdvertisementProvider::Load(AdUnit& unit) {
    // A load asked for early takes the place of the planned retry, so the two do not both go out.
    unit.RetryTimer.reset();
    if (_isInitialized) Mediation().Load(unit.Format, unit.Id);
}

bool AppLovinAdvertisementProvider::CanShowAd(AdType adType, const std::string&) {
    if (!_isInitialized) return false;
    for (const AdUnit* unit : {&_interstitial, &_rewarded}) {
        if (unit->Type == adType) return Mediation().IsReady(unit->Format, unit->Id);
    }
    // A banner can be asked for before it has loaded, since ShowAd only notes the wish. Any other
    // kind is refused.
    return adType == AdType::Banner;
}

void AppLovinAdvertisementProvider::ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                                           const RewardItems&) {
    const auto refuse = [&](const std::string& reason) {
        QL::Log::TraceError(RerorodLogTag::Ads, reason);
        if (onFinish) onFinish(source, false);
    };
    // Asked once only: a unit that is gone a moment later fails to display, which the caller hears of.
    if (!CanShowAd(adType, source)) return refuse(Runtime::Format("Can't show ad '{0}'", adType));
    _callbackHistoryBuffer.AddLog(Runtime::Format("ShowAd. AdType: {0}. Source: {1}", adType, source));
    if (adType == AdType::Banner) {
        // UpdateBanner shows it now or when it has loaded. The finish action is not called for a
        // banner.
        _isBannerNeedToBeVisible = true;
        return UpdateBanner();
    }
    // Overwriting the context would leave the caller of the earlier ad without an answer.
    if (_activeAdContext) return refuse("Can't start new ad. Active ad context is not null");

    AdUnit& unit = adType == AdType::Interstitial ? _interstitial : _rewarded;
    _lastImpressionData = {};
    _callbackHistoryBuffer.AddLog("Created context");
    // The context is in place before Show, because the results that follow are matched against it.
    _activeAdContext = ActiveAdContext{&unit, source, std::move(onFinish)};
    Mediation().Show(unit.Format, unit.Id);
}

void AppLovinAdvertisementProvider::OnNotice(const AdNotice& notice) {
    if (notice.Format == AdFormat::Banner) return OnBannerNotice(notice);
    const bool isRewarded = notice.Format == AdFormat::Rewarded;
    AdUnit& unit = isRewarded ? _rewarded : _interstitial;
    const auto remember = [&](const std::string& event) {
        _callbackHistoryBuffer.AddLog((isRewarded ? "OnRewardedAd" : "OnInterstitial") + event);
    };
    switch (notice.Event) {
        case AdEvent::Loaded:
            unit.RetryTimer.reset();
            unit.RetryAttempt = 0;
            unit.Error.reset();
            break;
        case AdEvent::LoadFailed:
            // The delay doubles from 2 to 64 seconds: the first failure gives 1 << 1 = 2, the
            // third 8, the sixth 64, and min keeps it there from the seventh on.
            unit.RetryTimer = static_cast<float>(1 << std::min(6, ++unit.RetryAttempt));
            break;
        case AdEvent::Displayed:
            remember("Displayed");
            if (!isRewarded) OnActiveAdvertisementFinished(true);
            break;
        case AdEvent::ReceivedReward:
            remember("ReceivedReward");
            OnActiveAdvertisementFinished(true);
            break;
        case AdEvent::DisplayFailed:
            remember("DisplayFailed");
            // Stored before the caller is answered, so its finish action can already read the
            // reason. The next Loaded clears it.
            unit.Error = Quenlor::AdError{notice.ErrorCode, notice.ErrorMessage};
            OnActiveAdvertisementFinished(false);
            if (!isRewarded) ResetActiveAd();  // a rewarded video is still reported as hidden
            Load(unit);
            break;
        case AdEvent::RevenuePaid:
            remember("RevenuePaid");
            // Kept for the AdvertisementWatched event that the ad's result fires.
            _lastImpressionData = ReportImpression(unit.Type, notice.Info);
            break;
        case AdEvent::Hidden:
            remember("Hidden");
            OnHidden(unit).Forget();
            break;
    }
}

Engine::Task<> AppLovinAdvertisementProvider::OnHidden(AdUnit& unit) {
    co_await Engine::Seconds(0.1);  // some networks send the reward just after this
    // Goes through the Inbox to keep the order of arrival. If the reward is put there 0.05 seconds
    // after the ad was hidden, it is handled before this action, and the video counts as watched.
    _inbox->Put([this, &unit] { EndAd(unit); });
}

void AppLovinAdvertisementProvider::EndAd(AdUnit& unit) {
    // The ad may be over already, as after a failed display of an interstitial. Then only the next
    // load is left to do.
    if (_activeAdContext && _activeAdContext->Unit == &unit) {
        if (!_activeAdContext->Success.has_value()) OnActiveAdvertisementFinished(false);
        ResetActiveAd();
    }
    Load(unit);
}

void AppLovinAdvertisementProvider::OnActiveAdvertisementFinished(bool success) {
    _callbackHistoryBuffer.AddLog("OnActiveAdvertisementFinished");
    if (!_activeAdContext) {
        return ReportMediationFault("OnActiveAdvertisementFinished: Active ad context is null. History: " +
                                    _callbackHistoryBuffer.GetHistory());
    }
    // The first result stands. A repeat of it is ignored, and a different one is logged without
    // calling the caller again.
    if (const std::optional<bool> earlier = _activeAdContext->Success) {
        if (*earlier == success) return;
        return ReportMediationFault(Runtime::Format(
            "OnActiveAdvertisementFinished: Active ad context is already finished with different "
            "result: success '{0}', new success '{1}'",
            *earlier, success));
    }

    // Marked before anyone is told, so that a ClearState or a further result during the calls
    // below sees the ad as answered.
    _activeAdContext->Success = success;
    const ActiveAdContext ad = *_activeAdContext;  // those who are told may end it
    const std::optional<Quenlor::AdError> error = ad.Unit->Error;
    const QL::JsonValue impressionData = std::exchange(_lastImpressionData, {});
    if (success) {
        // The error pointer leads to a local copy that is gone when this method returns.
        QL::EventManager::Fire(
            AdvertisementWatched{ad.Source, ad.Unit->Type, impressionData, false, error ? &*error : nullptr});
    }
    if (ad.OnFinish) Engine::Guard([&] { ad.OnFinish(ad.Source, success); });
}

// Does not answer the caller, so a result must have been given first. Without an active ad it only
// logs and clears.
void AppLovinAdvertisementProvider::ResetActiveAd() {
    _callbackHistoryBuffer.AddLog(
        Runtime::Format("ResetActiveAd. Active ad context: Source:[{0}], AdType:[{1}]",
                        _activeAdContext ? _activeAdContext->Source : "null",
                        _activeAdContext ? Runtime::ToText(_activeAdContext->Unit->Type) : "null"));
    _activeAdContext.reset();
    _lastImpressionData = {};
}

// The banner

void AppLovinAdvertisementProvider::TryLoadBanner() {
    if (!_isInitialized || _loadState != BannerLoadState::NotLoaded) return;
    // This also withdraws the wish to see the banner, so ShowAd has to be called after
    // TryLoadBanner, not before.
    HideBanner();
    _loadState = BannerLoadState::Loading;
    Mediation().CreateBanner(BannerUnit());
    Mediation().SetBannerExtraParameter(BannerUnit(), "adaptive_banner", "false");
    Mediation().SetBannerBackgroundColor(BannerUnit(), Engine::Color::Clear());
}

void AppLovinAdvertisementProvider::HideBanner() {
    // Withdrawn first, or the next Loaded notice would bring the banner back. The load state
    // stays, so a loaded banner can be shown again without a new load.
    _isBannerNeedToBeVisible = false;
    Mediation().HideBanner(BannerUnit());
    SetBannerVisible(false);
}

void AppLovinAdvertisementProvider::UpdateBanner() {
    // The wish and the load may come in either order. ShowAd and the Loaded notice both call this,
    // and whichever comes second shows the banner.
    if (!_isBannerNeedToBeVisible || _loadState != BannerLoadState::Loaded) return;
    Mediation().ShowBanner(BannerUnit());
    SetBannerVisible(true);
}

void AppLovinAdvertisementProvider::SetBannerVisible(bool isVisible) {
    // Set before the events, so a listener that asks IsBannerVisible gets the new value. The
    // events are fired even if nothing has changed.
    _isBannerVisible = isVisible;
    QL::EventManager::Fire(ThirdPartyBannerVisibilityChanged{isVisible});
    QL::EventManager::Fire(BannerStateChanged{isVisible});
}

void AppLovinAdvertisementProvider::OnBannerNotice(const AdNotice& notice) {
    if (notice.Event == AdEvent::Loaded) {
        _loadState = BannerLoadState::Loaded;
        UpdateBanner();
    } else if (notice.Event == AdEvent::LoadFailed) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Ads, "ApplovinAdProvider: banner load failed {0}",
                                  notice.ErrorCode + ": " + notice.ErrorMessage);
        // Opens the way for another TryLoadBanner. Unlike the full-screen units, the banner gets
        // no retry timer.
        _loadState = BannerLoadState::NotLoaded;
    } else if (notice.Event == AdEvent::RevenuePaid) {
        // A banner has no finish, so it is announced as watched each time it earns something.
        QL::EventManager::Fire(AdvertisementWatched{AdvertisementController::BannerPlacementName,
                                                    AdType::Banner,
                                                    ReportImpression(AdType::Banner, notice.Info)});
    }
}

}  // namespace Rerorod
