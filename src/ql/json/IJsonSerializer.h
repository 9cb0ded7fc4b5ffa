#pragma once

#include <string>
#include <string_view>

#include "ql/core/SafeCallWrapper.h"
#include "ql/json/JsonValue.h"
#include "runtime/Describe.h"

namespace QL {

/// Turns described classes, lists, maps and plain values into JSON text and back. On reading, members that
/// the text lacks keep what they have, members that the class lacks are skipped, lists are replaced and maps
/// merged. Unreadable text throws a JsonException that names the place; what was read before it stays.
///
/// An object of a derived class carries its class's name as "$type". Some servers take no such key: with
/// `replaceTypePropertyName` the text says "__type" in its place.
class IJsonSerializer {
public:
    virtual ~IJsonSerializer() = default;

    template <class T>
    std::string ToJson(const T& object, bool replaceTypePropertyName = false) const {
        return Finish(Write(Runtime::TypeOf<T>(), &object), replaceTypePropertyName);
    }
    template <class T>
    T ToObject(std::string_view json, bool replaceTypePropertyName = false) const {
        T object{};
        Populate(object, json, replaceTypePropertyName);
        return object;
    }
    template <class T>
    void Populate(T& object, std::string_view json, bool replaceTypePropertyName = false) const {
        PopulateFromToken(object, ParseText(json, replaceTypePropertyName));
    }
    template <class T>
    void PopulateFromToken(T& object, const JsonValue& token) const {
        Read(Runtime::TypeOf<T>(), &object, token);
    }
    /// The text as a tree; throws when it is no JSON object.
    JsonValue ToJsonObject(std::string_view json, bool replaceTypePropertyName = false) const;

    /// For texts from outside, which may be broken: logs the fault and gives false and a default object.
    template <class T>
    bool TryParse(std::string_view json, T& result) const {
        const Result<T> parsed =
            SafeCallWrapper::Call([&] { return ToObject<T>(json, true); }, "IJsonSerializer.TryParse");
        result = parsed.ValueOrDefault();
        return parsed.Success();
    }

protected:
    virtual std::string Write(const Runtime::TypeInfo& type, const void* object) const = 0;
    virtual void Read(const Runtime::TypeInfo& type, void* object, const JsonValue& token) const = 0;

private:
    static std::string Finish(std::string json, bool replaceTypePropertyName);
    static JsonValue ParseText(std::string_view json, bool replaceTypePropertyName);
};

}  // namespace QL
