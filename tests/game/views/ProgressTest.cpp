/*
 * Tries out widgets for money, counting, downloads, loading and advice one at a time, each in a
 * TestViews of its own. A case builds or adds the widget, feeds it by direct calls or by events
 * fired through QL::EventManager, and then reads back its texts, fill or activity. Time passes
 * only when a case steps or runs the World, so delays can be checked from both sides.
 */
#include <set>

#include "TestViews.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/ClickAt.h"
#include "engine/ui/widgets/Slider.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/common_ui/views/DownloadingProgressBar.h"
#include "game/common_ui/views/KitchenDownloadView.h"
#include "game/common_ui/views/LoadingAdviceSwapper.h"
#include "game/common_ui/views/LoadingAnim.h"
#include "game/common_ui/views/LoadingProgressView.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

// The long form parts off groups of three digits at most twice, so two billion reads x2000 000
// 000. The short form leaves 1'000 as plain digits, rounds 123.456 thousand to 123.5K and writes a
// million as 1M.
TEST_CASE("Amounts of money are written for people") {
    TestViews views;
    const Ref<SceneObject> object = SceneObject::Create("Price", views.Canvas);
    const auto text = object->AddComponent<Engine::Text>();
    const auto currency = object->AddComponent<CurrencyText>();
    struct Case {
        int32_t Amount;
        const char *Full, *Short;
    };
    for (const Case& c :
         {Case{0, "x0", "x0"}, Case{999, "x999", "x999"}, Case{1'000, "x1 000", "x1000"},
          Case{123'456, "x123 456", "x123.5K"}, Case{-5, "x-5", "x-5"}, Case{1'000'000, "x1 000 000", "x1M"},
          Case{2'000'000'000, "x2000 000 000", "x2000000000"}}) {
        // The flag is set before SetText, which writes the amount, so each case writes it once in
        // either form.
        currency->BigNumberText = false;
        currency->SetText("x{0}", c.Amount);
        CHECK(text->Value == c.Full);
        currency->BigNumberText = true;
        currency->SetText("x{0}", c.Amount);
        CHECK(text->Value == c.Short);
    }
}

TEST_CASE("A counter counts to its end, or jumps there") {
    TestViews views;
    const auto counter = views.Build<AnimatedCounter>("RewardCount");
    int ends = 0;
    // Completed before any setup, the counter shows x50, a number this test never gave it.
    counter->ForceCompleteAnimation();
    CHECK(views.Shown() == "x50|");

    counter->SetupStartCount(0);
    counter->SetupEndCount(3);
    counter->SetupEndAnimationCallback([&] { ++ends; });
    // The text before the start seeds the record. After each step the text is added only if the
    // record does not already end with it, so many frames with the same number leave one entry and
    // a skipped number would be missed in the check below.
    std::string shown = views.Shown();
    counter->StartAnimation(1);
    while (counter->IsPlaying()) {
        views.World.Step();
        if (!shown.ends_with(views.Shown())) shown += views.Shown();
    }
    CHECK(shown == "x0|x1|x2|x3|");
    CHECK(ends == 1);

    counter->SetupEndAnimationCallback([&] { ++ends; });
    counter->StartAnimation(1);
    // Starting again in the middle of a run must not report an end, so the count stays at 1 until
    // the run is forced to its end.
    counter->StartAnimation(1);
    CHECK(ends == 1);
    counter->ForceCompleteAnimation();
    CHECK((ends == 2 && counter->Value() == 3 && !counter->IsPlaying()));
}

TEST_CASE("Both kinds of bar fill over the range of their progress") {
    TestViews views;
    const auto bar = views.Build<DownloadingProgressBar>("DownloadBar");
    bar->Bar = bar->Owner().AddComponent<Engine::Image>();
    // The fill is capped at 1 while the text still tells the true share, 150%.
    bar->ProgressBar::Setup(1.5f);
    CHECK((bar->GetProgress() == 1 && bar->ProgressBarText->Value == "150%"));

    bar->MinValue = 10;
    bar->MaxValue = 30;
    // The share is the way from MinValue to MaxValue: 15 lies 5 into a range of 20, which gives
    // 0.25. Values outside the range are held at 0 and 1.
    for (const auto& [progress, share] : {std::pair{0.0f, 0.0f}, {15.0f, 0.25f}, {99.0f, 1.0f}}) {
        bar->SetProgress(progress);
        CHECK(bar->Bar->FillAmount == share);
        CHECK(bar->BarSliced->Fill->Transform.AnchorMax.X == share);
    }

    // A bar with nothing to fill reports this in the log instead of failing.
    SceneObject::Create("Empty", views.Canvas)->AddComponent<ProgressBar>();
    CHECK(views.Log.Take() == std::vector<std::string>{"Error: Progress bar: no Bar set"});
}

TEST_CASE("A download says how much of it is here, and goes when it ends") {
    TestViews views;
    const auto download = views.Build<KitchenDownloadView>("DownloadPanel");
    const auto report = [](float progress, uint64_t size) {
        QL::EventManager::Fire(
            LoadingProgressChanged{.BundleDownloadProgress = progress, .DownloadSize = size});
    };
    const auto isShown = [&] { return download->Owner().IsActive(); };
    int cancels = 0;
    const auto start = [&] { download->Init(0, {&views, "cancel", [&] { ++cancels; }}); };

    start();
    // Sizes are counted in units of 1024: 512'000 bytes are 500KB, of which half is 250KB. In the
    // same way 5'242'880 bytes are 5MB.
    report(0.5f, 512'000);
    CHECK(views.Shown() == "Downloading|50%|250KB/500KB|Cancel|");
    report(0.5f, 5'242'880);
    CHECK(views.Shown() == "Downloading|50%|2.5MB/5MB|Cancel|");
    Engine::ClickAt("Cancel");
    views.World.Step();
    CHECK(cancels == 1);

    // Full progress hides the panel, and a later report of less does not bring it back. Only a new
    // Init does.
    report(1, 6'000'000);
    CHECK_FALSE(isShown());
    report(0.5f, 6'000'000);
    CHECK_FALSE(isShown());
    start();
    CHECK(isShown());
    QL::EventManager::Fire(LoadFailed{});
    CHECK_FALSE(isShown());
}

TEST_CASE("A bar that hears nothing creeps on, never back and never to the end") {
    TestViews views;
    const auto view = views.Build<LoadingProgressView>("LoadingProgress");
    const auto after = [&](double seconds) {
        views.World.Run(seconds, 0.25);
        return view->GetProgress();
    };
    const auto report = [&](float progress) {
        QL::EventManager::Fire(LoadingProgressChanged{.NormalizedProgress = progress});
        return view->GetProgress();
    };
    view->Init();
    CHECK(report(0.6f) == 0.6f);
    // The bar stands still through 11.5 seconds of silence and has moved by 0.01 a second later.
    CHECK(after(11.5) == 0.6f);
    CHECK(after(1) == doctest::Approx(0.61));
    CHECK(report(0.5f) == doctest::Approx(0.61));  // old news
    // The ignored report did not restart the silence either, or two seconds would be too short for
    // another step.
    CHECK(after(2) == doctest::Approx(0.62));
    // Creeping stops at MaxFakeProgress; only a real report takes the bar to 1.
    CHECK(after(100) == LoadingProgressView::MaxFakeProgress);
    CHECK(report(1) == 1);
    CHECK(after(100) == 1);
    view->Deinit();
    view->SetProgress(0);
    // After Deinit neither an event nor passing time moves the bar.
    CHECK(report(0.5f) == 0);
    CHECK(after(100) == 0);
}

TEST_CASE("A spinner gives up after a while, unless it is cancelled") {
    TestViews views;
    const auto spinner = views.Build<LoadingAnim>("BusySpinner");
    int closes = 0;
    spinner->StartDelayedClose([&] { ++closes; });
    spinner->Cancel();
    views.World.Run(20, 0.5);
    CHECK((closes == 0 && spinner->Owner().IsActive()));
    // Adding the bool counts the call only if the spinner is still active while the callback runs.
    spinner->StartDelayedClose([&] { closes += spinner->Owner().IsActive(); });  // it closes afterwards
    // The delay lies between 14 and 16 seconds: it still runs after the first stretch and is over
    // after the second.
    views.World.Run(14, 0.5);
    CHECK(spinner->IsDelayRunning());
    views.World.Run(2, 0.5);
    CHECK((closes == 1 && !spinner->Owner().IsActive() && !spinner->IsDelayRunning()));
}

TEST_CASE("Each advice is shown once before any comes again") {
    TestViews views;
    LocalizationSystem::Translations texts;
    for (int i = 0; i < 3; ++i)
        texts.Add(Runtime::Format(LoadingAdviceSwapper::AdviceLocalePath, i), std::to_string(i));
    LocalizationSystem::Instance().UpdateLocaleTranslations(texts);
    views.Build<LoadingAdviceSwapper>("LoadingAdvice");
    CHECK(views.Shown() == "|");

    // Two seconds bring up the first advice, and from then on one sample is taken every six
    // seconds. A repeat within a round would leave fewer than three entries in the set.
    views.World.Run(2, 0.1);
    for (int round = 0; round < 2; ++round) {
        std::set<std::string> shown;
        for (int i = 0; i < 3; ++i) {
            shown.insert(views.Shown());
            views.World.Run(6, 0.1);
        }
        CHECK(shown == std::set<std::string>{"0|", "1|", "2|"});
    }
}
