#include "game/config/boosters/BoostersRecommendationsConfig.h"

#include "game/utils/RerorodLogTag.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(BoosterRecommendation, "Rerorod.Core.Config.BoosterRecommendation")
{
    type.config("boosters_recommendation");
    type.member("RequiredBoostersStatesRaw", &BoosterRecommendation::RequiredBoostersStatesRaw)
        .config("required_boosters_availability");
    type.member("MinDifficulty", &BoosterRecommendation::MinDifficulty).config("min_difficulty");
    type.member("MaxDifficulty", &BoosterRecommendation::MaxDifficulty).config("max_difficulty");
    type.member("OnlyOnLevelFail", &BoosterRecommendation::OnlyOnLevelFail).config("only_on_level_fail");
    type.member("RecommendedBoosterRaw", &BoosterRecommendation::RecommendedBoosterRaw)
        .config("recommended_boosters");
}

DESCRIBE(BoosterRecommendationsGroups, "Rerorod.Core.Config.BoosterRecommendationsGroups")
{
    type.config("boosters_recommendations");
    type.member("StartLevelWindowRecommendationInfo",
                &BoosterRecommendationsGroups::StartLevelWindowRecommendationInfo)
        .config("booster_recommendation", {.parent = "start_window_recommendation"});
    type.member("LoseLevelBoosterWindowRecommendationInfo",
                &BoosterRecommendationsGroups::LoseLevelBoosterWindowRecommendationInfo)
        .config("booster_recommendation", {.parent = "lose_level_booster_window_recommendation"});
}

DESCRIBE(BoostersRecommendationsConfig, "Rerorod.Core.Config.BoostersRecommendationsConfig")
{
    type.config("root");
    type.member("BoostersRecommendationGroups", &BoostersRecommendationsConfig::BoostersRecommendationGroups)
        .config("boosters_recommendations");
}

namespace {

std::vector<std::string> SplitBoosters(const std::string& text, const char* name) {
    if (text.empty()) throw Runtime::ArgumentNullException(name);
    return Runtime::Split(text, " ");
}

/// The exact name, or a number.
std::optional<BoosterType> ParseBooster(std::string_view text) {
    if (const std::optional<int64_t> value = Runtime::TypeOf<BoosterType>().ParseEnum(text))
        return static_cast<BoosterType>(*value);
    QL::Log::TraceError(RerorodLogTag::Utils, "Can't parse enum value " + std::string(text));
    return {};
}

}  // namespace

void BoosterRecommendation::OnAfterParsing() {
    for (std::string_view text : SplitBoosters(RequiredBoostersStatesRaw, "RequiredBoostersStatesRaw")) {
        const bool mustHave = !text.starts_with('!');
        if (!mustHave) text.remove_prefix(1);
        if (const std::optional<BoosterType> booster = ParseBooster(text))
            RequiredBoostersStates.Add(*booster, mustHave);
    }
    for (const std::string& text : SplitBoosters(RecommendedBoosterRaw, "RecommendedBoosterRaw")) {
        if (const std::optional<BoosterType> booster = ParseBooster(text))
            RecommendedBoosters.push_back(*booster);
    }
}

}  // namespace Rerorod
