#include "engine/files/Files.h"
#include "engine/graphics/Texture.h"
#include "libs/cross_promo/AppDetect.h"
#include "libs/cross_promo/CrossPromoConfigSources.h"
#include "libs/cross_promo/CrossPromoSystem.h"
#include "ql/cdn/Online.h"
#include "services/Services.h"
#include "services/installed_apps/InstalledAppsStandIn.h"

using namespace QL;
using Lines = std::vector<std::string>;

namespace {

PromoInfo Promo(const std::string& id, const std::string& project, PromoType type = PromoType::Install) {
    return {id, project, "https://store/" + id, "", 5, "1.00:00:00", "01:00:00", {"ios", "google"}, type};
}

Services::InstalledAppsStandIn& Phone() {
    return Services::Script<Services::InstalledAppsStandIn>();
}

struct Host : Online {
    Host() {
        Engine::Device::Shared().OpenedUrls.clear();
        Engine::Files::CreateFolder(Folder / "CrossPromo/Cache");
        for (const char* picture : {"a_window", "a_button", "b_window", "b_button"})
            Engine::Files::Write(Folder / Runtime::Format("CrossPromo/Cache/{0}.png", picture),
                                 Engine::Texture(60, 60).EncodePng());
    }

    /// As at the start of the program.
    CrossPromoSystem& Run() {
        CrossPromoExternalSettings settings;
        settings.LogCallback = [this](LogType type, std::string_view) { Errors += type == LogType::Error; };
        settings.IsFeatureEnabledCallback = [this] { return IsEnabled; };
        settings.UrlCallback = [this] { return Source ? "" : "https://cdn"; };
        settings.SaveCallback = [this](const std::string& json) { Saved = json; };
        settings.CurrentTimeCallback = [this] { return Now; };
        settings.GlobalLevelIndexCallback = [] { return 5; };
        settings.IsAppInstalledCallback = [](const std::string& app) {
            return AppDetect::IsAppInstalled(app, true);
        };
        settings.AmplitudeLogEventCallback = [this](const std::string& name, const JsonValue::Object&) {
            Analytics.push_back(name);
        };
        settings.ConfigSourceOverride = Source;
        System = std::make_unique<CrossPromoSystem>(settings);
        System->LoadGlobalState(Saved);
        System->Init();
        return *System;
    }
    void Configure(std::vector<PromoInfo> promos) {
        Source->UpdateConfig(std::make_shared<PromoConfig>(PromoConfig{std::move(promos)}));
    }
    std::string StartAfter(double hours) {
        Now = Now.AddHours(hours);
        World.Run(1.1, 0.55);
        System->RequestPromoStart();
        return System->CurrentPromoId();
    }

    bool IsEnabled = true;
    Runtime::DateTime Now{2025, 3, 7, 18, 5, 9};
    std::string Saved;
    Lines Analytics;
    int Errors = 0;
    std::shared_ptr<ExternalCrossPromoConfigSource> Source =
        std::make_shared<ExternalCrossPromoConfigSource>();
    std::unique_ptr<CrossPromoSystem> System;
};

}  // namespace

TEST_CASE_FIXTURE(Host, "Promos take turns, each after the last one's pause") {
    Configure({Promo("a", "Bakery"), Promo("no pictures", "Market"), Promo("b", "Garden")});
    Run();
    CHECK(StartAfter(0) == "a");
    CHECK(
        Saved ==
        R"({"CurrentPromoId":"a","CurrentPromoTimeEndStr":"03/08/2025 18:05:09",)"
        R"("NextPromoTimeStartStr":"01/01/0001 00:00:00","LastPromoId":"","InstalledApps":[],)"
        R"("LastConfigJsonText":"","RewardedPromoHistory":[],"PendingRewardPromoIds":[],"SkippedPromoHistory":[]})");
    CHECK(System->CurrentPromo().GetSprite("button"));
    CHECK(StartAfter(24) == "");
    CHECK(StartAfter(1) == "b");
    CHECK(StartAfter(24) == "");
    CHECK(StartAfter(1) == "a");
    CHECK(!System->HasPendingRewards());
}

TEST_CASE_FIXTURE(Host, "Promos are found by their position; one that the list lacks is logged") {
    CrossPromoExternalSettings settings;
    settings.LogCallback = [this](LogType, std::string_view) { ++Errors; };
    CrossPromoConfigManager config;
    const CrossPromoInfoProvider promos(settings, config);
    CHECK(promos.PromosCount() == 0);
    config.SetConfig(
        std::make_shared<PromoConfig>(PromoConfig{{Promo("a", "Bakery"), Promo("b", "Garden")}}));
    CHECK(promos.GetPromoInfo(1)->PromoId == "b");
    CHECK((!promos.GetPromoInfo(-1) && !promos.GetPromoInfo(2)));
    CHECK(Errors == 2);
}

TEST_CASE_FIXTURE(Host, "A promo is not for everybody") {
    PromoInfo promo = Promo("a", "Bakery");
    Lines heard;
    SUBCASE("another store") {
        promo.Platforms = {"ios", " google"};
    }
    SUBCASE("too early") {
        promo.MinLevel = 6;
    }
    SUBCASE("the feature is off") {
        IsEnabled = false;
    }
    SUBCASE("the app is there") {
        Phone().Packages = {"com.rerorod.bakery.qa"};
        heard = {"promo_skipped"};
    }
    Configure({promo});
    Run();
    CHECK(StartAfter(0) == "");
    CHECK(StartAfter(0) == "");
    CHECK(Analytics == heard);
}

TEST_CASE_FIXTURE(Host, "Following a promo is rewarded once") {
    SUBCASE("by installing") {
        Configure({Promo("a", "Bakery")});
        Run().RequestPromoStart();
        System->ApplyPromo();
        CHECK(System->HasCurrentPromo());
        System->ForceCountAppAsInstalled("Bakery");
        CHECK(!System->CurrentPromo().IsPromoValid);
        System->RemoveForceInstallationStatus("Bakery");
    }
    SUBCASE("by a click, with a network") {
        Configure({Promo("a", "Bakery", PromoType::Click)});
        Run().RequestPromoStart();
        SetReachable(false);
        System->ApplyPromo();
        CHECK(System->HasCurrentPromo());
        SetReachable(true);
        System->ApplyPromo();
    }
    CHECK(Engine::Device::Shared().OpenedUrls == Lines{"https://store/a"});
    CHECK(StartAfter(2) == "");
    CHECK(System->GetPendingRewardPromoInfo().PromoId == "a");
    System->ApplyReward("a");
    CHECK(!Run().HasPendingRewards());
    CHECK(StartAfter(2) == "");
}

TEST_CASE_FIXTURE(Host, "A link that leads neither to the web nor to a store is not opened") {
    PromoInfo promo = Promo("a", "Bakery", PromoType::Click);
    promo.AppsFlyerUrl = "file:///bin/sh";
    Configure({promo});
    Run().RequestPromoStart();
    System->ApplyPromo();
    CHECK(Engine::Device::Shared().OpenedUrls.empty());
    CHECK(Errors == 1);
}

TEST_CASE_FIXTURE(Host, "Promo and reward wait for a late config, and end with one that lacks them") {
    Saved =
        R"({"CurrentPromoId":"a","CurrentPromoTimeEndStr":"03/09/2025 00:00:00","PendingRewardPromoIds":["b"]})";
    CHECK(!Run().HasPendingRewards());
    CHECK(StartAfter(0) == "a");
    Configure({Promo("a", "Bakery"), Promo("b", "Garden")});
    CHECK(StartAfter(0) == "a");
    CHECK(System->HasPendingRewards());
    Configure({});
    CHECK(StartAfter(0) == "");
    CHECK(!System->HasPendingRewards());
}

TEST_CASE_FIXTURE(Host, "The library's own config is downloaded, and a broken one changes nothing") {
    Source = nullptr;
    Saved = "{broken";
    const std::string url = "https://cdn/crosspromoconfig.json";
    Http->Answer(url,
                 {.Body = R"({"promos":[{"promoid":"a","PromoType":"Click","Platforms":["google"],)"
                          R"("Duration":"2.00:00:00","TimeoutToNextPromo":"2d","Reward":"[5]","More":1}]})"});
    Http->Answer(url, {.Body = "<html>"});
    Run();
    World.Run(305, 0.5);
    CHECK(Errors == 2);
    CHECK(StartAfter(0) == "a");
    CHECK(System->CurrentPromoInfo()->PromoType == PromoType::Click);
    CHECK(System->CurrentPromoInfo()->GetTimeoutToNextPromo() == Runtime::TimeSpan());
    CHECK(System->TryParsePromoReward<std::vector<int32_t>>(System->CurrentPromo().RewardJson) ==
          std::vector{5});
    CHECK_MESSAGE(Run().CurrentPromo().IsPromoValid, "the last good config is saved");
}

TEST_CASE_FIXTURE(Online, "The device is asked about an app once, unless somebody insists") {
    CHECK(!AppDetect::IsAppInstalled("Unknown", true));
    CHECK(!AppDetect::IsAppInstalled("Garden"));
    Phone().Packages = {"com.rerorod.garden"};
    CHECK(!AppDetect::IsAppInstalled("Garden"));
    CHECK(AppDetect::IsAppInstalled("Garden", true));
    CHECK(AppDetect::IsAppInstalled("Garden"));
    CHECK(Phone().Calls().size() == 2);

    const Engine::ConsoleRecorder console;
    Phone().Manner = Services::Manner::Fails;
    CHECK(!AppDetect::IsAppInstalled("Garden", true));
    CHECK(console.Contains("AppDetect: "));
}
