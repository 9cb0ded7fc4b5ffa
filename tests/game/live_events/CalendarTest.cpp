#include "game/environment/Installation.h"

TEST_CASE_FIXTURE(Installation, "the log says once what an event of the calendar lacks") {
    Edit("Events/CascadeEventPatternConfig", R"(<pattern id="letters_2027_01_04">)",
         R"(<pattern id="lettres">)");
    Edit("Events/CascadeEventConfig", R"(<reward_pack name="stage_4">)", R"(<reward_pack name="stage_5">)");
    Edit("Events/TournamentConfig", R"(reward_id=")", R"(reward_id="no_)");
    Start();
    const std::string log = Runtime::Join("\n", Log.Take());
    CHECK(log.find("The event letters_2027_01_04 has no pattern") != log.npos);
    CHECK(log.find("The event letters_2027_01_04 names the reward stage_4, which") != log.npos);
    CHECK(log.find("names the reward no_") != log.npos);
    State().TryRefreshConfigs();
    CHECK(Log.Take() == Texts{});
}
