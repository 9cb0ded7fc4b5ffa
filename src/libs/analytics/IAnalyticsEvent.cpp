#include "libs/analytics/IAnalyticsEvent.h"

#include "ql/json/JsonValue.h"

namespace QL {

AnalyticsValue::AnalyticsValue(const JsonValue& value) {
    if (const std::string* text = value.AsStr())
        Text = *text;
    else if (const bool* flag = value.AsBool())
        Text = Runtime::ToText(*flag);
    else if (!value.IsNull())
        Text = value.ToString();
}

AnalyticsProperties ToProperties(const JsonValue& object) {
    AnalyticsProperties properties;
    if (const JsonValue::Object* members = object.AsDict()) {
        for (const auto& [name, value] : *members) properties.Add(name, value);
    }
    return properties;
}

AnalyticsProperties ToProperties(const TextMap& texts) {
    AnalyticsProperties properties;
    for (const auto& [name, text] : texts) properties.Add(name, text);
    return properties;
}

void IAnalyticsEvent::Add(const AnalyticsProperties& properties) {
    for (const auto& [name, value] : properties) EventProperties.Set(name, value);
}

}  // namespace QL
