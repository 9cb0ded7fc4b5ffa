/*
 * Plays the single effects of the win window and of the accuracy game outside their usual flow,
 * inside a running level. ResultViews opens the window bundle first, Make then builds a view from
 * its template, and the cases start its animations and check texts, scale and alpha while game
 * time passes.
 */
#include "engine/bundles/Bundle.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/level/Session.h"
#include "game/screens/level/effects/AccuracyGameTextContainer.h"
#include "game/screens/level/effects/CounterAnimationProvider.h"
#include "game/screens/level/effects/WinWindowBonusMessageAnimationProvider.h"
#include "game/screens/level/effects/WinWindowPrestigeBonusMessageAnimationProvider.h"
#include "game/screens/level/effects/WinWindowRewardItemView.h"
#include "game/screens/level/win/WinWindowRewardBlock.h"
#include "game/screens/level/win/WinWindowRewardItem.h"
#include "support/Player.h"

namespace {

/// In a level, where the bundle of its windows is open.
struct ResultViews : Session {
    ResultViews() {
        const auto loaded = WindowManager::Get().PreloadWindowBundle<WinWindow>();
        // The constructor returns only once loading has settled, so a case can build its views at
        // once.
        WaitUntil([&] { return loaded.IsSettled(); }, "the windows");
    }

    template <class View>
    View& Make(const std::string& name) {
        return *Engine::Templates().Build("Results/" + name)->GetComponent<View>();
    }

    /// All that the text says until the task ends.
    std::vector<std::string> Follow(const Engine::Text& text, const Engine::Task<>& task) {
        std::vector<std::string> said;
        // The text is looked at before the task on each check, so the last words are still caught
        // when the task is already complete. Empty texts and repeats are left out.
        WaitUntil(
            [&] {
                if (!text.Value.empty() && (said.empty() || said.back() != text.Value))
                    said.push_back(text.Value);
                return task.IsCompleted();
            },
            "the message's end");
        return said;
    }
};

}  // namespace

TEST_CASE_FIXTURE(ResultViews, "bonus messages say their piece and go") {
    using Said = std::vector<std::string>;
    auto& prestige = Make<WinWindowPrestigeBonusMessageAnimationProvider>("PrestigeBonusMessage");
    // The 25 percent are split into whole shares: with three trophies each adds 8, which gives 8%,
    // 16% and 24%, not 25%. Without trophies nothing is said and the callback does not run.
    for (const auto& [trophies, said] : {std::pair{0, Said{}}, {1, {"25%"}}, {3, {"8%", "16%", "24%"}}}) {
        bool hasLeft = false;
        CHECK(Follow(*prestige.TextLine, prestige.PlayTextAnimation(trophies, 25, [&] { hasLeft = true; })) ==
              said);
        CHECK(hasLeft == (trophies > 0));
        CHECK_FALSE(prestige.Owner().IsActive());
    }

    auto& bonus = Make<WinWindowBonusMessageAnimationProvider>("BonusMessage");
    // The start is noted before the call because PlayTextAnimation begins while the arguments of
    // Follow are evaluated. The whole message takes about one second.
    const double start = Engine::Clock::Get().GameTime;
    CHECK(Follow(*bonus.LowerLine, bonus.PlayTextAnimation("+5", "Windows.WinWindow.Title", "Rewards",
                                                           true)) == Said{"Well done!"});
    CHECK(Engine::Clock::Get().GameTime - start == doctest::Approx(1).epsilon(0.05));
    CHECK_FALSE(bonus.Owner().IsActive());
}

TEST_CASE_FIXTURE(ResultViews, "a reward pops up with its number, which counts on") {
    auto& reward = Make<WinWindowRewardItemView>("RewardItemView");
    const Engine::Text& number = *reward.CounterAnimationProvider->CounterText;
    CHECK(Follow(number, reward.PlayAppearingAnimationAsync(20)).back() == "20");
    const auto counted = reward.PlaySetNewValueAnimation(5);
    Wait(0.1);
    // After a tenth of a second the number must be on its way from 20 to 5, which tells counting
    // from a plain jump.
    CHECK((number.Value != "20" && number.Value != "5"));
    Wait(0.6);
    CHECK(counted.IsSettled());
    CHECK(number.Value == "5");
    // The scale must be back at 1 once counting is over.
    CHECK(number.Owner().Transform.LocalScale.X == 1);
}

TEST_CASE_FIXTURE(ResultViews, "a block of rewards shows those that were earned, and melts into its middle") {
    auto& block = Make<WinWindowRewardBlock>("RewardBlock");
    TotalIncomeLine& total = *block.Owner().GetComponentInChildren<TotalIncomeLine>();
    total.Setup(7);
    // A line set up with 0 has earned nothing and must stay invisible while the total fades in.
    block.RewardLines.at(1)->Setup(0, false);
    block.GetMainAnimationSequence();
    total.PlaySplashAnimation();
    Wait(1.6);
    CHECK(total.TotalIncome->CanvasGroup->Alpha == 1);
    CHECK(total.SplashAnimation->GetCurrentTime() > 0);
    CHECK(block.RewardLines.at(1)->CanvasGroup->Alpha == 0);

    // Hiding shrinks the total to nothing. Deinit must undo this and switch the layout group on
    // again, or the block could not be used a second time.
    block.GetHideItemsAnimations();
    Wait(1.6);
    CHECK(total.Owner().Transform.LocalScale.X == 0);
    block.Deinit();
    CHECK(total.Owner().Transform.LocalScale.X == 1);
    CHECK(block.LayoutGroup->IsEnabled());
}

TEST_CASE_FIXTURE(ResultViews, "a sector says what it pays in one way at a time") {
    using enum AccuracyGameVisualType;
    auto& sector = Make<AccuracyGameTextContainer>("SectorText");
    // A percent value is a factor: 1.1 is 0.1 above one and reads +10%. Coins are shortened from
    // 1500 to 1.5K but written out at 999, and a multiplier is shown as it is.
    for (const auto& [value, type, said] : {std::tuple{1.1f, Percent, "+10%"},
                                            {1500, Coin, "+1.5K"},
                                            {999, Coin, "+999"},
                                            {1.5f, Mult, "1.5"}}) {
        sector.SetValue(value, type, false);
        const auto shown = sector.Owner().GetComponentsInChildren<Engine::Text>();
        // The same sector takes all the values in turn, so a text left over from the kind before
        // would make more than one.
        REQUIRE(shown.size() == 1);
        CHECK(shown.front()->Value == std::string(said));
    }
}
