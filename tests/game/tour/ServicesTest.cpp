/*
 * Looks at banners, ad breaks, the built-in ads and the sheets that take the place of a phone's
 * own pages. The ad cases add their placements to the config through Prepare, then play or ask for
 * an ad until it shows. The last case calls one service after another and answers each sheet
 * before the next call, since all sheets are found by the same name.
 */
#include "Tourist.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/environment/StorePage.h"
#include "services/Services.h"
#include "services/ad_mediation/IAdMediation.h"
#include "services/consent/IConsent.h"
#include "services/notifications/INotificationCenter.h"
#include "services/reviews/IReviews.h"

TEST_CASE("A banner, and both breaks for an ad") {
    const auto switchOn = [] {
        // The opening tag is replaced by itself plus the new placements, so the closing tag
        // already in the config still ends the list.
        EditConfig("Main/AdsConfig", "<placements>", R"(<placements>
            <placement name="banner" enabled="true" type="Banner" daily_limit="99"/>
            <placement name="interstitial_ad_break" enabled="true" type="Interstitial" daily_limit="9">
                <ad_break delay="30s"/>
            </placement>
            <placement name="rewarded_ad_break" enabled="true" type="RewardedVideo" daily_limit="1">
                <ad_break delay="30s"/>
                <rewards><pool><reward name="Soft" type="Currency" value="25" weight="1"/></pool></rewards>
            </placement>)");
    };
    Tourist tourist(Having(120, 2), {.Prepare = switchOn});
    // The flag for a level won today is set straight in the controller's state, which saves
    // playing a level first. The cast to a reference throws if Save returns a state of another
    // type.
    dynamic_cast<AdvertisementControllerState&>(*tourist.State().AdvertisementController->Save())
        .DayInfo.AtLeastOneLevelWon = true;
    // Five minutes are well past the 30 seconds of delay that both breaks ask for, and the right
    // letter is the move after which a break can come.
    const auto playOn = [&] {
        tourist.LetPass(Runtime::TimeSpan::FromMinutes(5));
        tourist.TypeRightLetters(1);
    };
    tourist.Wait(2);
    tourist.WaitFor("AdBanner");
    tourist.Stop("room-banner");
    tourist.Enter(3);
    tourist.WaitFor("AdBanner");
    tourist.WaitForPuzzle();
    tourist.Stop("phrase-banner");
    playOn();
    tourist.Stop("ad-break-rewarded");
    tourist.Tap("Watch and claim");
    tourist.Wait(4);
    // The rewarded break has a daily limit of 1 and has just been watched, so this second round
    // brings the interstitial.
    playOn();
    tourist.WaitFor("AdBreaks/Interstitial");
    tourist.Stop("ad-break", 0.4);
}

TEST_CASE("The maker's own ads") {
    const auto addPlacement = [] {
        EditConfig(
            "Main/AdsConfig", "<placements>",
            R"(<placements><placement name="video" enabled="true" type="RewardedVideo" daily_limit="9"/>)");
    };
    Tourist tourist(Having(0, 2),
                    {.Arguments = {"--flag=ad_system=true", "--platform=desktop"}, .Prepare = addPlacement});
    tourist.Stop("room-desktop", 1);
    // REQUIRE ends the case at once if no ad starts, since the stops below would have nothing to
    // look at.
    REQUIRE(tourist.State().AdvertisementController->TryShowAd("video", [](const std::string&, bool) {}));
    tourist.Stop("own-ad", 2);
    tourist.WaitFor("Skyhop");
    tourist.Stop("own-ad-end", 4);
}

TEST_CASE("What stands in for the pages of a phone") {
    Tourist tourist(Having(0, 2));
    // Waits for a sheet, looks at it and confirms it. The short wait at the end lets the sheet go,
    // so that the next call does not take the old one for its own.
    const auto answer = [&](const std::string& name) {
        tourist.WaitFor("ServiceSheet");
        tourist.Stop("service-" + name);
        tourist.Tap("Sheet/Buttons/Confirm");
        tourist.Wait(0.2);
    };
    Services::Get<Services::IConsent>().ShowCmpForExistingUser([](const auto&) {});
    answer("consent");
    Services::Get<Services::INotificationCenter>().RequestPermission();
    answer("notifications");
    Services::Get<Services::IReviews>().LaunchReviewFlow([](auto) {});
    answer("review");
    OpenStorePage("");
    answer("store-page");
    Services::Get<Services::IAdMediation>().ShowMediationDebugger();
    answer("mediation");
    tourist.Tap("TopBar/Settings");
    tourist.Tap("Help");
    // One tap on Help leads to two sheets in a row, the second after the first is confirmed.
    answer("support");
    answer("support-message");
    // The settings are still open beneath the sheets, so the link can be tapped without opening
    // them again.
    tourist.Tap("Privacy policy");
    answer("privacy");
}
