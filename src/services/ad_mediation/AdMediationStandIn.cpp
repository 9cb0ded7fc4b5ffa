#include "services/ad_mediation/AdMediationStandIn.h"

#include <cmath>
#include <utility>

#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "runtime/Describe.h"
#include "services/Services.h"
#include "services/Sheet.h"
#include "services/consent/IConsent.h"

namespace Services {

DESCRIBE_ENUM(AdFormat, "Services.AdFormat", Interstitial, Rewarded, Banner)

namespace {

/// "0" or "1", and the last one counts: adding to a file makes no frame wait for the disk.
std::string ConsentFile() {
    return Engine::Device::Shared().DataFolder() + "/ad_mediation_consent";
}

/// True when it ran to its end.
Engine::Task<bool> ShowAdPage(double seconds, bool isRewarded) {
    const Engine::Ref<Engine::SceneObject> page = Engine::Templates().Build("Services/AdPage");
    page->SurviveSceneLoads();
    page->Find("Reward")->SetActive(isRewarded);
    bool isLeft = false;
    // The handler writes to a local of this coroutine, so the page has to be destroyed before the
    // coroutine ends.
    page->Find("Safe/Close")->GetComponent<Engine::Button>()->Clicked.Add({page.Get(), "Leave", [&isLeft] {
                                                                               isLeft = true;
                                                                           }});

    // With 3 seconds the text starts at 3 and the ring is full; with 1.5 left they show 2 and a
    // half. A length of 0 skips the loop, so nothing is divided by it, and counts as watched.
    for (double left = seconds; left > 0 && !isLeft; left -= Engine::Clock::Get().RealFrameTime) {
        page->Find("Clock/Seconds")->GetComponent<Engine::Text>()->Value = Runtime::ToText(std::ceil(left));
        page->Find("Clock/Ring")->GetComponent<Engine::Image>()->FillAmount =
            static_cast<float>(left / seconds);
        co_await Engine::NextFrame();
        // Or-ed, so that a frame without the key does not undo a click on the button. Leaving in
        // the very frame in which the time runs out still counts as leaving.
        isLeft |= Engine::Input::Get().WentUp(Engine::Key::Back);
    }
    page->Destroy();
    co_await Engine::FrameEnd();  // the key that closed it is still released for the rest of this frame
    co_return !isLeft;
}

}  // namespace

std::shared_ptr<IAdMediation> IAdMediation::MakeStandIn() {
    return std::make_shared<AdMediationStandIn>();
}

AdMediationStandIn::AdMediationStandIn() {
    // Without the file HasUserConsent stays empty, which IsUserConsentSet reports as no choice
    // made. A file that holds "10" means that consent was given and then withdrawn.
    if (Engine::Files::Exists(ConsentFile()))
        HasUserConsent = Engine::Files::ReadBytes(ConsentFile()).ends_with('1');
}

void AdMediationStandIn::SetHasUserConsent(bool hasConsent) {
    // A repeated choice writes nothing. The first one is written even when it is a no, because an
    // empty optional is not equal to false.
    if (std::exchange(HasUserConsent, hasConsent) == hasConsent) return;
    Engine::Guard([=] { Engine::Files::Append(ConsentFile(), hasConsent ? "1" : "0"); });
}

void AdMediationStandIn::Notify(AdFormat format, AdEvent event, double seconds) {
    AdNotice notice{format, event};
    // Filled in now and not on delivery, so the notice keeps the unit id and the revenue of this
    // moment even if they change while it waits.
    notice.Info = {UnitOf(format).Id,
                   Runtime::ToText(format),
                   "Test network",
                   "",
                   "test",
                   Revenue,
                   "estimated",
                   "",
                   "test"};
    if (event == AdEvent::LoadFailed || event == AdEvent::DisplayFailed) {
        notice.ErrorCode = event == AdEvent::LoadFailed ? "NoFill" : "AdDisplayFailed";
        notice.ErrorMessage = "The test network has no ad";
    }
    Answer(
        [this, notice] {
            // Set before the listener is called, so that IsReady is already true for a listener
            // that shows the ad at once.
            if (notice.Event == AdEvent::Loaded) UnitOf(notice.Format).IsLoaded = true;
            if (_listener) _listener(notice);
        },
        seconds);
}

void AdMediationStandIn::Initialize(std::function<void()> onInitialized) {
    Record("Initialize");
    // An error in gathering consent does not stop the initialization. The region is written before
    // onInitialized runs, so the configuration is complete by then, and it replaces an IsGdpr set
    // earlier.
    Get<IConsent>().GatherConsent([this, onInitialized](const std::optional<ConsentError>&) {
        Configuration.IsGdpr = Get<IConsent>().IsGdprRegion();
        Answer([this, onInitialized] {
            _isInitialized = true;
            onInitialized();
        });
    });
}

void AdMediationStandIn::SetVerboseLogging(bool isVerbose) {
    Record(Runtime::Format("SetVerboseLogging {0}", isVerbose));
}

void AdMediationStandIn::Load(AdFormat format, const std::string& adUnit) {
    Record(Runtime::Format("Load {0}", format));
    UnitOf(format).Id = adUnit;
    Notify(format, Fails() ? AdEvent::LoadFailed : AdEvent::Loaded);
}

void AdMediationStandIn::Show(AdFormat format, const std::string&) {
    Record(Runtime::Format("Show {0}", format));
    // The attempt uses the ad up even when it fails, so another Show needs another Load.
    const bool wasLoaded = std::exchange(UnitOf(format).IsLoaded, false);
    if (wasLoaded && !Fails()) return Sheet::CountAsShown(Play(format)).Forget();
    Notify(format, AdEvent::DisplayFailed);
    if (format == AdFormat::Rewarded) Notify(format, AdEvent::Hidden);
}

// On a phone the game stands still behind an ad, and hears all about it when the ad is gone.
Engine::Task<> AdMediationStandIn::Play(AdFormat format) {
    const bool isRewarded = format == AdFormat::Rewarded;
    const bool isWatched = co_await ShowAdPage(AdSeconds, isRewarded);
    // Paid whether or not the player stayed to the end; only the reward depends on that.
    Notify(format, AdEvent::RevenuePaid);
    if (!isRewarded) Notify(format, AdEvent::Displayed);
    // A late reward waits 0.06 seconds while Hidden does not wait, so a listener must not take
    // Hidden as proof that no reward is coming.
    if (isRewarded && isWatched) Notify(format, AdEvent::ReceivedReward, RewardsLate ? 0.06 : 0);
    Notify(format, AdEvent::Hidden);
}

void AdMediationStandIn::SetBannerExtraParameter(const std::string&, const std::string& key,
                                                 const std::string& value) {
    Record("SetBannerExtraParameter " + key + " " + value);
}

void AdMediationStandIn::SetBannerBackgroundColor(const std::string&, Engine::Color) {
    Record("SetBannerBackgroundColor");
}

void AdMediationStandIn::ShowBanner(const std::string&) {
    Record("ShowBanner");
    // A banner that is not loaded yet does not appear by itself later: ShowBanner has to be called
    // again after Loaded.
    if (_banner || !UnitOf(AdFormat::Banner).IsLoaded) return;
    _banner = Engine::Templates().Build("Services/AdBanner");
    _banner->SurviveSceneLoads();
    Notify(AdFormat::Banner, AdEvent::RevenuePaid);
}

void AdMediationStandIn::HideBanner(const std::string&) {
    Record("HideBanner");
    if (_banner) _banner->Destroy();
}

void AdMediationStandIn::ShowMediationDebugger() {
    Record("ShowMediationDebugger");
    Sheet::Show({"Test mediation", "On a phone the ad networks and their state would be listed here."})
        .Forget();
}

}  // namespace Services
