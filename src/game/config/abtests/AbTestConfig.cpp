/*
 * Ties the records of the A/B test document to the names used in it. The root holds the tests with
 * their groups, the changes that groups make, and the moves between groups. These parts refer to
 * one another by names held as text, so a group that is renamed in one of them has to be renamed
 * in the others too.
 */
#include "game/config/abtests/AbTestConfig.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

// The bounds are kept as text and have to be read as numbers before they are compared: as text,
// "9" would come after "10".
DESCRIBE(AbTestGroupInfo, "QL.AbTests.Configs.AbTestGroupInfo") {
    type.config("group");
    type.member("Name", &AbTestGroupInfo::Name).config("name");
    type.member("CohortMinValue", &AbTestGroupInfo::CohortMinValue)
        .config("cohort_min_value", {.mode = AlwaysUseDefaultValue});
    type.member("CohortMaxValue", &AbTestGroupInfo::CohortMaxValue)
        .config("cohort_max_value", {.mode = AlwaysUseDefaultValue});
}

// A record without attributes is a test that is off, with no upper limit on levels. Its start and
// end both stand at the origin of time, so two equal times are what an unset period looks like.
DESCRIBE(AbTestInfo, "QL.AbTests.Configs.AbTestInfo") {
    type.config("testing");
    type.member("Name", &AbTestInfo::Name).config("name");
    type.member("Enabled", &AbTestInfo::Enabled).config("enabled");
    type.member("MaxUserLevel", &AbTestInfo::MaxUserLevel)
        .config("max_user_level", {.mode = AlwaysUseDefaultValue});
    type.member("MinUserLevel", &AbTestInfo::MinUserLevel).config("min_user_level");
    // Together with Length this fixes how finely players can be split. With the defaults the last
    // digit counts, so the numbers run from 0 to 15; two digits would give 0 to 255.
    type.member("StartDigit", &AbTestInfo::StartDigit).config("start_digit", {.mode = AlwaysUseDefaultValue});
    type.member("Length", &AbTestInfo::Length).config("length");
    type.member("StartTime", &AbTestInfo::StartTime).config("start_time");
    type.member("EndTime", &AbTestInfo::EndTime).config("end_time", {.mode = TrySkipDefaultValue});
    type.member("Groups", &AbTestInfo::Groups).config("group");
    type.member("StartSinceNewEpisode", &AbTestInfo::StartSinceNewEpisode)
        .config("start_since_new_episode", {.mode = TrySkipDefaultValue});
}

DESCRIBE(AbTestMigrationInfo, "QL.AbTests.Configs.AbTestMigrationInfo") {
    type.config("migration");
    type.member("OldTestName", &AbTestMigrationInfo::OldTestName).config("old_test_name");
    type.member("OldGroupName", &AbTestMigrationInfo::OldGroupName).config("old_group_name");
    type.member("NewTestName", &AbTestMigrationInfo::NewTestName).config("new_test_name");
    type.member("NewGroupName", &AbTestMigrationInfo::NewGroupName).config("new_group_name");
    // Left out, the two bounds run from 0 to the largest int32 and so exclude no player.
    type.member("MinLevel", &AbTestMigrationInfo::MinLevel).config("min_level");
    type.member("MaxLevel", &AbTestMigrationInfo::MaxLevel).config("max_level");
}

DESCRIBE(AbTestOverrideGroupOverrideInfo, "QL.AbTests.Configs.AbTestOverrideGroupOverrideInfo") {
    type.config("override");
    type.member("ConfigName", &AbTestOverrideGroupOverrideInfo::ConfigName).config("config_name");
    type.member("ConfigVariant", &AbTestOverrideGroupOverrideInfo::ConfigVariant).config("config_variant");
    // Here "name" is the path of the value, while in a config replacement "name" is the config
    // itself.
    type.member("Selector", &AbTestOverrideGroupOverrideInfo::Selector).config("name");
    type.member("Value", &AbTestOverrideGroupOverrideInfo::Value)
        .config("value", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(AbTestConfigReplacementInfo, "QL.AbTests.Configs.AbTestConfigReplacementInfo") {
    type.config("replace_config");
    type.member("ConfigName", &AbTestConfigReplacementInfo::ConfigName).config("name");
    type.member("OldVariant", &AbTestConfigReplacementInfo::OldVariant)
        .config("old_variant", {.mode = AlwaysUseDefaultValue});
    type.member("NewVariant", &AbTestConfigReplacementInfo::NewVariant)
        .config("new_variant", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(AbTestConfigLocaleIdOverrideInfo, "QL.AbTests.Configs.AbTestConfigLocaleIdOverrideInfo") {
    type.config("locale_override");
    type.member("SourceId", &AbTestConfigLocaleIdOverrideInfo::SourceId).config("source_id");
    type.member("ResultId", &AbTestConfigLocaleIdOverrideInfo::ResultId).config("result_id");
}

DESCRIBE(AbTestOverrideGroupInfo, "QL.AbTests.Configs.AbTestOverrideGroupInfo") {
    type.config("group");
    // Unlike a test, a group's changes count as enabled when the document does not say.
    type.member("Enabled", &AbTestOverrideGroupInfo::Enabled).config("enabled");
    type.member("Persist", &AbTestOverrideGroupInfo::Persist).config("persist");
    type.member("Overrides", &AbTestOverrideGroupInfo::Overrides).config("override");
    type.member("ConfigReplacements", &AbTestOverrideGroupInfo::ConfigReplacements).config("replace_config");
    type.member("LocaleIdOverrides", &AbTestOverrideGroupInfo::LocaleIdOverrides).config("locale_override");
}

DESCRIBE(AbTestOverrideInfo, "QL.AbTests.Configs.AbTestOverrideInfo") {
    type.config("overrides");
    // The group's name is the key of the map and not a member of the record, so changes taken out
    // of the map no longer tell whose they are.
    type.member("Groups", &AbTestOverrideInfo::Groups).config("group");
}

DESCRIBE(AbTestConfig, "Rerorod.KelvaroConfigs.Config.Main.AbTestConfig") {
    type.config("root");
    type.member("MigrationInfos", &AbTestConfig::MigrationInfos)
        .config("migration", {.parent = "migrations"});
    type.member("Overrides", &AbTestConfig::Overrides).config("overrides");
    type.member("TestInfos", &AbTestConfig::TestInfos).config("testing");
}

}  // namespace Rerorod
