/*
 * Swaps the type key in whole JSON texts: after writing, and before parsing on the way back, so
 * the parser itself knows nothing of "__type".
 */
#include "ql/json/IJsonSerializer.h"

#include "runtime/Text.h"

namespace QL {

namespace {

// The quotes are part of the pattern, so a longer name such as "my$type" stays as it is.
constexpr std::string_view QuotedTypeKey = "\"$type\"";
constexpr std::string_view ReplacedTypeKey = "\"__type\"";

}  // namespace

JsonValue IJsonSerializer::ToJsonObject(std::string_view json, bool replaceTypePropertyName) const {
    JsonValue value = ParseText(json, replaceTypePropertyName);
    // Valid JSON such as [1] or 5 is turned down here, too.
    if (!value.AsDict()) throw JsonException("The text holds no JSON object");
    return value;
}

std::string IJsonSerializer::Finish(std::string json, bool replaceTypePropertyName) {
    if (replaceTypePropertyName) json = Runtime::ReplaceAll(json, QuotedTypeKey, ReplacedTypeKey);
    return json;
}

JsonValue IJsonSerializer::ParseText(std::string_view json, bool replaceTypePropertyName) {
    if (!replaceTypePropertyName) return JsonValue::Parse(json);
    return JsonValue::Parse(Runtime::ReplaceAll(json, ReplacedTypeKey, QuotedTypeKey));
}

}  // namespace QL
