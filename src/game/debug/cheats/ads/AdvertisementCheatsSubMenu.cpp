/*
 * Shows the state of the ad providers as live labels and lets a tester open the mediation
 * debugger, switch the interstitial test mode and force ads from the ad network. Rows reach the
 * controller, the ad system and the provider wrapper through small accessors at the time of use,
 * so nothing is cached when the menu is built. Where the active provider wraps two others, their
 * readiness is shown separately below the combined answer.
 */
#include "game/debug/cheats/ads/AdvertisementCheatsSubMenu.h"

#include "engine/device/Device.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/ad_system/IAdSystem.h"
#include "runtime/Format.h"
#include "services/Services.h"
#include "services/ad_mediation/IAdMediation.h"

namespace Rerorod {

using Runtime::Format;

static AdvertisementController& Ads() {
    return *GameState::Instance().AdvertisementController;
}

// Dereferences the pointer without a check, so the ad system must exist before a row that uses it
// is read or clicked.
static Quenlor::IAdSystem& OwnAds() {
    return *AdvertisementController::AdSystem();
}

/// Null when the provider is not made of two.
static IAdvertisementProviderWrapper* AdWrapper() {
    // A dynamic_cast of a null pointer gives null, so this covers both no active provider and one
    // that is not a wrapper.
    return dynamic_cast<IAdvertisementProviderWrapper*>(Ads().ActiveProvider());
}

AdvertisementCheatsSubMenu::AdvertisementCheatsSubMenu() {
    // Takes the question as a pointer to a member function, so one helper serves both kinds of
    // ads. "IsInterstitialReady" becomes the rows "IsInterstitialReady_AdSystem" and
    // "IsInterstitialReady_ThirdParty".
    const auto addBothProviders = [this](const std::string& name, bool (IAdvertisementProvider::*isReady)()) {
        // The wrapper is looked up on each reading rather than captured, so the row follows a
        // change of provider. Without a wrapper the flag reads as false.
        AddFlag(name + "_AdSystem",
                [=] { return AdWrapper() && (AdWrapper()->AdSystemProvider().*isReady)(); });
        AddFlag(name + "_ThirdParty",
                [=] { return AdWrapper() && (AdWrapper()->ThirdPartyProvider().*isReady)(); });
    };
    AddButton("Show Applovin debugger",
              [] { Services::Get<Services::IAdMediation>().ShowMediationDebugger(); });
    AddFlag("Available", [] { return Ads().AdvertisementAvailable(); });
    AddFlag("AdSystem_Enabled", [] { return State().DefsController->FeaturesInfo()->AdSystem; });
    AddFlag("IsProviderInitialized", [] { return Ads().IsProviderInitialized(); });
    AddFlag("IsLoadInterstitialCalled", [] { return Ads().IsLoadInterstitialCalled; });
    // Caption and click use the same field of the controller, so the text tells the value the
    // click will flip.
    AddButton([] { return Format("InterstitialsTestMode: {0}", Ads().InterstitialsTestMode); },
              [] { Ads().InterstitialsTestMode = !Ads().InterstitialsTestMode; });
    AddFlag("IsInterstitialReady", [] { return Ads().IsInterstitialReady(); });
    addBothProviders("IsInterstitialReady", &IAdvertisementProvider::IsInterstitialReady);
    AddFlag("IsRewardedVideosAvailable", [] { return Ads().IsRewardedVideosAvailable(); });
    addBothProviders("IsRewardedVideosAvailable", &IAdvertisementProvider::IsRewardedVideoAvailable);
    AddButton("Show Interstitial", ForceShowAdNetworkInterstitialAd);
    AddButton("Show Rewarded Video", ForceShowAdNetworkRewardedAd);
    // The condition holds while at least one of the two features is off; with both on, it is
    // false.
    AddLabel("These two need the flags ad_system and ad_network.",
             [] { return !State().DefsController->FeaturesInfo()->AdSystem || !AdNetworkEnabled(); });
    AddFlag("Is Ostrel RV turn ", [] { return OwnAds().ShouldShowNextRewardedVideo(); });
    AddFlag("Is Ostrel Interstitial turn ", [] { return OwnAds().ShouldShowNextInterstitial(); });
}

// The label keeps copies of the name and the condition, since it is read long after this call has
// returned. The condition is asked again for each text, so the flag is not frozen at its first
// value.
void AdvertisementCheatsSubMenu::AddFlag(const std::string& name, Condition isSet) {
    AddLabel([=] { return Format("{0}: {1}", name, isSet()); });
}

void AdvertisementCheatsSubMenu::ForceShowAdNetworkInterstitialAd() {
    OwnAds().ForceShowAdNetworkInterstitialAd();
}

void AdvertisementCheatsSubMenu::ForceShowAdNetworkRewardedAd() {
    OwnAds().ForceShowAdNetworkRewardedAd();
}

std::string AdvertisementCheatsSubMenu::AdvertisementProvider() {
    // Through the dereferenced pointer typeid gives the class of the actual object, not of the
    // interface, so null has to be ruled out first.
    const IAdvertisementProvider* provider = Ads().ActiveProvider();
    return provider ? Runtime::ShortTypeName(typeid(*provider)) : "";
}

bool AdvertisementCheatsSubMenu::AdNetworkEnabled() {
    return State().DefsController->FeaturesInfo()->AdNetwork;
}

bool AdvertisementCheatsSubMenu::AdNetworkReadyToUse() {
    return OwnAds().IsAdNetworkReadyToUse();
}

// Gives out the controller's own field, so a caller can write through the reference as well as
// read it. It must not be kept longer than the controller lives.
bool& AdvertisementCheatsSubMenu::AdNetworkTestMode() {
    return Ads().AdNetworkTestMode;
}

bool& AdvertisementCheatsSubMenu::AdNetworkDebugMode() {
    return Ads().AdNetworkDebugMode;
}

std::string AdvertisementCheatsSubMenu::InternetReachability() {
    return Runtime::ToText(Engine::Device::Shared().Reachability());
}

std::string AdvertisementCheatsSubMenu::IsAdNetworkServiceAvailable() {
    return Runtime::ToText(OwnAds().IsAdNetworkServiceAvailable());
}

}  // namespace Rerorod
