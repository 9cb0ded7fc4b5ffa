/*
 * Checks how a kitchen's config turns into prices, dishes and upgrade steps for a given level, and
 * how lookups answer when something is missing. Diner writes a small config into the game's
 * resources and makes a provider that reads it. The tests then ask KitchenController, or the
 * BalanceConfigProvider that it hands out for one level. Failed lookups return a null, a zero or
 * -1 and log an error, so the log is compared too, and taking it also empties it.
 */
#include <doctest/doctest.h>

#include "../state/TestGame.h"
#include "engine/files/Resources.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/BalanceConfigProvider.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"

namespace {

/// A game with one kitchen, a diner of twelve levels. The soup has no upgrade of its own: the one of its name
/// improves it. The stove opens with the eleventh level.
struct Diner : TestGame {
    // Puts the config files in place before the provider is made, because the provider keeps what
    // it has read until a refresh. The log is emptied last, so that a test finds nothing in it but
    // its own messages.
    Diner() {
        std::string levels;
        for (int i = 0; i < 12; ++i) levels += "<level difficulty=\"1\"/>";
        Engine::Resources& resources = Engine::Resources::Shared();
        resources.Add("Configs/Balance/GameLevelsConfig_Diner.xml",
                      "<root><levels name=\"Diner\">" + levels + "</levels></root>");
        // The prestige files differ in the number of levels and in the kitchen's name, so a test
        // can tell which set is in use.
        resources.Add("Configs/Balance/GameLevelsConfig_Diner_Prestige.xml",
                      "<root><levels><level/></levels></root>");
        resources.Add("Configs/Balance/KitchenConfig_Diner_Prestige.xml",
                      "<root><kitchen name=\"Royal\"/></root>");
        resources.Add("Configs/Balance/KitchenConfig_Diner.xml", R"(
            <root><kitchen name="Diner" check_addons_in_order="True">
                <upgrades>
                    <upgrade name="soup">
                        <level unlock_level="0" recom_level="-1" food_price="5"/>
                        <level recom_level="3" food_price="7"/>
                        <level recom_level="-1" food_price="8"/>
                        <level recom_level="8" food_price="9"/>
                    </upgrade>
                    <upgrade name="stove"><level unlock_level="10" portions="2"/><level recom_level="3"/></upgrade>
                    <upgrade name="cups"><level unlock_level="0" food_price="1"/></upgrade>
                </upgrades>
                <machines><machine name="oven" upgrade="stove"/></machines>
                <foods>
                    <food name="soup"/>
                    <food name="cake" upgrade="stove"/>
                    <food name="tea" upgrade="cups" isAddon="True"/>
                </foods>
                <aliases>
                    <alias name="lunch"><food name="soup"/><food name="tea"/></alias>
                    <alias name="party"><food name="tea"/><food name="cake"/></alias>
                    <alias name="nothing"/>
                </aliases>
            </kitchen></root>)");
        Kitchens().SetProvider(LevelHandlerType::Regular, std::make_shared<NormalKitchenConfigProvider>());
        Log.Take();
    }

    static KitchenController& Kitchens() { return *State().KitchenController; }
    // Indexes count from zero, so the twelve levels are 0 to 11. A higher index still makes an id,
    // for a level that does not exist.
    static LevelId Level(int32_t index) { return {{"Diner"}, index, LevelHandlerType::Regular}; }
};

}  // namespace

TEST_CASE("A level sees what is unlocked and recommended by then") {
    const Diner diner;
    // Tells two cases apart: -1 when the oven has no step at this level, and 0 when its step names
    // no portions.
    const auto portions = [](const BalanceConfigProvider& balance) {
        const UpgradeLevelInfo* level = balance.GetCurRecommendedMachineLevelInfo("oven");
        return level ? level->Portions : -1;
    };
    struct Case {
        int32_t Level;
        int32_t SoupPrice;
        Texts Dishes;
        int32_t OvenPortions;
    };
    // Soup costs 5 at first, 7 from level 3 and 9 from level 8; the step at 8 is recommended for
    // no level and is passed over. Lunch adds the tea's 1, so level 5 gives 7 + 1 = 8. Party needs
    // the cake, whose stove opens at 10. By then the stove's second step, recommended since 3,
    // applies, and it has no portions of its own. The empty alias is never listed.
    for (const Case& c : {Case{2, 5, {"lunch"}, -1}, Case{5, 7, {"lunch"}, -1}, Case{9, 9, {"lunch"}, -1},
                          Case{10, 9, {"lunch", "party"}, 0}}) {
        CAPTURE(c.Level);
        const BalanceConfigProvider balance =
            Diner::Kitchens().GetBalanceConfigProvider(Diner::Level(c.Level));
        CHECK(balance.TargetLevel() == Diner::Level(c.Level));
        CHECK(balance.GetFoodPrice("soup") == c.SoupPrice);
        CHECK(balance.GetAliasPrice("lunch") == c.SoupPrice + 1);
        CHECK(balance.GetLevelActiveAliasNames() == c.Dishes);
        CHECK(portions(balance) == c.OvenPortions);
        CHECK(balance.TargetLevelInfo() != nullptr);
    }

    const BalanceConfigProvider balance = Diner::Kitchens().GetBalanceConfigProvider(Diner::Level(0));
    CHECK(balance.GetAllAliasesForFood("tea") == Texts{"lunch", "party"});
    CHECK(balance.GetFoodsForAlias("party") == Texts{"tea", "cake"});
    CHECK(balance.TryGetFoodForUpgrade("soup")->Name == "soup");
    // Cups are missing because their single step leaves nothing to upgrade to.
    CHECK(balance.GetUpgradableUpgradeNames() == Texts{"soup", "stove"});
    // Asks for what opens exactly at this level, so soup and cups, open from 0, are not named.
    CHECK(balance.GetUnlockedUpgradesForLevel(10) == Texts{"stove"});
    // The stove is recommended for level 3 although it opens later: this list does not look at the
    // unlocking.
    CHECK(balance.GetRecommendedUpgradesForLevel(3) == Texts{"soup", "stove"});
}

TEST_CASE("A balance answers for what its kitchen does not have") {
    Diner diner;
    // An index beyond the last level still gives a working balance; just its level info is null,
    // and that logs nothing.
    const BalanceConfigProvider balance = Diner::Kitchens().GetBalanceConfigProvider(Diner::Level(99));
    CHECK(balance.TargetLevelInfo() == nullptr);
    CHECK(balance.GetTotalUpgradeLevels("soup") == 4);
    CHECK(diner.Log.Take().empty());
    // Four steps have the indexes 0 to 3, so 4 is the first invalid one.
    CHECK(balance.GetUpgradeLevelInfo("soup", 4) == nullptr);
    CHECK(balance.GetTotalUpgradeLevels("sword") == -1);
    CHECK(balance.GetFoodPrice("stone") == 0);
    CHECK(balance.GetAliasPrice("feast") == 0);
    CHECK(
        diner.Log.Take() ==
        Texts{
            "Error: BalanceConfigProvider.GetUpgradeLevelInfo: Invalid upgrade level '4' for upgrade 'soup'",
            "Error: BalanceConfigProvider.GetUpgradeInfo: Can't get UpgradeInfo for name 'sword'",
            "Error: BalanceConfigProvider.GetFoodPrice: Can't get upgradeLevelInfo for food  'stone'",
            "Error: BalanceConfigProvider.GetAliasPrice: Can't get aliasInfo for alias  'feast'"});

    // Made without any config, the balance reports it once in its constructor and afterwards
    // answers with empty lists.
    const BalanceConfigProvider none({{"Moon"}, 1}, nullptr, nullptr, nullptr);
    CHECK(diner.Log.Take() ==
          Texts{"Error: BalanceConfigProvider.Ctor: Kitchen balance for level  'Moon,1' is null"});
    CHECK(none.GetLevelActiveAliasNames().empty());
}

TEST_CASE("Kitchens are found by level and by name") {
    Diner diner;
    const KitchenController& kitchens = Diner::Kitchens();
    const LevelId level = Diner::Level(5);
    CHECK(kitchens.GetLevelsAmount("Diner") == 12);
    CHECK(kitchens.GetLevelInfoById(Diner::Level(11)) != nullptr);
    CHECK(kitchens.GetLevelInfoById(Diner::Level(12)) == nullptr);
    CHECK(kitchens.GetFoodInfo("tea", level)->Upgrade == "cups");
    CHECK((kitchens.IsAddonFood(level, "tea") && !kitchens.IsAddonFood(level, "soup")));
    CHECK(kitchens.IsNeedToCheckAddonsInOrder(level));
    CHECK(kitchens.GetMachineInfo("oven", level)->Upgrade == "stove");
    CHECK(kitchens.GetUpgradableUpgrades(level).size() == 2);
    CHECK(kitchens.GetUpgradeLevel("soup", Diner::Level(2)) == 2);  // a step for no level counts as reached
    // The opening step counts as 0 even though the stove is still locked at level 2, and the next
    // one is recommended from 3 on.
    CHECK(kitchens.GetUpgradeLevel("stove", Diner::Level(2)) == 0);
    CHECK(diner.Log.Take().empty());

    CHECK(kitchens.GetUpgradeLevel("sword", level) == -1);
    CHECK(kitchens.GetFoodInfo("stone", level) == nullptr);
    CHECK(kitchens.GetFoodInfos({}) == nullptr);
    // Diner sets a provider for regular levels alone, so asking for prestige finds none.
    CHECK(kitchens.TryGetKitchenConfig("Diner", LevelHandlerType::Prestige) == nullptr);
    CHECK(kitchens.TryGetEpisodeConfig("") == nullptr);
    CHECK(diner.Log.Take() ==
          Texts{"Error: Can't find upgrade sword on level Diner,5",
                "Error: KitchenController.GetFoodInfo: can't get food info by name stone : food not found",
                "Error: KitchenController.GetFoodInfos: can't get food infos: input is invalid",
                "Error: KitchenController.GetProviderByType: cannot find provider for type 'Prestige'",
                "Error: KitchenController.TryGetEpisodeConfig: episode name is null or empty"});
}

TEST_CASE("A prestige round has kitchens of its own, from the next reload on") {
    const Diner diner;
    const auto name = [] { return Diner::Kitchens().TryGetEpisodeConfig("Diner")->Name; };
    CHECK(name() == "Diner");

    const auto progress = std::make_shared<ProgressControllerState>();
    progress->PrestigeState.IsPrestigeRunning = true;
    // Loads a state with a running prestige, which changes nothing by itself: the kitchens go on
    // with the config already read until TryRefreshConfig fetches the other set.
    Diner::State().ProgressController->Load(progress);
    CHECK(name() == "Diner");
    Diner::Kitchens().TryRefreshConfig();
    CHECK(name() == "Royal");
    // The prestige file has one level against the twelve of the regular one, so the levels were
    // exchanged along with the kitchen.
    CHECK(Diner::Kitchens().GetLevelsAmount("Diner") == 1);
}
