/*
 * Provides the sample config classes, a matching document and the helpers that the serializer
 * tests share. Read parses a text and fills a config through the one cache that Cache hands out,
 * and ConfigLog gives a test an empty log record to start from.
 */
#pragma once

#include "engine/xml/XmlDocument.h"
#include "ql/configs/serializer/CustomXmlParser.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedSet.h"
#include "support/LogRecorder.h"

/// A config class with a member of every common kind, and a document for it.
struct SampleConfigChild {
    std::string StringField;
    float FloatField = 0;
    Runtime::DateTime DateField;
    Runtime::OrderedSet<std::string> SetField;
    bool BoolField = false;
};

struct SampleConfig {
    // The int elements differ in the spaces around the equals sign, which XML allows, and their
    // values skip 5: 0, 1, 2, 3, 4, 6.
    static constexpr const char* RawText = R"(
        <root version="0" string_field="qwe asd zxc" int_field="5" float_field="0.1">
            <!-- comments are no items -->
            <child_object string_param="qwer" float_param="1.51" date_time="2019-12-19 20-00" bool_param="True">
                <set value="a"/>
                <set value="b"/>
                <set value="c"/>
            </child_object>
            <int value="0"/>
            <int value = "1"/>
            <int value= "2"/>
            <int value ="3"/>
            <int value="4"/>
            <int value="6"/>
            <string_dict name="a" value="0"/>
            <string_dict name="b" value="1"/>
            <string_dict name="c" value="2"/>
        </root>)";

    std::string StringField;
    int32_t IntField = 0;
    float FloatField = 0;
    std::vector<int32_t> IntList;
    Runtime::OrderedMap<std::string, std::string> StringDict;
    bool IntroducedValue = false;
    bool DeprecatedValue = false;
    std::shared_ptr<SampleConfigChild> ChildConfig;
};

inline std::shared_ptr<const QL::ReflectionCache> Cache() {
    static const auto cache = std::make_shared<const QL::ReflectionCache>();
    return cache;
}

/// What is logged after the classes were looked at.
struct ConfigLog : LogRecorder {
    // The base class is constructed first, so anything logged while the cache is built lands in
    // the record and is dropped here. Without this, the first test to run would see messages that
    // later ones do not.
    ConfigLog() {
        Cache();
        Take();
    }
};

template <class T>
bool Read(T& config, std::string_view text) {
    // The parsed document is a temporary that lives until the end of this statement, so its root
    // stays usable throughout ParseConfig.
    return QL::CustomXmlParser(Cache()).ParseConfig(config, Engine::XmlDocument::Parse(text).Root());
}
