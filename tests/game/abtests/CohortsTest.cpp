#include <doctest/doctest.h>

#include "game/config/abtests/AbTestConfig.h"
#include "game/core/abtests/AbTestUtils.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

static const AbTestUtils utils{QL::LogFormatCallback([](auto...) {})};

TEST_CASE("a device's A/B id never changes, or its player would change groups") {
    CHECK(AbTestUtils::GetStableHashCode("abc") == 1099313834);
    CHECK(AbTestUtils::GetId("0123456789abcdef0123456789abcdef") == "1afb3c929f5076b3b32ea4a056f5c4dd");
    CHECK(AbTestUtils::GetIdOffset("letter_size", 31) == 7);
    CHECK(AbTestUtils::GetIdOffset("letter_size", 2) == 2);
}

TEST_CASE("two digits of the id split devices evenly and independently") {
    int quarters[4] = {};
    for (int device = 0; device < 4000; ++device) {
        const std::string id = AbTestUtils::GetId("device" + std::to_string(device));
        ++quarters[2 * (id.front() > '7') + (id.back() > '7')];
    }
    for (const int count : quarters) CHECK(std::abs(count - 1000) < 100);
}

TEST_CASE("a cohort is cut out of the id wherever a test starts") {
    const std::string id = "0123456789abcdefFEDCBA9876543210";
    for (const auto& [start, length, cohort] : std::vector<std::tuple<int, int, std::string>>{{-1, 4, "3210"},
                                                                                              {28, 4, "3210"},
                                                                                              {30, 4, "0123"},
                                                                                              {40, 4, "89ab"},
                                                                                              {70, 4, "3210"},
                                                                                              {0, 33, ""},
                                                                                              {0, 0, ""},
                                                                                              {3, -2, ""}})
        CHECK(utils.GetCohort(id, start, length) == cohort);
}

TEST_CASE("the first group whose range holds the cohort is chosen, and ranges count upward only") {
    LogRecorder log;
    using Groups = std::vector<AbTestGroupInfo>;
    const Groups halves = {{"a", "0000", "7FFF"}, {"b", " 8000 ", "ffff"}};
    for (const auto& [groups, cohort, chosen] :
         std::vector<std::tuple<Groups, int, std::string>>{{halves, 0x7FFF, "a"},
                                                           {halves, 0x8000, "b"},
                                                           {halves, 0x10000, ""},
                                                           {{{"a", "8", "F"}, {"b", "0", "7"}}, 3, ""},
                                                           {{{"a", "0", "8"}, {"b", "5", "F"}}, 6, "a"},
                                                           {{{"a", "G", "F"}, {"b", "0", "7"}}, 3, "b"}}) {
        const AbTestGroupInfo* group = utils.SelectCurrentTestGroup(cohort, groups);
        CHECK((group ? group->Name : "") == chosen);
    }
    CHECK(log.Take() == Texts{"Exception: AbTestParseException: TryParseCohortValues: wrong group cohort min "
                              "value string format 'G'"});
}

TEST_CASE("digits are scaled with halves to the even neighbour") {
    CHECK(AbTestUtils::GenerateCohortDigit(1, 10, 4) == 2);
    CHECK(AbTestUtils::Remap(3, 2, 6, 10, 30) == 15);
}
