/*
 * Sorts the text of a saved state into empty, wrongly framed, unreadable or usable, with the cheap
 * looks at the text before the real parsing.
 */
#include "ql/json/JsonDocument.h"

#include "ql/log/Log.h"

namespace QL {

DESCRIBE_ENUM(JsonLoadResultType, "QL.Utils.Json.JsonLoadResultType", Loaded, Failed, NotFound, Invalid)

bool JsonTextUtils::IsEmptyJson(std::string_view json) {
    return json.empty() || json == "{}" || json == "[]";
}

bool JsonTextUtils::IsValidJson(std::string_view rawJson) {
    return (rawJson.starts_with('{') && rawJson.ends_with('}')) ||
           (rawJson.starts_with('[') && rawJson.ends_with(']'));
}

JsonTextUtils::JsonTokenizeResult JsonTextUtils::TokenizeStateJson(const IJsonSerializer& serializer,
                                                                   std::string_view json,
                                                                   bool replaceTypePropertyName,
                                                                   JsonValue& result) {
    // Cleared first, so that each outcome but Success leaves an empty value, not the caller's old
    // one.
    result = {};
    // This has to come before the frame check, which "{}" and "[]" would pass.
    if (IsEmptyJson(json)) return JsonTokenizeResult::NullInput;
    if (!IsValidJson(json)) return JsonTokenizeResult::InvalidStartToken;
    try {
        // The frame check sees just the two ends: {]} gets this far and throws, and so does [1],
        // which is no object.
        result = serializer.ToJsonObject(json, replaceTypePropertyName);
        return JsonTokenizeResult::Success;
    } catch (...) {
        Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        return JsonTokenizeResult::TokenizeException;
    }
}

}  // namespace QL
