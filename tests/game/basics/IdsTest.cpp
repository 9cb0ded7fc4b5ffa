/*
 * Checks how ids, enumerations, conditions, country lists and versions are read from text and
 * written back. Tables pair an input with its expected result, and CAPTURE names the row that
 * fails. Malformed input matters as much as good input here: the readers answer with a default or
 * a refusal, and the log is compared where a message is part of the contract. The JSON and XML
 * cases go through the real serializers, so they also cover the registration of converters and
 * value forms.
 */
#include <doctest/doctest.h>

#include "engine/xml/XmlDocument.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/basics/ids/LevelId.h"
#include "game/basics/ids/LevelIdJson.h"
#include "game/basics/text/RomanNumber.h"
#include "game/config/ConditionalValue.h"
#include "game/config/ConfigParser.h"
#include "game/config/CountryInfo.h"
#include "game/events/SceneEvents.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/configs/serializer/CustomXmlSerializer.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using enum LevelHandlerType;

// Builds the expected id without parsing; even an empty kitchen or a negative index is kept, which
// lets the table describe invalid ids.
static LevelId Id(std::string kitchen, int32_t index, LevelHandlerType type = Regular) {
    return {{std::move(kitchen)}, index, type};
}

TEST_CASE("A level id reads whatever it is given and writes one form") {
    // The text is parsed into the id, and the id is written on its own, so the last column may
    // differ from the first. The type is read by name in either case or by number, and an unknown
    // one becomes Regular. An index that is no number, or too large for 32 bits like 99999999999,
    // becomes 0, which is still valid. A fourth part is ignored. Regular and CrosswordRegular are
    // both left out of the written text.
    const struct {
        const char* Text;
        LevelId Id;
        const char* Written;
    } cases[] = {
        {"Rido,5", Id("Rido", 5), "Rido,5"},
        {"Words,3,Prestige", Id("Words", 3, Prestige), "Words,3,Prestige"},
        {"Words,3,prestige", Id("Words", 3, Prestige), "Words,3,Prestige"},
        {"Words,3,1", Id("Words", 3, Prestige), "Words,3,Prestige"},
        {"Rido,7,CrosswordRegular", Id("Rido", 7, CrosswordRegular), "Rido,7"},
        {"Rido,abc", Id("Rido", 0), "Rido,0"},
        {"Rido,5,Bogus", Id("Rido", 5), "Rido,5"},
        {"Rido, +5 ,Prestige,x", Id("Rido", 5, Prestige), "Rido,5,Prestige"},
        {"Rido,99999999999", Id("Rido", 0), "Rido,0"},
        {"Rido,-1", Id("Rido", -1), "Unknown"},
        {",5", Id("", 5), "Unknown"},
        {"Unknown", {}, "Unknown"},
        {"", {}, "Unknown"},
    };
    for (const auto& [text, id, written] : cases) {
        CAPTURE(text);
        CHECK(LevelId::TryParse(text) == id);
        CHECK(id.ToString() == written);
        // Validity follows from the last column: an id is invalid exactly when it is written as
        // "Unknown". The std::string makes this a comparison of contents, not of pointers.
        CHECK(id.IsValid() == (std::string("Unknown") != written));
    }
    CHECK(Id("", 5).RestaurantName().empty());
    // The index counts from 0, the shown number from 1.
    CHECK(Id("Rido", 0).ToStartLevelString() == "Scene 1");
}

TEST_CASE("An invalid level id is logged on demand") {
    LogRecorder log;
    // The flag controls the message, not the answer; neither a silent failure nor a valid id
    // leaves anything in the log.
    CHECK(!LevelId::CheckLevelValid({}, false));
    CHECK(LevelId::CheckLevelValid(Id("Rido", 0), true));
    CHECK(log.Take().empty());
    CHECK(!LevelId::CheckLevelValid({}, true));
    CHECK(log.Take() == Texts{"Error: LevelId.CheckLevelValid: level id \"Unknown\" is null or invalid"});
}

TEST_CASE("Saves hold level ids as objects and as keys") {
    const QL::ObjectJsonSerializer json({.Converters = LevelIdConverters()});
    const LevelId id = Id("Words", 3, Prestige);
    CHECK(json.ToJson(id) == R"({"level":"Words,3,Prestige"})");
    CHECK(json.ToObject<LevelId>(json.ToJson(id)) == id);
    CHECK(json.ToJson(KitchenId{"Rido"}) == R"("Rido")");
    CHECK(json.ToObject<KitchenId>(R"("Rido")") == KitchenId{"Rido"});
    // Anything but the expected object gives the default id and no exception. The last text does
    // hold a valid level, but another property stands before it, and that is enough to refuse it.
    for (const char* other : {"5", "null", R"("Rido,2")", "{}", R"({"other":1,"level":"Rido,2"})"}) {
        CAPTURE(other);
        CHECK(json.ToObject<LevelId>(other) == LevelId());
    }

    using Tries = Runtime::OrderedMap<LevelId, int32_t>;
    const Tries tries{{Id("Rido", 1), 2}, {id, 3}};
    // JSON keys have to be strings, so as a key the id is its bare text without the "level" object
    // around it.
    CHECK(json.ToJson(tries) == R"({"Rido,1":2,"Words,3,Prestige":3})");
    CHECK(json.ToObject<Tries>(json.ToJson(tries)) == tries);
    // For a repeated key the later value wins: 7 replaces 2.
    CHECK(json.ToObject<Tries>(R"({"Rido,1":2,"Rido,1":7})") == Tries{{Id("Rido", 1), 7}});
}

/// What config XML makes of an enumeration, and what it writes for the value.
template <class E>
static std::string Form(std::string_view text) {
    const QL::ValueForm* form = ConfigClasses()->GetValueForm(Runtime::TypeOf<E>());
    // The zero here is not what an unreadable text leaves behind: LevelLimitType ends at -1 below,
    // so Parse stores the default itself.
    E value{};
    form->Parse(text, "", &value);
    return std::to_string(static_cast<int32_t>(value)) + " " + form->Serialize(&value, "");
}

TEST_CASE("Config documents hold enumerations in four forms") {
    LogRecorder log;
    // The first use may log while the classes are set up. Taking the log here keeps such lines out
    // of the counts in the subcases.
    ConfigClasses();
    log.Take();
    SUBCASE("readable texts") {
        CHECK(Form<DifficultyGrade>("HARD") == "1 Hard");
        // A number without a name is kept and written as a number.
        CHECK(Form<DifficultyGrade>("7") == "7 7");
        CHECK(Form<LevelLimitType>("nonlimit") == "3 nonLimit");
        CHECK(Form<PurchaseType>("StarterPack") == "2 starterpack");
        CHECK(Form<RewardItemType>("endlessenergy") == "5 EndlessEnergy");
        // This form reads the value but writes an empty text, hence the bare space after the
        // number.
        CHECK(Form<OfferRewardTextType>("disabled") == "1 ");
        CHECK(Form<RateDialogueType>("Store") == "1 ");
        CHECK(Form<CurrencyType>("2") == "2 Prestige");
        // Flags are joined by commas: the two names combine to 5, and a space is added after the
        // comma on writing.
        CHECK(Form<SaleShowTrigger>("Meta,LevelWon") == "5 Meta, LevelWon");
        CHECK(Form<AppStore>("Google") == "1 Google");
        CHECK(Form<QL::BundlesType>("hd") == "3 HD");
        CHECK(log.Take().empty());
    }
    SUBCASE("unreadable texts give the default and one line in the log") {
        CHECK(Form<DifficultyGrade>("Tough") == "0 Normal");
        CHECK(Form<LevelLimitType>("limit") == "-1 Unknown");
        CHECK(Form<CurrencyType>("soft") == "0 0");
        // Three unreadable texts, three lines.
        CHECK(log.Take().size() == 3);
    }
}

TEST_CASE("Boosters have categories") {
    using Extensions = BoosterTypeExtensions;
    CHECK(Extensions::GetBoosterCategoryName(BoosterType::CandleLight) == "pre_level");
    CHECK(Extensions::GetBoosterCategoryName(BoosterType::LetterClue) == "in_level");
    CHECK(Extensions::GetBoosterCategoryName(BoosterType::None) == "hidden");
    CHECK(Extensions::GetBoosterCategoryName(static_cast<BoosterType>(150)) == "hidden");
    CHECK(Extensions::IsHiddenBooster(static_cast<BoosterType>(100)));
    CHECK_FALSE(Extensions::IsHiddenBooster(BoosterType::LetterClue));
    CHECK(Extensions::GetBoosterTypeByName("ClueBonus") == BoosterType::ClueBonus);
    CHECK(Extensions::GetBoosterTypeByName("10") == BoosterType::LetterClue);
    // Names are matched with their case, unlike in the config forms above, though digits are
    // accepted; a miss gives None and no error.
    CHECK(Extensions::GetBoosterTypeByName("cluebonus") == BoosterType::None);
}

TEST_CASE("A conditional value judges numbers by its config") {
    // Without a value every probe passes. A value without a condition means strictly greater, so 5
    // refuses 5 and accepts 5.5. Interval bounds belong to the interval: [5, 10] accepts both 5
    // and 10. Reversed, single, unreadable, surplus or absent bounds accept nothing.
    const struct {
        const char* Config;
        std::vector<double> Accepted;  // of 3, 5, 5.5, 10 and 11
    } cases[] = {
        {R"(<x/>)", {3, 5, 5.5, 10, 11}},
        {R"(<x value="5"/>)", {5.5, 10, 11}},
        {R"(<x value="5" condition="greaterequals"/>)", {5, 5.5, 10, 11}},
        {R"(<x value="5" condition="Equal"/>)", {5}},
        {R"(<x value="5" condition="LessEquals"/>)", {3, 5}},
        {R"(<x value="5" condition="Less"/>)", {3}},
        {R"(<x value="5" condition="None"/>)", {}},
        {R"(<x condition="Interval" interval="[5, 10]"/>)", {5, 5.5, 10}},
        {R"(<x condition="Interval" interval="[10,3]"/>)", {}},
        {R"(<x condition="Interval" interval="[5]"/>)", {}},
        {R"(<x condition="Interval" interval="a,5"/>)", {}},
        {R"(<x condition="Interval" interval="1,20,3"/>)", {}},
        {R"(<x condition="Interval"/>)", {}},
    };
    for (const auto& [config, accepted] : cases) {
        CAPTURE(config);
        ConditionalValue condition;
        // Broken intervals have to parse successfully too; they show up later as a condition that
        // refuses everything.
        REQUIRE(ConfigParser().ParseConfig(condition, Engine::XmlDocument::Parse(config).Root()));
        std::vector<double> passed;
        for (const double number : {3.0, 5.0, 5.5, 10.0, 11.0}) {
            if (condition.CheckValue(number)) passed.push_back(number);
        }
        CHECK(passed == accepted);
        // NaN is refused even by the empty config, which lets all five probes through.
        CHECK(!condition.CheckValue(std::numeric_limits<double>::quiet_NaN()));
    }
}

TEST_CASE("A country list allows or ignores") {
    // An empty list allows everyone. Codes with "!" alone shut out just those named, while one
    // plain code turns the list into the complete set of allowed countries: "US,!RU" refuses GB
    // although it is not mentioned. In "US,!US" the plain entry wins. Spaces around codes do not
    // count, but case does, so "us" fails against "US,GB".
    const struct {
        const char* Countries;
        const char* Allowed;  // of US, us, GB and BY
    } cases[] = {{"", "US us GB BY "}, {"US,GB", "US GB "},    {"!RU, !BY", "US us GB "},
                 {"US,!RU", "US "},    {" GB , BY", "GB BY "}, {"US,!US", "US "}};
    for (const auto& [countries, allowed] : cases) {
        CAPTURE(countries);
        std::string passed;
        for (const char* code : {"US", "us", "GB", "BY"}) {
            if (CountryInfo(countries).IsCountryAllowed(code)) passed += std::string(code) + " ";
        }
        CHECK(passed == allowed);
    }
}

TEST_CASE("Numbers have a Roman form up to 3999") {
    // Built from 1000, 900, 90 and 4, that is M, CM, XC and IV.
    CHECK(ToRoman(1994) == "MCMXCIV");
    CHECK(ToRoman(3999) == "MMMCMXCIX");
    for (const int32_t none : {0, -1, 4000}) CHECK(ToRoman(none).empty());
}

TEST_CASE("A new client version tells which part of it changed") {
    using enum VersionChangeReason;
    // Takes the last version first and the current one second; swapping them would turn a release
    // into a downgrade.
    const auto reason = [](const char* last, const char* current) {
        return GameVersionChanged(last, current).ChangeReason;
    };
    CHECK(reason("", "1.2.3") == FirstSession);
    CHECK(reason("1.2.3", "1.3.0") == NewRelease);
    CHECK(reason("1.2.3", "1.2.3") == VersionChangeReason::Unknown);
    CHECK(reason("2.0.0", "1.9.9") == Downgrade);
    CHECK(reason("1.2.3.0", "1.2.3.1") == NewBuild);
    CHECK(reason("1.2.3", "1.2.3.1") == VersionChangeReason::Unknown);
    // A current version that cannot be read counts as lower than the last one.
    CHECK(reason("1.2.3", "1.x") == Downgrade);
}
