#pragma once

#include "ql/docs/DocumentResult.h"
#include "ql/json/IJsonSerializer.h"

namespace QL {

/// The object that a JSON document holds.
struct IJsonPayload {
    virtual ~IJsonPayload() = default;
};

enum class JsonLoadResultType : int32_t { Loaded, Failed, NotFound, Invalid };
using JsonLoadResult = DocumentLoadResult<JsonLoadResultType, std::shared_ptr<IJsonPayload>>;
using JsonSaveResult = DocumentSaveResult;

/// Quick looks at texts that should hold a saved state.
struct JsonTextUtils {
    enum class JsonTokenizeResult : int32_t { Success, NullInput, InvalidStartToken, TokenizeException };

    /// Exactly "", "{}" or "[]".
    static bool IsEmptyJson(std::string_view json);
    /// Whether the text begins and ends as an object or list does, without anything around it.
    static bool IsValidJson(std::string_view rawJson);
    /// The text as a tree. What keeps it from being one is logged.
    static JsonTokenizeResult TokenizeStateJson(const IJsonSerializer& serializer, std::string_view json,
                                                bool replaceTypePropertyName, JsonValue& result);
};

}  // namespace QL
