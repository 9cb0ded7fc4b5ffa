/*
 * Ties the members of the two sample classes to the XML names they are read from and written to.
 * The root class holds the child through ChildConfig, and both sides use the name child_object.
 * Version limits on some root members decide whether they count as current for a given class
 * version.
 */
#include "SampleConfig.h"

#include "runtime/Describe.h"

DESCRIBE(SampleConfigChild, "Test.SampleConfigChild") {
    type.config("child_object");
    type.member("StringField", &SampleConfigChild::StringField).config("string_param");
    type.member("FloatField", &SampleConfigChild::FloatField).config("float_param");
    type.member("DateField", &SampleConfigChild::DateField).config("date_time");
    type.member("SetField", &SampleConfigChild::SetField).config("set");
    type.member("BoolField", &SampleConfigChild::BoolField).config("bool_param");
}

DESCRIBE(SampleConfig, "Test.SampleConfig") {
    using enum Runtime::SerializationMode;
    type.config("root", 2);
    // The limit is inclusive: at class version 2 this member is still current, while
    // DeprecatedValue, limited to 1, is already deprecated.
    type.member("StringField", &SampleConfig::StringField).config("string_field", {.deprecatedAfter = 2});
    type.member("IntField", &SampleConfig::IntField).config("int_field");
    type.member("FloatField", &SampleConfig::FloatField)
        .config("float_field", {.mode = AlwaysUseDefaultValue});
    type.member("IntList", &SampleConfig::IntList).config("int");
    type.member("StringDict", &SampleConfig::StringDict).config("string_dict");
    type.member("IntroducedValue", &SampleConfig::IntroducedValue)
        .config("introduced_value", {.introducedIn = 1});
    type.member("DeprecatedValue", &SampleConfig::DeprecatedValue)
        .config("deprecated_value", {.deprecatedAfter = 1});
    type.member("ChildConfig", &SampleConfig::ChildConfig).config("child_object");
}
