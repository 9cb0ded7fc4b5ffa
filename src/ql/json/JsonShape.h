#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

/// Those from Text on have an empty state, which null stands for.
enum class JsonForm { Flag, Number, Real, Date, Enum, Text, Class, List, Set, Map, Holder, Converted };

/// How the values of one type look as JSON: worked out once from the type's description.
struct JsonShape {
    struct Member {
        std::string Name;
        const Runtime::MemberInfo* Info;
        const JsonShape* Shape;
    };

    const Runtime::TypeInfo* Type = nullptr;
    JsonForm Form = JsonForm::Text;
    std::vector<Member> Members;      // classes, in the order of writing
    const JsonShape* Key = nullptr;   // maps
    const JsonShape* Item = nullptr;  // collections and holders
    const JsonConverter* Converter = nullptr;
};

class JsonShapes {
public:
    explicit JsonShapes(const JsonSettings& settings) : _settings(settings) {}

    const JsonShape& Of(const Runtime::TypeInfo& type);
    /// The shape of the object's own class.
    const JsonShape& OfObject(const JsonShape& declared, const void* object) {
        return Of(declared.Type->OfObject(object));
    }

private:
    void Fill(JsonShape& shape, const Runtime::TypeInfo& type);
    void FillClass(JsonShape& shape, const Runtime::TypeInfo& type);

    const JsonSettings& _settings;
    std::unordered_map<const Runtime::TypeInfo*, JsonShape> _shapes;
};

}  // namespace QL
