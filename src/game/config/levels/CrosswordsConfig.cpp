#include "game/config/levels/CrosswordsConfig.h"

#include "game/config/levels/LevelFaults.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(CrosswordsLettersInfo, "Rerorod.Core.Config.CrosswordsLettersInfo") {
    type.config("letters");
    type.member("RawValue", &CrosswordsLettersInfo::RawValue).config("value");
}

DESCRIBE(CrosswordsRidoInfo, "Rerorod.Core.Config.CrosswordsRidoInfo") {
    type.config("rido");
    type.member("Text", &CrosswordsRidoInfo::Text).config("text");
    type.member("Row", &CrosswordsRidoInfo::Row).config("row");
    type.member("Column", &CrosswordsRidoInfo::Column).config("column");
    type.member("Direction", &CrosswordsRidoInfo::Direction).config("direction");
    type.member("RawOpenedLetters", &CrosswordsRidoInfo::RawOpenedLetters).config("opened_letters");
}

DESCRIBE(CrosswordsLevelInfo, "Rerorod.Core.Config.CrosswordsLevelInfo") {
    type.config("level");
    type.member("LevelNumber", &CrosswordsLevelInfo::LevelNumber).config("number");
    type.member("GridWidth", &CrosswordsLevelInfo::GridWidth).config("grid_width");
    type.member("GridHeight", &CrosswordsLevelInfo::GridHeight).config("grid_height");
    type.member("Visual", &CrosswordsLevelInfo::Visual).config("visual");
    type.member("DifficultyGrade", &CrosswordsLevelInfo::DifficultyGrade)
        .config("difficulty_grade", {.mode = TrySkipDefaultValue});
    type.member("LettersInfo", &CrosswordsLevelInfo::LettersInfo).config("letters");
    type.member("Words", &CrosswordsLevelInfo::Words).config("rido", {.parent = "words"});
    type.member("RewardInfos", &CrosswordsLevelInfo::RewardInfos)
        .config("reward", {.parent = "rewards", .mode = TrySkipDefaultValue});
}

DESCRIBE(CrosswordsConfig, "Rerorod.Core.Config.CrosswordsConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"levels/level"}});
    type.member("Levels", &CrosswordsConfig::Levels).config("level", {.parent = "levels"});
}

void CrosswordsLettersInfo::OnAfterParsing() {
    Letters = Runtime::ToUtf16(Runtime::ToUpper(RawValue));
}

void CrosswordsRidoInfo::OnAfterParsing() {
    for (const std::string& position : Runtime::Split(Runtime::ReplaceAll(RawOpenedLetters, " ", ""), ",")) {
        if (const std::optional<int32_t> number = Runtime::ParseStrictInt32(position))
            OpenedLetters.push_back(*number - 1);
    }
}

std::u16string CrosswordsRidoInfo::Letters() const {
    return Runtime::ToUtf16(Runtime::ToUpper(Text));
}

int32_t CrosswordsRidoInfo::ColumnOf(int32_t index) const {
    return Column - 1 + (Direction == CrosswordsRidoDirection::Horizontal ? index : 0);
}

int32_t CrosswordsRidoInfo::RowOf(int32_t index) const {
    return Row - 1 + (Direction == CrosswordsRidoDirection::Vertical ? index : 0);
}

void CrosswordsConfig::OnAfterParsing() {
    DropUnplayableLevels(Levels);
}

void CrosswordsLevelInfo::OnAfterParsing() {
    Id = {{"Rido"}, LevelNumber - 1, LevelHandlerType::CrosswordRegular};
}

}  // namespace Rerorod
