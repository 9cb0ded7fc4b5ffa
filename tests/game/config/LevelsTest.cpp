/*
 * Checks how levels, kitchens, boosters, tutorials and variants are read from XML. Most cases read
 * a short document and look at what the attributes became, above all where one is missing,
 * misspelt or counted from 1. Others fill an object by hand and call OnAfterParsing, the step that
 * turns raw texts into lists and ranges. Errors in such texts go to the log, and the recorder is
 * emptied after each row. The last case reads no document and asks the class descriptions instead.
 */
#include "ReadConfig.h"
#include "game/basics/text/TextSpriteHelper.h"
#include "game/config/abtests/AbTestConfigSelectorConfig.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/config/boosters/BoostersRecommendationsConfig.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/levels/PrestigeSettingsConfig.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "ql/configs/serializer/ObjectStateSerializer.h"
#include "runtime/Exception.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("A document of phrase levels") {
    const auto config = Read<GameLevelsConfig>(R"(<root><levels name="Rido">
        <level difficulty_grade="Hard" time="1m 30s">
            <phrases><phrase theme="Wisdom" phrase_raw="Know thyself" phrase_crypted="Kn$w thyself" author="Thales" hint="Look inside"/></phrases>
            <rewards><reward name="Soft" type="Currency" value="5"/></rewards>
        </level>
        <level difficulty_grade="SuperHard"/><level min_tips="0.5"/></levels></root>)");
    const std::vector<LevelInfo>& levels = config.KitchenLevelInfo.Levels;
    REQUIRE(levels.size() == 3);
    CHECK(levels[0].Time == QL::TimeDelta::FromSec(90));
    CHECK(levels[0].RewardInfos.at(0).Value == 5);
    CHECK(levels[0].Phrases.at(0).Hint == "Look inside");
    CHECK(levels[1].Phrases.empty());
    // Neither of the first two levels gives min_tips, so the grade decides: Hard has no tips,
    // SuperHard has them. The third has them with its own min_tips and no grade.
    CHECK(!levels[0].IsTipsEnabled());
    CHECK(levels[1].IsTipsEnabled());
    CHECK(levels[2].IsTipsEnabled());

    // A plain copy keeps the hint, while Clone drops it. IsEqualType ignores author and hint, so a
    // clone still equals its source, but it does compare the theme.
    PhraseItemInfo other = levels[0].Phrases[0];
    CHECK(other.Hint == "Look inside");
    other.Author = "Socrates";
    CHECK(other.IsEqualType(levels[0].Phrases[0]));
    other.Hint = "A bird";
    CHECK(other.Clone().IsEqualType(other));
    CHECK(other.Clone().Hint.empty());
    other.Theme = "Travel";
    CHECK(!other.IsEqualType(levels[0].Phrases[0]));
    CHECK(Read<GameLevelsConfig>("<root/>").KitchenLevelInfo.Levels.empty());

    const struct {
        const char* Level;
        std::string Picture;
    } targets[] = {{"<level/>", ""},
                   {"<level><target count='5'/></level>", TextSpriteHelper::GoalMoney},
                   {"<level><target type='like'/></level>", TextSpriteHelper::GoalLike},
                   {"<level><target type='dish'/></level>", TextSpriteHelper::GoalDish},
                   {"<level><target type='Unknown'/></level>", ""}};
    for (const auto& [level, picture] : targets) {
        CAPTURE(level);
        CHECK(Read<LevelInfo>(level).TargetIconMarkup() == picture);
    }
}

TEST_CASE("A crossword level gets its id, its letters and the places of the open ones") {
    const auto config =
        Read<CrosswordsConfig>(R"(<root><levels><level number="3" grid_width="5" grid_height="3">
        <letters value="iced"/>
        <words><rido text="ICE" row="1" column="2" direction="Vertical" opened_letters="1, 3"/>
               <rido text="DICE" row="1" column="1" direction="Horizontal" opened_letters="2,,x,4"/>
               <rido text="ED" row="3" column="2" direction="Horizontal"/></words>
        </level></levels></root>)");
    const CrosswordsLevelInfo& level = config.Levels.at(0);
    // The number in the document counts from 1 and the id from 0, so 3 becomes 2. The kitchen
    // "Rido" is filled in, as the document names none.
    CHECK(level.Id == LevelId{{"Rido"}, 2, LevelHandlerType::CrosswordRegular});
    CHECK(level.LettersInfo.Letters == u"ICED");
    REQUIRE(level.Words.size() == 3);
    CHECK(level.Words[0].Direction == CrosswordsRidoDirection::Vertical);
    // Positions of open letters also change from counting from 1 to counting from 0: "1, 3"
    // becomes 0 and 2. In "2,,x,4" the empty part and the x are passed over and the rest is kept.
    CHECK(level.Words[0].OpenedLetters == std::vector<int32_t>{0, 2});
    CHECK(level.Words[1].OpenedLetters == std::vector<int32_t>{1, 3});
    CHECK(level.Words[2].OpenedLetters.empty());
}

TEST_CASE("A kitchen knows which upgrades improve its work") {
    const auto config = Read<KitchenConfig>(R"(<root><kitchen name="Rido">
        <machines><machine name="oven" upgrade="speed"/><machine upgrade="speed" plate_upgrade="plates"/></machines>
        <foods><food name="cake" upgrade=""/></foods></kitchen></root>)");
    REQUIRE(config.KitchenBalance);
    CHECK(config.KitchenBalance->Id == KitchenId{"Rido"});
    // Without a plate upgrade of its own a machine uses its ordinary upgrade for the plates, too.
    // An empty upgrade of a food is stored as "None".
    CHECK(config.KitchenBalance->Machines.at(0).GetPlateUpgrade() == "speed");
    CHECK(config.KitchenBalance->Machines.at(1).GetPlateUpgrade() == "plates");
    CHECK(config.KitchenBalance->Foods.at(0).Upgrade == "None");

    const auto upgrades = Read<UpgradesInfo>(R"(<x>
        <upgrade name="empty"/>
        <upgrade name="one"><level price_soft="5"/></upgrade>
        <upgrade name="one portion"><level portions="1"/></upgrade>
        <upgrade name="dearer"><level portions="2"/><level portions="2" food_price="5"/></upgrade>
        <upgrade name="faster"><level cook_time="5s"/><level cook_time="4s"/></upgrade>
        <upgrade name="faster"><level/></upgrade></x>)");
    // An upgrade counts when it improves the work. A lone level with one portion does, and so does
    // cooking in 4 s after 5 s. A price alone does not, nor do two levels with the same 2
    // portions, even with a higher food price. An upgrade without levels must not fail.
    std::string efficient;
    for (const UpgradeInfo& upgrade : upgrades.Upgrades) {
        if (upgrade.IsEfficiencyUpgrade()) efficient += upgrade.Name + ",";
    }
    CHECK(efficient == "one portion,faster,");
    // The first of two equal names is found, and upper and lower case matter. The pointer leads
    // into the list itself, so it is valid as long as that list is unchanged.
    CHECK(upgrades.GetUpgradeByName("faster") == &upgrades.Upgrades[4]);
    CHECK(!upgrades.GetUpgradeByName("Faster"));
    CHECK(upgrades.Upgrades[1].ToString() == "one Rerorod.Core.Config.UpgradeLevelInfo");
    // Levels the document does not mention are -1, which keeps them apart from a real level 0.
    CHECK(upgrades.Upgrades[1].Levels.at(0).UnlockLevel == -1);
    CHECK(upgrades.Upgrades[1].Levels.at(0).RecommendationLevel == -1);
}

TEST_CASE("Boosters and rounds keep sensible values where the document has none") {
    const auto booster = Read<BoosterInfo>(R"(<booster type="ClueBonus"/>)");
    CHECK(booster.Type == BoosterType::ClueBonus);
    // These values come from the class, since the document gives just the type: packs of 3 or of
    // 1, depending on the flag, and a price of 10.
    CHECK(booster.GetPackCount(false) == 3);
    CHECK(booster.GetPackCount(true) == 1);
    CHECK(booster.BoosterPrice == 10);
    CHECK(Read<BalanceInfo>("<balance/>").BoosterParams.BookWorm.OpenLettersAmount == 0);

    const auto rounds = Read<PrestigeSettingsConfig>(R"(<root><rounds>
        <round balance_variant="Easy"/><round><condition value="2"/></round></rounds></root>)")
                            .Rounds;
    REQUIRE(rounds.size() == 2);
    // A round without a condition holds none, so callers have to test for it before they use it.
    // The condition with value 2 and no other attribute accepts 3.
    CHECK(!rounds[0].Condition);
    CHECK(rounds[1].Condition->CheckValue(3));
    CHECK(rounds[1].Variant.empty());
}

TEST_CASE("Recommendations list boosters by name") {
    using enum BoosterType;
    using States = Runtime::OrderedMap<BoosterType, bool>;
    const struct {
        const char* Required;
        const char* Recommended;
        States RequiredStates;
        std::vector<BoosterType> RecommendedBoosters;
        size_t Errors;
    } cases[] = {
        {"BookWorm !ClueBonus",
         "LetterClue BookWorm",
         {{BookWorm, true}, {ClueBonus, false}},
         {LetterClue, BookWorm},
         0},
        {"3", "LetterClue LetterClue", {{BookWorm, true}}, {LetterClue, LetterClue}, 0},
        {"BookWorm  ClueBonus", "None", {{BookWorm, true}, {ClueBonus, true}}, {BoosterType::None}, 1},
        {"!!BookWorm", "bookworm", {}, {}, 2},
        {" ", "LetterClue", {}, {LetterClue}, 2},
    };
    LogRecorder log;
    for (const auto& [required, recommended, states, boosters, errors] : cases) {
        CAPTURE(required);
        BoosterRecommendation rule;
        rule.RequiredBoostersStatesRaw = required;
        rule.RecommendedBoosterRaw = recommended;
        rule.OnAfterParsing();
        CHECK(rule.RequiredBoostersStates == states);
        CHECK(rule.RecommendedBoosters == boosters);
        CHECK(log.Take().size() == errors);
    }
    // Here the whole rule is refused: without either attribute it means nothing, and a booster
    // cannot be required and forbidden at once.
    for (const char* unusable :
         {R"(<x recommended_boosters="BookWorm"/>)", R"(<x required_boosters_availability="BookWorm"/>)",
          R"(<x required_boosters_availability="BookWorm !BookWorm" recommended_boosters="3"/>)"}) {
        CAPTURE(unusable);
        CHECK_THROWS_AS(Read<BoosterRecommendation>(unusable), Runtime::ArgumentException);
    }
}

TEST_CASE("Tutorials belong to a range of levels") {
    const struct {
        const char* Level;
        int32_t From, To;
        const char* Error;
    } cases[] = {
        {"", -1, -1, nullptr},     {"7", 7, 7, nullptr},         {"3-12", 3, 12, nullptr},
        {"20+", 20, -1, nullptr},  {"-5", -1, -1, "FromLevel!"}, {"x", -1, -1, "FromLevel!"},
        {"5-", 5, -1, "ToLevel!"}, {"5-x", 5, -1, "ToLevel!"},
    };
    LogRecorder log;
    for (const auto& [level, from, to, error] : cases) {
        CAPTURE(level);
        TutorialInfo tutorial;
        tutorial.Name = "Coins";
        tutorial.Level = level;
        tutorial.OnAfterParsing();
        CHECK(tutorial.FromLevel == from);
        CHECK(tutorial.ToLevel == to);
        CHECK(log.Take() == (error ? Texts{"Error: TutorialInfo parse error (tutorial Coins): cannot parse " +
                                           std::string(error)}
                                   : Texts()));
    }

    const auto config =
        Read<TutorialsConfig>(R"(<root><add_boosters><booster_info type="BookWorm" amount="2"/></add_boosters>
        <tutorials><tutorial name="Coins" restaurant="Common" scene_type="Room">
            <requirement><tutorial name="First"/></requirement>
            <prohibited_if_played><tutorial name="Last"/></prohibited_if_played></tutorial></tutorials></root>)");
    // Tutorials are switched on unless the document says otherwise.
    CHECK(config.Enabled);
    CHECK(config.BoostersToAddAfterTutorial.at(0).BoosterType == BoosterType::BookWorm);
    CHECK(config.BoostersToAddAfterTutorial[0].Amount == 2);
    CHECK(config.Tutorials.at(0).Restaurant == "Common");
    // Both lists hold names of other tutorials: those that must come first, and those that rule
    // this one out once played.
    CHECK(config.Tutorials[0].RequirementTutorials.at(0).Name == "First");
    CHECK(config.Tutorials[0].ProhibitedIfPlayed.at(0).Name == "Last");
}

TEST_CASE("Payers and others have lists of their own for the variants of configs") {
    const auto config = Read<AbTestConfigSelectorConfig>(R"(<root>
        <non_payers><country_config country_code="US" variant="b"/></non_payers>
        <payers><country_config country_code="ALL" next_restaurant_variant="c"/></payers></root>)");
    REQUIRE(config.PayerSelectionInfo.size() == 1);
    // The lists must not be mixed up: each group has one entry with a different attribute set, "c"
    // for the next restaurant and "b" as the fallback.
    CHECK(config.PayerSelectionInfo[0].NextRestaurantConfigVariant == "c");
    REQUIRE(config.NonPayersConfigsInfo.size() == 1);
    CHECK(config.NonPayersConfigsInfo[0].FallbackConfigVariant == "b");
}

TEST_CASE("Tools learn from which catalogs the texts of levels and kitchens are taken") {
    using Catalogs = Runtime::OrderedSet<std::string>;
    // Works from the described classes alone and follows nested types, so the catalogs of phrases
    // turn up under the config that contains them. The result is a set: a catalog used by several
    // members appears once. A member that gets a new catalog has to be added to the expected names
    // here.
    const QL::ObjectStateSerializer tool(ConfigClasses());
    CHECK(tool.GetCustomValues(Runtime::TypeOf<GameLevelsConfig>(), QL::PropertyFilters::All) ==
          Catalogs{"AliasName", "ThemeName", "PhraseRawName", "PhraseCryptedName", "AuthorName", "Hint",
                   "RewardName"});
    CHECK(tool.GetCustomValues(Runtime::TypeOf<KitchenConfig>(), QL::PropertyFilters::All) ==
          Catalogs{"UpgradeName", "FoodName", "VisitorName"});
}
