#include "ReadConfig.h"
#include "game/config/abtests/AbTestConfig.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/bundles/BundleConfig.h"
#include "game/config/localization/LocaleConfig.h"
#include "game/config/main/DefsConfig.h"
#include "game/config/popups/PopupInfos.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/config/sound/SoundConfig.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("The general config has all its sections, whatever the document holds") {
    const auto defs = Read<DefsConfig>(R"(
        <root>
            <features vibration="TRUE" letter_highlight="yes" offer_reward_text="disabled"/>
            <rate_dialogs><rate_dialog platform="ios"><trigger id="a" start_level="7"/></rate_dialog></rate_dialogs>
        </root>)");
    CHECK(defs.FeaturesInfo->Vibration);
    CHECK_FALSE(defs.FeaturesInfo->LetterHighlight);
    CHECK(defs.FeaturesInfo->OfferRewardTextType == OfferRewardTextType::Disabled);
    CHECK(defs.RateDialogInfos.at(0)->TriggerInfos.at(0).TriggerMinLevel == 7);
    CHECK(defs.NotificationsInfo->MaxNotificationHour == 21);
    CHECK((defs.CommonInfo && defs.PopupSchedulingInfo && defs.Balance && defs.EnergyInfo &&
           defs.BoostersInfo && defs.AttWindowInfo && defs.BrainCloudLoginInfo && defs.AvatarsInfo &&
           defs.LevelFontInfo));
}

TEST_CASE("An offer that sets no limits is for everybody and for ever") {
    const auto offer = Read<PurchaseInfo>(R"(<purchase name="x"/>)");
    CHECK(offer.Start == Runtime::DateTime(2023, 1, 1));
    CHECK(offer.End == Runtime::DateTime(2099, 1, 1));
    CHECK(offer.Duration.Span.TotalDays() == 99'999);
    CHECK(offer.MaxLinearLevel == INT32_MAX);
    CHECK(offer.ShowTrigger == SaleShowTrigger::Meta);
    CHECK_FALSE((offer.IsAdOffer() || offer.IsIapOffer() || offer.IsHardOffer() || offer.IsLooped() ||
                 offer.IsRequiringAbTestCohort()));

    const auto sale = Read<PurchaseInfo>(R"(
        <purchase start_time="2024-05-01 18-30" duration="1d 12h" loop_levels="3" ad_price="2" show_when="LevelLost"/>)");
    CHECK(sale.Start == Runtime::DateTime(2024, 5, 1, 18, 30));
    CHECK(sale.Duration.Hours() == 36);
    CHECK(sale.IsLooped());
    CHECK((sale.IsAdOffer() && !sale.IsSingleAdOffer()));
    CHECK(sale.ShowTrigger == SaleShowTrigger::LevelLost);
}

TEST_CASE("Offers, views and rewards are found by name") {
    LogRecorder log;
    const auto purchases = Read<PurchasesConfig>(R"(
        <root>
            <purchases>
                <purchase name="x" slot="1"/><purchase name="y"/><purchase name="x" slot="2"/>
            </purchases>
            <views><view name="v" title="first"/><view name="v" title="second"/></views>
            <rewards><reward_pack name="r"/><reward_pack name="r"/></rewards>
        </root>)");
    CHECK(purchases.PurchasesByNames().Count() == 2);
    CHECK(purchases.FindPurchasesWithName("x").at(1)->Slot == 2);
    CHECK(purchases.FindPurchasesWithName("").empty());
    CHECK(purchases.FindViewWithName("v")->Title == "first");
    CHECK(purchases.FindViewWithName("z") == nullptr);
    CHECK(purchases.FindRewardPackWithName("r") == &purchases.RewardPacks.at(0));
    CHECK(log.Take() == Texts{"Error: PurchasesConfig: duplicate view entries found: 'v'",
                              "Error: PurchasesConfig: duplicate reward entries found: 'r'"});
    for (const char* nameless :
         {"<root><purchases><purchase/></purchases></root>", "<root><views><view/></views></root>",
          "<root><rewards><reward_pack/></rewards></root>"}) {
        CAPTURE(nameless);
        CHECK_THROWS_AS(Read<PurchasesConfig>(nameless), Runtime::ArgumentNullException);
    }
}

TEST_CASE("Waiting times between ads grow with the day's views") {
    const auto ads = Read<AdsConfig>(R"(
        <root><placements>
            <placement country="!RU"><intervals><interval time="5m"/><interval time="1h"/></intervals></placement>
            <placement min_interval="7m"><progress_level value="3"/></placement>
        </placements></root>)");
    const PlacementInfo& growing = ads.Placements.at(0);
    const PlacementInfo& constant = ads.Placements.at(1);
    const struct {
        int32_t Index;
        float Growing, Constant;  // minutes
    } cases[] = {{-1, 0, 0}, {0, 5, 7}, {1, 60, 7}, {9, 60, 7}};
    for (const auto& [index, growingTime, constantTime] : cases) {
        CAPTURE(index);
        CHECK(growing.GetInterval(index).Minutes() == growingTime);
        CHECK(constant.GetInterval(index).Minutes() == constantTime);
    }
    CHECK_FALSE(growing.ProgressLevel);
    CHECK(constant.ProgressLevel->CheckValue(4));
    CHECK_FALSE(growing.CountryInfo.IsCountryAllowed("RU"));
    CHECK(constant.CountryInfo.IsCountryAllowed("RU"));
}

TEST_CASE("Bundles are found by scene and by tag") {
    const auto config = Read<BundleConfig>(R"(
        <root>
            <bundle name="a" tag="embedded" in_build="true"><scene value="Start"/><scene value="Loading"/></bundle>
            <bundle name="b" tag="Embedded"/><bundle name="c"/><bundle name="d" tag="embedded"/>
        </root>)");
    CHECK(config.GetBundleForScene("Loading") == "a");
    CHECK(config.GetBundleForScene("Level").empty());
    CHECK(config.GetBundlesForTag(BundleConfig::Embedded) == std::vector<std::string>{"a", "d"});
    CHECK(config.GetTagForBundle("b").ToString() == "Embedded");
    CHECK(config.GetTagForBundle("c") == config.GetTagForBundle("missing"));
    CHECK(config.GetTagForBundle("c").ToString() == "none");
    CHECK((config.Bundles.At("a").InBuild && !config.Bundles.At("b").InBuild));
}

TEST_CASE("Texts and music are ready for use once they are read") {
    const auto locale = Read<LocaleConfig>(R"(
        <root><locales><locale id="a" text="1"/><locale id="b" text="x&#10;y"/><locale id="a" text="2"/></locales></root>)");
    CHECK(locale.Translations == Runtime::OrderedMap<std::string, std::string>{{"a", "2"}, {"b", "x\ny"}});

    const auto music = Read<MusicConfig>(R"(
        <root><restaurant name="Common">
            <track asset_name="Theme_A" scene_type="Level"/><track asset_name="B" scene_type="level" volume="0.5"/>
        </restaurant></root>)");
    const SoundInfos& tracks = music.CommonMusic.TracksBySceneType.At(MusicSceneType::Level);
    CHECK(tracks.at(0)->BundleName == "sound_music_theme_a");
    CHECK((tracks.at(0)->Group == "Music" && tracks.at(0)->Volume == 1));
    CHECK((tracks.at(1)->AssetName == "B" && tracks.at(1)->Volume == 0.5f));
    CHECK(Read<MusicConfig>("<root/>").CommonMusic.MusicTracks.empty());
}

TEST_CASE("A group's name leads to what its test changes") {
    const auto tests = Read<AbTestConfig>(R"(
        <root>
            <testing name="t" enabled="true"><group name="g" cohort_min_value="0" cohort_max_value="f"/></testing>
            <overrides><group name="g"><replace_config name="AdsConfig" new_variant="b"/></group></overrides>
        </root>)");
    CHECK(tests.TestInfos.at(0).StartTime == QL::TimeUtils::GetOriginTime());
    const AbTestOverrideGroupInfo& group = tests.Overrides.Groups.At(tests.TestInfos.at(0).Groups.at(0).Name);
    CHECK((group.Enabled && group.ConfigReplacements.at(0).NewVariant == "b"));
}

TEST_CASE("Any text is a bundle's tag, and no tag is no text") {
    const auto bundle = Read<Rerorod::BundleInfo>(R"(<bundle tag="none"/>)");
    CHECK(bundle.Tag.IsValid());
    const Rerorod::BundleTag missing;
    CHECK(Runtime::TypeOf<Rerorod::BundleTag>().ToText(&missing) == "");
}
