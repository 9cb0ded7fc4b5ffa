#include "game/config/tutorials/TutorialsConfig.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(RequirementTutorialInfo, "Rerorod.Core.Config.RequirementTutorialInfo") {
    type.config("requirement");
    type.member("Name", &RequirementTutorialInfo::Name).config("name");
    type.member("Restaurant", &RequirementTutorialInfo::Restaurant).config("restaurant");
}

DESCRIBE(ProhibitionTutorialInfo, "Rerorod.Core.Config.ProhibitionTutorialInfo") {
    type.config("requirement");
    type.member("Name", &ProhibitionTutorialInfo::Name).config("name");
    type.member("Restaurant", &ProhibitionTutorialInfo::Restaurant).config("restaurant");
}

DESCRIBE(TutorialInfo, "Rerorod.Core.Config.TutorialInfo") {
    type.config("tutorial");
    type.base<RequirementTutorialInfo>();
    type.member("TutorialSceneType", &TutorialInfo::TutorialSceneType).config("scene_type");
    type.member("RequirementTutorials", &TutorialInfo::RequirementTutorials)
        .config("tutorial", {.parent = "requirement"});
    type.member("ProhibitedIfPlayed", &TutorialInfo::ProhibitedIfPlayed)
        .config("tutorial", {.parent = "prohibited_if_played"});
    type.member("Level", &TutorialInfo::Level).config("level");
}

DESCRIBE(TutorialBoosterInfo, "Rerorod.Core.Config.TutorialBoosterInfo") {
    type.config("booster_info");
    type.member("BoosterType", &TutorialBoosterInfo::BoosterType).config("type");
    type.member("Amount", &TutorialBoosterInfo::Amount).config("amount");
}

DESCRIBE(TutorialsConfig, "Rerorod.Core.Config.TutorialsConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"tutorials"}});
    type.member("Enabled", &TutorialsConfig::Enabled)
        .config("enabled", {.mode = Runtime::SerializationMode::TrySkipDefaultValue});
    type.member("BoostersToAddAfterTutorial", &TutorialsConfig::BoostersToAddAfterTutorial)
        .config("booster_info", {.parent = "add_boosters"});
    type.member("Tutorials", &TutorialsConfig::Tutorials).config("tutorial", {.parent = "tutorials"});
}

void TutorialInfo::OnAfterParsing() {
    if (Level.empty()) return;
    const auto read = [this](std::string_view text, const char* bound, int32_t& level) {
        const std::optional<int32_t> number = Runtime::ParseStrictInt32(text);
        if (number)
            level = *number;
        else
            QL::Log::TraceErrorFormat(RerorodLogTag::State,
                                      "TutorialInfo parse error (tutorial {0}): cannot parse {1}!", Name,
                                      bound);
        return number.has_value();
    };

    constexpr const char* Separators = "+-";
    const std::string_view text = Level;
    const size_t separator = text.find_first_of(Separators);
    if (!read(text.substr(0, separator), "FromLevel", FromLevel)) return;
    if (separator == std::string_view::npos) {
        ToLevel = FromLevel;
    } else if (text[separator] == '-') {
        const std::string_view rest = text.substr(separator + 1);
        read(rest.substr(0, rest.find_first_of(Separators)), "ToLevel", ToLevel);
    }
}

}  // namespace Rerorod
