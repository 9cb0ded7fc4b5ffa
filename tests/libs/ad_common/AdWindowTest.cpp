#include <doctest/doctest.h>

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoPlayer.h"
#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_common/LocalizationManager.h"
#include "libs/ad_common/window/AdWindowControls.h"
#include "libs/ad_common/window/AdWindowPopup.h"
#include "services/Sheet.h"
#include "support/AdScreen.h"

using namespace Quenlor;

namespace {

struct Caller : AdScreen {
    struct Handler : IAdUnitHandler {
        explicit Handler(Caller& owner) : Owner(owner) {}
        std::optional<float> GetCloseAdButtonShowTimer(const AdUnit&) override { return Owner.Delay; }
        float GetLoadingDelay(const AdUnit&) override { return Owner.LoadingDelay; }
        bool IsClosableByBackButton(const AdUnit&) override { return Owner.AllowsBack; }
        void OpenAdUrl(const AdUnit&) override { Owner.Heard += "tap "; }
        void OnClose(const AdUnit&, CloseReason reason) override {
            Owner.Heard += Runtime::ToText(reason) + " ";
            Owner.Manager.ReleaseAdWindow();
        }
        void Release() override { Owner.Heard += "released"; }

        Caller& Owner;
    };

    explicit Caller(AdWindowSettings settings = {}) : Settings(std::move(settings)) {}

    void Show(AdUnit unit) {
        Heard.clear();
        unit.AppMetadata.AppTitle = "Some app";
        Manager.LoadAdWindow()->Init(Common, Settings, {}, unit, std::make_shared<Handler>(*this), Texts,
                                     nullptr);
    }
    static StaticAdUnit Picture() { return {Engine::Sprite::Substitute("picture")}; }
    static VideoAdUnit Video() { return {"content/app/AdSystem/skyhop.mp4"}; }
    /// The same with four seconds from frame to frame, which makes it last for nearly 13 minutes.
    static VideoAdUnit SlowVideo() {
        std::string file = Engine::Files::ReadBytes(Video().VideoUrl);
        file.replace(file.find("mdhd") + 16, 4, std::string("\0\0\0\x80", 4));    // ticks in a second
        file.replace(file.find("elst") + 12, 4, std::string("\0\x0B\xB8\0", 4));  // milliseconds shown
        return {.VideoClip = std::make_shared<Engine::VideoClip>(Engine::VideoClip{"slow", file})};
    }

    bool IsMuted = false;
    const AdCommonSettings Common{[this](bool isMuted) { IsMuted = isMuted; }};
    const AdWindowSettings Settings;
    AdWindowManager Manager{Common, Settings};
    LocalizationManager Texts{Common};
    std::optional<float> Delay;
    float LoadingDelay = 0;
    bool AllowsBack = false;
    std::string Heard;
};

constexpr const char* Seconds = "Controls/Safe/Clock/Seconds";

}  // namespace

TEST_CASE("a picture counts down to its close button, and the popup comes on the way") {
    Caller ads;
    CHECK(!ads.Window());
    ads.Delay = 10;
    ads.Show({.StaticAd = ads.Picture()});
    ads.Wait(3.5);
    CHECK(ads.TextAt(Seconds) == "6");
    CHECK(ads.Window()->Controls->ProgressImage->FillAmount == doctest::Approx(0.4));
    CHECK(!ads.Shows("Controls/Safe/Portrait"));
    CHECK(!ads.Shows("Controls/Safe/Mute"));
    ads.PressBack();
    ads.Tap("Link");

    ads.World.SetFocus(false);
    ads.Wait(3);
    CHECK(ads.TextAt("Controls/Safe/Portrait/Title") == "Some app");
    ads.Tap("Get it");
    ads.World.SetFocus(true);
    ads.World.Step(60);
    CHECK(ads.TextAt(Seconds) == "5");

    ads.Wait(6);
    CHECK(!ads.Shows(Seconds));
    ads.Tap("Safe/Close");
    CHECK(ads.Heard == "tap tap Completed released");
    CHECK(!ads.Window());
    CHECK(ads.Errors() == 0);
}

TEST_CASE("a popup that is sent away slides out before it is hidden, and comes back to its place") {
    Caller ads;
    ads.Show({.StaticAd = ads.Picture()});
    ads.Wait(5.5);
    AdWindowPopup& popup = *ads.Window()->Controls->AdPopup;
    const auto height = [&] { return popup.Owner().Transform.AnchoredPosition.Y; };
    const float place = height();
    popup.Hide();
    ads.Wait(0.1);
    CHECK(popup.IsShowing());
    CHECK(height() < place);
    ads.Wait(0.3);
    CHECK(!popup.IsShowing());
    popup.Show();
    ads.Wait(0.4);
    CHECK(height() == place);
}

TEST_CASE("every ad can be left, when its handler or its video says so") {
    struct Case {
        const char* What;
        AdUnit Unit;
        std::optional<float> Delay;
        float LoadingDelay;
        double Wait;
    };
    for (const Case& test :
         {Case{"the video, less the loading", {.VideoAd = Caller::Video()}, {}, 4.4f, 3},
          Case{"the handler, whatever the video", {.VideoAd = Caller::Video()}, 2, 0, 2},
          Case{"no delay", {.StaticAd = Caller::Picture()}, 0, 0, 0},
          Case{"no number", {.StaticAd = Caller::Picture()}, NAN, 0, 0},
          Case{"less than a second is left", {.VideoAd = Caller::Video()}, {}, 7.5f, 0},
          Case{"a picture in place of a video", {.StaticAd = Caller::Picture()}, {}, 0, 5},
          Case{"the video ends before its time", {.VideoAd = Caller::Video()}, {}, -100, 8.2},
          Case{"a minute is over, but not the video", {.VideoAd = Caller::SlowVideo()}, {}, 0, 60.5}}) {
        INFO(test.What);
        Caller ads;
        ads.Delay = test.Delay;
        ads.LoadingDelay = test.LoadingDelay;
        ads.Show(test.Unit);
        ads.Wait(test.Wait - 0.3);
        CHECK((test.Wait == 0 || !ads.CanClose()));
        ads.Wait(0.6);
        CHECK(ads.CanClose());
    }
}

TEST_CASE("a video silences the host until the window is released, cached or not") {
    for (const bool isCached : {true, false}) {
        Caller ads({.CacheWindows = isCached});
        ads.AllowsBack = true;
        for (int show = 0; show < 2; ++show) {
            ads.Show({.VideoAd = ads.Video()});
            CHECK(ads.TextAt("Loader/Text") == "Loading…");
            CHECK(ads.IsMuted);
            ads.Tap("Safe/Mute");
            CHECK(!ads.Shows("Loader"));
            CHECK(ads.Shows("Controls/Safe/Unmute"));

            Engine::Input::Get().Press(Engine::Key::Back);
            ads.Wait(0.5);
            CHECK(ads.Heard == "Cancelled released");
            CHECK(!ads.IsMuted);
            CHECK(Services::Sheet::IsShown());  // the game must not get the other half of that key
            Engine::Input::Get().Release(Engine::Key::Back);
            ads.Wait(0.1);
            CHECK(!Services::Sheet::IsShown());
        }
        CHECK(ads.Errors() == 0);
    }
}

TEST_CASE("a video waits for a player who is away, and is followed by its end card") {
    Caller ads;
    ads.Show({.VideoAd = ads.Video(), .EndCard = ads.Picture()});
    ads.World.SetPaused(true);
    ads.Wait(10);
    ads.World.SetPaused(false);
    ads.World.Step(60);
    ads.Wait(1);
    ads.World.SetPaused(true);
    ads.World.SetPaused(false);
    ads.World.Step(60);
    CHECK(ads.World.FindComponent<Engine::VideoPlayer>()->Frame() < 48);
    CHECK(!ads.CanClose());
    CHECK(!ads.Shows("Creative/Picture"));
    ads.Wait(7.5);
    CHECK(ads.Shows("Creative/Picture"));
    CHECK(ads.Heard == "");
}

TEST_CASE("an ad that cannot be shown closes with its reason") {
    Caller ads;
    ads.Show({.VideoAd = VideoAdUnit{"content/app/AdSystem/fernly.jpg"}});
    ads.Wait(1);
    CHECK(ads.Heard == "Error_VideoError released");

    ads.Show({});
    ads.Wait(4.5);
    CHECK(ads.Heard == "");
    ads.Wait(1);
    CHECK(ads.Heard == "Error_VideoTimeout released");

    Engine::Resources::Shared().Add("Bare.xml", "<object><AdWindow/></object>");
    AdWindowManager bare(ads.Common, {.AdWindowTemplatePath = "Bare"});
    CHECK(ads.Console.Contains("no reference provided for 'Loader'"));
    ads.Heard.clear();
    bare.LoadAdWindow()->Init(ads.Common, {}, {}, {}, std::make_shared<Caller::Handler>(ads), ads.Texts,
                              nullptr);
    CHECK(ads.Heard == "Error_InvalidWindow ");
    CHECK(!AdWindowManager(ads.Common, {.AdWindowTemplatePath = "Missing"}).LoadAdWindow());
}

TEST_CASE("the window turns to a wide screen once") {
    Caller ads;
    Engine::Device::Shared().Profile.Screen.Resize(1920, 1080);
    for (int show = 0; show < 2; ++show) {
        ads.Show({.StaticAd = ads.Picture()});
        ads.Wait(5.5);
        CHECK(ads.Window()->Owner().GetComponent<Engine::Canvas>()->ReferenceResolution.X == 3326);
        CHECK(ads.Shows("Controls/Safe/Landscape"));
        CHECK(!ads.Shows("Controls/Safe/Portrait"));
        ads.Tap("Get it");
        ads.Tap("Safe/Close");
        CHECK(ads.Heard == "tap Completed released");
    }
}

TEST_CASE("the window's texts follow the chosen language, the device's, and English") {
    AdScreen screen;
    Engine::Resources::Shared().Add("QuenlorAdCommon/Locales/French.json", R"({"Loading": "Chargement"})");
    Engine::Resources::Shared().Add("QuenlorAdCommon/Locales/German.json", "{broken");
    Engine::Device::Shared().Profile.Language = Engine::SystemLanguage::French;
    LocalizationManager texts{AdCommonSettings()};
    CHECK(texts.GetLocalizedValueByKey("Loading") == "Chargement");
    CHECK(texts.GetLocalizedValueByKey("CallToAction") == "Get it");
    CHECK(texts.GetLocalizedValueByKey("Other") == "");

    texts.OverrideLanguage(Engine::SystemLanguage::German);
    CHECK(texts.GetLocalizedValueByKey("Loading") == "Loading…");
    CHECK(screen.Errors() == 2);
    const LocalizationManager nextStart{AdCommonSettings()};
    CHECK(nextStart.GetLocalizedValueFrom({{"French", "a"}, {"German", "b"}}, "c") == "b");
}

TEST_CASE("an elevated log turns all but errors into warnings") {
    const Engine::ConsoleRecorder console;
    bool isElevated = true;
    const AdCommonSettings settings({}, {}, {}, {}, [&] { return isElevated; });
    settings.Log("{0}", "{one}");
    settings.LogError("two");
    settings.LogCallback(QL::LogType::Assert, "three");
    isElevated = false;
    settings.Log("four");
    std::string lines;
    for (const auto& line : console.Lines) lines += Runtime::Format("{0} {1}, ", line.Level, line.Text);
    CHECK(lines == "Warning {one}, Error two, Warning three, Log four, ");
}
