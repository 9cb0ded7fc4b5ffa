#pragma once

#include <functional>

#include "ql/json/JsonValue.h"
#include "runtime/TypeInfo.h"

namespace QL {

/// Gives the values of one type a JSON form of their own. As keys of maps they are written as their text.
struct JsonConverter {
    template <class T>
    static JsonConverter Of(JsonValue (*write)(const T& value), T (*read)(const JsonValue& json)) {
        return {&Runtime::TypeOf<T>,
                [write](const void* value) { return write(*static_cast<const T*>(value)); },
                [read](const JsonValue& json, void* value) { *static_cast<T*>(value) = read(json); }};
    }

    Runtime::TypeGetter Type;
    std::function<JsonValue(const void* value)> Write;
    std::function<void(const JsonValue& json, void* value)> Read;
};

}  // namespace QL
