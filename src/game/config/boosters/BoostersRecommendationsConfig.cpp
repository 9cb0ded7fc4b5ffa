/*
 * Reads the rules that recommend boosters and turns their text lists into typed ones. The raw
 * strings are filled from the document first; OnAfterParsing then splits them at blanks, and
 * ParseBooster translates the words one by one. A missing list stops the rule with an exception,
 * while an unknown booster is only logged and left out.
 */
#include "game/config/boosters/BoostersRecommendationsConfig.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/ConfigUtils.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(BoosterRecommendation, "Rerorod.Core.Config.BoosterRecommendation") {
    type.config("boosters_recommendation");
    type.member("RequiredBoostersStatesRaw", &BoosterRecommendation::RequiredBoostersStatesRaw)
        .config("required_boosters_availability");
    type.member("MinDifficulty", &BoosterRecommendation::MinDifficulty).config("min_difficulty");
    type.member("MaxDifficulty", &BoosterRecommendation::MaxDifficulty).config("max_difficulty");
    type.member("OnlyOnLevelFail", &BoosterRecommendation::OnlyOnLevelFail).config("only_on_level_fail");
    type.member("RecommendedBoosterRaw", &BoosterRecommendation::RecommendedBoosterRaw)
        .config("recommended_boosters");
}

DESCRIBE(BoosterRecommendationsGroups, "Rerorod.Core.Config.BoosterRecommendationsGroups") {
    type.config("boosters_recommendations");
    // Both lists use the same element name, "booster_recommendation"; only the parent tells the
    // rules for the start window from those for a lost level.
    type.member("StartLevelWindowRecommendationInfo",
                &BoosterRecommendationsGroups::StartLevelWindowRecommendationInfo)
        .config("booster_recommendation", {.parent = "start_window_recommendation"});
    type.member("LoseLevelBoosterWindowRecommendationInfo",
                &BoosterRecommendationsGroups::LoseLevelBoosterWindowRecommendationInfo)
        .config("booster_recommendation", {.parent = "lose_level_booster_window_recommendation"});
}

DESCRIBE(BoostersRecommendationsConfig, "Rerorod.Core.Config.BoostersRecommendationsConfig") {
    type.config("root");
    type.member("BoostersRecommendationGroups", &BoostersRecommendationsConfig::BoostersRecommendationGroups)
        .config("boosters_recommendations");
}

namespace {

/// The exact name, or a number.
std::optional<BoosterType> ParseBooster(std::string_view text) {
    if (const std::optional<int64_t> value = Runtime::TypeOf<BoosterType>().ParseEnum(text))
        return static_cast<BoosterType>(*value);
    // The empty result makes the caller pass over this word and go on with the rest of the list.
    QL::Log::TraceError(RerorodLogTag::Utils, "Can't parse enum value " + std::string(text));
    return {};
}

}  // namespace

// Adds to the parsed lists without emptying them, so it should run once for an object: a second
// run would meet the required boosters again and count them as duplicates.
void BoosterRecommendation::OnAfterParsing() {
    const std::string& required = RequireText(RequiredBoostersStatesRaw, "RequiredBoostersStatesRaw");
    for (std::string_view text : Runtime::Split(required, " ")) {
        // "BookWorm !ClueBonus" stores BookWorm as true and ClueBonus as false. The mark has to go
        // before parsing, as it is no part of the enum name.
        const bool mustHave = !text.starts_with('!');
        if (!mustHave) text.remove_prefix(1);
        // The booster alone is the key, so "BookWorm !BookWorm" is a duplicate as well, although
        // the two words ask for opposite things.
        if (const std::optional<BoosterType> booster = ParseBooster(text))
            RequiredBoostersStates.Add(*booster, mustHave);
    }
    const std::string& recommended = RequireText(RecommendedBoosterRaw, "RecommendedBoosterRaw");
    for (const std::string& text : Runtime::Split(recommended, " ")) {
        // Keeps the order of the document and any repeats, unlike the map above. A "!" has no
        // meaning in this list and is not removed.
        if (const std::optional<BoosterType> booster = ParseBooster(text))
            RecommendedBoosters.push_back(*booster);
    }
}

}  // namespace Rerorod
