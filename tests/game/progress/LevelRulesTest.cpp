/*
 * Checks rules that need no screen: mistakes and completion of a level, the saved letter size, the
 * limits of the wallet, the wheel that multiplies coins, and the refusal of bad balance values.
 * Cases on StartedGame find a running state; those on Installation publish their config first and
 * start afterwards, or merely parse a piece of XML.
 */
#include <doctest/doctest.h>

#include "StartedGame.h"
#include "game/config/ReadConfig.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/SkillCheckController.h"
#include "game/events/ResourceEvents.h"
#include "support/Heard.h"

TEST_CASE_FIXTURE(StartedGame, "mistakes stop at three, and a revive forgives one without forgetting it") {
    TarvelgameLevelController& level = *State().TarvelgameLevelController;
    std::vector<int32_t> told;
    level.OnMistakeCountChanged.Subscribe(nullptr,
                                          {&told, "tell", [&](int32_t count) { told.push_back(count); }});
    level.SetupState("CAFÉ $");
    // The fourth mistake is not told and raises the total alone, so the listener hears 1, 2, 3.
    // The revive then takes the count from 3 to 2 and tells it, while the total stays 4.
    for (int i = 0; i < 4; ++i) level.AddMistake();
    level.Revive();
    CHECK(told == std::vector{1, 2, 3, 2});
    CHECK(level.TotalMistakes() == 4);

    // The index counts letters, not bytes: the accented letter takes two bytes in UTF-8, so the
    // sign at place 5 begins at byte 6.
    level.ChangePhaseLetter(5, "A");
    CHECK(level.Phrase() == "CAFÉ A");
    CHECK(level.CompletionPercent() == 0);
}

TEST_CASE_FIXTURE(StartedGame, "a saved size of letters lasts only while the config offers it") {
    // The size 1.1505 is on offer and must come back from the save bit for bit, as the comparison
    // is exact; 1.2 is not, and falls back to 1.
    for (const auto& [chosen, kept] : {std::pair{1.1505f, 1.1505f}, {1.2f, 1.0f}}) {
        State().LevelFontController->SetFontSize(chosen);
        State().Save(true);
        State().Reload();
        CHECK(State().LevelFontController->FontSize() == kept);
    }
}

TEST_CASE_FIXTURE(StartedGame, "the wallet saves each change, and neither runs dry below zero nor over") {
    using enum CurrencyType;
    Heard<CurrencyChanged> changes;
    State().CurrencyController->SetCurrency(Soft, 20, "test");
    // Spending 30 of 20 leaves 0, yet the event carries the -30 that was asked for, not the -20
    // that was there. The unknown currency after it sends no event, hence two changes in all.
    State().CurrencyController->SpendCurrency(Soft, 30, "test");
    State().CurrencyController->AddCurrency(Unknown, 5, "test");
    REQUIRE(changes.size() == 2);
    CHECK(changes[1].Value == 0);
    CHECK(changes[1].ChangeAmount == -30);

    // A plain sum of the two would overflow int32_t; the value stops at its maximum instead. No
    // Save is called before the reload, so the wallet must have saved by itself.
    for (int i = 0; i < 2; ++i) State().CurrencyController->AddCurrency(Prestige, INT32_MAX, "test");
    State().Reload();
    CHECK(State().CurrencyController->GetCurrencyValue(Prestige) == INT32_MAX);
}

TEST_CASE_FIXTURE(Installation, "the wheel for the most coins that the player has reached counts") {
    // Published before Start, so that the state is built from this table. Two wheels share the
    // minimum of 10 coins, and the first of them, with 2, is the one that counts.
    Publish("Main/SkillCheckConfig", R"(<root><multiplication_rewards>
        <multiplication min_coins_for_mult="100" start_level="10"><reward position="Max" mult_value="5"/></multiplication>
        <multiplication min_coins_for_mult="10" start_level="0"><reward position="Max" mult_value="2"/></multiplication>
        <multiplication min_coins_for_mult="10" start_level="0"><reward position="Max" mult_value="9"/></multiplication>
        </multiplication_rewards></root>)");
    Start();
    const SkillCheckController& wheel = *GameState::Instance().SkillCheckController;
    // With 150 coins at level 5 the wheel for 100 is still closed, so the one for 10 pays 2; at
    // level 10 it pays 5. 99 coins fall back to 2, and 9 reach no wheel, which gives 0.
    for (const auto& [coins, level, multiplier] :
         {std::tuple{150, 5, 2}, {150, 10, 5}, {99, 10, 2}, {9, 10, 0}}) {
        CHECK(wheel.GetMultiplicationRewards(SkillCheckPosition::Max, static_cast<float>(coins), level) ==
              multiplier);
        CHECK(wheel.CanShowSkillCheckBlock(coins, level) == (multiplier > 0));
    }
    // A wheel applies here but lists no reward for this position, which means a multiplier of 1
    // rather than the 0 of having no wheel.
    CHECK(wheel.GetMultiplicationRewards(SkillCheckPosition::Lateral, 50, 0) == 1);
}

TEST_CASE_FIXTURE(Installation, "balance values of 0 are refused by name, but a pack of 0 sells one") {
    using doctest::Contains;
    CHECK_THROWS_WITH(Read<EnergyInfo>(R"(<energy add_energy_time="0s" add_energy_amount="1"/>)"),
                      Contains("add_energy_time"));
    CHECK_THROWS_WITH(Read<EnergyInfo>(R"(<energy add_energy_time="1m" add_energy_amount="0"/>)"),
                      Contains("add_energy_amount"));
    // Both values refused above are good here, so the error names the next one, which is absent
    // altogether.
    CHECK_THROWS_WITH(Read<EnergyInfo>(R"(<energy add_energy_time="1m" add_energy_amount="1"/>)"),
                      Contains("max_energy"));

    const BoostersInfo boosters = Read<BoostersInfo>(
        R"(<boosters><booster type="BookWorm" pack_count="0" moment_of_need_pack_count="0"/></boosters>)");
    CHECK((boosters.BoosterInfos.at(0).GetPackCount(false) == 1 &&
           boosters.BoosterInfos.at(0).GetPackCount(true) == 1));

    // A speed of 0 does not throw as the energy values do: the placement is read, switched off
    // against its own enabled flag, and reported in the log.
    CHECK_FALSE(Read<PlacementInfo>(R"(<placement name="multiplication_reward" enabled="true" speed="0s"/>)")
                    .Enabled);
    CHECK(Log.Take().back().find("multiplication_reward is switched off") != std::string::npos);
}
